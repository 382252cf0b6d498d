/*
 * Pairs the measuring tools and their clear action with lucide icons, used unchanged.
 */
import { Eraser, MapPin, Ruler, RulerDimensionLine } from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = {
  tool_measure: Ruler,
  tool_measure_distance: RulerDimensionLine,
  tool_measure_location: MapPin,
  clear_measure: Eraser,
};
