export enum MessageType {
  Incoming,
  Outgoing,
  /** Written by the widget itself. */
  Status,
}

/** One line of the chat. */
export class ChatMessage {
  message?: string;
  type = MessageType.Status;

  setMessage(message: string): void {
    this.message = message;
  }
  public getMessage(): string | undefined {
    return this.message;
  }
  setType(type: MessageType): void {
    this.type = type;
  }
  public getType(): MessageType {
    return this.type;
  }
}
