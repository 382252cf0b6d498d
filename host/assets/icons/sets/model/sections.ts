/*
 * Supplies the icons for section cuts and their actions. The section shapes share one cube
 * outline, and `cutCube` lays a different cut over it; the rest are lucide icons.
 */
import {
  EllipsisVertical,
  FlipVertical2,
  type IconNode,
  Move,
  PencilLine,
  Plus,
  RotateCw,
  Scaling,
  Search,
  Trash2,
  Users,
} from 'lucide';
import type { IconSet } from '../../IconSet';
import { padded } from '../../padded';

const CUBE = 'M12 3l8 4v10l-8 4-8-4V7zM4 7l8 4 8-4M12 11v10';

/** A cube with the cut drawn into it. The create form shows these large, so their lines are thin. */
function cutCube(cut: string, lineWidth: number): IconNode {
  // The cut comes second so that its translucent fill tints the cube's lines instead of being
  // covered by them.
  return [
    ['path', { d: CUBE, 'stroke-width': String(lineWidth) }],
    ['path', { d: cut, 'stroke-width': String(lineWidth), fill: '#000', 'fill-opacity': '0.35' }],
  ];
}

/**
 * A level plane through the cube's centre. It reaches from x = 1.5 to 22.5 while the cube spans 4
 * to 20, so it sticks out 2.5 on both sides.
 */
const LEVEL_CUT = 'M12 6.75L22.5 12 12 17.25 1.5 12z';

export const icons: IconSet = {
  add: Plus,
  collaboration: Users,
  magnifier_dark: Search,
  more_vertical: padded(EllipsisVertical),
  section_horizontal: cutCube(LEVEL_CUT, 0.5),
  section_vertical: cutCube('M6.5 2.5l11 5.5v13.5l-11-5.5z', 0.5),
  section_cube: cutCube('M12 7l4.5 2.25v5.5L12 17l-4.5-2.25v-5.5z', 0.5),
  section_view: cutCube(LEVEL_CUT, 1.4),
  section_move: Move,
  section_resize: Scaling,
  section_rotate: RotateCw,
  section_flip: FlipVertical2,
  section_rename: PencilLine,
  section_delete: Trash2,
};
