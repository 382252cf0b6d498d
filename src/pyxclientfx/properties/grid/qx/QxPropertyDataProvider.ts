/*
 * Answers a grid's questions straight from a display information tree and a list of instances. A
 * position leads to a property, which is wrapped in a new description; that description later
 * leads back to the property and, through its instance index, to the instance behind the record.
 * Lengths are read at each call, so additions to the tree count from the next reload.
 */
import { Promise } from '../../../core/Promise';
import type { PropertyCategory, PropertyDataProvider } from '../PropertyDataProvider';
import { resolveIfFound } from '../resolveIfFound';
import { QxPropertyDescription, type QxPropertyInfo } from './QxPropertyDescription';
import { type QxInstance, QxPropertyRecord } from './QxPropertyRecord';

interface QxDisplayInfo {
  Categories: (PropertyCategory & { Properties: QxPropertyInfo[] })[];
}

/** Serves the display information of engineering content, with the values of its instances. It copies neither. */
export class QxPropertyDataProvider implements PropertyDataProvider {
  constructor(
    private readonly m_displayInfo: QxDisplayInfo,
    private readonly m_instances: readonly QxInstance[],
  ) {}

  GetCategoryCount(): Promise<number> {
    return Promise.Resolve(this.m_displayInfo.Categories.length);
  }

  GetCategory(categoryIndex: number): Promise<PropertyCategory> {
    // The very object from the tree, including its Properties; only the declared type is narrowed.
    return resolveIfFound<PropertyCategory>(this.m_displayInfo.Categories[categoryIndex]);
  }

  GetPropertyCount(categoryIndex: number): Promise<number> {
    return resolveIfFound(this.m_displayInfo.Categories[categoryIndex]?.Properties.length);
  }

  GetProperty(categoryIndex: number, propertyIndex: number): Promise<QxPropertyDescription> {
    // An index out of range gives undefined instead of throwing, and resolveIfFound decides the
    // answer.
    const property = this.m_displayInfo.Categories[categoryIndex]?.Properties[propertyIndex];
    return resolveIfFound(property && new QxPropertyDescription(property));
  }

  GetPropertyRecord(description: QxPropertyDescription): Promise<QxPropertyRecord> {
    const property = description.GetQxProperty();
    // Nothing is searched or compared, so a description made by an earlier call still works.
    // Properties of one category may use different instances: an InstanceIndex of 1 picks the
    // second.
    return Promise.Resolve(new QxPropertyRecord(property, this.m_instances[property.InstanceIndex]));
  }

  /** This provider has no favourites. */
  public GetFavoritesCount(): Promise<number> {
    return Promise.Resolve(0);
  }

  public GetFavorite(_index: number): Promise<null> {
    return Promise.Resolve(null);
  }
}
