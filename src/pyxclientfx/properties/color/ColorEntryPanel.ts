import type { TextInputView } from '../../text/TextInputView';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import type { RGB } from '../../theming/colorConversions';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { ColorManager } from '../ColorManager';
import { highlightField } from '../editors/editorLooks';
import { ColorInputView } from './ColorInputView';
import type { ColorMode } from './colorModes';
import { addComponentRow, type ComponentRow, GAP } from './entryRows';

/** The panel's size, as parts of the picker's. */
const SHARE = { width: (2 / 3) * 0.9, height: 0.8 };

/** What a panel needs of its picker. */
export interface ColorPanelOwner {
  GetColorManager(): ColorManager;
  ConfigureHexInput(hexLabel: TextView, hexInput: ColorInputView, container: ContainerView): void;
  /** Shows a colour in the swatch and the colour text. */
  _ShowPreview(color: RGB): void;
}

/**
 * The fields and sliders of one colour mode, above a hex field. An edit is stored in the picker's colour when its field
 * is left or its slider is released.
 */
export class ColorEntryPanel extends ContainerView {
  private readonly m_color: ColorManager;
  private readonly m_rows: ComponentRow[];
  private readonly m_hexField = new ColorInputView();
  /** The text of each field when it last agreed with the colour. */
  private readonly m_agreedTexts = new Map<TextInputView, string>();

  constructor(
    private readonly m_owner: ColorPanelOwner,
    private readonly m_mode: ColorMode,
    showHex: boolean,
  ) {
    super();
    const { ColorEditorWidth, ColorEditorHeight } = LayoutScheme.Current;
    this.m_color = m_owner.GetColorManager();
    this.SetDimensions(ColorEditorWidth * SHARE.width, ColorEditorHeight * SHARE.height);
    this.m_rows = m_mode.components.map((component) => addComponentRow(this, component));
    const hexLabel = new TextView();
    m_owner.ConfigureHexInput(hexLabel, this.m_hexField, this);
    this._OnEdited(this.m_hexField, () => this._TakeHexField());
    for (const [index, row] of this.m_rows.entries()) {
      const below = this.m_rows[index + 1]?.field ?? this.m_hexField;
      row.field.AlignLeftToLeft(below);
      row.field.AlignBottomToTop(below, GAP);
      this._HandleRowEvents(row);
    }
    if (!showHex) for (const view of [hexLabel, this.m_hexField]) view.Hide();
    this._ShowComponents();
    this._ShowHex();
  }

  /** Stores what has been typed into a field that the user has not left yet. */
  FinishEditing(): void {
    for (const [field, text] of this.m_agreedTexts) if (field.GetText() !== text) field._OnReturnKeyPress();
  }

  /** The colour may have changed while the panel was hidden. */
  override _OnShow(): void {
    this.m_owner._ShowPreview(this._GetRgb());
    this._ShowComponents();
    this._ShowHex();
  }

  private _HandleRowEvents({ field, slider }: ComponentRow): void {
    const readSliders = () => this.m_mode.toRgb(this.m_rows.map((row) => row.slider.GetCurrentValue()));
    slider.OnValueChanged = (value) => {
      // A press on a slider leaves the focus in the field that is being typed in. Taking that text moves sliders.
      this.FinishEditing();
      if (slider.GetCurrentValue() !== value) slider.SetCurrentValue(value);
      const color = readSliders();
      this.m_owner._ShowPreview(color);
      this._Write(field, String(value));
      this._Write(this.m_hexField, ColorManager.RGBAToHex(color.r, color.g, color.b, this.m_color.GetAlpha()));
    };
    slider.OnDragCompleted = slider.OnPointerUp = () => {
      this._Take(readSliders());
      return true;
    };
    field.OnEntryEnd = (isClear) => {
      if (!isClear) field.SetText(this.m_agreedTexts.get(field));
    };
    this._OnEdited(field, () => {
      this._Take(this.m_mode.toRgb(this.m_rows.map((row) => row.field.GetInt() || 0)));
      slider.SetCurrentValue(field.GetInt());
    });
  }

  /** Fields show rounded values, so taking one that was merely visited would shift the colour. */
  private _OnEdited(field: TextInputView, take: () => void): void {
    const finish = () => {
      const text = field.GetText();
      if (text === this.m_agreedTexts.get(field)) return true;
      this.m_agreedTexts.set(field, text);
      take();
      return true;
    };
    highlightField(field, ColorScheme.Current.PageButtonHoverBackground, (hasFocus) => hasFocus || finish());
    field.OnReturnKeyPress = finish;
  }

  private _Take(color: RGB): void {
    this.m_color.SetRGBA(color.r, color.g, color.b);
    this.m_owner._ShowPreview(color);
    this._ShowHex();
  }

  /** Seven digits are not a colour; the field then shows the unchanged one again. */
  private _TakeHexField(): void {
    const field = this.m_hexField;
    const color = field.IsValid() ? ColorManager.HexToRGBA(field.GetInternalValue() ?? '') : null;
    if (!color) {
      this._ShowHex();
      return;
    }
    this.m_color.SetRGBA(color.r, color.g, color.b, color.a);
    this.m_owner._ShowPreview(color);
    this._ShowComponents();
  }

  private _GetRgb(): RGB {
    return { r: this.m_color.GetRed(), g: this.m_color.GetGreen(), b: this.m_color.GetBlue() };
  }

  private _ShowComponents(): void {
    for (const [index, value] of this.m_mode.fromRgb(this._GetRgb()).entries()) {
      this._Write(this.m_rows[index].field, String(Math.round(value)));
      this.m_rows[index].slider.SetCurrentValue(value);
    }
  }

  private _ShowHex(): void {
    this._Write(this.m_hexField, this.m_color.GetHex());
  }

  private _Write(field: TextInputView, text: string): void {
    this.m_agreedTexts.set(field, text);
    field.SetText(text);
  }
}
