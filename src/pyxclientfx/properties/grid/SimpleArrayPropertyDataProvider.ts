import { VaAssert } from '../../core/log';
import { Promise } from '../../core/Promise';
import type { PropertyDescription } from '../PropertyDescription';
import type { PropertyRecord } from '../PropertyRecord';
import type { PropertyCategory, PropertyDataProvider } from './PropertyDataProvider';
import { resolveIfFound } from './resolveIfFound';

/** Serves the categories and records that a caller adds. A grid shows additions from its next reload on. */
export class SimpleArrayPropertyDataProvider implements PropertyDataProvider {
  private readonly m_categories: PropertyCategory[] = [];
  private readonly m_records: PropertyRecord[][] = [];

  /** Returns the index of the new category. */
  AddCategory(category: PropertyCategory): number {
    this.m_records.push([]);
    return this.m_categories.push(category) - 1;
  }

  /** The record's `Property` is its description. */
  AddProperty(record: PropertyRecord, categoryIndex: number): void {
    VaAssert(categoryIndex in this.m_records, 'The index must be one that AddCategory returned');
    this.m_records[categoryIndex]?.push(record);
  }

  GetCategoryCount(): Promise<number> {
    return Promise.Resolve(this.m_categories.length);
  }

  GetCategory(categoryIndex: number): Promise<PropertyCategory> {
    return resolveIfFound(this.m_categories[categoryIndex]);
  }

  GetPropertyCount(categoryIndex: number): Promise<number> {
    return resolveIfFound(this.m_records[categoryIndex]?.length);
  }

  GetProperty(categoryIndex: number, propertyIndex: number): Promise<PropertyDescription> {
    return resolveIfFound(this.m_records[categoryIndex]?.[propertyIndex]?.Property);
  }

  /** Resolves with the first record that has this very description object, or with null. */
  GetPropertyRecord(description: PropertyDescription): Promise<PropertyRecord | null> {
    for (const records of this.m_records) {
      const record = records.find(({ Property }) => Property === description);
      if (record) return Promise.Resolve(record);
    }
    return Promise.Resolve(null);
  }
}
