import type { QueryGroupRecord } from '../../../../src/app/search/query/QueryGroup';
import type { OpenModel } from '../../model/OpenModel';
import type { Group, Id } from '../../model/types';
import { type Criteria, searchStatement, setStatement } from '../setStatement';
import type { Fields } from '../store/schema';
import { numberingOf, type PropertyOrigin, parse, propertyOriginOf, withLocalNames } from './propertyOrigin';

/** What the numbers in the criteria of a set stand for. Each file counts its categories, classes and so on anew. */
interface Origin extends PropertyOrigin {
  categories: Record<Id, string>;
  models: Record<Id, string>;
}

const FINDS_NOTHING = 'SELECT id, classId FROM element WHERE FALSE';

/** Describes criteria that were chosen in this model, so that `toLocalSets` can find them again in another version. */
export function originOf(model: OpenModel, extendedData: string | null | undefined): string {
  const { categoryIds, modelIds, searchMetaData } = readCriteria(extendedData);
  const namesOf = (groups: Group[], ids: Id[]) => {
    const chosen = new Set(ids);
    return Object.fromEntries(groups.flatMap(({ id, name }) => (chosen.has(id) ? [[id, name]] : [])));
  };
  const origin: Origin = {
    ...propertyOriginOf(model, searchMetaData),
    categories: namesOf(model.categories, categoryIds),
    models: namesOf(model.models, modelIds),
  };
  return JSON.stringify(origin);
}

/**
 * Returns a stored job whose sets select the same in this model: categories and models are found by name, and searches are
 * compiled again. What this version lacks is left out.
 */
export function toLocalSets(job: Fields<'Job'>, model: OpenModel): Fields<'Job'> {
  const local = { ...job };
  for (const set of ['ElementSetA', 'ElementSetB'] as const) {
    const origin = parse<Origin>(job[`${set}_Origin`]);
    const stored = readCriteria(job[`${set}_ExtendedData`]);
    const isEmpty = !stored.search && stored.categoryIds.length + stored.modelIds.length === 0;
    if (isEmpty || origin.numbering === undefined || origin.numbering === numberingOf(model)) continue;
    const searchMetaData = withLocalNames(stored.searchMetaData, origin, model);
    const criteria = {
      categoryIds: findAgain(stored.categoryIds, origin.categories, model.categories),
      modelIds: findAgain(stored.modelIds, origin.models, model.models),
      search: searchIn(model, { ...stored, searchMetaData }),
      searchMetaData,
    };
    local[`${set}_ExtendedData`] = JSON.stringify(criteria);
    local[`${set}_QxSql`] = setStatement(criteria);
  }
  return local;
}

/** Of several groups with one name, the one that has kept its id is preferred. */
function findAgain(ids: Id[], names: Record<Id, string> = {}, groups: Group[]): Id[] {
  const found = ids.flatMap((id) => {
    const alike = groups.filter(({ name }) => name === names[id]);
    return (alike.find((group) => group.id === id) ?? alike[0])?.id ?? [];
  });
  return [...new Set(found)];
}

function searchIn(model: OpenModel, { search, searchMetaData }: Criteria): string {
  const groups: unknown = parse(searchMetaData);
  if (!search || !Array.isArray(groups)) return search;
  try {
    return searchStatement(model, groups as QueryGroupRecord[]);
  } catch {
    // A property can have another type here, which its value doesn't suit.
    return FINDS_NOTHING;
  }
}

function readCriteria(extendedData: string | null | undefined): Criteria {
  const { categoryIds, modelIds, search, searchMetaData } = parse<Criteria>(extendedData);
  const idsIn = (value: unknown) => (Array.isArray(value) ? value.map(String) : []);
  const textIn = (value: unknown) => (typeof value === 'string' ? value : '');
  return {
    categoryIds: idsIn(categoryIds),
    modelIds: idsIn(modelIds),
    search: textIn(search),
    searchMetaData: textIn(searchMetaData),
  };
}
