/*
 * Draws the on-screen controls for walking: joystick pads and knobs, compass buttons, an elevation
 * slider and gauge, and a horizontal line. Most are drawings with fixed sizes and colours, built
 * from small functions that return either SVG content or a complete Drawing. The two joystick pads
 * share their arrows and centre, so the circle sits at the same place in both.
 */
import { Eye, Footprints, type IconNode, Joystick, Rotate3d } from 'lucide';
import type { Drawing, IconSet } from '../../IconSet';
import { toContent } from '../../toContent';

// Dark and translucent with light lines, so that the controls show against both sky and floor.

const PAD = 'fill="#1c252e" fill-opacity=".4" stroke="#fff" stroke-opacity=".8" stroke-width="1.5"';
const LINE = 'fill="none" stroke="#fff" stroke-width="2" stroke-linecap="round" stroke-linejoin="round"';

/**
 * The content must use coordinates from 0 to `side`, because the box becomes the viewBox as well.
 */
function square(side: number, content: string): Drawing {
  return { width: side, height: side, content };
}

/** Four arrows along the rim of a pad. */
function arrows(centre: number): string {
  // The arrow is drawn above the origin with its tip at y = -74, so that the rotation carries it
  // around the pad.
  const arrow = (degrees: number) => `<path d="M-7-67l7-7 7 7" transform="rotate(${degrees})"/>`;
  // The group moves the origin to the pad's centre. For 87.5 the upper tip lands at y = 13.5,
  // inside the rim at 1.5.
  return `<g transform="translate(${centre} ${centre})" ${LINE}>${[0, 90, 180, 270].map(arrow).join('')}</g>`;
}

/**
 * Without an argument there are no shapes to add to the disc.
 */
function knob(icon: IconNode = []): Drawing {
  // Half the stroke lies outside the radius, so the disc reaches 31.5 of the 32 available.
  const disc = '<circle cx="32" cy="32" r="30.5" fill="#28333e" stroke="#fff" stroke-width="2"/>';
  // Scaling makes the 24-unit icon 30 wide, and the offset of 17 centres it: 17 + 30 + 17 = 64.
  // Lines of 2 become 2.5.
  return square(64, `${disc}<g transform="translate(17 17) scale(1.25)" ${LINE}>${toContent(icon)}</g>`);
}

/** The scripts write the letter for north below the arrow. */
function compassButton(color: string): Drawing {
  const disc = `<circle cx="24" cy="24" r="22.5" fill="${color}" stroke="#fff" stroke-width="1.5"/>`;
  // The arrow's tip is at y = 6 and its wings end at y = 20, which leaves the lower half of the
  // disc free.
  return square(48, `${disc}<path d="M24 6l6.5 14-6.5-3-6.5 3z" fill="#ff6b5e"/>`);
}

const sliderKnob: Drawing = {
  width: 48,
  height: 32,
  content: `<rect x="1" y="1" width="46" height="30" rx="7" fill="#28333e" stroke="#fff" stroke-width="2"/>
    <path d="M18 13l6-5 6 5M18 19l6 5 6-5" ${LINE}/>`,
};

/**
 * A vertical line with ticks at both ends and at the middle, y = 100. The indicator draws it
 * twice, 4 wide in black and then 2 wide in white, which leaves a dark edge of 1 around the light
 * line.
 */
const GAUGE = 'M2 2h10v196H2M2 100h10';

export const icons: IconSet = {
  joystick_boundary: square(175, `<circle cx="87.5" cy="87.5" r="86" ${PAD}/>${arrows(87.5)}`),
  // The same pad, with room for the gyroscope button beside its bottom right corner.
  joystick_boundary_bottom_right_button: square(
    196,
    `<path d="M87.5 173.5a86 86 0 1 1 86-86c0 24 21.5 24 21.5 50v31.5a26 26 0 0 1-26 26h-31.5c-26 0-26-21.5-50-21.5z" ${PAD}/>
      ${arrows(87.5)}`,
  ),
  joystick_knob: knob(),
  joystick_knob_walk: knob(Footprints),
  joystick_knob_look: knob(Eye),
  slider_knob_elevation: sliderKnob,
  gyro: Rotate3d,
  joystick_icon: Joystick,
  compass_arrow: compassButton('#28333e'),
  compass_arrow_mouseover: compassButton('#465666'),
  compass_arrow_pressed: compassButton('#008be1'),
  elevationindicator: {
    width: 14,
    height: 200,
    content: `<g ${LINE}><path d="${GAUGE}" stroke="#000" stroke-width="4"/><path d="${GAUGE}"/></g>`,
  },
  horizontalline: { width: 44, height: 2, content: '<rect width="44" height="2" fill="#fff"/>' },
};
