import { along } from '../../engine/model/geometry/vectors';
import type { Point, ViewCamera } from '../../engine/model/types';
import { diagonalOf, project, type ViewPoint } from '../../engine/view/camera';
import type { Decoration, ModelView } from '../../engine/view/ModelView';

export const SVG = 'http://www.w3.org/2000/svg';

const AXES: { text: string; direction: Point; color: string }[] = [
  { text: 'X', direction: [1, 0, 0], color: '#d93a3a' },
  { text: 'Y', direction: [0, 1, 0], color: '#2f9e44' },
  { text: 'Z', direction: [0, 0, 1], color: '#1c6fd6' },
];
/** In diagonals of the model. */
const AXIS_LENGTH = 0.08;
const MARKER_RADIUS = 5;
const LABEL_LIFT = 8;

/** Draws what tools have put over the picture, and the coordinate axes. What reaches behind the camera is left out. */
export function drawDecorations(layer: SVGElement, view: ModelView, camera: ViewCamera): void {
  const decorations = [...(view.state.style.acs ? coordinateAxes(view) : []), ...view.decorations];
  const shapes = decorations.flatMap((decoration) => {
    const points = decoration.kind === 'line' ? decoration.points : [decoration.point];
    const places = points.map((point) => project(camera, view.size, point));
    return places.every((place) => place !== null) ? [createShape(decoration, places)] : [];
  });
  layer.replaceChildren(...shapes);
}

function createShape(decoration: Decoration, places: ViewPoint[]): SVGElement {
  const [first] = places;
  switch (decoration.kind) {
    case 'line': {
      const points = places.map(({ x, y }) => `${x},${y}`).join(' ');
      return createSvg('polyline', { points, stroke: decoration.color, fill: decoration.fill ?? 'none' });
    }
    case 'marker':
      return createSvg('circle', { cx: first.x, cy: first.y, r: MARKER_RADIUS, fill: decoration.color });
    case 'label':
      return createSvg('text', { x: first.x, y: first.y - LABEL_LIFT }, decoration.text);
  }
}

function createSvg(tag: string, attributes: Record<string, string | number>, text = ''): SVGElement {
  const element = document.createElementNS(SVG, tag);
  for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, String(value));
  element.textContent = text;
  return element;
}

function coordinateAxes({ scene }: ModelView): Decoration[] {
  return AXES.flatMap(({ text, direction, color }): Decoration[] => {
    const tip = along([0, 0, 0], direction, diagonalOf(scene.model.extent) * AXIS_LENGTH);
    return [
      { kind: 'line', points: [[0, 0, 0], tip], color },
      { kind: 'label', point: tip, text },
    ];
  });
}
