/*
 * Supplies the icons of the virtual mouse and its compass panel. The side buttons are full
 * drawings with fixed colours for their states. The panel's symbols are lucide icons or single
 * paths on the same 24-unit grid, so they take the lookup's size and stroke. The model views reuse
 * the cube of the task icons, which keeps the two looks alike.
 */
import { Axis3d, Check, Delete, DraftingCompass, type IconNode, LocateFixed, Mouse, Move, Rotate3d } from 'lucide';
import type { Drawing, IconSet } from '../../IconSet';
import { cube } from './tasks';

/**
 * The last two digits of the pressed colour are its opacity, e0, about 88 percent.
 */
const FILLS = { normal: '#2a2f34', pressed: '#000000e0', active: '#008be1' };

/** The background of a button that fits around one side of the round handle. */
function sideButton(side: 'left' | 'right', fill: string): Drawing {
  // Drawn for the left side: a round end on the left and, at the lower right, a hollow arc of
  // radius 44 that leaves room for the handle. The shape ends at y = 54, and the rest of the
  // 86-high box stays empty.
  const outline = 'M33 1H69q12 0 12 12v8A44 44 0 0 0 61.2 54H33a26.5 26.5 0 0 1 0-53z';
  // Mirrors the outline within its box by x = 82 - x, so the straight top edge from 33 to 69 runs
  // from 49 to 13. Changing the box width means changing the 82 here as well.
  const mirror = side === 'right' ? 'transform="matrix(-1 0 0 1 82 0)"' : '';
  return { width: 82, height: 86, content: `<path d="${outline}" fill="${fill}" stroke="#ffffffe0" ${mirror}/>` };
}

/**
 * Wraps path data as a lucide node, so that the lookup scales and strokes it like the package's
 * own icons.
 */
const path = (d: string): IconNode => [['path', { d }]];

export const icons: IconSet = {
  tool_virtual_mouse: Mouse,

  move_light: Move.map(([tag, attributes]) => [tag, { ...attributes, 'stroke-width': '1.2' }]),
  confirm_light: Check,
  ps_light: DraftingCompass,
  psvm_left: sideButton('left', FILLS.normal),
  psvm_left_pressed: sideButton('left', FILLS.pressed),
  psvm_right: sideButton('right', FILLS.normal),
  psvm_right_pressed: sideButton('right', FILLS.pressed),
  psvm_right_active: sideButton('right', FILLS.active),

  // The compass panel
  pskeyhold_light: Axis3d,
  pspolar_light: path('M3 12a9 9 0 1 0 18 0a9 9 0 1 0-18 0M21 12h-9l6-6.5'),
  psrectangular_light: path('M4 4h16v16H4zM20 12h-8V4'),
  psorigin_light: LocateFixed,
  psrotate_light: Rotate3d,
  psx_light: path('M7 5l10 14M17 5L7 19'),
  psy_light: path('M7 5l5 7 5-7M12 12v7'),
  psz_light: path('M7 5h10L7 19h10'),
  psangle_light: path('M21 19H3L16 5M13 19a10 10 0 0 0-3.2-7.3'),
  psdistance_light: path('M3 7v10M21 7v10M3 12h18'),
  modeltop_light: cube('top'),
  modelside_light: cube('right'),
  modelfront_light: cube('front'),
  psbackspace_light: Delete,
  backios: {
    width: 19,
    height: 33,
    content: '<path d="M14 7l-9 9.5 9 9.5" fill="none" stroke="#000" stroke-width="2.5" stroke-linecap="round"/>',
  },
};
