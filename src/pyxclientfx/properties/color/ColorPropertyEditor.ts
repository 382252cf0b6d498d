/*
 * Edits a colour property through a text, a swatch and a popup. `PerformEditorLayout` must run
 * first: it stores the host, description and record that the other methods use, and makes a picker
 * whose manager supplies the colour to show. The popup button opens that picker, or a new one
 * after an earlier popup was dismissed, and reloads it from the record. OK commits the colour
 * through the host, brings the record's channels into step and closes the popup; Cancel only
 * closes it.
 */
import { VerticalAlignment } from '../../core/enums';
import { PopupContainerView } from '../../popups/PopupContainerView';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import type { RGBA } from '../../theming/colorConversions';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { setAccessibleName } from '../../views/helpers/setAccessibleName';
import { View } from '../../views/View';
import { ColorManager, toHexText } from '../ColorManager';
import { PropertyEditor, type PropertyEditorHost } from '../editors/PropertyEditor';
import { createPopupButton } from '../editors/popups/popupButton';
import { showEditorPopup } from '../editors/popups/showEditorPopup';
import type { PropertyDescription } from '../PropertyDescription';
import type { PropertyRecord } from '../PropertyRecord';
import { ColorPickerControl } from './ColorPickerControl';

/**
 * The swatch's distance from the right edge, also added to the text's right padding. With a swatch
 * of 24 the padding is 34, so the text ends where the swatch begins.
 */
const SWATCH_INSET = 10;

/** Shows a colour as text and swatch, with a button that opens the colour picker. It commits RRGGBBAA text. */
export class ColorPropertyEditor extends PropertyEditor {
  private m_propertyPane: PropertyEditorHost;
  private m_property: PropertyDescription;
  private m_record: PropertyRecord;
  /** Destroyed with its popup; the next opening makes a new one. */
  private m_colorPicker: ColorPickerControl | null = null;
  /**
   * Set while the popup is open. `OpenPopup` uses it to avoid a second popup, and `ClosePopup`
   * does nothing without it.
   */
  private m_popupContainer: PopupContainerView | null = null;
  private readonly m_textbox = this.Lifetime.Own(new TextView());
  private readonly m_editorSwatch = this.Lifetime.Own(new View());

  override PerformEditorLayout(
    host: PropertyEditorHost,
    description: PropertyDescription,
    record: PropertyRecord,
  ): void {
    this.m_propertyPane = host;
    this.m_property = description;
    this.m_record = record;
    const { ColorEditorControlHeight, PropertyEditorBorderWidth, PropertyEditorCornerRadius } = LayoutScheme.Current;
    const { m_textbox: textbox, m_editorSwatch: swatch } = this;
    textbox.SetTextVerticalAlignment(VerticalAlignment.Middle);
    textbox.EnableTextSelection();
    // This comes before the next padding call, which reads the left padding back and replaces the
    // right one.
    PropertyEditor.SetPropertyEditorTextPadding(textbox);
    // In a narrow cell the text would run over the swatch.
    textbox.SetTextPadding(textbox.GetTextPaddingLeft(), 0, ColorEditorControlHeight + SWATCH_INSET, 0);
    swatch.SetDimensions(ColorEditorControlHeight, ColorEditorControlHeight);
    swatch.SetBorderWidth(2 * PropertyEditorBorderWidth);
    swatch.SetBorderColor(ColorScheme.Current.PropertyEditorBorderColor);
    swatch.RightEdgeMidpoint().Align(textbox.RightEdgeMidpoint(), SWATCH_INSET);
    const button = createPopupButton(this, textbox, 0, () => this._OnPopupButtonPressed());
    for (const view of [swatch, textbox, button]) this.AddView(view);
    this.SetBorderWidth(PropertyEditorBorderWidth);
    this.SetCornerRadius(PropertyEditorCornerRadius);
    // The picker is made now, although no popup is open, because its manager turns the record's
    // value into a colour. The first opening then reuses it.
    this._ShowColor(this.CreateColorPicker().GetColorManager());
  }

  /**
   * The popup is not among the views added to this editor, so it has to be closed explicitly.
   */
  override OnDestroy(): void {
    this.ClosePopup();
  }

  /** Makes the picker for the record's colour. An empty `Value` is first built from the record's channels. */
  private CreateColorPicker(): ColorPickerControl {
    const record = this.m_record;
    const { Red, Green, Blue, Alpha } = record;
    if (record.Value) this._UpdateChannels();
    else if (Red != null && Green != null && Blue != null) {
      // Written straight to the record, without a commit to the host. Red 16, green 32 and blue 48
      // give a text that starts with 102030. If one of the three is missing, `Value` stays empty.
      record.Value = ColorManager.RGBAToHex(Red, Green, Blue, Alpha ?? undefined);
    }
    const picker = this.Lifetime.Own(new ColorPickerControl(toHexText(record.Value)));
    picker.SetBackgroundColor(ColorScheme.Current.PropertyEditorBackgroundColor);
    picker.SetBorderColor(ColorScheme.Current.PropertyEditorBorderColor);
    picker.SetBorderWidth(LayoutScheme.Current.PropertyEditorBorderWidth);
    // The handler uses this picker's own manager, not `m_colorPicker`, which a dismissal sets to
    // null.
    picker.OnOkButtonPressed(() => this._Commit(picker.GetColorManager()));
    picker.OnCancelButtonPressed(() => this.ClosePopup());
    this.m_colorPicker = picker;
    return picker;
  }

  /** Reads the record's `Value` into its channels and into the picker. An unreadable value changes neither. */
  private LoadRecordFromHex(): void {
    // A reused picker may hold an older colour than the record, so it is overwritten on each press
    // of the popup button.
    const color = this._UpdateChannels();
    if (color) this.m_colorPicker?.GetColorManager().SetRGBA(color.r, color.g, color.b, color.a);
  }

  private OpenPopup(): void {
    if (this.m_popupContainer) return;
    const popup = new PopupContainerView();
    setAccessibleName(popup, this.m_property.DisplayLabel);
    // Clearing both fields lets the next press build a fresh popup and picker, and the host is
    // told that no popup editor is open any more.
    popup.OnDismiss = () => {
      this.m_popupContainer = null;
      this.m_colorPicker = null;
      this.m_propertyPane.SetPopupPropertyEditor(null);
    };
    popup.SetDimensions(LayoutScheme.Current.ColorEditorWidth, LayoutScheme.Current.ColorEditorHeight);
    popup.AddView(this.m_colorPicker ?? this.CreateColorPicker());
    this.m_popupContainer = popup;
    showEditorPopup(popup, this);
  }

  override ClosePopup(): void {
    this.m_popupContainer?.Dismiss();
  }

  private _OnPopupButtonPressed(): void {
    // The order matters: opening ensures that there is a picker, loading puts the record's colour
    // into its manager, and only then can the panel redraw from it. The host is told last, so that
    // it can close the popup, as `TypeEditorControl` does when its size changes.
    this.OpenPopup();
    this.LoadRecordFromHex();
    // The record may have changed since the picker was made.
    this.m_colorPicker?.CallOnShow();
    this.m_propertyPane.SetPopupPropertyEditor(this);
  }

  private _Commit(color: ColorManager): void {
    // The host may take the value and leave the record unchanged. The channels are therefore read
    // back from the record afterwards instead of from the picked colour.
    this.m_propertyPane.CommitPropertyValue(this.m_record, this.m_property, color.GetHex());
    this._UpdateChannels();
    // The commit runs the host's code, which may destroy this editor; its text and swatch must not
    // be touched then.
    if (!this.__destroyed) this._ShowColor(color);
    this.ClosePopup();
  }

  private _ShowColor(color: ColorManager): void {
    // The "#" is for display only; the committed text has none.
    this.m_textbox.SetText(`#${color.GetHex()}`);
    this.m_editorSwatch.SetBackgroundColor(color.GetRed(), color.GetGreen(), color.GetBlue(), color.GetAlpha());
  }

  /** Returns the colour of the record's `Value`, or null if that is unreadable. */
  private _UpdateChannels(): RGBA | null {
    const color = ColorManager.HexToRGBA(toHexText(this.m_record.Value));
    if (color) Object.assign(this.m_record, { Red: color.r, Green: color.g, Blue: color.b, Alpha: color.a });
    return color;
  }
}
