/*
 * Runs viewports and view sets against one test host that all the tests share. Requests reach
 * their result during `host.settle()`: a check before it sees what the viewport knows by itself,
 * and a check after it sees what the host has reported. Views in the root are removed after each
 * test, but a viewport outside it must be destroyed by its own test.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { PortableUiPyxView } from '../../../host/views/PortableUiPyxView';
import { BLUE, FLOOR, GREEN, openViewport, RED, SKID } from '../../../test/features/openViewport';
import { frameOf, rootView } from '../../../test/screen';
import { startFramework } from '../../../test/startFramework';
import { Button } from '../controls/buttons/Button';
import { ContainerView } from '../views/ContainerView';
import { PyxView } from './PyxView';
import { PyxViewSet } from './PyxViewSet';
import { virtualMouseSlot } from './virtualMouseSlot';

const host = startFramework({ width: 1600, height: 1200 });

afterEach(() => rootView().RemoveAllViews());

/** Records what becomes of a promise and what a viewport broadcasts. */
function watch(viewport: PyxView) {
  // Broadcasts and promise results go into one list, so the tests can check their order as well.
  const heard: unknown[] = [];
  for (const code of ['opened', 'closed', 'error'] as const) {
    viewport.RegisterMessageListener(code, () => void heard.push(code));
  }
  const open = (id?: string) =>
    viewport.Open(id).Then(
      () => heard.push(`fulfilled ${id}`),
      (status) => heard.push(`rejected ${id}: ${status}`),
    );
  return { heard, open };
}

describe('a viewport', () => {
  it('opens and closes only when the host says so, and ignores the other viewports', async () => {
    const { viewport: other } = await openViewport(host);
    const viewport = new PyxView();
    const { heard, open } = watch(viewport);
    other.Open();
    await host.settle();
    // Each viewport handles the same message types, and drops a report that carries another
    // viewport's handle.
    expect([heard, viewport.IsOpen()]).toEqual([[], false]);

    open();
    // `Open` without an id stores 0, which stands for the model's default view, and the viewport
    // isn't open until the host reports it.
    expect([viewport.IsOpen(), viewport.PyxViewId()]).toEqual([false, 0]);
    await host.settle();
    viewport.Close();
    // `Close` only sends a request, so the state is unchanged until the host confirms.
    expect(viewport.IsOpen()).toBe(true);
    await host.settle();
    expect([heard, viewport.IsOpen(), other.IsOpen()]).toEqual([
      ['opened', 'fulfilled undefined', 'closed'],
      false,
      true,
    ]);
    // This viewport was never added to the root, so the cleanup after each test doesn't reach it
    // and its message handler would stay registered.
    viewport._OnDestroy();
  });

  it('settles only the latest request, and keeps its view when another one fails to open', async () => {
    const { viewport } = await openViewport(host);
    const { heard, open } = watch(viewport);
    open('Front');
    // Replaces the settle functions of the first request, so the promise for 'Front' stays pending
    // and never shows up in the list.
    open('Top');
    await host.settle();
    open('Nowhere');
    await host.settle();
    expect(heard).toEqual(['opened', 'fulfilled Top', 'opened', 'error', 'rejected Nowhere: 2']);
    // An open error rejects the promise but leaves the open state alone, so 'Top' is still the
    // active view.
    expect([viewport.IsOpen(), host.viewing.viewports.activeView?.state.name]).toEqual([true, 'Top']);
  });

  it('closes with the model, and then says why no view opens', async () => {
    const { viewport } = await openViewport(host);
    const { heard, open } = watch(viewport);
    host.engine.close();
    await host.settle();
    open();
    await host.settle();
    expect(heard).toEqual(['closed', 'error', 'rejected undefined: 1']);
    expect(host.nativeOf<PortableUiPyxView>(viewport).viewport.problem).toMatch(/no model is open/);
  });

  it('waits for each new drawing surface', async () => {
    const viewport = rootView().AddView(new PyxView())!;
    const ready = vi.fn();
    viewport.SurfaceReady().Then(ready);
    await host.settle();
    // Losing the surface replaces the promise. The second `Then` therefore waits for the next
    // surface, and the count stays at 1 until `OnSurfaceCreated`.
    viewport.OnSurfaceDestroyed();
    viewport.SurfaceReady().Then(ready);
    await host.settle();
    expect(ready).toHaveBeenCalledTimes(1);
    viewport.OnSurfaceCreated();
    await host.settle();
    expect(ready).toHaveBeenCalledTimes(2);
  });

  it('has the engine carry out its view commands', async () => {
    const { viewport, view } = await openViewport(host);
    const { models, categories, ids } = view.scene.model;
    viewport.SetModelDisplay({ modelId: models[0].id, shouldModelBeDisplayed: false });
    viewport.SetCategoryTransparency({ categoryId: categories[1].id, transparency: 0.75 });
    viewport.SetDisplayStyle({ shadows: true });
    viewport.ZoomToElement({ elementId: ids[BLUE] });
    // Null options are sent as an empty object. The camera target checked below is still the one
    // that zooming to the blue element gave.
    viewport.ZoomToSelectionSet(null);
    await host.settle();
    expect(view.visibleElements()).toEqual([SKID, RED, GREEN, BLUE]);
    // A transparency of 0.75 leaves an opacity of 1 - 0.75 = 0.25.
    expect([view.overrideOf(RED).opacity, view.state.style.shadows]).toEqual([0.25, true]);
    expect(view.camera.target).toEqual([3, 0, 0.5]);

    viewport.SetModelDisplay({ modelId: models[0].id, shouldModelBeDisplayed: true });
    viewport.SetCategoryDisplay({ categoryId: categories[1].id, shouldCategoryBeDisplayed: false });
    // A factor that is not a number makes the command fail in the host, which logs it; the camera
    // stays where it was.
    viewport.Zoom({ factor: 'much' });
    await host.settle();
    expect([view.visibleElements(), view.camera.target]).toEqual([[FLOOR], [3, 0, 0.5]]);
    expect(host.log.at(-1)?.message).toMatch(/Zoom failed/);
  });

  it('shows its native view once more when an ancestor is shown', () => {
    const parent = rootView().AddView(new ContainerView())!;
    const viewport = parent.AddView(new PyxView())!;
    const show = vi.spyOn(host.nativeOf(viewport), 'View_Show');
    parent.Hide();
    parent.Show();
    // The viewport's `_OnShow` hook makes this call, and its guard flag keeps the hook from
    // running inside itself.
    expect(show).toHaveBeenCalledTimes(1);
  });

  it('is known to the virtual mouse and the engine until it is destroyed', () => {
    const registered = new Set<PyxView>();
    virtualMouseSlot.registry = {
      AddToViewport: (viewport) => registered.add(viewport),
      RemoveFromViewport: (viewport) => registered.delete(viewport),
      GetInstance: () => null,
    };
    const viewport = rootView().AddView(new PyxView())!;
    expect([registered.size, host.viewing.viewports.all.length]).toEqual([1, 1]);
    rootView().RemoveView(viewport);
    expect([registered.size, host.viewing.viewports.all.length]).toEqual([0, 0]);
    delete virtualMouseSlot.registry;
  });
});

describe('a view set', () => {
  async function createSet(width: number, height: number, count: number): Promise<PyxViewSet> {
    const set = rootView().AddView(new PyxViewSet())!;
    set.SetDimensions(width, height);
    // Asking for a slot creates its viewport, so this fills the slots from 0 upwards.
    for (let slot = 0; slot < count; slot++) set.GetViewport(slot);
    await host.settle();
    return set;
  }
  // Gives each viewport as 'x y width height' in slot order, and leaves out empty slots.
  const tilesOf = (set: PyxViewSet) =>
    set.m_viewports.flatMap((viewport) => (viewport ? [frameOf(viewport).map(Math.round).join(' ')] : []));

  // The number of expected tiles is also the number of viewports created. The longer side is
  // divided first: two tiles are 600 wide each in 1200 x 800, and 600 high each in 800 x 1200.
  // Five tiles in 1500 x 800 make a row of 1000 + 500 above three of 500.
  it.each([
    [4000, 1000, ['0 0 4000 1000']],
    [1200, 800, ['0 0 600 800', '600 0 600 800']],
    [800, 1200, ['0 0 800 600', '0 600 800 600']],
    [1200, 800, ['0 0 1200 400', '0 400 600 400', '600 400 600 400']],
    [1500, 800, ['0 0 1000 400', '1000 0 500 400', '0 400 500 400', '500 400 500 400', '1000 400 500 400']],
    [800, 1200, ['0 0 400 800', '400 0 400 400', '400 400 400 400', '0 800 400 400', '400 800 400 400']],
  ])('tiles %i x %i as %j', async (width, height, tiles) => {
    expect(tilesOf(await createSet(width, height, tiles.length))).toEqual(tiles);
  });

  it('tiles again when its shape changes or a viewport is removed', async () => {
    const set = await createSet(1200, 800, 2);
    set.SetDimensions(800, 1200);
    await host.settle();
    expect(tilesOf(set)).toEqual(['0 0 800 600', '0 600 800 600']);

    // At y = 700 the tap lands in the lower tile, which starts at 600, and so selects viewport 1.
    host.input.tap({ x: 10, y: 700 });
    await host.settle();
    const destroyed = vi.fn();
    set.RegisterMessageListener('viewport_destroyed', destroyed);
    set.RemoveViewport(0);
    // The remaining viewport fills the set without waiting for the host. It keeps slot 1, and the
    // message names the removed slot, 0.
    expect([tilesOf(set), destroyed.mock.calls]).toEqual([['0 0 800 1200'], [[0]]]);
    expect(set.GetSelectedViewport()).toBe(set.GetViewport(1));
    expect(() => set.GetViewport(8)).toThrow(RangeError);
  });

  it("switches viewports on with the first one's view, and off again, and takes its overlay along", async () => {
    await openViewport(host);
    // Only the open model is needed here; the viewport that came with it would still be in the
    // root at the last check.
    rootView().RemoveAllViews();
    const set = await createSet(1200, 800, 1);
    set.GetViewport(0).Open('Top');
    await host.settle();
    host.input.tap(set.GetViews().find((view) => view instanceof Button)!);
    await host.settle();
    // With items 32 high, 3.5 items down is the middle of the fourth: y = 800 - 312 + 112 = 600.
    const fourthItem = { x: 1150, y: 800 - 4 - 48 - 4 - 256 + 3.5 * 32 };
    host.input.tap(fourthItem);
    await host.settle();
    // The fourth item switches on slot 3 directly. Slot 1 stays empty, and the new viewport opens
    // the first one's view.
    expect([set.HasViewport(1), set.GetViewport(3).IsOpen(), set.GetViewport(3).PyxViewId()]).toEqual([
      false,
      true,
      'Top',
    ]);
    host.input.tap(fourthItem);
    await host.settle();
    expect(set.HasViewport(3)).toBe(false);

    rootView().RemoveView(set);
    // An empty root shows that the set's overlay went with it.
    expect(rootView().GetViews()).toEqual([]);
  });
});
