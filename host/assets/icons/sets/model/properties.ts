/*
 * Pairs property list names with lucide icons, unchanged except for `url_link`, which is padded to
 * look lighter than its neighbours.
 */
import { ArrowDown, ArrowUp, CopyX, CornerLeftUp, CornerRightDown, Globe, Link, List, Settings } from 'lucide';
import type { IconSet } from '../../IconSet';
import { padded } from '../../padded';

export const icons: IconSet = {
  arrow_parent: CornerLeftUp,
  arrow_child: CornerRightDown,
  item_list: List,
  pyx_links: Link,
  cog: Settings,
  url_link: padded(Globe),
  clear_selection: CopyX,
  reorder_up: ArrowUp,
  reorder_down: ArrowDown,
};
