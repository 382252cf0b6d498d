import { TextFieldKeyboardType, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import type { Release } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { parseDecimal, withDecimalPoint } from '../../../pyxclientfx/core/locale';
import { readTypedLength } from '../../../pyxclientfx/core/typed/readTypedLength';
import { explainAmbiguity } from '../../../pyxclientfx/properties/inputs/explainAmbiguity';
import { TextField } from '../../../pyxclientfx/text/TextField';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { PlatformColors } from '../../../pyxclientfx/theming/PlatformColors';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { FieldUnit } from '../../kit/FieldUnit';
import { readToolState, writeToolState } from '../sectionTools';
import { elevationStrings } from '../strings';

const LABEL_HEIGHT = 24;
const FIELD_HEIGHT = 30;
const TEXT_INSET = 2;
const APPLY_DELAY_MS = 1000;
/** A sign or a decimal point that still waits for its first digit. */
const UNFINISHED_NUMBER = /^\s*(?:[-+]\.?|\.)$/;

export interface ElevationFieldOptions {
  /** Names the field's label, its alert and its value in the section-tool state. */
  key: 'TopElevation' | 'BottomElevation' | 'PlaneElevation';
  allowsEmpty: boolean;
  /** Called for every change of the text, also for those that the field makes itself. */
  onChange(): void;
  /** Called a second after the last accepted edit, or earlier: when the user presses something else, or by `ApplyNow`. */
  onApply(): void;
  /** Alerts the user to a text that is not a number, or to one that can mean two, which the explanation names. */
  onInvalid(title: string, onClosed: () => void, explanation?: string): void;
  /** An edit for which this returns false is not accepted, and the field has a red border until it is. */
  isAcceptable?(): boolean;
}

/** A label and a text field for one elevation, which check what the user types. The owner adds the views and places them. */
export class ElevationField {
  readonly label = new TextView();
  readonly input = new TextField();
  readonly unit: FieldUnit;
  /** Null until a value has been loaded, reported or typed. */
  private m_acceptedText: string | null = null;
  /** The text of the elevation that the section has. */
  private m_appliedText = '';
  private m_isChangeSuppressed = false;
  private m_cancelApply: Release | null = null;
  private m_apply: () => void;
  private m_isRefused = false;
  private m_unit = '';

  constructor(private readonly m_options: ElevationFieldOptions) {
    const size = LayoutScheme.Current.ToolSettingsFontSize;
    const { ToolSettingsForeground: color, BackgroundColor: background } = ColorScheme.Current;
    const text = elevationStrings.Texts[`Text_${m_options.key}`];
    const verticalAlignment = VerticalAlignment.Middle;
    this.label.Configure({ height: LABEL_HEIGHT, text: { text, size, color, verticalAlignment } });
    this.input.Configure({ height: FIELD_HEIGHT, background, text: { size, padding: [TEXT_INSET, 0, TEXT_INSET, 0] } });
    this.unit = new FieldUnit(this.input);
    this.input.SetKeyboardType(TextFieldKeyboardType.Decimal);
    setAccessibleName(this.input, text);
    this.input.OnChange = () => {
      this.unit.FollowText();
      m_options.onChange();
      return false;
    };
    // What the user presses next may lead away from the section.
    this.input.Lifetime.Listen(uiContext(), 'EPD', (view) => {
      if (view !== this.input) this.ApplyNow();
    });
    this.input.OnBlur = () => {
      this.ApplyNow();
      return false;
    };
  }

  /**
   * The elevation in metres. Before the unit is known, and for a text that the host will refuse, it is the number at the
   * beginning of the text, or NaN.
   */
  get Value(): number {
    const text = this.input.GetText();
    const length = readTypedLength(text, this.m_unit);
    return Number.isNaN(length) ? parseDecimal(text) : length;
  }

  /** Shows the unit of the elevations, such as "m". */
  SetUnit(unit: string): void {
    if (unit === this.m_unit) return;
    this.m_unit = unit;
    this.unit.ShowUnit(unit);
  }

  /** Shows the stored text, unless a newer one arrives first. */
  Load(): void {
    this.input.Lifetime.Guard(readToolState(this.m_options.key)).Then((text) => {
      if (this.m_acceptedText !== null) return;
      this.m_acceptedText = text;
      this.m_appliedText = text;
      this._ShowText(text);
    });
  }

  /** Shows and stores an elevation that the host has reported, unless an edit still waits to be applied. */
  SetReportedText(text: string): void {
    if (this.m_cancelApply) return;
    this._ShowRefusal(false);
    this._ShowText(text);
    this._Accept(text);
    this.m_appliedText = text;
  }

  HandleChange(): void {
    const { key, allowsEmpty, isAcceptable, onInvalid } = this.m_options;
    this.CancelApply();
    if (this.m_isChangeSuppressed) return;
    const text = this.input.GetText();
    if (UNFINISHED_NUMBER.test(withDecimalPoint(text))) return;
    const explanation = explainAmbiguity(text);
    if (explanation) {
      this._Accept(this.m_appliedText);
      // The text can still become clear, as in "1.234,5".
      this._ApplyLater(() =>
        onInvalid(elevationStrings.Texts[`ALERT_Invalid${key}_Title`], this._PrepareRestore(), explanation),
      );
      return;
    }
    if (!Number.isFinite(this.Value) && !(allowsEmpty && text === '')) {
      this._ShowRefusal(false);
      onInvalid(elevationStrings.Texts[`ALERT_Invalid${key}_Title`], this._PrepareRestore());
      return;
    }
    this._ShowRefusal(!(isAcceptable?.() ?? true));
    if (this.m_isRefused) return;
    this._Accept(text);
    this._ApplyLater(() => {
      this.m_appliedText = text;
      this.m_options.onApply();
    });
  }

  /** Call after a change elsewhere: a text that was not accepted may be acceptable now. */
  Reconsider(): void {
    if (this.m_isRefused) this.HandleChange();
  }

  /** Whether an accepted edit still waits to be applied. */
  get IsApplyDue(): boolean {
    return this.m_cancelApply !== null;
  }

  /** Applies an accepted edit that still waits. */
  ApplyNow(): void {
    if (!this.m_cancelApply) return;
    this.CancelApply();
    this.m_apply();
  }

  CancelApply(): void {
    this.m_cancelApply?.();
    this.m_cancelApply = null;
  }

  private _ApplyLater(apply: () => void): void {
    this.m_apply = apply;
    this.m_cancelApply = this.input.Lifetime.Delay(APPLY_DELAY_MS, () => this.ApplyNow());
  }

  private _ShowRefusal(isRefused: boolean): void {
    this.m_isRefused = isRefused;
    this.input.SetBorderColor(isRefused ? PlatformColors.Alert.Base : ColorScheme.Current.DefaultControlBorder);
  }

  private _Accept(text: string): void {
    this.m_acceptedText = text;
    writeToolState(this.m_options.key, text);
  }

  /** Returns a function that undoes the invalid edit. On Android the typed text stays. */
  private _PrepareRestore(): () => void {
    const caret = Math.max(0, this.input.GetTextSelectionStart() - 1);
    return this.input.Lifetime.Bind(() => {
      const text = this.m_acceptedText ?? '';
      if (!uiContext().IsAndroidPlatform()) this._ShowText(text, Math.min(caret, text.length));
    });
  }

  private _ShowText(text: string, caret = text.length): void {
    this.m_isChangeSuppressed = true;
    this.input.SetText(text);
    this.input.SetTextSelectionIndices(caret, caret);
    this.m_isChangeSuppressed = false;
  }
}
