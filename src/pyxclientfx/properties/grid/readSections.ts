import type { Lifetime } from '../../core/lifetime/Lifetime';
import { LOGW } from '../../core/log';
import { Promise } from '../../core/Promise';
import type { PropertyCategory, PropertyDataProvider } from './PropertyDataProvider';

export interface PropertySection {
  /** Null if the provider failed to supply it. */
  category: PropertyCategory | null;
  propertyCount: number;
}

/**
 * Reads all categories with their property counts. A category that fails is logged and left empty, so that the others
 * can still be shown. The promise never settles if the lifetime ends first.
 */
export function readSections(provider: PropertyDataProvider, lifetime: Lifetime): Promise<PropertySection[]> {
  const readSection = (index: number) => {
    const section: PropertySection = { category: null, propertyCount: 0 };
    return lifetime
      .Guard(provider.GetCategory(index))
      .Then((category) => {
        section.category = category;
        return lifetime.Guard(provider.GetPropertyCount(index));
      })
      .Then(
        (propertyCount) => ({ ...section, propertyCount }),
        () => {
          LOGW(`The property grid could not read category ${index}`);
          return section;
        },
      );
  };
  const sections = lifetime
    .Guard(provider.GetCategoryCount())
    .Then((count) => Promise.All(Array.from({ length: count }, (_, index) => readSection(index))));
  return lifetime.Guard(sections);
}
