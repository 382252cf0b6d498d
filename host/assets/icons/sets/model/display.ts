/*
 * Supplies the icons for showing, hiding, isolating and clipping elements. The isolation icons are
 * built from shared pieces, the corner marks and the centre square, so that they match. Several
 * names share one node, such as `isolate` and `tool_isolate`.
 */
import { Box, Boxes, Eye, EyeOff, type IconNode, Layers, Palette } from 'lucide';
import type { IconSet } from '../../IconSet';
import { padded } from '../../padded';

/**
 * Overrides the fill of none that shapes otherwise inherit from the lookup.
 */
const FILLED = { fill: '#000' };
const CORNERS = 'M3 7V3h4M17 3h4v4M21 17v4h-4M7 21H3v-4';
const centre: IconNode[number] = ['rect', { x: '9', y: '9', width: '6', height: '6', ...FILLED }];

const isolate: IconNode = [['path', { d: CORNERS }], centre];
/**
 * The inner square runs the opposite way round from the outer one, so it stays a hole and the
 * shading forms a frame around the centre.
 */
const isolateGrayed: IconNode = [
  ['path', { d: 'M2 2h20v20H2zM6 6v12h12V6z', ...FILLED, 'fill-opacity': '0.35', stroke: 'none' }],
  centre,
];
/**
 * The cross spans 9 to 15, the same area that the centre square fills in `isolate`.
 */
const clearIsolation: IconNode = [['path', { d: `${CORNERS}M9 9l6 6M15 9l-6 6` }]];
/**
 * Adds a filled right half, from x = 12 to 22, over the eye. Spreading into a new array leaves the
 * shared `Eye` icon unchanged.
 */
const halfEye: IconNode = [...Eye, ['path', { d: 'M12 5c4.5 0 8.2 2.8 10 7-1.8 4.2-5.5 7-10 7z', ...FILLED }]];
/** A line of sight that passes a plane before it reaches a box. */
const frontClip: IconNode = [
  ['path', { d: 'M10 3v18M14 7h7v10h-7' }],
  ['path', { d: 'M6 7H3v10h3', 'stroke-dasharray': '0.1 4' }],
];

export const icons: IconSet = {
  tool_display: Eye,
  tool_hide: EyeOff,
  tool_isolate: isolate,
  tool_isolate_grayed: isolateGrayed,
  tool_appearance: Palette,
  tool_show_hidden: Eye,
  tool_clear_isolation: clearIsolation,

  // On tabs and tool buttons
  categories: Layers,
  models: Boxes,

  // The legend, and the rows of trees
  hidden_objects: EyeOff,
  isolate,
  palette: Palette,
  element: padded(Box),
  model: padded(Boxes),
  levels_models: padded(Layers),

  eye_visible: Eye,
  eye_not_visible: EyeOff,
  eye_half_and_half: halfEye,
  front_clip: frontClip,
};
