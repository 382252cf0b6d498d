const EVENT = 'PyxClientFx.Message.IConfigurable';
const LAYOUT = 'SingleContent';

/** The state of the app's frontstages. The scripts request each change, and apply what is announced here. */
export class Frontstages {
  #messages;
  #stages;
  #openId = null;

  /** `stages` holds the controls of each frontstage by its id. */
  constructor(messages, stages) {
    this.#messages = messages;
    this.#stages = stages;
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

  open(id, parameters = null) {
    const controls = this.#stages[id];
    const ids = controls.map((control) => control.id);
    if (this.#openId) this.#notify(this.#openId, 'closed', { replacedByFrontstage: { id, controls: ids } });
    this.#openId = id;
    this.#notify(id, 'opening', parameters);
    for (const location of new Set(controls.flatMap(({ position }) => position ?? []))) {
      this.#openControl({ id: location, classId: 'Zone', location, currentState: 'open' });
    }
    for (const control of controls) this.#openControl(control, control.position ? 'Widget' : 'Content');
    this.#notify(id, 'opened');
    this.#notify(id, 'activated');
  }

  #handle({ requestId, uniqueId, frontstageId, params, NewState, newContentId }) {
    if (requestId === 'initializeBackstage') this.#initialize('backstage', 'Backstage', { id: 'backstage' });
    else if (requestId === 'openFrontstage') this.open(frontstageId, params);
    else if (requestId === 'open') this.open(uniqueId, params);
    else if (requestId === 'ChangeState') this.#notify(uniqueId, 'ChangeState', { NewState });
    else if (requestId === 'setActiveContent') {
      this.#notify(this.#openId, 'activeContentChanged', { activeContentId: newContentId });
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
