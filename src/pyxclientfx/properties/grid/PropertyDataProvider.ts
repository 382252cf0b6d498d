import type { Promise } from '../../core/Promise';
import type { PropertyDescription } from '../PropertyDescription';
import type { PropertyRecord } from '../PropertyRecord';

/** One section of a property grid. */
export interface PropertyCategory {
  /** The grid remembers under this name whether the section is expanded. */
  CategoryName: string;
  DisplayLabel: string;
  /** Whether every reload expands the section. */
  Expand?: boolean;
}

/** Supplies what a property grid shows. The grid asks only for indices below the counts that it was given. */
export interface PropertyDataProvider {
  GetCategoryCount(): Promise<number>;
  GetCategory(categoryIndex: number): Promise<PropertyCategory>;
  GetPropertyCount(categoryIndex: number): Promise<number>;
  GetProperty(categoryIndex: number, propertyIndex: number): Promise<PropertyDescription>;
  /** Takes a description that `GetProperty` returned. */
  GetPropertyRecord(description: PropertyDescription): Promise<PropertyRecord | null>;
}
