/*
 * Checks that a new box section is placed by the wall that fills the view, although a thin post
 * stands between the wall and the eye.
 */
import { expect, test } from 'vitest';
import { box } from '../model/geometry/parts';
import { ModelBuilder } from '../model/ModelBuilder';
import { readTestModel } from '../model/testModel';
import type { Point } from '../model/types';
import { Scene } from '../scene/Scene';
import { INITIAL_CAMERA } from '../view/camera';
import { ModelView } from '../view/ModelView';
import { initialShape } from './placement';
import { SectionKind } from './Section';

test('a new box goes around what the view shows, and not around a post close to the eye', async () => {
  const builder = new ModelBuilder('Yard');
  const kind = { classId: builder.class('Test', 'Part'), model: builder.model('A'), category: builder.category('B') };
  const add = (label: string, from: Point, to: Point) => builder.add({ ...kind, label, parts: [box(from, to, 0xff)] });
  // The post stands 1 in front of the eye, on the line to the target, so a look at the very middle
  // meets it before the wall at 20.
  add('Post', [-0.03, -19, -20], [0.03, -18.9, 20]);
  add('Wall', [-20, 0, -20], [20, 0.2, 20]);
  // These stretch the model beyond the view. If the view showed the whole model, the box would be
  // a share of the extent instead.
  for (const x of [-100, 100]) add('Out of sight', [x, 0, 0], [x + 1, 1, 1]);
  const view = new ModelView(new Scene(await readTestModel(builder)), { measure: () => ({ width: 800, height: 600 }) });
  view.update({ camera: { ...INITIAL_CAMERA, eye: [0, -20, 0], target: [0, 0, 0] } });
  const { centre, size } = initialShape(SectionKind.Box, view);
  // The post is at -19 and the wall at 0, so this tells which of them set the depth.
  expect(centre[1]).toBeGreaterThan(-5);
  expect(size[0]).toBeGreaterThan(5);
});
