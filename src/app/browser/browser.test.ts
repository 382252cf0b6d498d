/*
 * Runs the browser panels inside a whole app with a simulated host, and compares the rows and
 * check boxes as drawn with the messages that the host received. One app serves all the tests.
 * Before each of them the model is shown again, the panel is opened if necessary and the message
 * log is emptied. Tests that resize the window or hold back a reply therefore have to undo that
 * themselves.
 */
import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { browserTrees } from '../../../host/assets/ruleSets';
import { appUser } from '../../../test/appUser';
import { BLUE, FLOOR, GREEN, RED, SKID } from '../../../test/features/openViewport';
import { showModel } from '../../../test/features/showModel';
import { type AppHost, rootView, startApp } from '../../../test/startApp';
import { visibleTexts } from '../../../test/visibleTexts';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { IConfigurableCreateInfo } from '../../pyxclientfx/configurableui/items/IConfigurable';
import { host as hostFunctions } from '../../pyxclientfx/core/hostFunctions';
import { Promise as FrameworkPromise } from '../../pyxclientfx/core/Promise';
import { PresentationManager } from '../../pyxclientfx/presentation/PresentationManager';
import type { ComponentHierarchyPanel } from './ComponentHierarchyPanel';
import type { CheckBoxStateSet } from './tree/CheckBoxStateSet';
import { WorkPackagePanel } from './WorkPackagePanel';

let host: AppHost;
let user: ReturnType<typeof appUser>;

const scene = () => host.viewing.requireScene();
/**
 * Sorted, so that a test doesn't depend on the order in which elements were hidden.
 */
const hidden = () => [...scene().display.hidden].sort();
/**
 * Looked up at each use, because a visit to another page destroys the panel and the next one is a
 * new object.
 */
const panel = () => getManager().Frontstage()!.GetControl('ComponentHierarchyPanel') as ComponentHierarchyPanel;
const tree = () => panel().m_content!;
const items = () =>
  tree()
    ._GetLoadedRows()
    .filter((item) => item !== null);
/**
 * Compares only the start, because a row's label gets " (Working...)" appended during a walk. The
 * first match wins, so a label must not also begin an earlier row.
 */
const itemOf = (label: string) => items().find((item) => item.displayLabel.startsWith(label))!;
const shown = () => visibleTexts(host, tree().GetListView()).join(' ');
/**
 * Calls the handler of the check box directly, without a pointer event. The row needs to have a
 * view at that moment.
 */
const pressBox = (label: string) => tree().GetNodeView(itemOf(label))!._OnCheckBoxPressed();
/** Each row as it is drawn: "-" is off, "+" is on and "~" is partial. */
const boxes = () =>
  items()
    .map((item) => '-+~'[tree().GetNodeView(item)!.m_checkBoxControl.GetCheckedState()] + item.displayLabel)
    .join(' ');
/**
 * Reduces each message to its new state followed by the element indices. Switching off the Cube
 * subtree gives [false, BLUE, GREEN, RED], in the order of the message.
 */
const checkMessages = () =>
  host.sent
    .filter(({ type }) => type.endsWith('NodeCheckboxChecked'))
    .map(({ data }) => data as CheckBoxStateSet)
    .map(({ Items, IsChecked }) => [IsChecked, ...Items.map(({ Id }) => scene().model.indexOf(String(Id)))]);

/**
 * Creates the tree directly, without the drop-down. Labels must be given from the top down,
 * because a child can only be found once its parent has been expanded and its rows have loaded.
 */
async function showTree(id: string, ...expanded: string[]): Promise<void> {
  panel().CreateTree({ id });
  await host.settle();
  for (const label of expanded) {
    tree().ExpandItem(itemOf(label));
    await host.settle();
  }
}

async function press(...labels: string[]): Promise<void> {
  for (const label of labels) {
    pressBox(label);
    await host.settle();
  }
}

/** Delays the next request for children until the returned function is called. */
function delayNextWalk(): () => void {
  const manager = PresentationManager.GetManager();
  // Taken before the spy is installed. Otherwise the delayed call would end up in the spy and not
  // in the real method.
  const getChildren = manager.GetChildren.bind(manager);
  let release = () => {};
  const gate = new FrameworkPromise<void>((resolve) => {
    release = resolve;
  });
  // Only one call waits at the gate. Later ones go straight to the real method, even while the
  // first is still held.
  vi.spyOn(manager, 'GetChildren').mockImplementationOnce((...request) => gate.Then(() => getChildren(...request)));
  return release;
}

beforeAll(() => {
  host = startApp({ width: 1280, height: 800 });
  user = appUser(host);
});

beforeEach(async () => {
  await showModel(host);
  // The collapse button tells whether the panel is already open.
  if (!user.offers('Collapse all')) await user.press('Model browser');
  // Comes last, so that messages from showing the model and opening the panel don't count in a
  // test.
  host.sent.length = 0;
});

afterEach(() => {
  vi.restoreAllMocks();
});

describe('the panel', () => {
  it("offers the host's trees, and shows the first", async () => {
    expect(shown()).toBe('Cube Slab');
    await user.press('Classification', 'Locations', 'Expand Skid');
    expect(shown()).toBe('Blue Floor Skid Green Red');
    await user.press('Collapse all');
    expect(shown()).toBe('Blue Floor Skid');
  });

  it('keeps a selected row in sight when its properties open below the tree', async () => {
    host.resize(1280, 500);
    await showTree('Components', 'Skid');
    // Measured before the press, since selecting Red opens the properties and takes height from
    // the tree.
    const height = tree().GetHeight();
    await user.press('Red');
    expect(tree().GetHeight()).toBeLessThan(height);
    // Blue, the first row, has been scrolled out of sight to make room for Red.
    expect(shown()).toBe('Floor Skid Green Red');
    host.resize(1280, 800);
  });

  it("keeps the tree that the user has chosen before the host's trees arrive", async () => {
    // With the reply held back, the panel offers its two built-in trees, and the user chooses from
    // those.
    host.bridge.hold('ItemsBrowser.Query.LoadUserItemsGroups');
    await showModel(host);
    await user.press('Classification', 'Model Tree');
    const chosen = tree();
    const request = host.sent.filter(({ type }) => type === 'ItemsBrowser.Query.LoadUserItemsGroups').at(-1)!;
    host.bridge.reply(request, { EmbeddedGroups: browserTrees });
    await host.settle();
    // Checks for the same object, not just equal rows. LoadEmbeddedTrees keeps the tree if the
    // entry at the selected position still has its id.
    expect(tree()).toBe(chosen);
    // Locations comes only from the host, so this shows that the drop-down took the new entries
    // although the tree stayed.
    await user.press('Model Tree', 'Locations');
    expect(shown()).toBe('Blue Floor Skid');
    host.onWork('ItemsBrowser.Query.LoadUserItemsGroups', () => ({ EmbeddedGroups: browserTrees }));
  });

  it('asks for its trees once, when a model opens and when the user returns to it', async () => {
    // Empties the log as it reads it, so the second count covers only what was sent after the
    // first.
    const requests = () => host.sent.splice(0).filter(({ type }) => type === 'ItemsBrowser.Query.LoadUserItemsGroups');
    getManager().Frontstage('open')!.Open();
    await host.settle(1000);
    await showModel(host);
    expect(requests()).toHaveLength(1);
    for (const stage of ['help', '3dModel']) {
      getManager().Frontstage(stage)!.Open();
      await host.settle(1000);
    }
    expect(requests()).toHaveLength(1);
  });

  it('still shows the chosen tree after a visit to another page, and the first one for the next model', async () => {
    await user.press('Classification', 'Locations');
    for (const stage of ['help', '3dModel']) {
      getManager().Frontstage(stage)!.Open();
      await host.settle(1000);
    }
    // The closed drop-down names the chosen tree, so offering Locations means that it is still the
    // choice.
    expect([shown(), user.offers('Locations')]).toEqual(['Blue Floor Skid', true]);
    await showModel(host);
    expect([shown(), user.offers('Locations')]).toEqual(['Cube Slab', false]);
  });

  it('opens the tree down to an element that is picked, and selects the element of a pressed row', async () => {
    await showTree('ModelsCatagories');
    // The change is made in the scene, not in the tree. Green lies below two closed nodes, which
    // have to be opened before its row exists.
    scene().selection.change('replace', [GREEN]);
    await host.settle();
    expect(tree().GetSelectedItems()).toEqual([itemOf('Green')]);
    await user.press('Red');
    expect([...scene().selection.elements]).toEqual([RED]);
    expect(tree().SelectedItemsDTO()).toMatchObject([{ Id: scene().model.ids[RED] }]);
  });
});

describe('check boxes', () => {
  it('switch a subtree that was never loaded, in one message', async () => {
    await showTree('ModelsCatagories');
    await press('Equipment');
    // Equipment was still closed, so its descendants had to be fetched to name all three elements
    // in one message.
    expect([hidden(), checkMessages()]).toEqual([[RED, GREEN, BLUE], [[false, BLUE, GREEN, RED]]]);
    await user.press('Expand Equipment', 'Expand Cubes');
    expect(boxes()).toBe('-Equipment -Cubes -Blue -Green -Red +Structure');
    await press('Green');
    // One element on beside two that are off makes both ancestors partial.
    expect(boxes()).toBe('~Equipment ~Cubes -Blue +Green -Red +Structure');
  });

  it('follow what is hidden and shown elsewhere, also after a press and in a new tree', async () => {
    await showTree('Components', 'Skid');
    await press('Red');
    scene().display.hide([GREEN]);
    await host.settle();
    // Red went off by a press and Green from outside. Skid has no other children, so it is off and
    // not partial.
    expect(boxes()).toBe('+Blue +Floor -Skid -Green -Red');
    await showTree('Classification', 'Cube');
    expect(boxes()).toBe('~Cube +Blue -Green -Red +Slab');
    await press('Blue');
    scene().display.unhide();
    await host.settle();
    // Unhiding everything also reverts the press on Blue, so no box stays off.
    expect(boxes()).toBe('+Cube +Blue +Green +Red +Slab');
  });

  it('remember their states for a host that reports none', async () => {
    const hierarchies = ['ModelsCatagories', 'Components'].map((id) => host.presentation.hierarchy(id)!);
    for (const hierarchy of hierarchies) {
      const describeNode = hierarchy.describe.bind(hierarchy);
      // Empties the data that comes with each node, so the tree has to rely on the states it has
      // noted itself.
      hierarchy.describe = (node) => ({ ...describeNode(node), ExtendedData: {} });
    }
    await showTree('ModelsCatagories', 'Equipment', 'Cubes');
    await press('Red');
    expect(boxes()).toBe('~Equipment ~Cubes +Blue +Green -Red +Structure');
    // A press on a partial box switches the whole subtree on, so Red comes back as well.
    await press('Equipment');
    // Closing and opening Cubes shows its rows afresh, and they must still have the remembered
    // states.
    await user.press('Collapse Cubes', 'Expand Cubes');
    expect(boxes()).toBe('+Equipment +Cubes +Blue +Green +Red +Structure');
    await press('Blue', 'Green', 'Red');
    expect(boxes()).toBe('-Equipment -Cubes -Blue -Green -Red +Structure');
    await showTree('Components', 'Skid');
    await press('Red', 'Red');
    expect(boxes()).toBe('+Blue +Floor ~Skid +Green +Red');
  });

  it('finish overlapping presses in press order, and restore the labels', async () => {
    await showTree('Classification', 'Cube');
    const release = delayNextWalk();
    // The first press is held at the gate and the other two wait behind it. That is why Cube and
    // Red both show that they are working.
    await press('Cube', 'Cube', 'Red');
    expect(shown()).toBe('Cube (Working...) Blue Green Red (Working...) Slab');
    release();
    await host.settle();
    // Off, on, then Red off leaves only Red hidden. In any other order Cube's presses could have
    // overwritten the one on Red.
    expect([boxes(), hidden()]).toEqual(['~Cube +Blue +Green -Red +Slab', [RED]]);
    expect(checkMessages().map(([isChecked]) => isChecked)).toEqual([false, true, false]);
  });

  it('reach the host although another tree has been chosen meanwhile, but not in another model', async () => {
    await showTree('Classification');
    let release = delayNextWalk();
    await press('Cube');
    await showTree('Components');
    await press('Floor');
    release();
    await host.settle();
    // Floor was pressed in the newer tree while the walk for Cube was still held, yet Cube is
    // reported first.
    expect(checkMessages()).toEqual([
      [false, BLUE, GREEN, RED],
      [false, FLOOR],
    ]);
    expect(boxes()).toBe('-Blue -Floor -Skid');
    release = delayNextWalk();
    await press('Skid');
    // The model changes while the walk for Skid is held, so its result must not reach the host
    // when the gate opens.
    await showModel(host);
    host.sent.length = 0;
    release();
    await host.settle();
    expect(checkMessages()).toEqual([]);
  });

  it('leave a reused row alone when a walk ends', async () => {
    await showTree('Classification');
    const release = delayNextWalk();
    await press('Slab');
    // Adds three rows above Slab during its walk, so the view that showed Slab may by now belong
    // to another row.
    await user.press('Expand Cube');
    release();
    await host.settle();
    expect(shown()).toBe('Cube Blue Green Red Slab');
  });

  it('report no subtree if a level of it fails to load', async () => {
    const logError = vi.spyOn(hostFunctions, '__loge').mockImplementation(() => {});
    // Fails only the first request, which is the one for the children of Cube. The label must be
    // restored and no partial list sent.
    vi.spyOn(PresentationManager.GetManager(), 'GetChildren').mockReturnValueOnce(FrameworkPromise.Reject('gone'));
    await press('Cube');
    expect([shown(), checkMessages()]).toEqual(['Cube Slab', []]);
    expect(logError).toHaveBeenCalledWith('Portable UI', 'Error in BrowserTreeView.GetAllSubtreeNodes: gone');
  });
});

describe('isolation', () => {
  const isolation = () => tree().SubhierachyIsolation;
  async function isolate(label: string): Promise<void> {
    await user.press(label);
    isolation().Enable();
    await host.settle();
  }

  beforeEach(() => {
    // Keeps the log quiet, and provides the spy on which the last check of the next test relies.
    vi.spyOn(hostFunctions, '__loge').mockImplementation(() => {});
  });

  it('shows a whole subtree, and restores the usual rows even after it was enabled twice', async () => {
    await showTree('ModelsCatagories');
    await isolate('Equipment');
    await user.press('Expand Equipment', 'Expand Cubes');
    expect(shown()).toBe('Equipment Cubes Blue Green Red');
    await press('Equipment');
    expect(boxes()).toBe('-Equipment -Cubes -Blue -Green -Red');
    // Enables isolation a second time without ending the first. What remains is Green and the path
    // that leads to it.
    await isolate('Green');
    expect(shown()).toBe('Equipment Cubes Green');
    scene().display.hide([FLOOR]);
    await host.settle();
    isolation().Disable();
    await host.settle();
    await user.press('Expand Equipment');
    // Floor was hidden while Structure was out of view, and Structure still has to come back
    // switched off.
    expect(boxes()).toBe('-Equipment -Cubes -Structure');
  });

  it('needs a selection, and drops a walk that arrives after it has ended', async () => {
    isolation().Enable();
    expect(isolation().IsOn).toBe(false);
    const release = delayNextWalk();
    await isolate('Cube');
    // Isolation ends before its walk arrives, so the late result must neither filter the rows nor
    // log an error.
    isolation().Disable();
    release();
    await host.settle();
    expect(shown()).toBe('Cube Slab');
    expect(hostFunctions.__loge).not.toHaveBeenCalled();
  });
});

it('the work package panel greys out all but the selection until its button is pressed again', async () => {
  const createInfo = new IConfigurableCreateInfo('WorkPackagePanel', 'packages', 'packages', null);
  const packages = new WorkPackagePanel(createInfo, { position: 'topRight' });
  // The panel is built by hand here, so the test has to make this call itself before the panel has
  // any content.
  packages._Initialize();
  rootView().AddView(packages);
  await host.settle();
  expect(visibleTexts(host, packages)).toEqual(['Component Tree', 'Not scheduled']);
  await user.press('Grey out all but the selection');
  scene().selection.change('replace', [SKID]);
  // Greying was switched on before anything was selected, so it has to follow the later selection.
  // Red belongs to Skid and keeps its colour, while Blue turns grey.
  expect([RED, BLUE].map((element) => scene().display.isGrayedOut(element))).toEqual([false, true]);
  await user.press('Grey out all but the selection');
  expect(scene().display.isolated).toBeNull();
  rootView().RemoveView(packages);
});
