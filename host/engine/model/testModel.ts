import { box } from './geometry/parts';
import { ModelBuilder } from './ModelBuilder';
import { OpenModel } from './OpenModel';
import type { Point } from './types';

/**
 * The smallest model with some of everything. Its elements, by index:
 *
 * 0. "Floor", 10 x 10 around zero with its top at z = 0; category "Slabs" of the model "Structure"
 * 1. "Skid", without geometry, the parent of the next two
 * 2. "Red", 3. "Green", 4. "Blue": cubes with edges of 1 on the floor, at x = -3, 0 and 3; category "Cubes" of the
 *    model "Equipment"; sub-category "Loose" for the blue one, and "Mounted" for the others
 *
 * The view "Front" looks along +Y at the green cube; the view "Top" looks down and hides the slabs.
 */
export function buildTestModel(): ModelBuilder {
  const builder = new ModelBuilder('Test Model');
  const slabs = builder.category('Slabs');
  const slab = { classId: builder.class('Test', 'Slab'), model: builder.model('Structure'), category: slabs };
  const cube = {
    classId: builder.class('Test', 'Cube'),
    model: builder.model('Equipment'),
    category: builder.category('Cubes'),
  };
  const weight = builder.property({ group: 'Design', label: 'Weight', type: 'double', unit: 'kg' });
  const addCube = (label: string, x: number, color: number, parent?: string) => {
    const parts = [box([x - 0.5, -0.5, 0], [x + 0.5, 0.5, 1], color)];
    const subCategory = builder.subCategory(cube.category, parent ? 'Mounted' : 'Loose');
    builder.add({ ...cube, label, parent, subCategory, parts, values: new Map([[weight, 100 + x]]) });
  };
  builder.add({ ...slab, label: 'Floor', parts: [box([-5, -5, -0.2], [5, 5, 0], 0xccccccff)] });
  const skid = builder.add({ ...cube, label: 'Skid' });
  addCube('Red', -3, 0xff0000ff, skid);
  addCube('Green', 0, 0x00ff00ff, skid);
  addCube('Blue', 3, 0x0000ffff);

  const addView = (name: string, eye: Point, up: Point, hiddenCategories: string[]) => {
    const camera = { eye, target: [0, 0, 0.5] as Point, up, fieldOfView: 45, isPerspective: true };
    builder.savedViews.push({ id: name, name, camera, hiddenCategories, hiddenModels: [] });
  };
  addView('Front', [0, -15, 0.5], [0, 0, 1], []);
  addView('Top', [0, 0, 15], [0, 1, 0], [slabs]);
  builder.files.push({
    name: 'notes.txt',
    description: 'Notes',
    mediaType: 'text/plain',
    content: new TextEncoder().encode('Hello'),
  });
  return builder;
}

export async function readTestModel(builder = buildTestModel()): Promise<OpenModel> {
  return OpenModel.read(await builder.write());
}
