import { ArrowDown, ArrowUp, Group, ListChecks, Search, SearchX, Settings, TextSearch } from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = {
  clear_search: SearchX,
  cog: Settings,
  group: Group,
  reorder_down: ArrowDown,
  reorder_up: ArrowUp,
  search_list: TextSearch,
  select_all: ListChecks,
  tool_search: Search,
};
