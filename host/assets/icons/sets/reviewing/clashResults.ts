/*
 * Maps the names backward, forward and isolate to Lucide drawings.
 */
import { ChevronLeft, ChevronRight, Focus } from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = {
  backward: ChevronLeft,
  forward: ChevronRight,
  isolate: Focus,
};
