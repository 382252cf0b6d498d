import type { PropertyDescription } from '../../PropertyDescription';

/** One property in the display information of engineering content. */
export interface QxPropertyInfo {
  /** The key under which an instance holds the value. */
  Name: string;
  DisplayLabel: string;
  PrimitiveType: string;
  Description?: string;
  /** Which instance holds the value. */
  InstanceIndex: number;
}

/** Describes a property of engineering content. It always uses its type's default editor. */
export class QxPropertyDescription implements PropertyDescription {
  readonly Editor = '';

  constructor(private readonly m_property: QxPropertyInfo) {}

  get Name(): string {
    return this.m_property.Name;
  }

  get DisplayLabel(): string {
    return this.m_property.DisplayLabel;
  }

  get Typename(): string {
    return this.m_property.PrimitiveType;
  }

  GetQxProperty(): QxPropertyInfo {
    return this.m_property;
  }
}
