/** What the message centre gets of a message. */
export class MsgDetails {
  /** On the message centre's scale: 10 is an error, 12 a piece of information. */
  priority: number;
  briefMsg: string;
  detailedMsg?: string;
  msgAttributes: number;
  alertType: number;

  constructor(priority: number, briefMsg: string, detailedMsg?: string | null) {
    this.priority = priority;
    this.briefMsg = briefMsg;
    if (detailedMsg) this.detailedMsg = detailedMsg;
    this.msgAttributes = 0;
    this.alertType = 0;
  }
}
