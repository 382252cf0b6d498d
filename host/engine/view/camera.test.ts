/*
 * Checks that `fitBox` centres a box in an area, and that `turnBy` keeps it there through the
 * stored `pivotOffset`.
 */
import { expect, test } from 'vitest';
import type { Box } from '../model/types';
import { centreOf, fitBox, INITIAL_CAMERA, project, turnBy } from './camera';

test.each([true, false])('what was fitted into a part of the view turns there (perspective: %s)', (isPerspective) => {
  const size = { width: 800, height: 600 };
  const box: Box = { min: [5, 5, 0], max: [25, 15, 8] };
  // The middle of this area is x = 0 + 400 / 2 = 200 and y = 200 + 400 / 2 = 400.
  const area = { left: 0, top: 200, width: 400, height: 400 };
  const camera = fitBox({ ...INITIAL_CAMERA, isPerspective }, size, box, { area });
  for (const seen of [camera, turnBy(camera, { heading: 2, pitch: 0.3 })]) {
    const { x, y } = project(seen, size, centreOf(box))!;
    expect([x, y]).toEqual([expect.closeTo(200), expect.closeTo(400)]);
  }
});
