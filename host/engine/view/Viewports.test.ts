/*
 * Opens a saved view that has lost its camera, and checks that the error reaches the caller while
 * the waiting scripts still get their messages.
 */
import { expect, test, vi } from 'vitest';
import { Host } from '../../createHost';
import { readTestModel } from '../model/testModel';

test('a view that cannot be shown is refused, so that nobody waits for it', async () => {
  const host = new Host({});
  const model = await readTestModel();
  host.engine.open(model);
  Object.assign(model.savedViews[0], { camera: null });
  const { viewports } = host.viewing;
  const viewport = viewports.create(() => ({ width: 10, height: 10 }));
  const send = vi.spyOn(host.bridge, 'send');
  expect(() => viewports.open(viewport, 'Front')).toThrow();
  const sent = send.mock.calls.map(([type]) => type);
  expect(sent).toEqual(
    expect.arrayContaining(['PyxClientFx.Message.ViewportOpenError', 'Tessivane.Method.NotifyOnViewUpdated']),
  );
  // The viewport takes the text only because it shows no view; an open one would stay instead.
  expect(viewport.problem).toMatch(/damaged/);
});
