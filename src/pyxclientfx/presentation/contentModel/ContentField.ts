import type { ContentFieldCategory } from './ContentFieldCategory';
import type { ContentFieldProperty } from './ContentFieldProperty';

/** A column of a table, or a row of a property pane. */
export class ContentField {
  private readonly m_properties: ContentFieldProperty[] = [];

  constructor(
    private readonly m_category: ContentFieldCategory,
    readonly m_name: string,
    private readonly m_label: string,
    private readonly m_type: string,
    readonly m_isReadOnly: boolean,
    private readonly m_priority: number,
  ) {}

  get Category(): ContentFieldCategory {
    return this.m_category;
  }

  /** The key of this field's value in each item. */
  get Name(): string {
    return this.m_name;
  }

  get Label(): string {
    return this.m_label;
  }

  /** The host's name for the type of the values, such as "string" or "double". */
  get Type(): string {
    return this.m_type;
  }

  get IsReadOnly(): boolean {
    return this.m_isReadOnly;
  }

  /** Fields with a higher priority come first. */
  get Priority(): number {
    return this.m_priority;
  }

  get Properties(): ContentFieldProperty[] {
    return this.m_properties;
  }
}
