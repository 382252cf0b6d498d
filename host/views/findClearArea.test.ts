/*
 * Checks that moving the camera keeps the elements within the part of the viewport that no panel
 * covers, and that covers which don't count leave the camera unchanged. Each test gets a newly
 * opened viewport, lays opaque panels over it, waits for the host to settle and then moves the
 * camera. The outcome is read either from where points of the elements appear or by comparing the
 * camera with an earlier one.
 */
import { beforeEach, expect, it } from 'vitest';
import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import { BLUE, FRONT_OF, type OpenViewport, openViewport, RED } from '../../test/features/openViewport';
import { rootView } from '../../test/screen';
import { startFramework } from '../../test/startFramework';

const host = startFramework({ width: 1000, height: 600 });
let open: OpenViewport;

beforeEach(async () => {
  open = await openViewport(host);
});

/** Lays an opaque view over the viewport. */
function cover(left: number, top: number, width: number, height: number): ContainerView {
  const panel = new ContainerView();
  panel.SetBackgroundColor(0xffffffff);
  panel.SetDimensions(width, height);
  panel.AlignLeftToLeft(rootView(), left);
  panel.AlignTopToTop(rootView(), top);
  return rootView().AddView(panel)!;
}

const zooms = {
  fit: () => open.view.fit(),
  'zoom to elements': () => open.view.zoomToElements([RED, BLUE]),
};

// The last case leaves a strip 150 high, less than the 300 that counts as ample, so the 200 by 60
// button matters too: 800 × 150 beside it beats 1000 × 90 below it, hence x from 200.
it.each([
  { where: 'at the right', panel: [600, 0, 400, 600], free: { x: [0, 600], y: [0, 600] } },
  { where: 'below', panel: [0, 300, 1000, 300], free: { x: [0, 1000], y: [0, 300] } },
  { where: 'in a corner', panel: [500, 200, 500, 400], free: { x: [0, 500], y: [0, 600] } },
  { where: 'over almost everything', panel: [0, 150, 1000, 450], free: { x: [200, 1000], y: [0, 150] } },
])('fit and zoom keep the elements clear of a panel $where', async ({ panel: [left, top, width, height], free }) => {
  cover(left, top, width, height);
  // Buttons matter only where the panel leaves little room.
  cover(0, 0, 200, 60);
  await host.settle();
  for (const isPerspective of [true, false]) {
    for (const [name, zoom] of Object.entries(zooms)) {
      open.view.update({ camera: { ...open.view.camera, isPerspective } });
      zoom();
      for (const point of [FRONT_OF.red, FRONT_OF.blue]) {
        const { x, y } = open.at(point);
        const isClear = x > free.x[0] && x < free.x[1] && y > free.y[0] && y < free.y[1];
        // The extra fields are there so that a failure shows which zoom and projection missed, and
        // where.
        expect({ name, isPerspective, x, y, isClear }).toMatchObject({ isClear: true });
      }
    }
  }
});

it('fit fills the whole view if only buttons cover it, or if panels leave next to nothing of it', async () => {
  open.view.fit();
  const { camera } = open.view;
  cover(0, 0, 60, 600);
  await host.settle();
  open.view.fit();
  expect(open.view.camera).toEqual(camera);
  // Covers add up: between 60 and 150 only 90 of 1000 remain, less than a sixth, so the whole view
  // is used.
  cover(150, 0, 850, 600);
  await host.settle();
  open.view.fit();
  expect(open.view.camera).toEqual(camera);
  cover(0, 0, 1000, 590);
  await host.settle();
  open.view.fit();
  expect(open.view.camera).toEqual(camera);
});

it.each(['Tools_GroupPanel', 'NotificationsPane'])('ignores %s, which closes by itself', async (id) => {
  open.view.fit();
  const { camera } = open.view;
  cover(0, 0, 1000, 300).SetPlatformTargetId(id);
  await host.settle();
  open.view.fit();
  expect(open.view.camera).toEqual(camera);
});

it('keeps clear of a panel that a dialog covers, because the dialog closes again', async () => {
  cover(500, 0, 500, 600);
  await host.settle();
  open.view.fit();
  const { camera } = open.view;
  // This cover must come before the dialog's box, as the search drops the first cover of full size
  // and all after it, but keeps the panel before it.
  cover(0, 0, 1000, 600);
  cover(200, 100, 600, 400);
  await host.settle();
  open.view.fit();
  expect(open.view.camera).toEqual(camera);
});
