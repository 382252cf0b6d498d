import {
  Box,
  Boxes,
  Columns2,
  Combine,
  Compass,
  Focus,
  Footprints,
  Hand,
  HardHat,
  type IconNode,
  Maximize,
  MousePointer2,
  Orbit,
  ScanSearch,
  Wrench,
  ZoomIn,
} from 'lucide';
import type { IconSet } from '../../IconSet';

/** The faces of a cube that is seen from the front, above and the right. */
const FACES = {
  front: 'M3 8h13v13H3z',
  back: 'M8 3h13v13H8z',
  left: 'M3 8l5-5v13l-5 5z',
  right: 'M16 8l5-5v13l-5 5z',
  top: 'M3 8l5-5h13l-5 5z',
  bottom: 'M3 21l5-5h13l-5 5z',
};

/** A wireframe cube in which the face that the view looks at is shaded. */
export function cube(face: keyof typeof FACES): IconNode {
  const isHidden = face === 'back' || face === 'left' || face === 'bottom';
  return [
    ['path', { d: FACES[face], fill: '#000', 'fill-opacity': isHidden ? '0.55' : '1', stroke: 'none' }],
    ['path', { d: FACES.front + FACES.top + FACES.right, 'stroke-width': '1.5' }],
  ];
}

const perspective: IconNode = [['path', { d: 'M8 4h8l6 16H2zM12 4v16M5.5 11h13' }]];

const clearSelection: IconNode = [
  ['path', { d: 'M5 3a2 2 0 0 0-2 2M19 3a2 2 0 0 1 2 2M21 19a2 2 0 0 1-2 2M5 21a2 2 0 0 1-2-2' }],
  ['path', { d: 'M9 3h1M14 3h1M9 21h1M14 21h1M3 9v1M3 14v1M21 9v1M21 14v1M9 9l6 6M15 9l-6 6' }],
];

/** The main button shows the icon of the active task at twice the usual size. */
function large(icon: IconNode): IconNode {
  return icon.map(([tag, attributes]) => [tag, { ...attributes, 'stroke-width': '1.2' }]);
}

export const icons: IconSet = {
  tools: Wrench,
  task_review: large(Boxes),
  task_site_visit: large(HardHat),
  task_coordination: large(Combine),
  tool_select: MousePointer2,
  tool_clear_selection: clearSelection,
  tool_zoom_to_selection: Focus,
  tool_fit: Maximize,
  tool_navigate: Compass,
  tool_rotate: Orbit,
  tool_pan: Hand,
  tool_zoom: ZoomIn,
  tool_zoom_window: ScanSearch,
  tool_perspective: perspective,
  tool_walk: Footprints,
  tool_layouts: Columns2,
  tool_view_iso: Box,
  ...Object.fromEntries(Object.keys(FACES).map((face) => [`tool_view_${face}`, cube(face as keyof typeof FACES)])),
};
