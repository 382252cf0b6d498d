/*
 * Turns the content of a selection into the categories, properties and records that a property
 * grid asks for by index. Categories and properties come from one cached grouping, while a record
 * is read straight from the content. Validation ids tie the grouping to the request that made it,
 * so a request that outlives an invalidation is answered with the newer grouping. Promise is the
 * imported class here, not the global one.
 */
import { Promise } from '../../core/Promise';
import { GetUniqueNumber } from '../../core/publishing/globals';
import type { PropertyCategory, PropertyDataProvider } from '../../properties/grid/PropertyDataProvider';
import type { PropertyDescription } from '../../properties/PropertyDescription';
import type { PropertyRecord } from '../../properties/PropertyRecord';
import { ContentDataProvider } from '../content/ContentDataProvider';
import { describeField } from '../content/fields';
import { ContentDisplayType } from '../contentModel/ContentDescriptor';
import { CategoryFields } from './CategoryFields';

/** Supplies a property grid with the first item of the selection or the sub-selection, whichever changed last. */
export abstract class PropertyPaneDataProvider extends ContentDataProvider implements PropertyDataProvider {
  /**
   * Null until a grouping is requested, and again after each invalidation.
   */
  private m_categoryFieldsPromise: Promise<CategoryFields> | null = null;
  /** Identifies the request behind that promise. */
  private m_categoryFieldsValidationId = 0;
  /** Identifies the last request that was dropped because it failed, and not because it was outdated. */
  private m_failedValidationId = 0;
  /**
   * Part of what the grouping is built from, so a change of it makes a cached grouping obsolete.
   */
  private m_showWithNoValues = true;

  constructor() {
    super(ContentDisplayType.PropertyPane);
  }

  get ShowPropertiesWithNoValues(): boolean {
    return this.m_showWithNoValues;
  }

  /** The listeners are not notified. */
  set ShowPropertiesWithNoValues(value: boolean) {
    this.m_showWithNoValues = value;
    this.InvalidateCache();
  }

  /** A failure gives no categories. A request that is outdated when it ends gives the current grouping. */
  public GetCategoryFields(): Promise<CategoryFields> {
    // The counts and categories that a grid asks for in turn thus share one grouping, even while
    // it is still loading.
    if (this.m_categoryFieldsPromise) return this.m_categoryFieldsPromise;
    const id = GetUniqueNumber();
    // Set before the content is requested, so that a failure or an invalidation during the request
    // finds the right id.
    this.m_categoryFieldsValidationId = id;
    this.m_categoryFieldsPromise = this.GetContent()
      .Catch(() => null)
      .Then((content) => {
        // Suppose request 7 is running. An invalidation sets the current id to 0, so 7 matches
        // neither id and the grouping is asked for anew. If 7 failed instead, it was noted as the
        // failed id, and the null content gives an empty grouping.
        const isCurrent = id === this.m_categoryFieldsValidationId || id === this.m_failedValidationId;
        return isCurrent ? new CategoryFields(content, this.m_showWithNoValues) : this.GetCategoryFields();
      });
    return this.m_categoryFieldsPromise;
  }

  GetCategoryCount(): Promise<number> {
    return this.GetCategoryFields().Then((fields) => fields.GetCategoryCount());
  }

  GetCategory(index: number): Promise<PropertyCategory> {
    return this.GetCategoryFields().Then((fields) => {
      const category = fields.GetCategory(index);
      if (!category) return Promise.Reject<PropertyCategory>('Unexpected category index');
      return { CategoryName: category.Name, DisplayLabel: category.Label, Expand: category.Expand };
    });
  }

  GetPropertyCount(categoryIndex: number): Promise<number> {
    // An unknown category index gives 0 here, whereas GetCategory and GetProperty reject it.
    return this.GetCategoryFields().Then((fields) => fields.GetFieldCount(fields.GetCategory(categoryIndex)));
  }

  GetProperty(categoryIndex: number, propertyIndex: number): Promise<PropertyDescription> {
    return this.GetCategoryFields().Then((fields) => {
      const field = fields.GetField(fields.GetCategory(categoryIndex), propertyIndex);
      return field ? describeField(field) : Promise.Reject<PropertyDescription>('Unexpected property index');
    });
  }

  GetPropertyRecord(property: PropertyDescription): Promise<PropertyRecord> {
    // Does not go through the grouping, so a failed content request rejects here instead of
    // looking like an empty pane.
    return this.GetContent().Then(({ Descriptor, ContentSet: [item] }) => {
      if (!item) return Promise.Reject<PropertyRecord>('No content');
      const field = Descriptor.GetFieldByName(property.Name ?? '');
      if (!field) return Promise.Reject<PropertyRecord>('Unrecognized field');
      const text = item.DisplayValues[field.Name];
      return {
        Value: item.Values[field.Name],
        DisplayValue: text,
        Description: text,
        Unit: '',
        IsReadonly: field.IsReadOnly,
        Property: property,
      };
    });
  }

  override _ReactsToSubSelectionChanges(): boolean {
    return true;
  }

  override _InvalidateContentCache(invalidateContentSetSize: boolean): void {
    super._InvalidateContentCache(invalidateContentSetSize);
    this.m_categoryFieldsPromise = null;
    // A request that is still running no longer matches, so its old content cannot become the
    // current grouping.
    this.m_categoryFieldsValidationId = 0;
  }

  /** If the failed request counted as outdated, a host that keeps failing would be asked without end. */
  protected override _OnCurrentRequestFailed(): void {
    // Must be copied before the cache is invalidated, which resets the id to 0.
    this.m_failedValidationId = this.m_categoryFieldsValidationId;
    super._OnCurrentRequestFailed();
  }
}
