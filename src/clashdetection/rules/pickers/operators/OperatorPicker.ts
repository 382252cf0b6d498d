/*
 * Shows one button whose menu holds the allowed operators, and returns the stored form of the
 * current one on Apply. The constructor resolves the allowed names to entries, makes the first one
 * current and sets up the dialog. `EditValue` can then replace it with the operator of the
 * existing value.
 */
import type { ContainerView } from '../../../../pyxclientfx/views/ContainerView';
import { l10n } from '../../../core/l10n';
import type { ParameterValues, SetNewValue } from '../../values';
import { createApplyButton, createPickerContent } from '../pickerDialog';
import { RuleReplacementPicker } from '../RuleReplacementPicker';
import { allowedOperatorEntries, type OperatorEntry } from './operators';
import { RuleOperatorButton } from './RuleOperatorButton';

const WIDTH = 200;
const HEIGHT = 75;
const BUTTON_SIZES = { width: 60, menuWidth: 66, longLabelSize: 12 };

type OperatorValue = ParameterValues['Operator'];

/** Picks one of the operators that a parameter allows. One of them is always current, so Apply never fails. */
export class OperatorPicker extends RuleReplacementPicker<OperatorValue> {
  private readonly allowedOperators: OperatorEntry[];
  readonly operatorButton: RuleOperatorButton;

  constructor(parentView: ContainerView, allowedOperators?: string[] | null) {
    super();
    this.allowedOperators = this._GetOperators(allowedOperators);
    const content = createPickerContent(WIDTH, HEIGHT);
    // The first entry exists even for a missing or empty list, because `allowedOperatorEntries`
    // then falls back to all operators.
    const button = this.CreateOperatorButton(this.allowedOperators[0]);
    button.operators = this.allowedOperators;
    button.Midpoint().Align(content.Midpoint());
    content.AddView(button);
    this.CreateOperatorContextMenu(button);
    this.operatorButton = button;
    // The operator is read when Apply is pressed, so a choice made in the menu counts.
    const apply = createApplyButton(() => this._DismissWith({ value: button.operator.LogicalValue }));
    this._SetUp(l10n.TEXT_ClashRuleOperatorPicker, parentView, content, apply);
  }

  override EditValue(value: OperatorValue, setNewValue?: SetNewValue<OperatorValue>): void {
    super.EditValue(value, setNewValue);
    // "LIKE" and "CONTAINS" are both stored as "LIKE", so the one that comes first is found. With
    // only "CONTAINS" allowed, a stored "LIKE" appears under the label for "contains".
    const current = this.allowedOperators.find(({ LogicalValue }) => LogicalValue === value.value);
    // A value that is not allowed leaves the first operator current, and Apply then returns that
    // one.
    if (!current) return;
    this.operatorButton.operator = current;
    this.operatorButton.SetLabel(current.DisplayLabel);
  }

  public CreateOperatorButton(entry: OperatorEntry, onPressed?: () => void): RuleOperatorButton {
    return new RuleOperatorButton(BUTTON_SIZES, entry, onPressed);
  }

  /** Makes a press on the button open its menu, in place of any earlier action. */
  public CreateOperatorContextMenu(button: RuleOperatorButton): void {
    button.OnPressed(() => button.OpenMenu());
  }

  private _GetOperators(allowed?: string[] | null): OperatorEntry[] {
    return allowedOperatorEntries(allowed);
  }
}
