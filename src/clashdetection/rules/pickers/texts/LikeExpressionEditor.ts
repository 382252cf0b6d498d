/*
 * Shows one text field with an apply button and hands the typed text on as a new `{ value }`
 * record. The constructor builds the views once and passes them to the base class through
 * `_SetUp`. `EditValue` then fills the field for an edit, and `_OnApply` ends that edit or shows
 * an error.
 */
import type { TextField } from '../../../../pyxclientfx/text/TextField';
import type { ContainerView } from '../../../../pyxclientfx/views/ContainerView';
import { View } from '../../../../pyxclientfx/views/View';
import { l10n } from '../../../core/l10n';
import { Utilities } from '../../../core/Utilities';
import type { SetNewValue, SingleValue } from '../../values';
import { createApplyButton, createPickerContent } from '../pickerDialog';
import { RuleReplacementPicker } from '../RuleReplacementPicker';
import { createValueField } from '../valueField';

const WIDTH = 350;
const HEIGHT = 60;
const FIELD = { width: 200, top: 8 };

/** Edits a pattern for a LIKE comparison. Any text but the empty one is taken as typed. */
export class LikeExpressionEditor extends RuleReplacementPicker<SingleValue<string>> {
  private readonly m_field: TextField;

  constructor(parentView: ContainerView) {
    super();
    const title = l10n.TEXT_ClashRuleLikeExpressionEditor;
    const content = createPickerContent(WIDTH, HEIGHT);
    this.m_field = createValueField(FIELD.width, l10n.TEXT_ClashRuleDefaultLikeExpression, title);
    this.m_field.TopEdgeMidpoint().Align(content.TopEdgeMidpoint(), FIELD.top);
    content.AddView(this.m_field);
    const apply = createApplyButton(() => this._OnApply());
    this._SetUp(title, parentView, content, apply);
  }

  override EditValue(value: SingleValue<string>, setNewValue?: SetNewValue<SingleValue<string>>): void {
    super.EditValue(value, setNewValue);
    // A null or absent value gives an empty field, which `_OnApply` refuses until something is
    // typed.
    this.m_field.SetText(value.value ?? '');
    View.SetFocusedView(this.m_field);
  }

  private _OnApply(): void {
    const value = this.m_field.GetText();
    // Nothing is trimmed: a single blank is a pattern, and only '' leads to the error.
    if (value) this._DismissWith({ value });
    else Utilities.ShowError(l10n.ALERT_ClashRuleInvalidLikeExpression);
  }
}
