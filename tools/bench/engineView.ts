import { Placement } from '../../host/engine/picking/Placement';
import { hitTriangle } from '../../host/engine/picking/ray';
import { rayThrough } from '../../host/engine/view/camera';
import type { ModelView } from '../../host/engine/view/ModelView';
import type { ModelScene } from '../../host/page/viewport/ModelScene';
import { countDrawCalls, openPlant, SIZE } from './support/drawnPlant';
import { type Figure, timeOf, timesOf } from './support/figure';

const HIDDEN_COUNT = 100;
/** A single pick or hide is too fast to measure. */
const REPEATS = 200;

/** What the user does most in a viewport must not get slower with the size of the model. */
export default async function measure(): Promise<Figure[]> {
  const [large, small] = [await openPlant(50_000), await openPlant(5_000)];
  const [hidingInLarge, hidingInSmall] = timesOf(
    [large, small].map(({ view }) => hiding(view)),
    21,
  );
  return [
    measurePicking(large.view),
    {
      what: `hiding ${HIDDEN_COUNT} of 50,000 elements and showing them again, up to the data for the graphics card`,
      value: hidingInLarge / REPEATS,
      unit: 'ms',
      beside: { what: `${HIDDEN_COUNT} of 5,000`, value: hidingInSmall / REPEATS },
      aim: 2,
    },
    {
      what: 'draw calls for 50,000 elements, with a selection, overrides and every display option',
      value: countMostDrawCalls(large),
      unit: 'calls',
      beside: { what: 'those for 5,000', value: countMostDrawCalls(small) },
      aim: 2,
    },
  ];
}

function measurePicking(view: ModelView): Figure {
  const grid = Array.from({ length: REPEATS }, (_, i) => ({
    x: 300 + (i % 20) * 30,
    y: 300 + Math.floor(i / 20) * 20,
  }));
  // A pick beside the model costs next to nothing, and would flatter the figure.
  const points = grid.filter((point) => view.pick(point));
  const picking = timeOf(() => {
    for (const point of points) view.pick(point);
  });
  return {
    what: 'one pick among 50,000 elements',
    value: picking / points.length,
    unit: 'ms',
    beside: { what: 'testing every triangle', value: timeOf(() => testEveryTriangle(view)) },
    aim: 0.01,
  };
}

function testEveryTriangle({ camera, scene }: ModelView): number {
  const { geometry } = scene.model;
  const ray = rayThrough(camera, SIZE, { x: SIZE.width / 2, y: SIZE.height / 2 });
  let nearest = Infinity;
  geometry.partShapes.forEach((shapeIndex, part) => {
    const shape = geometry.shapes[shapeIndex];
    const local = new Placement(geometry, part).rayToShape(ray);
    for (let i = 0; i < shape.indices.length / 3; i++) nearest = Math.min(nearest, hitTriangle(local, shape, i));
  });
  return nearest;
}

function hiding({ scene: { model, display } }: ModelView): () => void {
  const leaves = [...model.ids.keys()].filter((element) => model.childrenOf(element).length === 0);
  const elements = Array.from(
    { length: HIDDEN_COUNT },
    (_, i) => leaves[Math.floor((i * leaves.length) / HIDDEN_COUNT)],
  );
  return () => {
    for (let i = 0; i < REPEATS; i++) {
      display.hide(elements);
      display.unhide();
    }
  };
}

/** The shadow map adds one call. */
function countMostDrawCalls(drawn: ModelScene): number {
  const { view } = drawn;
  view.scene.selection.change('replace', [10, 20]);
  view.scene.display.override([30], { color: 0xff0000, opacity: 0.5 });
  view.update({ style: { ...view.state.style, sky: true, grid: true, hidEdges: true, shadows: true } });
  return countDrawCalls(drawn) + 1;
}
