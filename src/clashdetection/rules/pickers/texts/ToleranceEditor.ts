import { HorizontalAlignment } from '../../../../pyxclientfx/core/enums';
import { findMeanings, withDecimalSign } from '../../../../pyxclientfx/core/locale';
import { readTypedNumber } from '../../../../pyxclientfx/core/typed/readTypedNumber';
import { explainAmbiguity } from '../../../../pyxclientfx/properties/inputs/explainAmbiguity';
import { TypedEntry } from '../../../../pyxclientfx/properties/inputs/TypedEntry';
import { noteTypedText } from '../../../../pyxclientfx/text/noteTypedText';
import type { TextInputView } from '../../../../pyxclientfx/text/TextInputView';
import { LayoutScheme } from '../../../../pyxclientfx/theming/LayoutScheme';
import type { ContainerView } from '../../../../pyxclientfx/views/ContainerView';
import { l10n } from '../../../core/l10n';
import { Utilities } from '../../../core/Utilities';
import { addInput, addLabel } from '../../../kit/formViews';
import type { SetNewValue, SingleValue } from '../../values';
import { createApplyButton, createPickerContent } from '../pickerDialog';
import { RuleReplacementPicker } from '../RuleReplacementPicker';
import { readLengthIn } from '../typedValue';

const WIDTH = 300;
const HEIGHT = 42;
const INPUT_WIDTH = 90;
const NO_NUMBER = -1;
/** Starts behind the last digit and its decimal sign. */
const TEXT_AFTER_NUMBER = /([\d\uff10-\uff19][.,]?)[^\d\uff10-\uff19]*$/;

/** Edits a length that is not negative. It is stored as a number of the unit that stands beside the field. */
export class ToleranceEditor extends RuleReplacementPicker<SingleValue<number>> {
  private readonly m_input: TextInputView;
  private readonly m_entry: TypedEntry;
  private m_openingText = '';

  constructor(parentView: ContainerView) {
    super();
    const { SmallMargin, MediumMargin } = LayoutScheme.Current;
    const content = createPickerContent(WIDTH, HEIGHT);
    const label = addLabel(content, l10n.TEXT_ClashRuleToleranceEditorLabel);
    label.LeftEdgeMidpoint().Align(content.LeftEdgeMidpoint(), MediumMargin);
    const input = addInput(content, l10n.TEXT_ClashRuleToleranceEditor, HorizontalAlignment.Right);
    input.SetWidth(INPUT_WIDTH);
    input.SetPlaceholderText('0.0');
    input.LeftEdgeMidpoint().Align(label.RightEdgeMidpoint(), SmallMargin);
    input.OnChange = () => this._OnTextChanged();
    input.OnBlur = () => {
      this.m_entry.Forget();
      return false;
    };
    // The field has one line.
    input.OnReturnKeyPress = () => true;
    addLabel(content, l10n.TEXT_ClashRuleUnits).LeftEdgeMidpoint().Align(input.RightEdgeMidpoint(), SmallMargin);
    noteTypedText(input);
    this.m_input = input;
    this.m_entry = new TypedEntry(input);
    const apply = createApplyButton(() => this._OnApply());
    this._SetUp(l10n.TEXT_ClashRuleToleranceEditor, parentView, content, apply);
  }

  override EditValue(value: SingleValue<number>, setNewValue?: SetNewValue<SingleValue<number>>): void {
    super.EditValue(value, setNewValue);
    this.m_openingText = this.FormatValue(value.value);
    this.m_input.SetText(this.m_openingText);
  }

  /** Returns the number that the text begins with, or -1. A unit may follow, but no other digits. */
  private ParseValue(text: string): number {
    const value = readTypedNumber(text.replace(TEXT_AFTER_NUMBER, '$1'));
    return this.ValidateValue(value) ? value : NO_NUMBER;
  }

  /** Also takes a length in another unit, which must not be stored as a number of this one. */
  private _Read(text: string): number {
    const length = readLengthIn(l10n.TEXT_ClashRuleUnits, text);
    return this.ValidateValue(length) ? length : this.ParseValue(text);
  }

  private FormatValue(value?: number | null): string {
    return this.ValidateValue(value) ? withDecimalSign(String(value)) : '';
  }

  /** An infinite number does not count: JSON would store it as null. */
  private ValidateValue(value: unknown): boolean {
    return Number.isFinite(value);
  }

  private _OnTextChanged(): boolean {
    if (!this.m_entry.Resume()) return false;
    const text = this.m_input.GetText();
    // A number that can mean two things may become clear, as "1,234" does in "1,234.5".
    if (text !== this.m_openingText && this._Read(text) < 0 && !findMeanings(text))
      this.m_entry.Refuse(() => this.m_input.SetText(this.m_openingText));
    return false;
  }

  private _OnApply(): void {
    const text = this.m_input.GetText();
    const explanation = explainAmbiguity(text);
    const value = this._Read(text);
    if (explanation) Utilities.ShowError(explanation);
    else if (value >= 0) this._ReportAndDismiss({ value });
  }
}
