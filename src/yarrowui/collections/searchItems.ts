import { VaAssert } from '../../pyxclientfx/core/log';
import { createMemberReader } from '../helpers/records';
import { latinize } from './latinize';

const SEARCH_FORMAT = 'YarrowUiGridListView.SearchFormat.';
const LATINIZED_SEARCH_FORMAT = 'YarrowUiGridListView.LatinizedSearchFormat.';

/** The hooks by which a collection view takes part in filtering. */
interface FilterHooks<Item> {
  HaveCustomFilter(): boolean | undefined;
  CustomFilter(item: Item): boolean;
  FieldHasCustomFilter(searchKey: string): boolean;
  CustomFilterField(item: Item, searchKey: string): boolean;
}

export interface Search {
  text: string;
  /** Dotted paths into an item. */
  fields: readonly string[];
  /** Whether a text without diacritical marks also finds texts with them. */
  ignoresMarks: boolean;
}

/** Returns the items to show, in their own order. Without any filter that is the given list itself. */
export function searchItems<Item>(items: Item[], search: Search, hooks: FilterHooks<Item>): Item[] {
  if (!search.text) return hooks.HaveCustomFilter() ? items.filter((item) => hooks.CustomFilter(item)) : items;
  if (items.length === 0) return [];
  if (createMemberReader(search.fields[0])(items[0]) === undefined) {
    VaAssert(false, 'Invalid filter field name specified');
    return [];
  }
  const query = search.text.toLowerCase();
  const isLatinized = search.ignoresMarks && query === latinize(query);
  const matchers = search.fields.map((field) => createFieldMatcher(field, query, isLatinized, hooks));
  return items.filter((item) => {
    if (hooks.HaveCustomFilter() && !hooks.CustomFilter(item)) return false;
    return matchers.some((matches) => matches(item));
  });
}

/** Parses the field's paths once, not for each item. */
function createFieldMatcher<Item>(field: string, query: string, isLatinized: boolean, hooks: FilterHooks<Item>) {
  const searchKey = (isLatinized ? LATINIZED_SEARCH_FORMAT : SEARCH_FORMAT) + field;
  const readPreparedText = createMemberReader(searchKey);
  const readValue = createMemberReader(field);
  return (item: Item): boolean => {
    if (hooks.FieldHasCustomFilter(searchKey)) return hooks.CustomFilterField(item, searchKey);
    const prepared = readPreparedText(item);
    if (typeof prepared === 'string' && prepared) return prepared.includes(query);
    const value = readValue(item);
    if (typeof value !== 'string') return false;
    const text = value.toLowerCase();
    return (isLatinized ? latinize(text) : text).includes(query);
  };
}
