/*
 * Takes a typed statement, has the host execute it and reports it as the new value only if that
 * request succeeds. The constructor sets up the multiline input and `EditValue` fills it.
 * `_OnApply` sends the text through `asyncManager`, whose count of running operations also serves
 * as the lock against a second press.
 */
import { fitContentSize } from '../../../../app/kit/dialogs/fitContentSize';
import { VerticalAlignment } from '../../../../pyxclientfx/core/enums';
import { noteTypedText } from '../../../../pyxclientfx/text/noteTypedText';
import { TextInputView } from '../../../../pyxclientfx/text/TextInputView';
import type { ContainerView } from '../../../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../../../pyxclientfx/views/helpers/setAccessibleName';
import { AsyncManager } from '../../../core/AsyncManager';
import { l10n } from '../../../core/l10n';
import { UiTheme } from '../../../core/UiTheme';
import { Utilities } from '../../../core/Utilities';
import { keepFitting } from '../../../kit/dialogs/dialogPlacement';
import type { SetNewValue, SingleValue } from '../../values';
import { createApplyButton } from '../pickerDialog';
import { RuleReplacementPicker } from '../RuleReplacementPicker';

const WIDTH = 400;
const HEIGHT = 200;
const PADDING = [8, 6, 8, 6] as const;

/** Edits a statement on the open model, and accepts it only after the host has tested it. */
export class QxSqlEditor extends RuleReplacementPicker<SingleValue<string>> {
  readonly asyncManager = new AsyncManager('QxSqlEditor');
  private readonly m_input = new TextInputView();

  constructor(parentView: ContainerView) {
    super();
    const input = this.m_input;
    noteTypedText(input);
    const text = { size: UiTheme.inputTextSize, color: UiTheme.inputForegroundColor, padding: PADDING };
    input.Configure({
      background: UiTheme.inputBackgroundColor,
      text: { ...text, verticalAlignment: VerticalAlignment.Top },
    });
    // The size is worked out inside the callback, so each call fits the wanted 400 by 200 anew
    // instead of reusing an earlier result.
    keepFitting(input, () => input.SetDimensions(...fitContentSize(WIDTH, HEIGHT)));
    input.SetIsMultiline(true);
    input.SetPlaceholderText(l10n.TEXT_ClashRuleQxSqlEditorEnterStatement);
    setAccessibleName(input, l10n.TEXT_ClashRuleQxSQLEditor);
    const apply = createApplyButton(() => this._OnApply());
    this._SetUp(l10n.TEXT_ClashRuleQxSQLEditor, parentView, input, apply);
  }

  override EditValue(value: SingleValue<string>, setNewValue?: SetNewValue<SingleValue<string>>): void {
    super.EditValue(value, setNewValue);
    this.m_input.SetText(value.value ?? '');
  }

  /** One test runs at a time, and its outcome is dropped if the user has cancelled meanwhile. */
  private _OnApply(): void {
    if (this.asyncManager.AsyncOperationsInProgress()) return;
    // The text is read once, and this same constant is both tested and reported. Reading the input
    // again after the test could pass on words typed in the meantime, which the host has not
    // tested.
    const qxSql = this.m_input.GetText();
    const request = { qxSql, shouldUsePyxDb: true, stepCount: 0 };
    // The request has to run through the manager that the check above asks. Called directly, it
    // would not count as in progress.
    const test = this.asyncManager.Run(() =>
      Utilities.RequestApplicationQuery('ClashDetection.Message.ExecuteQxSql', request),
    );
    // A rejected request shows the error without dismissing, so the statement stays in the input
    // and can be corrected.
    this.m_input.Lifetime.Guard(test)
      .Then(() => this._DismissWith({ value: qxSql }))
      .Catch(() => Utilities.ShowError(l10n.ALERT_ClashRuleInvalidQxSQL));
  }
}
