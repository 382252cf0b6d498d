/*
 * Supplies four chevrons and the tab shapes of drawers. Each tab part is drawn once, and turnTo
 * mirrors or turns it for the other edges. The loop at the end adds the results to the exported
 * set while the module loads, so they are there before an importer reads it.
 */
import { ChevronDown, ChevronLeft, ChevronRight, ChevronUp } from 'lucide';
import type { Drawing, IconSet } from '../../IconSet';

type Edge = 'bottom' | 'top' | 'right' | 'left';

/** The parts of a drawer's tab, drawn for the bottom edge. */
const PARTS = {
  start: { along: 16, across: 50, path: 'M1 50V9a8 8 0 0 1 8-8h7v49Z' },
  end: { along: 16, across: 50, path: 'M15 50V9a8 8 0 0 0-8-8H0v49Z' },
  selected: { along: 64, across: 48, path: 'M2 48q6 0 6-6V10q0-6 6-6h36q6 0 6 6v32q0 6 6 6Z' },
};

function turnTo(edge: Edge, { along, across, path }: (typeof PARTS)['start']): Drawing {
  // The base of a part lies at y = across. For the start part, point (1, 50) goes to (1, 0) for
  // top, (50, 1) for right and (0, 1) for left.
  const matrix = {
    bottom: '1 0 0 1 0 0',
    top: `1 0 0 -1 0 ${across}`,
    right: '0 1 1 0 0 0',
    left: `0 1 -1 0 ${across} 0`,
  }[edge];
  // The side edges swap x and y, so width and height must swap too: 16 by 50 becomes 50 by 16.
  const [width, height] = edge === 'bottom' || edge === 'top' ? [along, across] : [across, along];
  return { width, height, content: `<path transform="matrix(${matrix})" d="${path}"/>` };
}

export const icons: IconSet = {
  chevronup_light: ChevronUp,
  chevrondown_light: ChevronDown,
  chevronleft_light: ChevronLeft,
  chevronright_light: ChevronRight,
};

for (const edge of ['bottom', 'top', 'right', 'left'] as const) {
  // Four edges times three parts give twelve names, such as `tab_left_start_dark`.
  for (const [name, part] of Object.entries(PARTS)) icons[`tab_${edge}_${name}_dark`] = turnTo(edge, part);
}
