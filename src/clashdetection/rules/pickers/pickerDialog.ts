import { TessivaneDialog } from '../../../app/kit/dialogs/TessivaneDialog';
import type { View } from '../../../pyxclientfx/views/View';
import { TessivaneBasicTextButton } from '../../../yarrowui/buttons/TessivaneBasicTextButton';
import { l10n } from '../../core/l10n';
import { ClashDetectionUi } from '../../core/namespaces';

/** While a picker is open, Escape leaves the dialogs beneath it open. */
export function isPickerOpen(): boolean {
  return ClashDetectionUi.RuleReplacementPickerDialog !== undefined;
}

export function createApplyButton(apply: () => void): View {
  return new TessivaneBasicTextButton(apply, null, l10n.TEXT_ClashRuleApply, l10n.TOOLTIP_ClashRuleApplyChanges);
}

/** Builds a picker's dialog, which counts as open from now until it is dismissed or destroyed with its screen. */
export function createPickerDialog(title: string | null | undefined, content: View, apply?: View): TessivaneDialog {
  const dialog = new TessivaneDialog(title, content, l10n.Text_Cancel, apply ? [apply] : []);
  ClashDetectionUi.RuleReplacementPickerDialog = dialog;
  dialog.DidDismiss = () => delete ClashDetectionUi.RuleReplacementPickerDialog;
  dialog.Lifetime.Add(() => {
    if (ClashDetectionUi.RuleReplacementPickerDialog === dialog) delete ClashDetectionUi.RuleReplacementPickerDialog;
  });
  return dialog;
}
