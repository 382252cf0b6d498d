/*
 * Turns decorations into SVG shapes over the picture, and the finished layer into an image. The
 * coordinate axes become ordinary decorations first, so they take the same path as those of the
 * tools: cut, project, create a shape. Every drawing replaces all shapes, so no state is kept
 * between two calls. The image is made from the shapes that the layer holds at that moment, so
 * drawing has to come first.
 */
import { along, between } from '../../engine/model/geometry/vectors';
import type { Point, ViewCamera } from '../../engine/model/types';
import { depthOf, diagonalOf, project, type ViewPoint, type ViewSize } from '../../engine/view/camera';
import { AXIS_COLORS } from '../../engine/view/displayStyle';
import type { Decoration, ModelView } from '../../engine/view/ModelView';

export const SVG = 'http://www.w3.org/2000/svg';

const AXES: { text: string; direction: Point }[] = [
  { text: 'X', direction: [1, 0, 0] },
  { text: 'Y', direction: [0, 1, 0] },
  { text: 'Z', direction: [0, 0, 1] },
];
/** In diagonals of the model. */
const AXIS_LENGTH = 0.08;
const MARKER_RADIUS = 5;
const HANDLE_RADIUS = 10;
const LABEL_LIFT = 10;
/** Lines are cut this many metres in front of a perspective camera. */
const NEAREST_DEPTH = 0.02;
/**
 * An image is a document of its own and doesn't see the page's style sheet, so a property that is
 * missing here falls back to its default in the image.
 */
const STYLED = 'fill stroke stroke-width stroke-dasharray stroke-linejoin font paint-order text-anchor'.split(' ');

/** Draws what tools have put over the picture, and the coordinate axes. What lies behind the camera is left out. */
export function drawDecorations(layer: SVGElement, view: ModelView, camera: ViewCamera): void {
  const decorations = [...(view.state.style.acs ? coordinateAxes(view) : []), ...view.decorations];
  const shapes = decorations.flatMap((decoration) => {
    const points = decoration.kind === 'line' ? partInFront(decoration.points, camera) : [decoration.point];
    const places = points.flatMap((point) => project(camera, view.size, point) ?? []);
    return places.length > 0 ? [createShape(decoration, places)] : [];
  });
  layer.replaceChildren(...shapes);
}

function partInFront(points: Point[], camera: ViewCamera): Point[] {
  if (!camera.isPerspective) return points;
  const depths = points.map((point) => depthOf(camera, point) - NEAREST_DEPTH);
  return points.flatMap((point, i) => {
    // A point exactly on the cut has depth 0, so it counts as no crossing and is kept by itself,
    // without a duplicate.
    const isCrossing = i > 0 && depths[i - 1] * depths[i] < 0;
    // With depths of 3 and -1, the crossing lies at 3 / (3 + 1) = 0.75 of the way from the former
    // point to this one.
    const crossing = isCrossing ? [between(points[i - 1], point, depths[i - 1] / (depths[i - 1] - depths[i]))] : [];
    return depths[i] >= 0 ? [...crossing, point] : crossing;
  });
}

function createShape(decoration: Decoration, places: ViewPoint[]): SVGElement {
  const [first] = places;
  switch (decoration.kind) {
    case 'line': {
      const { color, fill = 'none', isDashed } = decoration;
      const points = places.map(({ x, y }) => `${x},${y}`).join(' ');
      return createSvg('polyline', { points, stroke: color, fill, class: isDashed ? 'dashed' : '' });
    }
    case 'marker': {
      const r = decoration.isHandle ? HANDLE_RADIUS : MARKER_RADIUS;
      return createSvg('circle', { cx: first.x, cy: first.y, r, fill: decoration.color });
    }
    case 'label': {
      const { text, color } = decoration;
      // The stroke goes into the style attribute because a plain SVG attribute would lose against
      // a rule of the style sheet.
      const look = color ? { class: 'colored', style: `stroke: ${color}` } : undefined;
      // The y axis of SVG points down, so subtracting lifts the text above its point.
      return createSvg('text', { x: first.x, y: first.y - LABEL_LIFT, ...look }, text);
    }
  }
}

function createSvg(tag: string, attributes: Record<string, string | number>, text = ''): SVGElement {
  const element = document.createElementNS(SVG, tag);
  for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, String(value));
  element.textContent = text;
  return element;
}

function coordinateAxes({ scene }: ModelView): Decoration[] {
  return AXES.flatMap(({ text, direction }, axis): Decoration[] => {
    const tip = along([0, 0, 0], direction, diagonalOf(scene.model.extent) * AXIS_LENGTH);
    return [
      { kind: 'line', points: [[0, 0, 0], tip], color: AXIS_COLORS[axis] },
      { kind: 'label', point: tip, text },
    ];
  });
}

/** Returns the layer as an image of its own, which carries the styles that the page's style sheet gives its shapes. */
export function decorationsAsImage(layer: SVGElement, { width, height }: ViewSize): string {
  const image = createSvg('svg', { width, height });
  for (const shape of layer.children) {
    const copy = image.appendChild(shape.cloneNode(true) as SVGElement);
    // The styles are read from the shape in the page, since its copy is in no document and has no
    // computed ones.
    const style = getComputedStyle(shape);
    for (const name of STYLED) copy.style.setProperty(name, style.getPropertyValue(name));
  }
  // Without the encoding, the # of a colour would end the data URL early.
  return `data:image/svg+xml,${encodeURIComponent(new XMLSerializer().serializeToString(image))}`;
}
