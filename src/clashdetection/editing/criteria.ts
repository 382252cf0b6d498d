import type { ViewedItem } from '../../app/display/messages';
import type { ElementSet } from '../core/ElementSet';
import type { InstanceId } from '../core/messages';
import type { JobSetCriteria } from '../jobs/JobManager';

export type GroupType = 'category' | 'model';

/** A record of the host's list of categories or of models, with its kind added. */
export interface GroupItem extends ViewedItem {
  type: GroupType;
}

export interface SearchItem {
  type: 'search';
  /** The statement that selects the elements. */
  query: string;
  /** The search's query groups as JSON text. */
  data: string;
}

/** One row of a set's list. */
export type CriteriaItem = GroupItem | SearchItem;

/** A search together with the set that holds it. */
export interface EditedSearch extends SearchItem {
  set: ElementSet;
}

/** A set as the job stores it. */
export interface JobSetData {
  criteria: JobSetCriteria | null;
  /** The stored criteria could not be read, so they must not be overwritten. */
  isUnreadable?: boolean;
  selfCheck: boolean;
  /** In storage units. */
  clearance: number | null;
}

export function idsOf(items: readonly CriteriaItem[], type: GroupType): InstanceId[] {
  return items.flatMap((item) => (item.type === type && item.id != null ? [item.id] : []));
}

/** Of several searches the last one counts. */
export function criteriaOf(items: readonly CriteriaItem[]): JobSetCriteria {
  const search = items.filter((item) => item.type === 'search').at(-1);
  return {
    categoryIds: idsOf(items, 'category'),
    modelIds: idsOf(items, 'model'),
    search: search?.query ?? '',
    searchMetaData: search?.data ?? '',
  };
}

/** Returns null for a set without stored criteria. Throws if the text is not a criteria record. */
export function parseCriteria(text: string): JobSetCriteria | null {
  const record: Partial<JobSetCriteria> | null = text ? JSON.parse(text) : null;
  if (record === null) return null;
  const { categoryIds = [], modelIds = [], search = '', searchMetaData = '' } = record;
  if (typeof record !== 'object' || !Array.isArray(categoryIds) || !Array.isArray(modelIds)) {
    throw new TypeError('The text is not a criteria record');
  }
  return { categoryIds, modelIds, search, searchMetaData };
}
