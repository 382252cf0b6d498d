/*
 * Maps the names delete and new to Lucide drawings.
 */
import { Plus, Trash2 } from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = {
  delete: Trash2,
  new: Plus,
};
