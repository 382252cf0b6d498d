/*
 * Supplies toolbar and menu button icons, mixing lucide icons with drawings where a size other
 * than a square is needed. The two hub rings come from one function and differ in diameter.
 */
import { AppWindow, ArrowLeft, Crosshair, Ellipsis, MousePointer2, Ruler } from 'lucide';
import type { Drawing, IconSet } from '../../IconSet';

function ring(diameter: number): Drawing {
  const centre = diameter / 2;
  // The radius stops 3 short of the edge. For diameter 98 it is 46, and the stroke of 4 covers 44
  // to 48, which leaves a margin of 1 so that the rim is not clipped.
  const content = `<circle cx="${centre}" cy="${centre}" r="${centre - 3}" fill="none" stroke="#000" stroke-width="4"/>`;
  return { width: diameter, height: diameter, content };
}

/**
 * Black line style for the drawings here, which do not inherit the lookup's grey stroke.
 */
const STROKE = 'fill="none" stroke="#000" stroke-width="2" stroke-linecap="round" stroke-linejoin="round"';

export const icons: IconSet = {
  more: Ellipsis,
  chevron: { width: 8, height: 14, content: `<path d="M1 1l6 6-6 6" ${STROKE}/>` },
  callout: {
    width: 52,
    height: 64,
    content: '<path d="M26 64L12 48A26 26 0 1 1 40 48z" fill="#0072b8"/>',
  },

  // The right-press toolbar
  elementselection: MousePointer2,
  measure: Ruler,
  window: AppWindow,
  contextmenu_icon_hub: Crosshair,
  hubentryring_touch: ring(98),
  hubentryring_cursor: ring(82),

  // The task manager's main button
  previous_light: ArrowLeft,
  menuhalf_light: { width: 12, height: 48, content: `<path d="M0 16h8M0 24h8M0 32h8" ${STROKE}/>` },
};
