import type { BackgroundGradient, NativeView } from '../views/NativeView';

/** The scripts' masks: sides from the left clockwise, corners in reading order. */
const SIDES = { left: 1, top: 2, right: 4, bottom: 8, all: 15 };
const CORNERS = { topLeft: 1, topRight: 2, bottomLeft: 4, bottomRight: 8 };

const DIRECTIONS: Record<string, string> = {
  LEFT_RIGHT: 'to right',
  TL_BR: 'to bottom right',
  TOP_BOTTOM: 'to bottom',
  TR_LB: 'to bottom left',
  RIGHT_LEFT: 'to left',
  BR_LT: 'to top left',
  BOTTOM_TOP: 'to top',
  BL_TR: 'to top right',
};

/** Converts an unsigned 0xRRGGBBAA colour to CSS. */
function rgba(color: number): string {
  return `#${color.toString(16).padStart(8, '0')}`;
}

/** Converts an unsigned 0xAARRGGBB colour to CSS. */
export function argb(color: number): string {
  return rgba(((color << 8) | (color >>> 24)) >>> 0);
}

/** Rounds to whole device pixels; lines between pixels would blur. */
export function snap(position: number): number {
  return Math.round(position * devicePixelRatio) / devicePixelRatio;
}

/** Returns the CSS common to all native views: frame, background, border, corners, opacity, transform and clipping. */
export function boxStyle(view: NativeView): string {
  const { left, top, width, height } = view.frame;
  let css = `left:${snap(left)}px;top:${snap(top)}px;width:${width}px;height:${height}px;`;
  if (!view.isVisible) css += 'display:none;';
  if (view.background !== null) css += `background:${background(view.background)};`;
  if (view.border.size > 0) css += `box-shadow:${border(view)};`;
  if (view.corners.size > 0) css += `border-radius:${corners(view)};`;
  if (view.opacity < 1) css += `opacity:${view.opacity};`;
  if (view.xTranslation || view.yTranslation) css += `translate:${view.xTranslation}px ${view.yTranslation}px;`;
  if (view.rotation) css += `rotate:${view.rotation}deg;transform-origin:${percent(view.anchor)};`;
  if (view.clipsChildren) css += 'overflow:clip;';
  return css;
}

function background(value: number | BackgroundGradient): string {
  if (typeof value === 'number') return rgba(value);
  const colors = value.colors.map(rgba);
  if (colors.length < 2) return colors[0];
  return `linear-gradient(${DIRECTIONS[value.orientation] ?? 'to bottom'},${colors.join()})`;
}

/** Drawn as inner shadows: they follow round corners and leave the children where they are. */
function border(view: NativeView): string {
  const { size, sides, color } = view.border;
  const paint = rgba(color);
  if (sides === SIDES.all) return `inset 0 0 0 ${size}px ${paint}`;
  const shadows: string[] = [];
  if (sides & SIDES.left) shadows.push(`inset ${size}px 0 ${paint}`);
  if (sides & SIDES.top) shadows.push(`inset 0 ${size}px ${paint}`);
  if (sides & SIDES.right) shadows.push(`inset ${-size}px 0 ${paint}`);
  if (sides & SIDES.bottom) shadows.push(`inset 0 ${-size}px ${paint}`);
  return shadows.join() || 'none';
}

function corners(view: NativeView): string {
  const { size, sides } = view.corners;
  const { topLeft, topRight, bottomRight, bottomLeft } = CORNERS;
  return [topLeft, topRight, bottomRight, bottomLeft].map((corner) => (sides & corner ? `${size}px` : '0')).join(' ');
}

function percent({ x, y }: { x: number; y: number }): string {
  return `${x * 100}% ${y * 100}%`;
}
