import { box, UNIT_BOX, UNIT_CYLINDER } from '../../engine/model/geometry/parts';
import { ModelBuilder } from '../../engine/model/ModelBuilder';
import { OpenModel } from '../../engine/model/OpenModel';
import type { Shape } from '../../engine/model/types';
import { Scene } from '../../engine/scene/Scene';
import { ModelView } from '../../engine/view/ModelView';
import { Renderer } from './Renderer';

let spare: Renderer | null = null;

/**
 * Makes a renderer ready before a viewport needs one. Many graphics drivers compile a shader only when it first draws, and
 * that can take longer than drawing a house.
 */
export async function prepareSpare(): Promise<void> {
  const renderer = new Renderer();
  try {
    await warmUp(renderer, UNIT_BOX);
    spare = renderer;
  } catch (error) {
    renderer.dispose();
    throw error;
  }
}

/** Makes the spare renderer ready for round faces too, which have shaders of their own. */
export async function prepareRoundFaces(): Promise<void> {
  if (spare) await warmUp(spare, UNIT_CYLINDER);
}

/** Returns the spare renderer, or else a new one. Throws if the browser has no WebGL. */
export function takeRenderer(): Renderer {
  const taken = spare;
  spare = null;
  if (taken && !taken.isLost) return taken;
  taken?.dispose();
  return new Renderer();
}

async function warmUp(renderer: Renderer, shape: Shape): Promise<void> {
  const model = await OpenModel.read(await buildTrialModel(shape).write());
  try {
    await renderer.warmUp(new ModelView(new Scene(model), { measure: () => ({ width: 1, height: 1 }) }));
  } finally {
    model.close();
  }
}

/** A part of each kind that is drawn in its own way: a solid, a sheet and a translucent one. */
function buildTrialModel(shape: Shape): ModelBuilder {
  const builder = new ModelBuilder('');
  const solid = { ...box([0, 0, 0], [1, 1, 1], 0xffffffff), shape };
  const sheet = { ...solid, shape: { ...shape, indices: shape.indices.slice(3) } };
  const parts = [solid, sheet, { ...solid, color: 0xffffff80 }];
  builder.add({
    label: '',
    classId: builder.class('', ''),
    model: builder.model(''),
    category: builder.category(''),
    parts,
  });
  return builder;
}
