/*
 * Gives the pickers a common dialog with sized content, an optional Apply button and a Cancel
 * button. One property of ClashDetectionUi holds the open dialog: createPickerDialog sets it
 * before the dialog is presented, and closing deletes it. Presenting the returned dialog is left
 * to the caller.
 */
import { fitContentSize } from '../../../app/kit/dialogs/fitContentSize';
import { TessivaneDialog } from '../../../app/kit/dialogs/TessivaneDialog';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { TessivaneBasicTextButton } from '../../../yarrowui/buttons/TessivaneBasicTextButton';
import { l10n } from '../../core/l10n';
import { ClashDetectionUi } from '../../core/namespaces';
import { UiTheme } from '../../core/UiTheme';
import { keepFitting } from '../../kit/dialogs/dialogPlacement';

export function isPickerOpen(): boolean {
  return ClashDetectionUi.RuleReplacementPickerDialog !== undefined;
}

/** Returns an empty content view, which is smaller than wanted where the screen is. */
export function createPickerContent(width: number, height: number): ContainerView {
  const content = new ContainerView();
  // The callback starts from the wanted width and height on every call, so content that was shrunk
  // for a small screen can grow again on a larger one.
  keepFitting(content, () => content.SetDimensions(...fitContentSize(width, height)));
  content.SetBackgroundColor(UiTheme.dialogBackgroundColor);
  return content;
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
    // By the time this dialog's lifetime ends, another one may be registered, and that one must
    // keep counting as open.
    if (ClashDetectionUi.RuleReplacementPickerDialog === dialog) delete ClashDetectionUi.RuleReplacementPickerDialog;
  });
  return dialog;
}
