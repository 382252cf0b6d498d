import type { View } from '../../../pyxclientfx/views/View';
import { DeviceIsPhone, GetDeviceScreenWidth, GetFreeScreenHeight } from '../../../yarrowui/helpers/device';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';

export const GAP = 5;
export const CONTROL_HEIGHT = 44;
export const OPERATOR_WIDTH = 68;
export const CHECK_BOX = { size: 32, inset: 10 };

const FULL_SIZE = { width: 1015, height: 400 };
const SELECTOR_WIDTH = 250;
/** What the dialog adds to the editor's height: its title bar and its row of buttons. */
const DIALOG_FRAME_HEIGHT = LayoutScheme.toolbarSize + 64;
/** Where the class selector starts, behind the check box and the join button. */
const SELECTORS_LEFT = CHECK_BOX.inset + CHECK_BOX.size + GAP + OPERATOR_WIDTH + GAP;
/** Below this width, two selectors side by side are too narrow to read. */
const NARROW_WIDTH = 640;
const ROW_HEIGHTS = { 1: 50, 2: 103, 3: 152 };

interface EditorLayout {
  width: number;
  height: number;
  toolbarHeight: number;
  toolbarGap: number;
  /** How many lines the controls of one condition take. */
  lineCount: 1 | 2 | 3;
  rowHeight: number;
  selectorWidth: number;
  valueWidth: number;
}

/** The editor fills a phone's screen, and shrinks on other screens that are too small for it. */
export function measureEditor(): EditorLayout {
  const isPhone = DeviceIsPhone();
  const room = { width: GetDeviceScreenWidth(), height: GetFreeScreenHeight() - DIALOG_FRAME_HEIGHT };
  const width = isPhone ? room.width : Math.min(room.width, FULL_SIZE.width);
  const height = isPhone ? room.height : Math.min(room.height, FULL_SIZE.height);
  const lineCount = width < NARROW_WIDTH ? 3 : isPhone ? 2 : 1;
  const free = width - SELECTORS_LEFT - GAP;
  const selectorWidths = {
    1: Math.min(SELECTOR_WIDTH, (free - OPERATOR_WIDTH - 3 * GAP) / 3),
    2: (free - GAP) / 2,
    3: free,
  };
  const selectorWidth = Math.floor(selectorWidths[lineCount]);
  return {
    width,
    height,
    toolbarHeight: isPhone ? LayoutScheme.toolbarSize : 50,
    toolbarGap: isPhone ? 3 : GAP,
    lineCount,
    rowHeight: ROW_HEIGHTS[lineCount],
    selectorWidth,
    valueWidth: lineCount === 1 ? free - 2 * selectorWidth - OPERATOR_WIDTH - 3 * GAP : free,
  };
}

export function placeBeside(view: View, neighbour: View): void {
  view.LeftEdgeMidpoint().Align(neighbour.RightEdgeMidpoint(), GAP);
}

export function placeBelow(view: View, above: View, flushWith: View): void {
  view.AlignTopToBottom(above, GAP);
  view.AlignLeftToLeft(flushWith);
}
