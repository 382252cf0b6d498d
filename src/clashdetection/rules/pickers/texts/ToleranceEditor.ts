/*
 * Lets the user type a length and reports it as a finite number, zero or more, in the unit of the
 * label beside the input. `EditValue` remembers the text it starts with. While the user types,
 * `_OnTextChanged` has `TypedEntry` refuse a text that cannot begin a length, with that opening
 * text as the one to go back to. `_OnApply` makes the final decision through `ParseValue`, which
 * is stricter, since a text that has only begun is not yet a value.
 */
import { HorizontalAlignment } from '../../../../pyxclientfx/core/enums';
import { findMeanings, parseDecimal, withDecimalSign } from '../../../../pyxclientfx/core/locale';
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
import { readTypedValue } from '../typedValue';

const WIDTH = 300;
const HEIGHT = 42;
const INPUT_WIDTH = 90;
/**
 * Lies outside the accepted range, so the one test `value >= 0` turns down both unreadable texts
 * and typed negative numbers.
 */
const NO_NUMBER = -1;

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
    // Label, input and unit form a chain, each placed from the right edge of the one before, so a
    // longer translated label moves the others along.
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
    // The entry needs the finished input, so it comes after the handlers that use it. They read
    // `m_entry` only when they run.
    this.m_entry = new TypedEntry(input);
    const apply = createApplyButton(() => this._OnApply());
    this._SetUp(l10n.TEXT_ClashRuleToleranceEditor, parentView, content, apply);
  }

  override EditValue(value: SingleValue<number>, setNewValue?: SetNewValue<SingleValue<number>>): void {
    super.EditValue(value, setNewValue);
    // Stored before the text is set, so that a change handler that runs during `SetText` already
    // compares with the new opening text.
    this.m_openingText = this.FormatValue(value.value);
    this.m_input.SetText(this.m_openingText);
  }

  /** Returns -1 for a text that is no length. One in another unit is converted. */
  private ParseValue(text: string): number {
    // With "mm" as the unit, "2 cm" is no plain number, so it is read as a length and comes back
    // as 20.
    const value = readTypedValue(text, { propertyType: 'double', unit: l10n.TEXT_ClashRuleUnits });
    return this.ValidateValue(value) ? Number(value) : NO_NUMBER;
  }

  private FormatValue(value?: number | null): string {
    // The check is for a finite number and not for truthiness, so a stored 0 shows as "0" while
    // null and undefined give an empty field.
    return this.ValidateValue(value) ? withDecimalSign(String(value)) : '';
  }

  /** An infinite number does not count: JSON would store it as null. */
  private ValidateValue(value: unknown): boolean {
    return Number.isFinite(value);
  }

  /** What follows the number can still become a unit. */
  private _OnTextChanged(): boolean {
    if (!this.m_entry.Resume()) return false;
    const text = this.m_input.GetText();
    const number = parseDecimal(text);
    const isBegun = findMeanings(text) !== null || (this.ValidateValue(number) && number >= 0);
    // The opening text is exempt because it need not pass the test: it is empty for a null value,
    // and a stored negative number is formatted too. Refusing it would put the same text back.
    if (text !== this.m_openingText && !isBegun) this.m_entry.Refuse(() => this.m_input.SetText(this.m_openingText));
    return false;
  }

  private _OnApply(): void {
    const text = this.m_input.GetText();
    const value = this.ParseValue(text);
    // 0 is accepted. An empty field does nothing, while one with only blanks parses to -1 and
    // shows the message.
    if (value >= 0) this._ReportAndDismiss({ value });
    else if (text) Utilities.ShowError(explainAmbiguity(text) ?? l10n.ALERT_ClashRuleInvalidToleranceValue);
  }
}
