import type { QxId } from '../keys/QxInstanceKey';
import type { QxPropertyInfo } from './QxPropertyInfo';
import type { RelatedClassInfo } from './RelatedClassInfo';

/** A property whose values a content field shows. */
export class ContentFieldProperty {
  readonly m_relatedClassPath: RelatedClassInfo[] = [];

  constructor(
    readonly m_accessString: string,
    readonly m_rootProperty: QxPropertyInfo | null,
    readonly m_property: QxPropertyInfo,
    readonly m_propertyClassId: QxId,
    readonly m_propertyClassName: string,
  ) {}

  get AccessString(): string {
    return this.m_accessString;
  }

  /** The structure property that contains the property, if there is one. */
  get RootProperty(): QxPropertyInfo | null {
    return this.m_rootProperty;
  }

  get Property(): QxPropertyInfo {
    return this.m_property;
  }

  /** The class of the root property. */
  get PropertyClassId(): QxId {
    return this.m_propertyClassId;
  }

  get PropertyClassName(): string {
    return this.m_propertyClassName;
  }

  get RelatedClassPath(): RelatedClassInfo[] {
    return this.m_relatedClassPath;
  }
}
