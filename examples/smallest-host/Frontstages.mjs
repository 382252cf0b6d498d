const EVENT = 'PyxClientFx.Message.IConfigurable';
const LAYOUT = 'SingleContent';
const MENU = 'menu';

/** The state of the app's frontstages. The scripts request each change, and apply what is announced here. */
export class Frontstages {
  #messages;
  #stages;
  #menu;
  #openId = null;

  /** `stages` holds the controls of each frontstage by its id, and `menu` the entries of the side menu. */
  constructor(messages, stages, menu) {
    this.#messages = messages;
    this.#stages = stages;
    this.#menu = menu;
    messages.actions.handleUiControlRequest = (request) => this.#handle(request);
  }

  /** Announces what there is. Call it once, after the scripts have run. */
  announce() {
    this.#initialize(LAYOUT, 'ContentLayout', { id: LAYOUT });
    this.#notify(LAYOUT, 'opened');
    for (const id of Object.keys(this.#stages)) {
      this.#initialize(id, 'PrimaryStage', { id, type: 'primary', defaultLayout: LAYOUT });
    }
  }

  /** Returns false if there is no such frontstage. */
  open(id, parameters = null) {
    const controls = this.#stages[id];
    if (!controls) return false;
    if (id === this.#openId) return this.#notify(id, 'activated');
    const ids = controls.map((control) => control.id);
    if (this.#openId) this.#notify(this.#openId, 'closed', { replacedByFrontstage: { id, controls: ids } });
    this.#openId = id;
    this.#notify(id, 'opening', parameters);
    for (const location of new Set(controls.flatMap(({ position }) => position ?? []))) {
      this.#openControl({ id: location, classId: 'Zone', location, currentState: 'open' });
    }
    for (const control of controls) this.#openControl(control, control.position ? 'Widget' : 'Content');
    this.#notify(id, 'opened');
    return this.#notify(id, 'activated');
  }

  /** Returns false for a request that this host doesn't support. */
  #handle({ requestId, uniqueId, id, frontstageId, params, NewState, newContentId, itemId, itemRequestId }) {
    if (uniqueId === MENU) return this.#handleMenu(requestId, id);
    switch (requestId) {
      case 'openFrontstage':
        return this.open(frontstageId, params);
      case 'open':
        return this.open(uniqueId, params);
      case 'ChangeState':
        return this.#notify(uniqueId, 'ChangeState', { NewState });
      case 'setActiveContent':
        return this.#notify(this.#openId, 'activeContentChanged', { activeContentId: newContentId });
      case 'handleItemRequest':
        // Each tool of this host leads to the frontstage of the same id.
        return itemRequestId === 'start' && this.open(itemId);
      case 'initializeBackstage':
        return this.#initialize(MENU, 'Backstage', {});
      case 'viewportCreated':
        return undefined;
      default:
        return false;
    }
  }

  #handleMenu(requestId, id) {
    switch (requestId) {
      case 'open':
      case 'close':
        return this.#notify(MENU, requestId);
      case 'getItemsList':
        return { items: this.#menu.map((item) => ({ id: item.id, isVisible: true, isEnabled: true })) };
      case 'getItem':
        return { item: this.#menu.find((item) => item.id === id) };
      default:
        return false;
    }
  }

  #initialize(uniqueId, classId, options) {
    this.#messages.send(EVENT, { message: 'initialized', uniqueId, classId, options, isFrontstageControl: false });
  }

  #openControl(options, type) {
    const { id, classId } = options;
    this.#messages.send(EVENT, { message: 'opened', uniqueId: `${this.#openId}/${id}`, classId, id, type, options });
  }

  #notify(uniqueId, notification, notificationArgs = null) {
    this.#messages.send(EVENT, { message: 'notification', uniqueId, notification, notificationArgs });
  }
}
