/*
 * Drives the whole app through its user interface and then compares the lists on screen with the
 * state of the host's view. One app serves the entire file, while the model is shown anew before
 * each test. The model brings the views "Front" and "Top", and a test that saves one expects it
 * between or after them, in order of name. Because the app is shared, a test has to undo what
 * would outlast it, such as a search in the drawer.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { setFrontClip } from '../../../host/engine/display/frontClip';
import { distance } from '../../../host/engine/model/geometry/vectors';
import { initialShape } from '../../../host/engine/sections/placement';
import { SectionKind } from '../../../host/engine/sections/Section';
import { move } from '../../../host/engine/view/camera';
import type { ModelView } from '../../../host/engine/view/ModelView';
import { appUser } from '../../../test/appUser';
import { GREEN, RED } from '../../../test/features/openViewport';
import { showModel } from '../../../test/features/showModel';
import { findViews, frameOf } from '../../../test/screen';
import { runApp } from '../../../test/startApp';
import { visibleTexts } from '../../../test/visibleTexts';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { sendRequest } from '../../pyxclientfx/core/bridge/send';
import { ViewCompositionField } from '../../pyxclientfx/statusbar/composition/ViewCompositionField';
import { TextField } from '../../pyxclientfx/text/TextField';
import { hasUnsavedInput } from '../../pyxclientfx/views/helpers/unsavedInput';
import type { View } from '../../pyxclientfx/views/View';
import { ClipFrontDialog } from '../display/frontclip/ClipFrontDialog';
import { hubClone } from '../display/legend/DisplayObjectListener';
import { ViewOpening } from '../opening/modelindex/ViewOpening';
import { SavedViewPane } from './SavedViewPane';
import { SavedViewsPanel } from './SavedViewsPanel';
import { SavedViewsStatusField } from './SavedViewsStatusField';
import { SavedViewsUi } from './SavedViewsUi';
import { savedViewStrings } from './strings';
import { findFreeViewName } from './viewNames';

// Longer than the 10 seconds that one `eventually` may take, so a test can wait more than once and
// still fail with its own expectation.
vi.setConfig({ testTimeout: 30_000 });

const host = await runApp({ width: 1200, height: 900 });
const { press, offers, find } = appUser(host);
let view: ModelView;

/**
 * Looked up at each call, as are the pane and the panel, because tests change pages and open
 * popups, and a kept reference would go stale.
 */
const stageView = () => getManager().Frontstage()!.GetViewContext()!.GetContainerView()!;
const pane = () => findViews(SavedViewPane, stageView())[0];
const panel = () => findViews(SavedViewsPanel)[0];
const namesIn = (screen: SavedViewPane | SavedViewsPanel) => screen.gridList.GetItemsBy()?.map(({ name }) => name);

/** Thumbnails are compressed outside the host's clock. */
async function eventually(check: () => void): Promise<void> {
  // Lets the host finish its pending work before each attempt, and repeats the check until it
  // stops throwing.
  await vi.waitFor(() => host.settle().then(check), { timeout: 10_000 });
}

/**
 * Compares the order as well as the names, so callers must give them as the list sorts them.
 */
async function untilListed(...names: string[]): Promise<void> {
  await eventually(() => {
    expect(namesIn(pane())).toEqual(names);
  });
}

async function openPanel(): Promise<void> {
  findViews(SavedViewsStatusField, stageView())[0].ShowSavedViewsPopup();
  await host.settle();
}

async function saveAs(name: string): Promise<void> {
  // The last text field found is taken to be that of the dialog.
  findViews(TextField, stageView()).at(-1)!.SetText(name);
  await press('OK');
}

/**
 * Accepts the proposed name. The expected list is exact, so this works once per test and only
 * while no other view has been saved.
 */
async function saveView(): Promise<void> {
  await openPanel();
  await press('Save the current view', 'OK');
  await untilListed('Front', 'Saved View', 'Top');
}

beforeEach(async () => {
  // A popup that the previous test left open would otherwise be found by `panel` in the next one.
  panel()?.Dismiss();
  view = await showModel(host);
});

describe('a saved view', () => {
  test('brings back camera, display and section, or only the camera, also after the records were read again', async () => {
    const shape = initialShape(SectionKind.Horizontal, view);
    host.sections.restore({ guid: 'g', name: 'Cut', type: SectionKind.Horizontal, shape });
    view.scene.display.hide([RED]);
    view.moveCamera(move(view.camera, [1, 0, 0]));
    const { camera } = view;
    // Gives the eye point, whether the red element is visible, and the number of clip planes. It
    // is a function so that each expectation reads the view anew.
    const state = () => [view.camera.eye, view.isVisible(RED), view.clipPlanes().length];
    await saveView();
    // From here on the view is applied from records that were read again, not from those kept
    // since saving.
    await host.models.records.load();

    await openPanel();
    await press('Front');
    expect(state()).toEqual([[0, -15, 0.5], true, 0]);
    // Only the eye point comes back; the red element stays visible and no plane clips, as "Front"
    // left them.
    await press('Camera only', 'Saved View');
    expect(state()).toEqual([camera.eye, true, 0]);
    // "Front" is applied while camera only is still on, which moves the eye away. The second press
    // on "Camera only" turns it off, so "Saved View" now has to restore all three values.
    await press('Front', 'Camera only', 'Saved View');
    expect(state()).toEqual([camera.eye, false, 1]);
  });

  test('from the index keeps its front clip, legend and section, also once the clip popup has been used', async () => {
    // Opening and dismissing the popup once covers the case in which it has already been used
    // before the views are opened.
    await press('Clip the front of the view');
    findViews(ClipFrontDialog)[0].Dismiss();
    const shape = initialShape(SectionKind.Horizontal, view);
    const section = { guid: 'g', name: 'Cut', type: SectionKind.Horizontal, shape };
    await host.sections.store.add(section);
    host.sections.restore(section);
    view.scene.display.hide([RED]);
    setFrontClip(host, view, 2.5);
    await saveView();
    const [front, saved] = pane().gridList.GetItemsBy()!;

    // Each row gives the view to open, whether the user goes to another page first, and the
    // expected front clip, its enabled flag, the hidden legend entries and the size of the clip
    // volume. The order matters: the third row reopens the view on the same page, and the last
    // checks that nothing of it remains in "Front".
    for (const [savedView, leavesStage, state] of [
      [front, true, [0, false, [], 0]],
      [saved, true, [2.5, true, ['Red'], 1]],
      [saved, false, [2.5, true, ['Red'], 1]],
      [front, true, [0, false, [], 0]],
    ] as const) {
      if (leavesStage) await press('Open the menu', 'Help');
      new ViewOpening({ name: 'Test', srcPath: host.engine.source!.srcPath, creationDate: 0 }, false).Start(savedView);
      await host.settle(1000);
      // The viewport's view is asked for again, since the one from the start of the test need not
      // be the one now shown.
      const { frontClip, clipVolume } = host.viewing.viewports.requireView().state;
      const legend = hubClone()?.hiddenItems.map(({ name }) => name);
      expect([frontClip, host.stores.abstractState['ClipFront.Enabled'], legend, clipVolume.length]).toEqual(state);
    }
  });

  test('can no longer be created once the user is on another page', async () => {
    await openPanel();
    await press('Save the current view');
    expect(offers('OK')).toBe(true);
    // Leaving the page must take the dialog for the new view with it, so its button is gone
    // afterwards.
    getManager().Frontstage('settings')!.Open();
    await host.settle(1000);
    expect(offers('OK')).toBe(false);
  });

  test('clips at the same place when its camera steps back in a narrower viewport', async () => {
    setFrontClip(host, view, 14);
    const [plane] = view.clipPlanes();
    await saveView();
    // The app runs at 1200 by 900, so this viewport is much narrower and the camera has to step
    // back to show the same width. The clip distance then exceeds 14, while the plane itself must
    // stay at the same place in the model.
    vi.spyOn(view, 'size', 'get').mockReturnValue({ width: 400, height: 800 });
    pane().SelectItem(pane().gridList.GetItem(1)!);
    await host.settle();
    expect(view.state.frontClip).toBeGreaterThan(14);
    expect(distance(view.clipPlanes()[0].point, plane.point)).toBeCloseTo(0);
  });

  test('is updated with a new thumbnail, shared and deleted from its menu', async () => {
    await saveView();
    // Read from the list at each call, because an update or a share refreshes it. Index 1 is
    // "Saved View", between "Front" and "Top".
    const record = () => panel().GetFilteredItems()![1];
    await openPanel();
    const before = record();
    view.scene.display.hide([GREEN]);
    await press('More actions', 'Update View');
    await eventually(() => {
      expect(record().thumbnailFileName).not.toBe(before.thumbnailFileName);
    });
    // "Front" comes first so that the hidden green element can only be the work of the updated
    // view. The unchanged guid shows that the update replaced the view and did not add one.
    await press('Front', 'Saved View');
    expect([record().guid, view.isVisible(GREEN)]).toEqual([before.guid, false]);

    await press('More actions', 'Share');
    expect(record().isShared).toBe(true);
    const row = panel().gridList.GetItemView(1)!;
    // A frame holds its top at index 1 and its height at index 3.
    const bottomOf = (shown: View) => frameOf(shown)[1] + frameOf(shown)[3];
    expect(bottomOf(row.m_stateImage)).toBeLessThan(bottomOf(row));
    await press('More actions', 'Unshare');
    expect(record().isShared).toBe(false);
    const shownName = () => findViews(ViewCompositionField, stageView())[0].m_viewNameView.GetText();
    expect(shownName()).toBe('Saved View');
    await press('More actions', 'Delete');
    expect(namesIn(panel())).toEqual(['Front', 'Top']);
    // Once the applied view is deleted, the field shows the name of the model in its place.
    expect(shownName()).toBe(view.scene.model.facts.name);
  });

  test('that the storage refuses is reported, and a view of the model cannot be deleted', async () => {
    // Rejects a single write, which the first request uses up. The second request fails for
    // another reason: "Front" belongs to the model.
    vi.spyOn(host.models.records, 'put').mockRejectedValueOnce(new Error('The storage is full'));
    const front = pane().gridList.GetItem(0)!;
    for (const [request, title] of [
      [() => sendRequest('Views.Query.CreateView', { name: 'Lost' }), 'The view was not saved'],
      [() => sendRequest('Views.Query.DeleteView', { viewInfo: front }), 'The view was not deleted'],
    ] as const) {
      // The rejection is expected and swallowed; the test looks at the dialog that reports it.
      request().Catch(() => {});
      await eventually(() => {
        expect(host.dialogs.topmost?.title).toBe(title);
      });
      await press('OK');
    }
    expect(namesIn(pane())).toEqual(['Front', 'Top']);
  });
});

describe('names', () => {
  // In the second row "saved view" takes the plain name despite its case and 1 is taken, so the
  // gap at 2 is used although 3 exists. In the third row the format has no %d, so the number is
  // put after it.
  test.each([
    ['Saved View %d', [], 'Saved View'],
    ['Saved View %d', ['saved view', 'Saved View 1', 'Saved View 3'], 'Saved View 2'],
    ['View', ['Saved View', 'View 1'], 'View 2'],
  ])('with the format "%s" and %j taken, "%s" is proposed', (format, taken, name) => {
    const { FORMAT_SavedViewN } = savedViewStrings.Texts;
    savedViewStrings.Texts.FORMAT_SavedViewN = format;
    const proposed = findFreeViewName(taken);
    // Restored before the expectation, so that a failure does not leave the changed format to
    // later tests.
    savedViewStrings.Texts.FORMAT_SavedViewN = FORMAT_SavedViewN;
    expect(proposed).toBe(name);
  });

  test('a blank name and one that a search hides are refused, and the dialog stays', async () => {
    // The search hides "Front" from the list, yet "FRONT" must still be refused.
    pane().OnSearch('Top');
    host.send('Tessivane.Message.OpenSavedViews', {});
    await host.settle();
    for (const [name, reason] of [
      ['  ', 'Enter a name for the view.'],
      ['FRONT', 'A view with this name already exists.'],
    ]) {
      await saveAs(name);
      expect(host.dialogs.topmost?.message).toBe(reason);
      await press('OK');
    }
    expect(hasUnsavedInput()).toBe(false);
    // Text typed through the host counts as unsaved input, whereas the names set by `saveAs` above
    // did not.
    host.type(findViews(TextField, stageView()).at(-1)!, 'typed');
    expect(hasUnsavedInput()).toBe(true);
    await saveAs('Top/2');
    expect(hasUnsavedInput()).toBe(false);
    await untilListed('Top', 'Top/2');
    // The drawer's pane keeps its search, which would hide views from the tests that follow.
    pane().OnSearch('');
  });

  test('the name of a view that is still being created is taken, also until the list has it', async () => {
    await openPanel();
    await press('Save the current view');
    // The list request never answers, so the pane cannot learn of the new view from the list.
    const lateList = vi.spyOn(SavedViewsUi, 'GetSavedViews').mockImplementation(() => {});
    // Tapped and run by hand, without settling, so that the first check comes while the view is
    // still being created.
    host.input.tap(find('OK'));
    host.run();
    expect(pane().FindNextUserViewName()).toBe('Saved View 1');
    await eventually(() => {
      expect(lateList).toHaveBeenCalled();
    });
    // The creation is over and the list has been asked for, but the name must stay taken until the
    // list contains it.
    expect(pane().FindNextUserViewName()).toBe('Saved View 1');
    lateList.mockRestore();
    pane().OnRefresh();
    await untilListed('Front', 'Saved View', 'Top');
  });

  // Both the slash and the dot become spaces here, while the drawer's dialog keeps the slash in
  // "Top/2".
  test('the panel replaces characters that a file name cannot hold', async () => {
    await openPanel();
    await press('Save the current view');
    await saveAs('Up/stairs.1');
    await untilListed('Front', 'Top', 'Up stairs 1');
  });
});

test("the drawer's edit mode deletes the user's views, and ends with the last of them", async () => {
  await saveView();
  await press('Open the drawer', 'Delete saved views');
  // Three views are listed but only one can be deleted, as the other two belong to the model.
  expect(visibleTexts(host, pane()).filter((text) => text === 'Delete')).toHaveLength(1);
  host.sent.length = 0;
  // The second tap comes before the first deletion is answered and must not send another request.
  for (const _press of [1, 2]) {
    host.input.tap(find('Delete'));
    host.run();
  }
  await host.settle(1000);
  expect(host.sent.filter(({ type }) => type === 'Views.Query.DeleteView')).toHaveLength(1);
  expect([namesIn(pane()), pane().m_editMode, pane().removeButton?.IsVisible()]).toEqual([
    ['Front', 'Top'],
    false,
    false,
  ]);
  await press('Close the drawer');
});

test('the drawer still lists the views after a visit to another page', async () => {
  await press('Open the menu', 'Help');
  view = await showModel(host);
  expect([namesIn(pane()), pane().loading.IsVisible()]).toEqual([['Front', 'Top'], false]);
});
