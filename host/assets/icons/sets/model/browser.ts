/*
 * Pairs tree and browser names with lucide icons; the row and collapse icons are padded, the
 * others fill their size.
 */
import { Box, Boxes, Contrast, CopyMinus, Folder, ListTree, Sun } from 'lucide';
import type { IconSet } from '../../IconSet';
import { padded } from '../../padded';

export const icons: IconSet = {
  tree: ListTree,
  collapse_all: padded(CopyMinus),
  grayout: Contrast,
  grayout_off: Sun,
  gen_assembly: padded(Boxes),
  gen_part: padded(Box),
  gen_folder: padded(Folder),
};
