/*
 * Builds modal alerts and two-button questions from the shared message helpers and
 * TessivaneDialog. It also exports the pair of dialog and button classes that presentQuestion
 * needs, for callers that want their own button texts.
 */
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { TessivaneBasicTextButton } from '../../../yarrowui/buttons/TessivaneBasicTextButton';
import { TessivaneDialog } from '../../kit/dialogs/TessivaneDialog';
import {
  createAlertContent,
  createQuestionContent,
  MESSAGE_HEIGHT,
  presentModally,
  presentQuestion,
} from '../messageDialogs';
import { QUESTION_BACKGROUND } from './shared';

export const olderKit = { Dialog: TessivaneDialog, Button: TessivaneBasicTextButton };

/** The alert and the question of the older screens. Never instantiated. */
export class CollaborationDialog extends ContainerView {
  static Alert(title: string, message: string, callback?: () => void): void {
    presentModally(new TessivaneDialog(title, createAlertContent(message), 'OK', null, false, callback));
  }

  /**
   * The callback is passed on unchanged. A caller that may be gone before the user answers has to
   * bind it first, as the side pane does with its Lifetime.
   */
  static Confirm(title: string, message: string, callback?: (isAccepted: boolean) => void): void {
    const content = createQuestionContent(message, QUESTION_BACKGROUND, MESSAGE_HEIGHT);
    presentQuestion(olderKit, title, content, { close: 'Cancel', accept: 'OK' }, callback);
  }
}
