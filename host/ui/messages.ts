/** A change that the scripts ask for. */
export interface UiRequest {
  requestId: string;
  uniqueId?: string;
  // biome-ignore lint/suspicious/noExplicitAny: each request has options of its own
  [option: string]: any;
}

/** What the host tells the scripts of the configured items; each arrives as a message of its own, in order. */
export interface UiMessages {
  /** Announces an item that stands outside stages. */
  announce(uniqueId: string, classId: string, options: object): void;
  /** Announces a control of the stage that is opening, or open. */
  openControl(control: OpenedControl): void;
  notify(uniqueId: string, notification: string, notificationArgs?: unknown): void;
}

export interface OpenedControl {
  uniqueId: string;
  classId: string;
  id: string;
  type: 'Content' | 'Widget' | 'ExternalPanel' | 'ControlHost';
  options: object;
}
