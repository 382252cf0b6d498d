/** The data of a message for the message centre. */
export class MsgDetails {
  /** On the message centre's scale, where 10 means error and 12 means information. */
  priority: number;
  briefMsg: string;
  detailedMsg?: string;
  public msgAttributes: number;
  public alertType: number;

  constructor(priority: number, briefMsg: string, detailedMsg?: string | null) {
    this.priority = priority;
    this.briefMsg = briefMsg;
    if (detailedMsg) this.detailedMsg = detailedMsg;
    this.msgAttributes = 0;
    this.alertType = 0;
  }
}
