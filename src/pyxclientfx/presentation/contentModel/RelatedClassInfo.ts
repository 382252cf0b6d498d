/*
 * Holds one hop of the path that leads to a related property's class. readContent.ts pushes these
 * onto RelatedClassPath in the order the host sent them, and the flag tells which way the
 * relationship is followed.
 */
import type { QxId } from '../keys/QxInstanceKey';

/** One step from a class to a related class, along a relationship. */
export class RelatedClassInfo {
  constructor(
    private readonly m_classId: QxId,
    private readonly m_className: string,
    private readonly m_relationshipId: QxId,
    private readonly m_relationshipName: string,
    private readonly m_isForwardRelationship: boolean,
  ) {}

  get ClassId(): QxId {
    return this.m_classId;
  }

  get ClassName(): string {
    return this.m_className;
  }

  get RelationshipId(): QxId {
    return this.m_relationshipId;
  }

  get RelationshipName(): string {
    return this.m_relationshipName;
  }

  get IsForwardRelationship(): boolean {
    return this.m_isForwardRelationship;
  }
}
