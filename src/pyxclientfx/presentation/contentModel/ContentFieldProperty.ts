import type { QxId } from '../keys/QxInstanceKey';
import type { QxPropertyInfo } from './QxPropertyInfo';
import type { RelatedClassInfo } from './RelatedClassInfo';

/** A property whose values a content field shows. */
export class ContentFieldProperty {
  private readonly m_relatedClassPath: RelatedClassInfo[] = [];

  constructor(
    private readonly m_accessString: string,
    private readonly m_rootProperty: QxPropertyInfo | null,
    private readonly m_property: QxPropertyInfo,
    private readonly m_propertyClassId: QxId,
    private readonly m_propertyClassName: string,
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
  public get PropertyClassId(): QxId {
    return this.m_propertyClassId;
  }

  public get PropertyClassName(): string {
    return this.m_propertyClassName;
  }

  get RelatedClassPath(): RelatedClassInfo[] {
    return this.m_relatedClassPath;
  }
}
