/*
 * Holds what identifies one property: its class, name and type, fixed at construction;
 * readContent.ts builds one for a field property's primitive and optional struct.
 */
import type { QxId } from '../keys/QxInstanceKey';

/** A property of a class. */
export class QxPropertyInfo {
  constructor(
    private readonly m_classId: QxId,
    private readonly m_className: string,
    readonly m_name: string,
    private readonly m_type: string,
  ) {}

  get ClassId(): QxId {
    return this.m_classId;
  }

  get ClassName(): string {
    return this.m_className;
  }

  get Name(): string {
    return this.m_name;
  }

  get Type(): string {
    return this.m_type;
  }
}
