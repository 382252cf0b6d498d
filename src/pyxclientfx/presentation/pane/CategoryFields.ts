/*
 * Groups the fields of some content by category and leaves out those that are empty in the first
 * content item. The constructor does all filtering and sorting, and the getters then only look up
 * by index, going from a category to its fields.
 */
import { PrioritySortFunction } from '../content/fields';
import type { Content } from '../contentModel/Content';
import type { ContentField } from '../contentModel/ContentField';
import type { ContentFieldCategory } from '../contentModel/ContentFieldCategory';

/** The fields that a property pane shows, by category. Categories and fields are ordered by priority. */
export class CategoryFields {
  private readonly m_categories: ContentFieldCategory[] = [];
  /** By category name. */
  private readonly m_fields = new Map<string, ContentField[]>();

  constructor(content: Content | null, showWithNoValues: boolean) {
    // Content without items gives no values, so its fields then remain only if showWithNoValues is
    // set.
    const values = content?.ContentSet[0]?.Values ?? {};
    for (const field of content?.Descriptor.Fields ?? []) {
      if (showWithNoValues || !isEmpty(values[field.Name])) this._Add(field);
    }
    this.m_categories.sort(PrioritySortFunction);
    for (const fields of this.m_fields.values()) fields.sort(PrioritySortFunction);
  }

  GetCategoryCount(): number {
    return this.m_categories.length;
  }

  GetCategory(index: number): ContentFieldCategory | undefined {
    return this.m_categories[index];
  }

  GetFieldCount(category: ContentFieldCategory | undefined): number {
    return this._FieldsOf(category).length;
  }

  GetField(category: ContentFieldCategory | undefined, fieldIndex: number): ContentField | undefined {
    return this._FieldsOf(category)[fieldIndex];
  }

  private _FieldsOf(category: ContentFieldCategory | undefined): readonly ContentField[] {
    // An index out of range arrives here as undefined and gives a count of 0 and no field.
    return (category && this.m_fields.get(category.Name)) ?? [];
  }

  private _Add(field: ContentField): void {
    const fields = this.m_fields.get(field.Category.Name);
    // Only the first field of a category name adds the category, so each name is listed once.
    if (!fields) this.m_categories.push(field.Category);
    this.m_fields.set(field.Category.Name, [...(fields ?? []), field]);
  }
}

/** The number 0, false and an empty list count as empty too. */
function isEmpty(value: unknown): boolean {
  // [] and [null] both join to an empty text, but [0] joins to "0" and is kept.
  return Array.isArray(value) ? value.join() === '' : !value;
}
