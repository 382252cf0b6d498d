/*
 * Pairs search, grouping and selection names with lucide icons, used unchanged.
 */
import { Group, ListChecks, Search, SearchX, TextSearch } from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = {
  clear_search: SearchX,
  group: Group,
  search_list: TextSearch,
  select_all: ListChecks,
  tool_search: Search,
};
