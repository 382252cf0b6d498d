/*
 * Draws shapes that have no lucide counterpart: the hub's ring segments and shadow, widget
 * corners, small arrows and two fixed drawings. Helper functions take sizes and colours and return
 * Drawings, so the states of one control share their geometry and differ in fill. The set calls
 * the helpers once, when the module loads.
 */
import type { Drawing, IconSet } from '../../IconSet';

const HUB_DIAMETER = 299;
/**
 * The angle is half of the segment's span, in radians, so a segment covers 44 degrees. The radii
 * are measured from the hub's centre, which lies below the box.
 */
const RING = { width: 112, height: 48, outerRadius: 145.5, innerRadius: 105, halfAngle: (22 * Math.PI) / 180 };

/** The top segment of the hub's ring; the hub rotates copies of it around its centre. */
function ringSegment(fill: string): Drawing {
  const { width, height, outerRadius, innerRadius, halfAngle } = RING;
  // Gives a corner of the segment, with side -1 for left and 1 for right. The ring's centre is at
  // (56, 145.5), which puts the top of the outer arc at y = 0. The outer corners come out at
  // (1.49, 10.59) and (110.51, 10.59).
  const point = (radius: number, side: -1 | 1) => {
    const x = width / 2 + side * radius * Math.sin(halfAngle);
    const y = outerRadius - radius * Math.cos(halfAngle);
    return `${x.toFixed(2)} ${y.toFixed(2)}`;
  };
  // The outline runs clockwise along the outer arc, then back along the inner one. The sweep
  // flags, 1 here and 0 below, make both arcs bulge upwards.
  const outerArc = `M${point(outerRadius, -1)}A${outerRadius} ${outerRadius} 0 0 1 ${point(outerRadius, 1)}`;
  const innerArc = `L${point(innerRadius, 1)}A${innerRadius} ${innerRadius} 0 0 0 ${point(innerRadius, -1)}Z`;
  return { width, height, content: `<path d="${outerArc}${innerArc}" fill="${fill}"/>` };
}

function hubShadow(): Drawing {
  const centre = HUB_DIAMETER / 2;
  // Offsets are fractions of the radius of 149.5. The shadow is faint up to 0.6, strongest from
  // 0.7 to 0.95, and fades to nothing at the rim.
  const stops =
    '<stop offset=".6" stop-opacity=".12"/><stop offset=".7" stop-opacity=".3"/>' +
    '<stop offset=".95" stop-opacity=".3"/><stop offset="1" stop-opacity="0"/>';
  return {
    width: HUB_DIAMETER,
    height: HUB_DIAMETER,
    content: `<radialGradient id="s">${stops}</radialGradient><circle cx="${centre}" cy="${centre}" r="${centre}" fill="url(#s)"/>`,
  };
}

/** The background of the icon in the top right corner of a widget. */
function widgetCorner(size: number, fill: string): Drawing {
  return { width: size, height: size, content: `<path d="M0 0H${size}V${size}Z" fill="${fill}"/>` };
}

/** The arrow from a menu to its target. The triangle's points lie in a box of the given size. */
function menuArrow(width: number, height: number, points: string): Drawing {
  return { width, height, content: `<polygon points="${points}"/>` };
}

/**
 * Eight-digit colours end in their opacity, so b8 is about 72 percent. The menu arrows name no
 * fill and are therefore black, the SVG default.
 */
export const icons: IconSet = {
  tessivane: { width: 32, height: 32, content: '<path d="M16 3l11 6.5v13L16 29 5 22.5v-13z" fill="#2e9be6"/>' },
  drawer: { width: 8, height: 32, content: '<path d="M2 9h4M2 16h4M2 23h4" stroke="#000" stroke-width="2"/>' },
  left_arrow: menuArrow(8, 16, '8,0 0,8 8,16'),
  right_arrow: menuArrow(8, 16, '0,0 8,8 0,16'),
  up_arrow: menuArrow(16, 8, '0,8 8,0 16,8'),
  down_arrow: menuArrow(16, 8, '0,0 8,8 16,0'),
  hub_shadow: hubShadow(),
  hub_ring_normal: ringSegment('#2a2f34b8'),
  hub_ring_hover: ringSegment('#0072b8d9'),
  hub_ring_pressed: ringSegment('#00314fe6'),
  gadgetmouse_focus: widgetCorner(28, '#65727e'),
  gadgetmouse_normal: widgetCorner(28, '#7d8891'),
  gadgetmouse_press: widgetCorner(28, '#0077c2'),
  gadgettouch_focus: widgetCorner(48, '#65727e'),
  gadgettouch_normal: widgetCorner(48, '#7d8891'),
  gadgettouch_press: widgetCorner(48, '#0077c2'),
};
