import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { TessivaneBasicTextButton } from '../../../yarrowui/buttons/TessivaneBasicTextButton';
import { TessivaneDialog } from '../../kit/dialogs/TessivaneDialog';
import { createAlertContent, createQuestionContent, MESSAGE_HEIGHT, presentModally } from '../messageDialogs';
import { QUESTION_BACKGROUND } from './shared';

/** The alert and the question of the older screens. Never instantiated. */
export class CollaborationDialog extends ContainerView {
  static Alert(title: string, message: string, callback?: () => void): void {
    presentModally(new TessivaneDialog(title, createAlertContent(message), 'OK', null, false, callback));
  }

  static Confirm(title: string, message: string, callback?: (isAccepted: boolean) => void): void {
    const content = createQuestionContent(message, QUESTION_BACKGROUND, MESSAGE_HEIGHT);
    presentQuestion(title, content, { close: 'Cancel', accept: 'OK' }, callback);
  }
}

/** Accepting calls back before the dialog closes, and refusing afterwards. */
export function presentQuestion(
  title: string,
  content: View,
  labels: { close: string; accept: string },
  callback?: (isAccepted: boolean) => void,
): void {
  const accept = () => {
    callback?.(true);
    dialog.Dismiss();
  };
  const buttons = [new TessivaneBasicTextButton(accept, null, labels.accept)];
  const dialog = new TessivaneDialog(title, content, labels.close, buttons, false, () => callback?.(false));
  presentModally(dialog);
}
