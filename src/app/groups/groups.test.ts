/*
 * Tests the group features in the whole app, on one host that all tests share. Before each test
 * the model is shown and the groups are built anew through the same requests that the app uses,
 * and then the record of sent requests is emptied, so a test sees only its own. The tests press,
 * type or call the tools, let the host settle, and compare the visible texts, the checked rows,
 * the widget states and the requests sent.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { uiConfiguration } from '../../../host/assets/ui/uiConfiguration';
import { appUser } from '../../../test/appUser';
import { deleteFirstGroups } from '../../../test/features/deleteFirstGroups';
import { BLUE, GREEN, RED, SKID } from '../../../test/features/openViewport';
import { showModel } from '../../../test/features/showModel';
import { startApp } from '../../../test/startApp';
import { visibleTexts } from '../../../test/visibleTexts';
import { WidgetState } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { CheckBoxState } from '../../pyxclientfx/core/enums';
import type { Promise } from '../../pyxclientfx/core/Promise';
import { CustomGroup } from './CustomGroup';
import { CustomGroupFolder } from './CustomGroupFolder';
import { GroupUtils } from './GroupUtils';
import { UDGTool } from './UDGTool';
import type { OrganizerWidget } from './widgets/OrganizerWidget';

// The app places no organizer of manual groups; here it gets a tab.
const configuration = structuredClone(uiConfiguration);
// Changes the clone, so the shared configuration keeps its own widgets. This has to happen before
// startApp is given the result.
configuration.stages
  .find(({ id }) => id === '3dModel')!
  .widgets!.push({
    id: 'Editor',
    classId: 'ManualCustomGroupOrganizerWidget',
    position: 'topRight',
    toolTip: 'Group editor',
    iconPath: 'group_content.png',
  });
const host = startApp({ width: 1280, height: 900, configuration });
const user = appUser(host);
/**
 * A function, so that each use asks for the control anew instead of keeping one from an earlier
 * test.
 */
const organizer = () => getManager().Frontstage()!.GetControl('OrganizerWidget') as OrganizerWidget;
const widget = () => UDGTool.GetCustomGroupWidget()!;
const sent = (name: string) => host.sent.filter(({ type }) => type === `UDG.Query.${name}`);
/**
 * Without arguments it replaces the selection with nothing, which clears it.
 */
const select = (...elements: number[]) => host.viewing.requireScene().selection.change('replace', elements);
let root: CustomGroupFolder;
let cubes: CustomGroup;
let inner: CustomGroup;

/**
 * The request has already started when it is passed in; settling lets its reply arrive before it
 * is awaited. The native promise is written as globalThis.Promise because the imported type takes
 * the short name.
 */
async function answer<T>(request: Promise<T>): globalThis.Promise<T> {
  await host.settle();
  return request;
}

/**
 * Whatever the action returns is dropped, and its effects are waited for by settling. Methods such
 * as AddSelectedElements are passed bare and called without a receiver, so they must not depend on
 * one.
 */
async function run(action: () => void): globalThis.Promise<void> {
  action();
  await host.settle(1000);
}

async function typeName(text: string): globalThis.Promise<void> {
  // Takes the last field listed, so the dialog to type into has to be open already.
  const field = user.fields().at(-1)!;
  await run(() => field.type(text));
}

async function openTab(name: string, isOpen: () => boolean): globalThis.Promise<void> {
  // A tab that is already open is left alone, so a test may ask for it in any state.
  if (!isOpen()) await user.press(name);
}

function checkedRows(): string[] {
  const view = organizer().GetBreadcrumbView()!;
  // A row without a view has no check box to read and counts as unchecked.
  const isChecked = (row: number) => view._GetRowView(row)?.m_checkBoxControl.GetCheckedState() === CheckBoxState.On;
  return view._GetLoadedRows().flatMap((node, row) => (isChecked(row) ? node!.displayLabel : []));
}

/** The root holds the folder "Site" with the folder "Deep", and the group "Cubes": Blue, and "Inner" with the skid. */
beforeEach(async () => {
  await showModel(host);
  await deleteFirstGroups(host);
  root = (await answer(CustomGroupFolder.GetRootFolder()))!;
  // The inner call is answered first, as its result is the parent folder of "Deep".
  await answer(CustomGroupFolder.Create('Deep', await answer(CustomGroupFolder.Create('Site', root))));
  cubes = await answer(CustomGroup.CreateWithFolder('manualUDG', 'Cubes', root));
  inner = await answer(CustomGroup.CreateWithGroup('manualUDG', 'Inner', cubes));
  for (const [group, element] of [
    [cubes, BLUE],
    [inner, SKID],
  ] as const) {
    // AddSelectedElements works on the current selection, so each element is selected just before
    // its group is told to add.
    select(element);
    await run(group.AddSelectedElements);
  }
  await run(() => select());
  // Empties the array in place, so that the helper for sent requests does not find those of the
  // setup.
  host.sent.length = 0;
});

afterEach(() => {
  // The host outlives each test, so a spy left on it would change the tests that follow.
  vi.restoreAllMocks();
});

describe('the organizer', () => {
  beforeEach(() => openTab('Groups', () => visibleTexts(host).includes('Site')));

  it('shows one group at a time, and still marks it after a visit to a folder', async () => {
    await answer(CustomGroup.CreateWithFolder('generatedUDG', 'Other', root));
    await user.press('Other', 'Cubes');
    // The first text is the title. "Inner" is still closed, so its skid is not listed.
    expect(visibleTexts(host, widget())).toEqual(['Cubes', 'Inner', 'Blue']);
    expect(checkedRows()).toEqual(['Cubes']);
    await user.press('Inner');
    expect([...host.viewing.requireScene().selection.elements].sort()).toEqual(expect.arrayContaining([SKID]));

    await user.press('Site');
    expect(visibleTexts(host, organizer())).toEqual(['Site', 'Deep']);
    // Entering a folder changes only the organizer; the widget keeps the group it was showing,
    // which is why the mark can return after Back.
    expect(widget().GetRootGroup()?.GetId()).toBe(cubes.GetId());
    await user.press('Back');
    expect(checkedRows()).toEqual(['Cubes']);

    // Row 1 is "Cubes", after the folder "Site". Tapping the box of the checked group unchecks it
    // and turns the widget off.
    await run(() => host.input.tap(host.nativeOf(organizer().GetBreadcrumbView()!._GetRowView(1)!.m_checkBoxControl)));
    expect(widget().GetCurrentState()).toBe(WidgetState.Off);
    expect(checkedRows()).toEqual([]);
    expect(host.viewing.requireScene().display.hidden.size).toBe(0);
  });

  it('lets the arrow keys pass over groups and folders without changing the checked group', async () => {
    const press = async (...keys: string[]) => {
      for (const key of keys) await run(() => host.keyboard.press(key));
    };
    await answer(CustomGroup.CreateWithFolder('manualUDG', 'Other', root));
    await user.press('Cubes');
    // Moves on to "Other", the row below, while the mark stays on "Cubes" until Space is pressed.
    await press('Down');
    expect(checkedRows()).toEqual(['Cubes']);
    await press('Space');
    expect([widget().m_title.GetText(), ...checkedRows()]).toEqual(['Other', 'Other']);
    // Two steps up lead from "Other" past "Cubes" to "Site", which Enter then opens.
    await press('Up', 'Up', 'Enter');
    expect(visibleTexts(host, organizer())).toEqual(['Site', 'Deep']);
  });

  it('marks no group after two quick presses on one', async () => {
    const row = user.find('Cubes');
    await run(() => {
      // Both taps fall within one action, with no settling in between: the second has to undo the
      // first even though its group may not have been shown yet.
      for (const target of [row, row]) host.input.tap(target);
    });
    expect([widget().GetCurrentState(), checkedRows()]).toEqual([WidgetState.Off, []]);
  });

  it('goes up one level for two quick presses on Back', async () => {
    await user.press('Site', 'Deep');
    expect(visibleTexts(host, organizer())).toEqual(['Deep', 'No Groups']);
    const view = organizer().GetBreadcrumbView()!;
    // Both calls are made before the view can settle. The second must not count as another step,
    // or the view would end at "Groups" instead of "Site".
    await run(() => {
      view.PopNavigationStack();
      view.PopNavigationStack();
    });
    expect(visibleTexts(host, organizer())).toEqual(['Site', 'Deep']);
    await user.press('Back');
    expect(visibleTexts(host, organizer())).toEqual(['Groups', 'Site', 'Cubes']);
  });

  it('adds, renames and deletes through the menus that its hidden buttons open', async () => {
    await run(() => organizer().OnCreateButtonClicked(organizer().m_createButton));
    await user.press('Add Folder');
    await typeName('Yard');
    await user.press('OK', 'Cubes');
    expect(visibleTexts(host, organizer())).toEqual(['Groups', 'Site', 'Yard', 'Cubes']);
    await run(() => GroupUtils.RenameCustomGroup(cubes));
    // The name is confirmed unchanged, so the dialog skips its callback and no request is sent.
    await user.press('OK');
    expect(sent('RenameCustomGroup')).toEqual([]);
    await run(() => GroupUtils.RenameCustomGroup(cubes));
    await typeName('Boxes');
    await user.press('OK');
    // The new name must reach the widget's title as well as the row, and the row must stay
    // checked.
    expect([widget().m_title.GetText(), ...checkedRows()]).toEqual(['Boxes', 'Boxes']);

    const view = organizer().GetBreadcrumbView()!;
    // Row 2 is the renamed group, after the folders "Site" and "Yard".
    const row = view._GetRowView(2)!;
    await run(() =>
      organizer().SetContextMenuButtoon(organizer().CreateMoreActionsButton(row, row.GetNodeData()), row),
    );
    await user.press('More actions', 'Delete');
    // The deleted group was the one on show, so the widget has to turn off.
    expect(widget().GetCurrentState()).toBe(WidgetState.Off);
    expect(visibleTexts(host, organizer())).toEqual(['Groups', 'Site', 'Yard']);
  });

  it('calls a class selection handler only while its class is alone in the selection', async () => {
    await answer(CustomGroup.CreateWithFolder('manualUDG', 'Other', root));
    const view = organizer().GetBreadcrumbView()!;
    // The rows are "Site", "Cubes" and "Other": one folder and two groups, enough for a selection
    // of one class and for a mixed one.
    const [folder, a1, a2] = view._GetLoadedRows().map((node) => node!);
    const calls: string[] = [];
    const selectedClasses: string[] = [];
    for (const [name, className] of [
      ['A', 'CustomGroup'],
      ['B', 'CustomGroupFolder'],
    ]) {
      view.RegisterClassSelectionHandler(className, {
        ItemSelectedHandler: () => calls.push(`+${name}`),
        ItemDeselectedHandler: () => calls.push(`-${name}`),
      });
    }
    for (const selection of [[a1], [a1, a2], [a1, a2, folder], [folder]]) {
      // The selection is faked and SelectionChanged called by hand, so each step passes exactly
      // these items.
      vi.spyOn(view, 'GetSelectedItems').mockReturnValue(selection);
      view.SelectionChanged();
      selectedClasses.push(view.SelectedClasses().join());
    }
    const both = 'CustomGroup,CustomGroupFolder';
    // Two groups give their class name once, as the list holds classes and not items.
    expect(selectedClasses).toEqual(['CustomGroup', 'CustomGroup', both, 'CustomGroupFolder']);
    // A's deselection handler is expected twice after a single selection, so a handler must not
    // assume that its two calls come in pairs.
    expect(calls).toEqual(['+A', '-A', '-A', '+B']);
  });

  it('turns itself off, and logs why, if the host refuses the root folder', async () => {
    // Makes the host's records fail when they are read, so the request for the root folder is
    // answered with an error.
    vi.spyOn(host.models, 'records', 'get').mockImplementation(() => {
      throw new Error('No records');
    });
    await run(() => organizer().OnModelOpened());
    expect(organizer().GetCurrentState()).toBe(WidgetState.Off);
    // The message has to name the failed request first and then the cause.
    expect(host.log.map(({ message }) => message).join()).toMatch(/GetRootCustomGroupFolder failed.*No records/);
  });
});

describe('the group widget', () => {
  it('ignores replies about a group that it no longer shows', async () => {
    const generated = await answer(CustomGroup.CreateWithFolder('generatedUDG', 'Other', root));
    const setUp = vi.spyOn(widget(), 'SetupTree');
    // Both groups are asked for in one action, so the replies for the generated one come when
    // "Cubes" has already replaced it.
    await run(() => [generated, cubes].map((group) => widget().DisplayCustomGroup(group)));
    // This time null takes the group's place before any reply, so no second tree may be set up and
    // the title must not become "Other".
    await run(() => [generated, null].map((group) => widget().DisplayCustomGroup(group)));
    expect(setUp.mock.calls.map(([tree]) => tree.RulesetId)).toEqual(['CustomGroup']);
    expect(widget().m_title.GetText()).toBe('Cubes');
  });

  it('comes to the front of its zone for each group', async () => {
    await run(() => select(GREEN));
    await run(() => widget().DisplayCustomGroup(cubes));
    // Brings the properties to the front of the zone, so the group widget has to come forward
    // again for "Inner".
    await user.press('Blue', 'Properties');
    await run(() => widget().DisplayCustomGroup(inner));
    expect(visibleTexts(host)).toContain('Skid');
  });

  it('expands the way to every row of the selected element, and nothing else', async () => {
    select(GREEN);
    // Gives "Cubes" a second subgroup that does not contain the element to be searched for.
    await run((await answer(CustomGroup.CreateWithGroup('manualUDG', 'Unrelated', cubes))).AddSelectedElements);
    select(RED);
    await run(cubes.AddSelectedElements);
    await run(() => select());
    await run(() => widget().DisplayCustomGroup(cubes));
    await user.press('Red');
    await run(() => widget().OnFindAllButtonClicked());
    const rows = () =>
      widget()
        .m_treeView!._GetLoadedRows()
        .map((node) => node?.displayLabel);
    // Red appears twice, below the skid in "Inner" and directly in "Cubes", and the way to both is
    // open. "Unrelated" holds only Green, so it stays closed.
    expect(rows()).toEqual(['Inner', 'Skid', 'Green', 'Red', 'Unrelated', 'Blue', 'Red']);
    await user.press('Collapse all');
    // Only the top level is left: the two subgroups and the group's own elements.
    expect(rows()).toEqual(['Inner', 'Unrelated', 'Blue', 'Red']);
  });
});

describe('a generated group', () => {
  it('is created, given properties, and then shown', async () => {
    await run(() => GroupUtils.CreateCustomGroupWithFolder(root));
    await typeName('Weights');
    // The first OK creates the group, the second confirms the picked property, and the third
    // confirms the group's own dialog.
    await user.press('Generated', 'OK', 'Add', 'Weight', 'OK', 'OK');
    expect(visibleTexts(host, widget())).toEqual(['Weights', '97 kg', '100 kg', '103 kg']);
  });

  it('cannot be overwritten from a dialog that its properties never reached', async () => {
    const group = await answer(CustomGroup.CreateWithFolder('generatedUDG', 'Weights', root));
    // Lends the group the GetProperties of another instance, made with the id 7, so that the
    // group's own properties do not reach the dialog while its name still can.
    const { GetProperties } = new CustomGroup('7');
    group.GetProperties = GetProperties;
    await run(group.Edit);
    await typeName('Other');
    const ok = user.controls().find(({ name }) => name === 'OK');
    // The test does not depend on whether the OK button is listed: if it is, it gets tapped, and
    // either way no request may be sent.
    if (ok) await run(() => host.input.tap(ok.view));
    expect([...sent('RenameCustomGroup'), ...sent('SetGroupProperties')]).toEqual([]);
    // Closes the dialog, which would otherwise stay open on the shared host.
    await user.press('Cancel');
  });
});

it('the organizer of a manual group adds, orders, enters and removes', async () => {
  const editor = UDGTool.GetPresentedOrganizer()!;
  // The editor has no group yet, so this must send nothing.
  await run(UDGTool.HandleAddVisibleElements);
  expect(sent('AddVisibleElements')).toEqual([]);
  await openTab(
    'Group editor',
    () => visibleTexts(host, editor).length > 0 && visibleTexts(host).includes('No Groups'),
  );
  editor.SetRootTitleText('Cubes');
  // Gives the editor the group to work on; the steps after this change "Cubes" and what it
  // contains.
  await run(() => editor.SetRootNavigationItem(cubes));
  await run(UDGTool.HandleAddElement);
  await typeName('Second');
  await user.press('OK');
  // Below the title the subgroups come before the elements, so "Second" stands above "Blue"
  // although it was added later.
  expect(visibleTexts(host, editor)).toEqual(['Cubes', 'Inner', 'Second', 'Blue']);

  await user.press('More actions', 'Ordering', 'Move up', 'OK');
  expect(visibleTexts(host, editor)).toEqual(['Cubes', 'Second', 'Inner', 'Blue']);
  await user.press('Delete', 'Inner');
  await run(UDGTool.HandleReorderUpSelectedElement);
  // Delete has removed "Blue", and moving "Inner" up has reversed the order set in the dialog
  // before.
  expect(visibleTexts(host, editor)).toEqual(['Cubes', 'Inner', 'Second']);

  await user.press('Inner');
  await run(UDGTool.HandleEnterSelectedElement);
  // Removes the skid from "Inner", so that Red is the only element there afterwards.
  await user.press('Delete');
  select(RED);
  await run(UDGTool.HandleAddSelectedElements);
  expect(visibleTexts(host, editor)).toEqual(['Inner', 'Red']);
  // Goes back to "Cubes" first, as "Second" is a row of that level and not of "Inner".
  await user.press('Back', 'Second');
  await run(UDGTool.HandleDeleteSelectedElement);
  expect(visibleTexts(host, editor)).toEqual(['Cubes', 'Inner']);
});
