/*
 * Listens for the message with the job name from its construction on, and passes the formatted
 * name to the label that ClashStatusField keeps. A name that arrives before the field is loaded is
 * therefore not lost.
 */
import { sprintf } from 'sprintf-js';
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import { l10n } from '../../core/l10n';
import { ClashStatusField } from './ClashStatusField';

const TEXT_WIDTH = 200;

/** Shows the name of the job that is being edited. */
export class ClashDetectionJobState extends ClashStatusField {
  private static readonly MESSAGE_ClashJobName = 'ClashDetection.Message.UpdateStatusBarJobName';

  constructor() {
    super(TEXT_WIDTH);
    this.Lifetime.OnWholeMessage(ClashDetectionJobState.MESSAGE_ClashJobName, (message) =>
      this.HandleMessages(message),
    );
  }

  override GetName(): string {
    return 'ClashDetectionJobState';
  }

  HandleMessages(message: Message): void {
    if (!message.IsOfType(ClashDetectionJobState.MESSAGE_ClashJobName)) return;
    // A message without a name formats an empty one, which keeps "undefined" out of the status
    // bar.
    this.SetViewNameLabel(sprintf(l10n.FORMAT_ClashJobName, message.GetData().jobName ?? ''));
  }
}
