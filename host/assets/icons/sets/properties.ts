/*
 * Pairs property list names with lucide icons, unchanged except for the filter and the link globe,
 * which are padded to look lighter.
 */
import { ArrowDown, ArrowUp, CornerLeftUp, CornerRightDown, Funnel, Globe, Link, List, Settings } from 'lucide';
import type { IconSet } from '../IconSet';
import { padded } from '../padded';

export const icons: IconSet = {
  arrow_parent: CornerLeftUp,
  arrow_child: CornerRightDown,
  item_list: List,
  pyx_links: Link,
  cog: Settings,
  filter: padded(Funnel),
  url_link: padded(Globe),
  reorder_up: ArrowUp,
  reorder_down: ArrowDown,
};
