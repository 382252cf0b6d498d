/*
 * Pairs data_viz and isolate_remove with lucide icons, used unchanged.
 */
import { Layers, Palette } from 'lucide';
import type { IconSet } from '../IconSet';

export const icons: IconSet = {
  data_viz: Palette,
  isolate_remove: Layers,
};
