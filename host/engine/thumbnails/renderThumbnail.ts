import { cross, distance, dot, normalize, subtract } from '../model/geometry/vectors';
import type { Geometry, Point, Shape, ViewCamera } from '../model/types';
import type { ClipPlane } from '../picking/ray';
import { encodePng } from './png';
import { Raster, VERTEX_SIZE } from './Raster';

export const THUMBNAIL_SIZE = 360;
/** Where the light comes from, as the camera sees it: right, up, forward. */
const LIGHT = normalize([-0.45, 0.75, -0.5]);
const AMBIENT = 0.8;
const DIRECT = 0.25;

/** Elements that are faded to this alpha or less are drawn like glass. */
const FAINT = 0x50;

/** How the picture differs from the model as it is. */
interface ThumbnailLook {
  isShown?(element: number): boolean;
  /** Gets a part's own colour, and returns the one to draw it in. Both are 0xRRGGBBAA. */
  colorOf?(element: number, color: number): number;
  clipPlanes?: readonly ClipPlane[];
}

/** A square picture of a model as a PNG file. It needs neither a page nor WebGL. */
export function renderThumbnail(geometry: Geometry, camera: ViewCamera, look?: ThumbnailLook) {
  return encodePng(renderPixels(geometry, camera, look), THUMBNAIL_SIZE);
}

export function renderPixels(
  geometry: Geometry,
  camera: ViewCamera,
  { isShown = () => true, colorOf = (_, color) => color, clipPlanes = [] }: ThumbnailLook = {},
): Uint8ClampedArray {
  const { shapes, firstParts, partShapes, partColors, partMatrices } = geometry;
  const raster = rasterFor(camera);
  const axes = axesOf(camera);
  const seen = (direction: Point) => axes.map((axis) => dot(direction, axis)) as Point;
  raster.clipPlanes = clipPlanes.map(({ point, normal }) => ({
    point: seen(subtract(point, camera.eye)),
    normal: seen(normal),
  }));
  const longestShape = shapes.reduce((most, shape) => Math.max(most, shape.positions.length / 3), 0);
  const vertices = new Float32Array(longestShape * VERTEX_SIZE);
  for (const drawsOpaque of [true, false]) {
    for (let element = 0; element < firstParts.length - 1; element++) {
      if (!isShown(element)) continue;
      for (let part = firstParts[element]; part < firstParts[element + 1]; part++) {
        const color = colorOf(element, partColors[part]);
        const [alpha, ownAlpha] = [color & 0xff, partColors[part] & 0xff];
        if ((alpha === 0xff) !== drawsOpaque) continue;
        const shape = shapes[partShapes[part]];
        place(shape, toCamera(partMatrices.subarray(part * 16, part * 16 + 16), axes, camera.eye), vertices);
        const isGlass = !drawsOpaque && (alpha === ownAlpha || alpha <= FAINT);
        raster.draw(vertices, shape.indices, color, element, !isGlass);
      }
    }
  }
  return raster.finish();
}

function rasterFor({ eye, target, fieldOfView, isPerspective }: ViewCamera): Raster {
  const size = THUMBNAIL_SIZE * 2;
  const zoom = size / 2 / Math.tan((fieldOfView * Math.PI) / 360);
  return new Raster(size, isPerspective ? zoom : zoom / distance(eye, target), isPerspective);
}

/** The camera's right, up and forward. */
export function axesOf({ eye, target, up }: Pick<ViewCamera, 'eye' | 'target' | 'up'>): Point[] {
  const forward = normalize(subtract(target, eye));
  const right = normalize(cross(forward, up));
  return [right, cross(right, forward), forward];
}

/** The four columns of a part's matrix, as the camera sees them. */
function toCamera(matrix: Float32Array, [right, up, forward]: Point[], eye: Point): Point[] {
  return [0, 4, 8, 12].map((at) => {
    const column: Point = [matrix[at], matrix[at + 1], matrix[at + 2]];
    const seen = at === 12 ? subtract(column, eye) : column;
    return [dot(seen, right), dot(seen, up), dot(seen, forward)];
  });
}

/** Moves a shape's vertices in front of the camera and lights them. */
function place({ positions, normals }: Shape, [x, y, z, origin]: Point[], vertices: Float32Array): void {
  // Under uneven scaling, normals follow the cofactors of the matrix.
  const [nx, ny, nz] = [cross(y, z), cross(z, x), cross(x, y)];
  const sign = Math.sign(dot(nx, x));
  for (let from = 0, to = 0; from < positions.length; from += 3, to += VERTEX_SIZE) {
    let light = 0;
    let squaredLength = 0;
    for (let i = 0; i < 3; i++) {
      vertices[to + i] = x[i] * positions[from] + y[i] * positions[from + 1] + z[i] * positions[from + 2] + origin[i];
      const normal = nx[i] * normals[from] + ny[i] * normals[from + 1] + nz[i] * normals[from + 2];
      light += normal * LIGHT[i];
      squaredLength += normal * normal;
    }
    vertices[to + 3] = AMBIENT + (DIRECT * sign * light) / (Math.sqrt(squaredLength) || 1);
  }
}
