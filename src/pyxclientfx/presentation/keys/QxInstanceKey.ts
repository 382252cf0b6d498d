/** An id of the model. Hosts send it as a number or as text. */
export type QxId = number | string;

/** One element of the model: its class and its instance. */
export class QxInstanceKey {
  QxClassId: QxId;
  QxInstanceId: QxId;

  constructor(classId: QxId, instanceId: QxId) {
    this.QxClassId = classId;
    this.QxInstanceId = instanceId;
  }

  /** Parses the output of `PrintKeyToString`, keeping both ids as strings. Returns null for any other text. */
  static ParseKeyFromString(text: string): QxInstanceKey | null {
    const ids = text.split(';');
    return ids.length === 2 ? new QxInstanceKey(ids[0], ids[1]) : null;
  }

  static PrintKeyToString(key: QxInstanceKey): string {
    return `${key.QxClassId};${key.QxInstanceId}`;
  }

  /** Whether the ids are the same in type and value: here the number 12 and the text "12" differ. */
  static Equals(a: QxInstanceKey, b: QxInstanceKey): boolean {
    return a.QxClassId === b.QxClassId && a.QxInstanceId === b.QxInstanceId;
  }
}
