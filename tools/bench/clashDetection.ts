import { BufferAttribute, BufferGeometry, Matrix4 } from 'three';
import { MeshBVH } from 'three-mesh-bvh';
import { createHost, type Host } from '../../host/createHost';
import { JobRun } from '../../host/engine/clash/runs/JobRun';
import { type JobRecipe, jobFrom } from '../../host/engine/clash/sampleJobs';
import { RunStatus } from '../../host/engine/clash/store/schema';
import { ModelBuilder } from '../../host/engine/model/ModelBuilder';
import { OpenModel } from '../../host/engine/model/OpenModel';
import type { Geometry } from '../../host/engine/model/types';
import { buildLargePlant } from '../../host/engine/samples/buildLargePlant';
import { type Figure, timesOfAsync } from './support/figure';

/** Every so many elements, one is out of place. Most of those collide with a neighbour or two. */
const MISPLACED_EVERY = 23;
const MISPLACEMENT = [0.11, 0.07, -0.09];

/** A single check of few elements is so short that a garbage collection can double it. */
const REPEATS = 5;

export default async function* measure(): AsyncGenerator<Figure> {
  const tiny = await selfCheckOf(3_000);
  const checkAgain = async () => {
    for (let i = 0; i < REPEATS; i++) await tiny.run();
  };
  const [tinyTime, everyPair] = await timesOfAsync([checkAgain, async () => testEveryPair(tiny.geometry)], 5);
  yield {
    what: `a self-check of 3,000 elements with ${tiny.resultCount} clashes`,
    value: tinyTime / REPEATS,
    unit: 'ms',
    beside: { what: "testing every pair's triangles, with a tree for each element", value: everyPair },
    aim: 0.05,
  };
  const [large, small] = [await selfCheckOf(50_000), await selfCheckOf(5_000)];
  const [largeTime, smallTime] = await timesOfAsync([large.run, small.run], 3);
  yield {
    what: `a self-check of 50,000 elements, until its ${large.resultCount} clashes are stored`,
    value: largeTime,
    unit: 'ms',
    beside: { what: '5,000 at the same density', value: smallTime },
    aim: 15,
  };
}

async function selfCheckOf(elementCount: number) {
  const builder = new ModelBuilder('Plant');
  buildLargePlant(builder, elementCount);
  misplaceSome(builder.geometry);
  const model = await OpenModel.read(await builder.write());
  const host = createHost();
  // No scripts are loaded that could take the progress messages.
  host.bridge.send = () => {};
  host.engine.open(model);
  const recipe = { name: 'All', setA: { models: model.models.map(({ name }) => name), selfCheck: true } };
  const run = () => runNewJob(host, recipe);
  return { geometry: model.geometry, run, resultCount: await run() };
}

/** The job is new each time, so that all its results have to be stored. Returns their number. */
async function runNewJob(host: Host, recipe: JobRecipe): Promise<number> {
  const run = await host.clashes.use(async (workspace) => {
    const jobId = await workspace.store.add('Job', jobFrom(recipe, workspace));
    return new JobRun(host, host.clashes, workspace, workspace.store.require('Job', jobId));
  });
  const [{ statusCode, resultCount }] = await Promise.all([run.process(), host.settle()]);
  if (statusCode !== RunStatus.Success) throw new Error(`The run ended with status ${statusCode}`);
  return resultCount;
}

/** The large plant itself has no collisions. */
function misplaceSome({ firstParts, partMatrices, boxes }: Geometry): void {
  for (let element = 0; element < firstParts.length - 1; element += MISPLACED_EVERY) {
    MISPLACEMENT.forEach((shift, axis) => {
      for (const side of [0, 3]) boxes[element * 6 + side + axis] += shift;
      for (let part = firstParts[element]; part < firstParts[element + 1]; part++) {
        partMatrices[part * 16 + 12 + axis] += shift;
      }
    });
  }
}

/** The elements of the large plant have one part each. */
function testEveryPair({ shapes, partShapes, partMatrices }: Geometry): number {
  const meshes = Array.from(partShapes, (shape, part) => {
    const mesh = new BufferGeometry();
    mesh.setAttribute('position', new BufferAttribute(shapes[shape].positions.slice(), 3));
    mesh.setIndex(new BufferAttribute(shapes[shape].indices.slice(), 1));
    mesh.applyMatrix4(new Matrix4().fromArray(partMatrices, part * 16));
    mesh.boundsTree = new MeshBVH(mesh);
    return mesh;
  });
  const inPlace = new Matrix4();
  let hits = 0;
  for (const [i, mesh] of meshes.entries()) {
    for (let j = 0; j < i; j++) if ((mesh.boundsTree as MeshBVH).intersectsGeometry(meshes[j], inPlace)) hits++;
  }
  return hits;
}
