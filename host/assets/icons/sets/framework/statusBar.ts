import { Axis3d, Grid3x3, type IconNode, Layers, Lock, MessageSquareText, Palette } from 'lucide';
import type { IconSet } from '../../IconSet';

/** A shape with dots at the points to which a snap jumps. */
function snap(shape: string, ...points: [x: number, y: number][]): IconNode {
  const dots: IconNode = points.map(([cx, cy]) => ['circle', { cx, cy, r: 2.5, fill: '#3c4650' }]);
  return [['path', { d: shape, 'stroke-width': 1.5 }], ...dots];
}

export const icons: IconSet = {
  // It is shown untinted, so it has the colour of the popups itself.
  dialogtriangle: { width: 17, height: 8, content: '<path d="M0 0h17L8.5 8z" fill="#4d575f"/>' },
  messages: MessageSquareText,
  categories: Layers,
  displaystyle: Palette,

  locked: Lock,
  lockaxis: Axis3d,
  lockgrid: Grid3x3,
  snapkeypoint: snap('M8 21V7h13', [8, 7]),
  snapmidpoint: snap('M3 12h18M3 8v8M21 8v8', [12, 12]),
  snapcenter: snap('M3 12a9 9 0 1 0 18 0a9 9 0 1 0-18 0', [12, 12]),
  snapnearest: snap('M3 20C5 8 12 5 21 5', [9, 9]),
  snapmultione: snap('M7 19V6h12', [7, 6], [7, 19], [19, 6]),
};
