/*
 * Fits a test model into the clear area beside a panel, then refits it once that area is gone.
 */
import { expect, test } from 'vitest';
import { Host } from '../../createHost';
import { readTestModel } from '../model/testModel';
import { orientationOf, turnBy, type ViewArea } from './camera';

test.each([0, 0.4])(
  'after a walk, the model is seen from its side beside a panel too (looking up by %s)',
  async (pitch) => {
    const host = new Host({});
    host.engine.open(await readTestModel());
    let area: ViewArea | null = { left: 100, top: 100, width: 290, height: 150 };
    const { viewports } = host.viewing;
    const viewport = viewports.create(
      () => ({ width: 390, height: 800 }),
      () => true,
      () => area,
    );
    viewports.open(viewport, 'Front');
    const view = viewport.view!;
    view.update({ camera: turnBy(view.camera, { heading: 0, pitch }, view.camera.eye) });
    view.fit();
    const { camera } = view;
    // The middle of the model's height.
    expect(camera.eye[2]).toBeCloseTo(0.4);
    // The view remembers the camera that gave the direction, so fitting its own result again adds
    // no further turn.
    view.fit();
    expect(view.camera).toEqual(camera);
    // Refitting acts only if the clear area has changed and the camera is still the fitted one.
    area = null;
    view.refit();
    expect([view.camera.eye[2], orientationOf(view.camera).pitch]).toEqual([expect.closeTo(0.4), expect.closeTo(0)]);
  },
);
