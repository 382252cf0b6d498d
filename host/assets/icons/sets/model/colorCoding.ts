/*
 * Pairs data_viz and isolate_remove with lucide icons, used unchanged.
 */
import { Layers, SwatchBook } from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = {
  data_viz: SwatchBook,
  isolate_remove: Layers,
};
