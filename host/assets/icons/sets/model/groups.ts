/*
 * Pairs the names for group lists and their actions with lucide icons. Some are padded to look
 * lighter, while the plain action icons fill their size.
 */
import {
  ArrowLeft,
  ChevronDown,
  CopyMinus,
  FolderOpen,
  Folders,
  Group,
  Pencil,
  Plus,
  Trash2,
  WandSparkles,
} from 'lucide';
import type { IconSet } from '../../IconSet';
import { padded } from '../../padded';

export const icons: IconSet = {
  add_light: Plus,
  back_arrow: padded(ArrowLeft),
  collapse_all_new: padded(CopyMinus),
  dropdown_arrow: ChevronDown,
  folder_light: padded(FolderOpen),
  group_content: Group,
  group_organizer: Folders,
  report_light: Pencil,
  trash_light: Trash2,
  wizard: padded(WandSparkles),
};
