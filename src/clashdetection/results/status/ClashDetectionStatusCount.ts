/*
 * Receives the counts by status in a message and writes three of them into its label. Follow-up
 * and not initialized results are left out, so the numbers can add up to less than the list holds.
 */
import { sprintf } from 'sprintf-js';
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import { l10n } from '../../core/l10n';
import { ClashStatusField } from './ClashStatusField';

const TEXT_WIDTH = 250;

/** Shows how many results of the table are open, resolved and accepted. */
export class ClashDetectionStatusCount extends ClashStatusField {
  private static readonly MESSAGE_ClashStatusCount = 'ClashDetection.Messages.StatusCount';

  constructor() {
    super(TEXT_WIDTH);
    this.Lifetime.OnWholeMessage(ClashDetectionStatusCount.MESSAGE_ClashStatusCount, (message) =>
      this.HandleMessages(message),
    );
  }

  override GetName(): string {
    return 'ClashDetectionStatusCount';
  }

  HandleMessages(message: Message): void {
    if (!message.IsOfType(ClashDetectionStatusCount.MESSAGE_ClashStatusCount)) return;
    const { open, resolved, accepted } = message.GetData().clashStatusCount;
    // The order of the arguments must match the format: 1, 1 and 0 give "Open: 1  Resolved: 1
    // Accepted: 0".
    const text = sprintf(l10n.FORMAT_ClashResultStatusCount, open, resolved, accepted);
    // An empty text leaves the former label in place.
    if (text) this.SetViewNameLabel(text);
  }
}
