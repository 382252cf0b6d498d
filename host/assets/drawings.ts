/** Shapes of the user interface that no icon package has, as SVG, by the same names as icons. */
export interface Drawing {
  width: number;
  height: number;
  content: string;
}

const HUB_DIAMETER = 299;
const RING = { width: 112, height: 48, outerRadius: 145.5, innerRadius: 105, halfAngle: (22 * Math.PI) / 180 };

/** The top segment of the hub's ring; the hub turns copies of it about its centre. */
function ringSegment(fill: string): Drawing {
  const { width, height, outerRadius, innerRadius, halfAngle } = RING;
  const point = (radius: number, side: -1 | 1) => {
    const x = width / 2 + side * radius * Math.sin(halfAngle);
    const y = outerRadius - radius * Math.cos(halfAngle);
    return `${x.toFixed(2)} ${y.toFixed(2)}`;
  };
  const outerArc = `M${point(outerRadius, -1)}A${outerRadius} ${outerRadius} 0 0 1 ${point(outerRadius, 1)}`;
  const innerArc = `L${point(innerRadius, 1)}A${innerRadius} ${innerRadius} 0 0 0 ${point(innerRadius, -1)}Z`;
  return { width, height, content: `<path d="${outerArc}${innerArc}" fill="${fill}"/>` };
}

function hubShadow(): Drawing {
  const centre = HUB_DIAMETER / 2;
  const stops =
    '<stop offset=".6" stop-opacity=".12"/><stop offset=".7" stop-opacity=".3"/>' +
    '<stop offset=".95" stop-opacity=".3"/><stop offset="1" stop-opacity="0"/>';
  return {
    width: HUB_DIAMETER,
    height: HUB_DIAMETER,
    content: `<radialGradient id="s">${stops}</radialGradient><circle cx="${centre}" cy="${centre}" r="${centre}" fill="url(#s)"/>`,
  };
}

/** What lies under the icon in the top right corner of a widget. */
function widgetCorner(size: number, fill: string): Drawing {
  return { width: size, height: size, content: `<path d="M0 0H${size}V${size}Z" fill="${fill}"/>` };
}

/** Points from a menu to what it belongs to; the points of the triangle lie in a box of that size. */
function menuArrow(width: number, height: number, points: string): Drawing {
  return { width, height, content: `<polygon points="${points}"/>` };
}

export const drawings: Record<string, Drawing> = {
  left_arrow: menuArrow(8, 16, '8,0 0,8 8,16'),
  right_arrow: menuArrow(8, 16, '0,0 8,8 0,16'),
  up_arrow: menuArrow(16, 8, '0,8 8,0 16,8'),
  down_arrow: menuArrow(16, 8, '0,0 8,8 16,0'),
  hub_shadow: hubShadow(),
  hub_ring_normal: ringSegment('#2a2f34b8'),
  hub_ring_hover: ringSegment('#0072b8d9'),
  hub_ring_pressed: ringSegment('#00314fe6'),
  gadgetmouse_focus: widgetCorner(28, '#c9d6e2'),
  gadgetmouse_normal: widgetCorner(28, '#e3e7eb'),
  gadgetmouse_press: widgetCorner(28, '#0077c2'),
  gadgettouch_focus: widgetCorner(48, '#c9d6e2'),
  gadgettouch_normal: widgetCorner(48, '#e3e7eb'),
  gadgettouch_press: widgetCorner(48, '#0077c2'),
};
