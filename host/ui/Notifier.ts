import { sprintf } from 'sprintf-js';
import type { NotificationsPaneState } from '../../src/app/notifications/messages';
import type { ConfiguredUi } from './ConfiguredUi';
import { uiTexts } from './strings';

const PANE_CLASS = 'NotificationsPane';

/** The host's half of the notifications pane: it owns the pane's state and gives it texts to show. */
export class Notifier {
  /** One state for all stages, because the pane lives on from one stage to the next. */
  #state: NotificationsPaneState = 'hidden';

  constructor(readonly ui: ConfiguredUi) {
    ui.onRequest('getState', () => ({ state: this.#state }));
    ui.onRequest('setState', ({ uniqueId = '', state }) => {
      this.#state = state;
      ui.notify(uniqueId, 'stateChanged', state);
    });
    // The scripts have fixed buttons for some tools, and ignore a refusal to start one.
    ui.host.viewing.tools.notFound.subscribe(() => this.show(uiTexts.toolIsNotAvailableYet));
    ui.host.status.messages.told.subscribe((text) => this.show(text));
    ui.host.news.takenAway.subscribe((name) => this.show(sprintf(uiTexts.recordIsGone, name)));
  }

  /** Shows a short text for a few seconds; an empty one hides the pane. Returns false if the stage has no pane. */
  show(text: string): boolean {
    const pane = this.ui.findWidget(PANE_CLASS);
    if (pane) this.ui.notify(pane, 'notificationAdded', text);
    return pane !== undefined;
  }
}
