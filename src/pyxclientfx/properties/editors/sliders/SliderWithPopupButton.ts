/*
 * Edits a whole number in a text box and, on demand, with a slider in a popup. Both work on the
 * same record, host and range, which the layout step stores, so layout has to come before any
 * commit or popup. Typed text passes a guard at each change and a range check at commit. An
 * interval button instead sets the value, mirrors it in the text box, commits it and closes the
 * popup. Opening the popup settles pending text first.
 */
import type { Button } from '../../../controls/buttons/Button';
import type { SliderControl } from '../../../controls/native/SliderControl';
import { ButtonState } from '../../../core/enums';
import { PopupContainerView } from '../../../popups/PopupContainerView';
import { TextInputView } from '../../../text/TextInputView';
import { ColorScheme } from '../../../theming/ColorScheme';
import { LayoutScheme } from '../../../theming/LayoutScheme';
import { ContainerView } from '../../../views/ContainerView';
import { setAccessibleName } from '../../../views/helpers/setAccessibleName';
import { toText } from '../../converters/comparison';
import { IntInputView } from '../../inputs/IntInputView';
import type { PropertyDescription } from '../../PropertyDescription';
import type { PropertyRecord } from '../../PropertyRecord';
import { BasicPropertyEditor, type EditorInput } from '../BasicPropertyEditor';
import { styleEditorText } from '../editorLooks';
import { PropertyEditor, type PropertyEditorHost } from '../PropertyEditor';
import { createPopupButton } from '../popups/popupButton';
import { showEditorPopup } from '../popups/showEditorPopup';
import { NumericInputGuard } from '../typed/NumericInputGuard';
import { addIntervalButtons, getIntervalValues, limitButtonCount } from './intervalButtons';
import { SliderPropertyEditor } from './SliderPropertyEditor';

const POPUP = { width: 300, height: 30, heightWithButtons: 50, cornerRadius: 2 };
/**
 * The slider takes 24 of the 50 units of height. The remaining 26 hold a button of 20 with its
 * bottom inset of 1.
 */
const SLIDER_HEIGHT_ABOVE_BUTTONS = 24;

/** Edits a whole number within the record's range in a text box, or with a slider that a button opens in a popup. */
export class SliderWithPopupButton extends SliderPropertyEditor {
  /**
   * These three are set by the layout step. Commits and the popup read them without a check.
   */
  private m_propertyPane: PropertyEditorHost;
  private m_property: PropertyDescription;
  private m_record: PropertyRecord;
  private readonly m_textbox: EditorInput<IntInputView> = this.Lifetime.Own(new IntInputView());
  /**
   * Fields are initialised in order, so this has to stay below the text box that it receives. The
   * range is read only when a text is tested.
   */
  private readonly m_guard = new NumericInputGuard(this.m_textbox, {
    messageKey: 'MSG_OutOfRange',
    borderColor: ColorScheme.Current.DefaultControlBorder,
    accepts: (text) => this._CanBecomeValid(text),
  });
  /**
   * Null while no popup is open, which is how a second press of the button is ignored.
   */
  private m_popupContainer: PopupContainerView | null = null;
  /**
   * Exists only together with the popup, and is dropped when that is dismissed.
   */
  private m_slider: SliderControl | null = null;

  /** Commits the value of an editor's slider, or the text of a text box if it has changed. */
  static override handleCommit(
    source: SliderPropertyEditor | EditorInput,
    host: PropertyEditorHost,
    record: PropertyRecord,
    description: PropertyDescription,
  ): void {
    if (source instanceof TextInputView) BasicPropertyEditor.handleCommit(source, host, record, description);
    else SliderPropertyEditor.handleCommit(source, host, record, description);
  }

  override PerformEditorLayout(
    host: PropertyEditorHost,
    description: PropertyDescription,
    record: PropertyRecord,
  ): void {
    this.m_propertyPane = host;
    this.m_property = description;
    this.m_record = record;
    this._ReadRecord(record);
    const textbox = this.m_textbox;
    styleEditorText(textbox);
    textbox.SetCornerRadius(this.GetCornerRadius());
    PropertyEditor.SetPropertyEditorTextPadding(textbox);
    this._ShowText(toText(record.Value));
    // The text at the moment of focus becomes the baseline that pending changes are measured
    // against and that a refusal restores.
    textbox.OnFocus = () => {
      textbox.m_unchangedText = textbox.GetText();
      return true;
    };
    const showNormalBorder = () => textbox.SetBorderColor(ColorScheme.Current.DefaultControlBorder);
    // The border is reset before the commit here, so the red of a refused number stays visible. On
    // blur the order is reversed and the red is cleared.
    textbox.OnReturnKeyPress = () => {
      showNormalBorder();
      this.CommitPendingText();
      return true;
    };
    textbox.OnBlur = () => {
      this.CommitPendingText();
      // A commit may have ended the editor, or refused the text in red.
      if (!textbox.__destroyed) showNormalBorder();
      return true;
    };
    const button = createPopupButton(this, textbox, LayoutScheme.Current.VerySmallMargin, () => this.ShowPopup());
    this.AddView(textbox);
    this.AddView(button);
  }

  override OnDestroy(): void {
    // Text that was typed but not yet committed still reaches the host, provided that the text box
    // itself still exists.
    this.ClosePopup();
    this.CommitPendingText();
  }

  // The text box

  private HasPendingChanges(): boolean {
    // A missing baseline counts as empty text. A destroyed text box has nothing left to commit.
    const { m_textbox: textbox } = this;
    return !textbox.__destroyed && textbox.GetText() !== (textbox.m_unchangedText ?? '');
  }

  /** A number outside the range is refused, and the previous text comes back. */
  override CommitPendingText(): void {
    if (!this.HasPendingChanges()) return;
    const { m_textbox: textbox } = this;
    // The text is completed before it is read as a number. With a range of 10 to 50, a lone "5" is
    // allowed while typing but refused here.
    textbox.Complete();
    const value = textbox.GetInt();
    if (value < this.m_min || value > this.m_max) this.m_guard.Refuse(textbox.m_unchangedText);
    else SliderWithPopupButton.handleCommit(textbox, this.m_propertyPane, this.m_record, this.m_property);
  }

  /** More digits move a number away from zero, so one between zero and the range may still be incomplete. */
  private _CanBecomeValid(text: string): boolean {
    // With a range of 10 to 50 the accepted span is 0 to 50: "3" may still become 30, while "51"
    // is refused at once. With -50 to -10 it is -50 to 0. A result of NaN counts as 0, which lies
    // in both spans.
    if (text.startsWith('-') && this.m_min >= 0) return false;
    const value = this.m_textbox.GetInt() || 0;
    return value >= Math.min(this.m_min, 0) && value <= Math.max(this.m_max, 0);
  }

  /**
   * Sets the baseline along with the text, so a text written by the program does not count as a
   * pending change.
   */
  private _ShowText(text: string): void {
    this.m_textbox.m_unchangedText = text;
    this.m_guard.SetText(text);
  }

  /**
   * Keeps the text box in step with a value that was not typed, such as one from an interval
   * button.
   */
  protected override _SetValue(record: PropertyRecord, value: number): void {
    super._SetValue(record, value);
    this._ShowText(String(value));
  }

  // The popup

  public ShowPopup(): void {
    // A refused number is put back and the popup still opens.
    this.CommitPendingText();
    // A table destroys its editor when that commits.
    if (this.__destroyed || this.m_popupContainer) return;
    const content = this.CreatePopupContainerView();
    const popup = new PopupContainerView();
    popup.SetDimensions(content.GetWidth(), content.GetHeight());
    popup.AddView(content);
    setAccessibleName(popup, this.m_property.DisplayLabel);
    // Clearing the state here covers every dismissal that reports to this handler, and lets the
    // popup be opened again.
    popup.OnDismiss = () => {
      this.m_popupContainer = null;
      this.m_slider = null;
      this.m_selectionLabel = null;
      this.m_propertyPane.SetPopupPropertyEditor(null);
    };
    this.m_popupContainer = popup;
    showEditorPopup(popup, this, this.m_record.vertical);
    this.m_propertyPane.SetPopupPropertyEditor(this);
  }

  /** Builds the popup's content: a slider with either its labels or the interval buttons. */
  private CreatePopupContainerView(): ContainerView {
    const record = this.m_record;
    const content = new ContainerView();
    content.SetDimensions(POPUP.width, record.intervals ? POPUP.heightWithButtons : POPUP.height);
    content.SetBorderWidth(1);
    content.SetBorderColor(ColorScheme.Current.DefaultControlBorder);
    content.SetCornerRadius(POPUP.cornerRadius);
    content.SetBackgroundColor(ColorScheme.Current.BackgroundColor);
    const slider = this._CreateSlider(this.m_propertyPane, this.m_property, record);
    this.m_slider = slider;
    content.AddView(slider);
    if (record.intervals) this._AddIntervalButtons(content, slider);
    else this._AddLabels(content, slider, record);
    return content;
  }

  private _AddIntervalButtons(content: ContainerView, slider: SliderControl): void {
    const record = this.m_record;
    // The limited count, from 2 to 11, is written back to the record. A missing count becomes 2,
    // so the spacing is not divided by zero.
    record.numButtons = limitButtonCount(record.numButtons);
    // From 0 to 10 with 4 buttons, the steps 0, 3.33, 6.67 and 10 are rounded up to 0, 4, 7 and
    // 10.
    const values = getIntervalValues(this.m_min, this.m_max, record.numButtons);
    slider.SetHeight(SLIDER_HEIGHT_ABOVE_BUTTONS);
    for (const [index, button] of addIntervalButtons(content, values, Boolean(record.vertical)).entries()) {
      button.OnPressed(() => this.IntervalButtonHandler(String(values[index])));
      button.OnApplyStyle(() => this.ButtonStyleHandler(button));
    }
    // Buttons that are turned back reach under its thumb.
    slider.BringToFront();
  }

  /** Commits the value on an interval button's label, and closes the popup. */
  private IntervalButtonHandler(label: string): void {
    // The value is set before the slider is moved and the commit is made. Closing comes last,
    // because dismissal drops the slider reference.
    this._SetValue(this.m_record, Number.parseInt(label, 10));
    this.m_slider?.SetCurrentValue(this.ComputeCurrentInternal());
    SliderWithPopupButton.handleCommit(this, this.m_propertyPane, this.m_record, this.m_property);
    this.ClosePopup();
  }

  /** Replaces an interval button's own styling. */
  public ButtonStyleHandler(button: Button): boolean {
    // Only the background follows the state. A state other than these three leaves it as it is.
    const colors = ColorScheme.Current;
    const state = button.GetCurrentState();
    if (state === ButtonState.MouseOver) button.SetBackgroundColor(colors.PageButtonHoverBackground);
    else if (state === ButtonState.Pressed) button.SetBackgroundColor(colors.PageButtonActiveBackground);
    else if (state === ButtonState.Normal) button.SetBackgroundColor(colors.BackgroundColor);
    return false;
  }

  /**
   * Does nothing without an open popup. The fields are reset by the popup's dismissal handler, not
   * here.
   */
  override ClosePopup(): void {
    this.m_popupContainer?.Dismiss();
  }
}
