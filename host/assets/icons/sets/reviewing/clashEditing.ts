/*
 * Supplies a rule list icon and the letters A and B in matching frames.
 */
import { type IconNode, ListFilter } from 'lucide';
import type { IconSet } from '../../IconSet';

/**
 * The strokes must fit the frame, which spans 3 to 21 on the 24-unit grid.
 */
function framedLetter(strokes: string): IconNode {
  return [
    ['rect', { x: '3', y: '3', width: '18', height: '18', rx: '2' }],
    ['path', { d: strokes }],
  ];
}

export const icons: IconSet = {
  clash_rules: ListFilter,
  clash_set_a: framedLetter('M8 17l4-10 4 10M9.5 14h5'),
  clash_set_b: framedLetter('M9 7v10h4a2.5 2.5 0 0 0 0-5H9h3.5a2.5 2.5 0 0 0 0-5z'),
};
