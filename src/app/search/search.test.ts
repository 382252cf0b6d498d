/*
 * Drives the search through a started host as a user would, by pressing names, typing and reading
 * what is shown. The tests share one host and go through the singletons TessivaneUi and
 * SearchRequestManager, so the hooks around each test restore the model, the criteria and the
 * storage. The small readers at the top fetch the current state at each call, and the helpers
 * below them build on each other: choose serves enter, which serves searchByWeight. Order matters
 * at the end, where tests replace the host's answers to search messages and do not put them back.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { buildTestModel, readTestModel } from '../../../host/engine/model/testModel';
import { findFocusable } from '../../../host/input/focusSearch';
import type { PortableUiEditTextView } from '../../../host/views/text/PortableUiEditTextView';
import { appUser } from '../../../test/appUser';
import { recordsInAnotherTab } from '../../../test/features/anotherTab';
import { BLUE, GREEN, RED } from '../../../test/features/openViewport';
import { showModel } from '../../../test/features/showModel';
import { type AppHost, startApp } from '../../../test/startApp';
import { visibleTexts } from '../../../test/visibleTexts';
import { WidgetState, ZoneState } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { KeyEvent } from '../../pyxclientfx/core/input/KeyEvent';
import type { TextField } from '../../pyxclientfx/text/TextField';
import { findActiveViewport } from '../../pyxclientfx/viewport/findActiveViewport';
import type { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../../yarrowui/core/uiContext';
import { TessivaneUi } from '../shell/TessivaneUi';
import { liveEditor } from './editor/liveEditor';
import { QueryItemView } from './editor/QueryItemView';
import type { FindSimilarRequest } from './messages';
import { queriesOf } from './query/QueryGroup';
import { QxPrimitiveType } from './query/QxPrimitiveType';
import { type ClassEntry, QxProperty } from './query/records';
import { SearchResultsPane } from './results/SearchResultsPane';
import type { SearchResultsWidget } from './results/SearchResultsWidget';
import { SearchRequestManager } from './SearchRequestManager';
import { colorCodingSlot } from './slots';
import type { SaveSearchTemplateView } from './templates/SaveSearchTemplateView';
import { SearchTemplateToolbar } from './templates/SearchTemplateToolbar';

/**
 * One host serves all tests. What a test changes in it, such as the screen size or a message
 * handler, stays changed for the next one unless a hook or the test itself undoes it.
 */
let host: AppHost;
let user: ReturnType<typeof appUser>;

/**
 * Reads the request manager rather than the screen, so it also works while another page hides the
 * widget.
 */
const hits = () => SearchRequestManager.GetSearchResults().map((hit) => hit.QxInstanceLabel);
/**
 * The copy keeps the order of the selection, and toEqual compares that order too: [GREEN, BLUE]
 * would not match [BLUE, GREEN].
 */
const selected = () => [...host.viewing.requireScene().selection.elements];
/**
 * Looked up at each call, because the front stage may have changed since the last one. The lookup
 * needs an active front stage.
 */
const widget = () => getManager().Frontstage()!.GetControl('SearchResultsWidget') as SearchResultsWidget;
/**
 * Flattens the groups of the open editor, so it cannot tell whether two conditions share a group.
 * Tests that care about this read queryGroups as well.
 */
const conditions = () => queriesOf(liveEditor().queryGroups);
/**
 * Gives undefined when no dialog is open, which is how a test tells that nothing was reported.
 */
const alertText = () => host.dialogs.topmost?.message;
/**
 * Works only while the dialog for the templates is open; with null in that slot the access throws.
 */
const manageView = () =>
  (TessivaneUi.TemplateSearchDialog as { contentView?: object }).contentView as SaveSearchTemplateView;
/**
 * The spy has no implementation of its own, so the real method still runs. It only records the
 * row, as the `this` of each call.
 */
const shownRows = vi.spyOn(QueryItemView.prototype, 'ConfigureQueryItemView').mock;
/**
 * The row that was configured most recently, which need not be the lowest one. It changes whenever
 * rows are built again, so fetch it after each step instead of keeping it.
 */
const lastRow = () => shownRows.contexts.at(-1) as QueryItemView;
const SEARCH_TOOL = 'Search for elements';

beforeAll(() => {
  host = startApp({ width: 1280, height: 800 });
  user = appUser(host);
});

// Forgetting the criteria matters because a test may have put its own in place or loaded those of
// a different model. The next editor then has to obtain them afresh.
beforeEach(async () => {
  await showModel(host);
  TessivaneUi.ForgetSearchCriteria();
});

// The storage is repaired first so that nothing fails during the clean-up, and the wait at the end
// lets the dismissal finish before the next model is shown.
afterEach(async () => {
  host.storage.failure = null;
  TessivaneUi.AdvancedSearchDialog?.Dismiss();
  await host.settle();
});

/**
 * Needs an open editor. The wait is there because the label can be pressed only once the list of
 * options is on the screen.
 */
async function choose(selector: 'classSelector' | 'propertySelector', label: string): Promise<void> {
  lastRow()[selector].OpenOptions();
  await host.settle();
  await user.press(label);
}

/** Fills in the last row. */
async function enter(property: string, comparison: string, value: string): Promise<void> {
  // The property goes first, since choosing one resets the comparison to '=' and empties the
  // value. In another order the later choice would wipe the earlier entries.
  await choose('propertySelector', property);
  // The first name is the comparison that a fresh property shows, and pressing it opens the list.
  // If '=' itself is wanted, the second press picks it from there.
  await user.press('=', comparison);
  host.type(lastRow().propertyValue!, value);
}

/**
 * Leaves the class alone, so the condition covers all classes and the description reads, for
 * example, "All Classes.Weight >= 100".
 */
async function searchByWeight(comparison: string, value: string): Promise<void> {
  await user.press(SEARCH_TOOL);
  await enter('Weight', comparison, value);
  await user.press('Search');
}

/**
 * Hands the request straight to the manager, without a menu. The display text is always 'as
 * shown', whatever the element weighs, so a real value seen later, such as 103 for Blue, must have
 * come from the model.
 */
async function findSimilar(element: number): Promise<void> {
  const PrimaryInstanceId = host.engine.requireModel().ids[element];
  const property = { QxPropertyName: 'Weight', propertyDisplayLabel: 'Weight', PropertyDisplayValue: 'as shown' };
  const request = {
    QxSchemaName: 'Test',
    QxClassName: 'Cube',
    classDisplayLabel: 'Cube',
    PrimaryInstanceId,
    ...property,
  };
  TessivaneUi.SearchRequestManager!.FindSimilar(request as FindSimilarRequest);
  // Long enough for an answer, but far below the 20 seconds after which the tests further down
  // expect a search to be given up.
  await host.settle(1000);
}

// Searching

test('a hit selects and zooms, the rows follow the selection, and clearing ends the search', async () => {
  const zoneState = () => widget().GetZone()!.GetCurrentState();
  // Taken before the search, so that the last line can show that the zone is minimized again once
  // the search is cleared.
  const stateBefore = zoneState();
  await searchByWeight('>=', '100');
  expect(user.names()).toEqual(
    expect.arrayContaining(['2 elements found for\nAll Classes.Weight >= 100', 'Green', 'Blue']),
  );
  await user.press('Blue');
  expect(selected()).toEqual([BLUE]);
  // The hit lies in the middle of what the panel leaves free.
  const { x } = host.viewing.viewports.requireView().project([3, 0, 0])!;
  // With the left edge of the panel at 900, for example, the hit has to lie at 450. The middle of
  // the whole screen, 640, would mean that the zoom ignored the panel.
  expect(x).toBeCloseTo(widget().GetLeftPositionRelativeToScreen() / 2);
  // Blue is the second row, so Up moves to Green. The key goes to the list directly, without
  // depending on the focus.
  widget().m_results.list.OnKeyDown({ Code: uiContext().Keyboard.KeyCodes.Up } as KeyEvent);
  await host.settle();
  expect(selected()).toEqual([GREEN]);
  // Comes from the engine, not from the list. Red is no hit and has no row, so only the first row,
  // Green, may be marked.
  host.viewing.requireScene().selection.change('replace', [RED, GREEN], 'engine');
  await host.settle();
  expect([0, 1].map((row) => widget().IsItemSelected(row))).toEqual([true, false]);
  await user.press('Select all results');
  expect(selected()).toEqual([GREEN, BLUE]);
  await user.press('Clear the search');
  expect([selected(), hits(), widget().GetCurrentState()]).toEqual([[], [], WidgetState.Off]);
  expect([stateBefore, zoneState()]).toEqual([ZoneState.Minimized, ZoneState.Minimized]);
});

test('of two views, the active one shows the hit, and is the one that stays', async () => {
  getManager().ContentLayout('TwoHalvesVertical')!.Open();
  await host.settle();
  // A viewport without a view adds nothing to the list, so after the change to a single view
  // exactly one camera is left.
  const cameras = () => host.viewing.viewports.all.flatMap(({ view }) => view?.camera ?? []);
  // On a screen 1280 wide, x = 960 lies in the right half, so this tap makes the right view the
  // active one.
  host.input.tap({ x: 960, y: 100 });
  await host.settle();
  const [left] = cameras();
  await searchByWeight('>', '97');
  await user.press('Green');
  const right = host.viewing.viewports.activeView!.camera;
  // The left camera must equal the one noted before the search, while the next line requires the
  // right one to differ from it. Together they show that the zoom moved only the active view.
  expect(cameras()).toEqual([left, right]);
  expect(right).not.toEqual(left);
  getManager().ContentLayout('SingleContent')!.Open();
  await host.settle();
  expect([cameras(), findActiveViewport()]).toEqual([[right], TessivaneUi.GetPyxViewport()]);
});

test('the field for a length shows the unit in which it is read, also after a change in the settings', async () => {
  const builder = buildTestModel();
  const property = builder.property({ group: 'Design', label: 'Length', type: 'double', unit: 'm' });
  // Replaces all values of the element, so in this model Green has a length of 2 m and no weight.
  builder.elements[GREEN].values = new Map([[property, 2]]);
  await showModel(host, builder);
  await user.press(SEARCH_TOOL);
  await choose('propertySelector', 'Length');
  expect(visibleTexts(host)).toContain('m');
  // The editor is cancelled first because it is modal and covers the menu. The unit is then
  // switched from that of the model to millimetres, and the last two presses lead back to the
  // model.
  await user.press(
    'Cancel',
    'Open the menu',
    'Settings',
    'As in the model',
    'Millimetres',
    'Open the backstage',
    'Model',
  );
  await user.press(SEARCH_TOOL);
  await choose('propertySelector', 'Length');
  expect(visibleTexts(host)).toContain('mm');
  // Read in millimetres, 2000 is the 2 m that Green has. Read in metres it would match nothing.
  await enter('Length', '=', '2000');
  await user.press('Search');
  expect(hits()).toEqual(['Green']);
  // What was typed in the former unit stays the same length.
  await user.press('Open the menu', 'Settings', 'Millimetres', 'As in the model', 'Open the backstage', 'Model');
  await user.press('Edit the search');
  // The settings are back to metres, but the field names the unit it was typed in. The search
  // below therefore still looks for 2 m and finds Green.
  expect((lastRow().propertyValue as TextField).GetText()).toBe('2000 mm');
  await user.press('Search');
  expect(hits()).toEqual(['Green']);
});

test('the results are still listed after a visit to another page, unless the model closes meanwhile', async () => {
  await searchByWeight('>=', '100');
  await user.press('Open the menu', 'Help', 'Open the backstage', 'Model');
  expect(user.names()).toEqual(
    expect.arrayContaining(['2 elements found for\nAll Classes.Weight >= 100', 'Green', 'Blue']),
  );
  await user.press('Blue');
  expect(selected()).toEqual([BLUE]);
  // An edit without changes has to repeat the same search, which shows that the conditions
  // outlived the visit to the other page.
  await user.press('Edit the search', 'Search');
  expect(hits()).toEqual(['Green', 'Blue']);
  await user.press('Open the menu', 'Help');
  // The new model opens while the help page is showing, so the results have to be dropped without
  // the model page being on the screen.
  host.engine.open(await readTestModel(buildTestModel()), host.engine.source!);
  await host.settle();
  expect(hits()).toEqual([]);
});

test('the settings button of the zone does not cover the description', async () => {
  await searchByWeight('>=', '100');
  const button = widget()._GetZoneSettingsButton()!;
  const { description } = widget().m_results;
  // Both positions are taken relative to the screen, so they can be compared whatever views the
  // button and the description are placed in.
  const buttonEnd = button.GetLeftPositionRelativeToScreen() + button.GetWidth();
  expect(description.GetLeftPositionRelativeToScreen()).toBeGreaterThanOrEqual(buttonEnd);
});

test('a long description shows all its lines, and leaves room for the hits', async () => {
  await searchByWeight('>=', '100');
  const { description } = widget().m_results;
  // The second argument is the number of conditions. Here one condition has a text of 290
  // characters, so the height has to follow from the wrapped text and not from that number.
  widget().SetQueryDescription('a condition with a long name '.repeat(10), 1);
  await host.settle();
  // The height equals what the text measures at the width it was given, so no line is cut off.
  expect(description.GetHeight()).toBe(description.Measure(description.GetWidth(), 0).height);
  widget().SetQueryDescription('three conditions', 3);
  await host.settle();
  expect(widget().m_results.list.GetTopPosition() - widget().m_results.GetTopPosition()).toBe(112 + 44);
  widget().SetQueryDescription('many conditions', 40);
  await host.settle();
  // However many conditions there are, the description may not push the list below a height of 96.
  expect(widget().m_results.list.GetHeight()).toBe(2 * 48);
});

test('a press on Edit just after the search was cleared opens no editor', async () => {
  await searchByWeight('>=', '100');
  // The taps follow each other without a wait, so the edit button is still there to be found when
  // its turn comes. A wait in between would let the cleared search remove it.
  for (const name of ['Clear the search', 'Edit the search']) host.input.tap(user.find(name));
  await host.settle(1000);
  expect(TessivaneUi.AdvancedSearchDialog).toBeNull();
});

test('cancelling an edit keeps the search as it was', async () => {
  await searchByWeight('>=', '100');
  await user.press('Edit the search');
  // The typed value must stay in the cancelled editor. If it reached the conditions of the request
  // itself, the search below would no longer find Green and Blue.
  host.type(lastRow().propertyValue!, '9');
  await user.press('Cancel', 'Edit the search', 'Search');
  expect(hits()).toEqual(['Green', 'Blue']);
});

test('a search without hits, or with a value that the host refuses, can be corrected or ended', async () => {
  // Serves two purposes: '%s' is no number, so the host refuses it, and it is also a format
  // placeholder that the messages must not expand.
  await searchByWeight('>', '%s');
  expect([alertText(), TessivaneUi.SearchBusyView]).toEqual([expect.stringContaining('needs a number'), null]);
  await user.press('Edit');
  await choose('propertySelector', '(Any Text)');
  // Choosing another property puts the comparison back to '=' and empties the value, so '>' and
  // '%s' do not carry over.
  expect(conditions()[0]).toMatchObject({ Operator: { LogicalValue: '=' }, PropertyValue: { DisplayValue: '' } });
  // '$&' stands for the matched text in a JavaScript replacement string. The alert has to repeat
  // both this and '%s' literally, which fails if the description is inserted by a plain replace or
  // formatted twice.
  host.type(lastRow().propertyValue!, '%s $&');
  await user.press('Search');
  expect(alertText()).toBe('No elements were found for\nAll Classes.(Any Text) = %s $&');
  await user.press('OK');
  // The request object is still there but has no groups; a missing request would give undefined
  // and not match.
  expect(SearchRequestManager.GetSearchRequest()?.queryGroups).toEqual([]);
});

test('find similar adds conditions to one group, and its results cannot be edited', async () => {
  const CreateTempDataViz = vi.fn();
  // Stands in for the colour coding. TempDataViz starts with a value so that a later null proves
  // that it was cleared.
  colorCodingSlot.DataVizUi = { TempDataViz: 'colours', CreateTempDataViz };
  await findSimilar(BLUE);
  expect([hits(), user.names().includes('Edit the search')]).toEqual([['Blue'], false]);
  // 103 is the weight in the model, not the text 'as shown' of the request.
  expect(CreateTempDataViz).toHaveBeenCalledWith(expect.objectContaining({ PropertyValue: 103 }));
  // This element has no weight, so its condition becomes "Is Empty". It joins the first one with
  // And, and no element can satisfy both, hence the alert.
  await findSimilar(1);
  expect(alertText()).toContain('Cube.Weight = as shown \nAnd Cube.Weight Is Empty');
  expect(colorCodingSlot.DataVizUi.TempDataViz).toBeNull();
  await user.press('Edit');
  expect(conditions().map((query) => query.GetDisplayLabel())).toEqual([
    'Cube.Weight = as shown',
    'Cube.Weight Is Empty',
  ]);
  // "Is Empty" compares with nothing, so its row hides the value field. The native view is asked
  // because that is what the user would see.
  expect(host.nativeOf(lastRow().propertyValue!).isVisible).toBe(false);
});

test('an advanced search takes back the offer to colour what find similar has found', async () => {
  colorCodingSlot.DataVizUi = { TempDataViz: 'colours', CreateTempDataViz: vi.fn() };
  await searchByWeight('>=', '100');
  expect(colorCodingSlot.DataVizUi.TempDataViz).toBeNull();
});

test('the drawer pane selects a pressed hit again, or all hits', async () => {
  await searchByWeight('>=', '100');
  const pane = new SearchResultsPane();
  pane.Refresh(true);
  // The same row is pressed twice, with the selection cleared in between. The second press has to
  // select Blue again, although the method is named as a toggle.
  for (const press of [() => pane.ToggleItemSelection(1), () => pane.ToggleItemSelection(1)]) {
    host.viewing.requireScene().selection.clear();
    press();
    await host.settle();
    expect([selected(), pane.IsItemSelected(0)]).toEqual([[BLUE], false]);
  }
  pane.OnSelectAllPressed();
  await host.settle();
  expect(selected()).toEqual([GREEN, BLUE]);
  // The pane was created by hand and belongs to no stage here, so the test has to end it itself.
  pane._OnDestroy();
});

// The editor

test.each([false, true])(
  'points, booleans and standard values have editors of their own (desktop: %s)',
  async (isDesktop) => {
    const property = (DisplayLabel: string, QxPrimitiveType: QxPrimitiveType, more?: object) =>
      Object.assign(new QxProperty(), { DisplayLabel, QxPropertyName: DisplayLabel, QxPrimitiveType }, more);
    const Properties = [
      property('Origin', QxPrimitiveType.Point2D),
      property('Tested', QxPrimitiveType.Boolean),
      property('Grade', QxPrimitiveType.Integer, { StandardValues: [{ DisplayLabel: 'Best', Value: 7 }] }),
    ];
    const all: ClassEntry = { DisplayLabel: 'All', QxClassId: 0, QxClassName: '', QxSchemaName: '', Properties };
    // Set directly, so the editor offers these three properties instead of those of the model. The
    // next test starts by forgetting them.
    TessivaneUi.SearchCriteria = [all];
    // The mock is needed only while the editor opens and is lifted right after, so the kind of
    // editor must be decided by then.
    const isMobile = vi.spyOn(TessivaneUi, 'IsMobile').mockReturnValue(!isDesktop);
    await user.press(SEARCH_TOOL);
    isMobile.mockRestore();
    const value = () => conditions()[0].PropertyValue;
    await choose('propertySelector', 'Origin');
    expect(value()).toMatchObject({ Value: { x: 0, y: 0 }, DisplayValue: '(0, 0)' });
    await choose('propertySelector', 'Tested');
    await user.press('Value', 'False');
    // False is the second option, hence index 1, while its value is kept as the text '0'.
    expect(value()).toMatchObject({ Value: '0', DisplayValue: 'False', ValueIndex: 1, ValueType: 1 });
    await choose('propertySelector', 'Grade');
    await user.press('Value', 'Best', 'Add a condition');
    // The number 7 of the standard value is stored as text, and adding another condition leaves
    // the first one untouched.
    expect(value()).toMatchObject({ Value: '7', DisplayValue: 'Best' });
  },
);

test('the commands follow the ticks, and the last condition is replaced by a new one', async () => {
  // Keeps the names that contain "ticked" or begin with "Move up"; the other commands are left out
  // of the comparison.
  const commands = () => user.names().filter((name) => /ticked|^Move up/.test(name));
  await user.press(SEARCH_TOOL, 'Add a condition', 'Condition');
  expect(commands()).toEqual(['Delete the ticked conditions', 'Move up']);
  await user.press('Move up', 'Condition');
  // Two conditions are ticked now. Grouping needs several and moving needs a single one, so one
  // command takes the place of the other.
  expect(commands()).toEqual(['Delete the ticked conditions', 'Group the ticked conditions']);
  await user.press('Group the ticked conditions');
  const grouped = conditions();
  expect([liveEditor().queryGroups.length, grouped.length, commands()]).toEqual([1, 2, []]);
  await user.press('Delete the group');
  // includes compares by identity, so the single false means that one condition is left and that
  // it is a new object, not one of the two deleted ones.
  expect(conditions().map((query) => grouped.includes(query))).toEqual([false]);
});

test('a set of properties has the values of all of them, each once', async () => {
  await user.press(SEARCH_TOOL);
  const [low, high, highAsText] = [1, 2, '2'].map((Value) => ({ DisplayLabel: 'Level', Value }));
  // The three sets are: no property at all, one property without standard values, and a mix. In
  // the mix the copy of the value 2 counts as a duplicate and goes, whereas the text '2' differs
  // in type and stays.
  const sets = [[], [null], [[low, high], null, [{ ...high }, highAsText]]].map((lists) =>
    lists.map((StandardValues) => Object.assign(new QxProperty(), { StandardValues })),
  );
  const editor = liveEditor();
  // null means that there was no property to ask, and an empty list that the properties asked have
  // no standard values.
  expect(sets.map((set) => editor.GetAllPossibleStandardValuesFromRawPropertySet(set))).toEqual([
    null,
    [],
    [low, high, highAsText],
  ]);
  expect(sets.map((set) => editor.RawPropertySetContainsStandardValues(set))).toEqual([false, false, true]);
});

test('the list scrolls a value field above the keyboard, and back', async () => {
  // Eight more conditions make nine, enough for the last value field to lie where the keyboard
  // will cover it.
  await user.press(SEARCH_TOOL, ...Array<string>(8).fill('Add a condition'));
  await enter('Weight', '>', '1');
  // The field has to report its focus before the keyboard appears, since the list scrolls for the
  // field that was focused last.
  liveEditor().OnSearchFieldFocus(lastRow().propertyValue!);
  uiContext()._OnShowKeyboardIos(1280, 500);
  await host.settle(5);
  // scrolledFrom holds a number only while the list is moved for the keyboard, and null again once
  // it is back.
  expect(liveEditor().scrolledFrom).toBeGreaterThan(0);
  uiContext()._OnHideKeyboardIos(0, 0);
  expect(liveEditor().scrolledFrom).toBeNull();
});

test.each(['mobile', 'desktop'])(
  'the open editor follows the size of the screen and keeps what was typed on a %s host',
  async (kind) => {
    const isMobile = vi.spyOn(TessivaneUi, 'IsMobile').mockReturnValue(kind === 'mobile');
    await user.press(SEARCH_TOOL);
    await enter('Weight', '>=', '100');
    host.resize(600, 900);
    await host.settle();
    const rightOf = (view: View) => view.GetLeftPositionRelativeToScreen() + view.GetWidth();
    // Both right edges have to lie within the new width of 600, which shows that the rows and the
    // button were laid out again and not just clipped.
    expect([lastRow().propertyValue!, liveEditor().SearchButton].map(rightOf)).toEqual([595, 590]);
    host.resize(1280, 800);
    await host.settle();
    isMobile.mockRestore();
    // The value was typed before two changes of size, so finding Green and Blue proves that 100
    // survived both.
    await user.press('Search');
    expect(hits()).toEqual(['Green', 'Blue']);
  },
);

test('the user types a value to its end although the device is turned meanwhile', async () => {
  const isMobile = vi.spyOn(TessivaneUi, 'IsMobile').mockReturnValue(true);
  await user.press(SEARCH_TOOL);
  await enter('Weight', '>=', '10');
  host.resize(800, 1280);
  await host.settle();
  // Inserts into whatever has the focus after the turn. Only if the same field kept it does the 3
  // follow the 10 and give 103.
  (host.keyboard.focused as PortableUiEditTextView).insert('3');
  await host.settle();
  expect(conditions()[0].PropertyValue.Value).toBe('103');
  // The size is put back because the host is shared and no hook resets it.
  host.resize(1280, 800);
  isMobile.mockRestore();
});

// Templates

async function saveTemplate(): Promise<void> {
  // Leaves two dialogs open, the editor and above it the one for the templates. Callers have to
  // press Close before they can reach the editor.
  await user.press(SEARCH_TOOL);
  await choose('classSelector', 'Cube');
  await enter('Weight', '<', '100');
  await user.press('Manage templates', 'Add');
  // Enter accepts the name that the dialog proposes, which is "Template" for the first one.
  host.keyboard.press('Enter');
  await host.settle();
}

/** Opens another model under the same path, as after a reload. */
async function reopen(builder = buildTestModel()): Promise<void> {
  await user.press('Close', 'Cancel');
  // Passing the same source is what lets the saved template be found again; it is loaded once the
  // new model is open.
  host.engine.open(await readTestModel(builder), host.engine.source!);
  await host.models.records.load();
  host.viewing.viewports.open(host.viewing.viewports.all[0], 'Front');
  // The criteria still describe the former model. Without this the template would be matched
  // against classes and properties that may be gone.
  TessivaneUi.ForgetSearchCriteria();
  await host.settle();
  await user.press(SEARCH_TOOL, 'Templates', 'Template');
}

test('a template is updated and shared, and keeps its meaning when the criteria have moved', async () => {
  await saveTemplate();
  // Changes the condition directly, without the field. The limit of 101 lets Green in, which 100
  // had kept out, so the hits at the end tell whether the update was stored.
  conditions()[0].PropertyValue.Value = '101';
  await user.press('Update');
  // Two taps without a wait must share the template once. If the second undid the first, "Unshare"
  // would not be offered after the reload.
  for (const _press of [1, 2]) host.input.tap(user.find('Share'));
  await host.settle();
  const builder = buildTestModel();
  const values = new Map([[builder.property({ group: 'Design', label: 'Age', type: 'int', unit: '' }), 1]]);
  // The new class and property come before Cube and Weight in the alphabet, so a template that
  // remembered positions would now point at the wrong entries. Both added elements lack a weight
  // and must not be found.
  builder.add({ ...builder.elements[RED], classId: builder.class('Test', 'Anchor'), values });
  builder.add({ ...builder.elements[RED], values });
  await reopen(builder);
  await user.press('Manage templates', 'Template');
  expect(user.names()).toContain('Unshare');
  await user.press('Close', 'Search');
  expect(hits()).toEqual(['Red', 'Green']);
});

test('a property that the model lacks stays in the condition and is marked', async () => {
  await saveTemplate();
  const builder = buildTestModel();
  // Without any values the model has no Weight, but the class Cube remains, so only the property
  // selector may be marked as invalid.
  for (const element of builder.elements) element.values = undefined;
  await reopen(builder);
  expect(conditions()[0].GetDisplayLabel()).toBe('Cube.Weight < 100');
  expect([lastRow().classSelector.IsSelectionValid(), lastRow().propertySelector.IsSelectionValid()]).toEqual([
    true,
    false,
  ]);
});

test('grouping does not bring back conditions that a template has replaced', async () => {
  await saveTemplate();
  await user.press('Close', 'Add a condition', 'Condition', 'Move up', 'Condition', 'Templates', 'Template');
  // Called directly, because the button need not be offered any more. The ticks belonged to
  // conditions that the template has replaced, and grouping those would bring them back.
  liveEditor().OnGroupConditionsButton();
  expect(conditions()).toHaveLength(1);
});

test('no field of the open editor asks for a keyboard, and the keys reach only the dialog on top', async () => {
  await user.press(SEARCH_TOOL);
  const editor = host.views.get(liveEditor().GetId())!;
  // Accepts a missing focus as well as a focus elsewhere, since either way no field of the editor
  // has called up the keyboard.
  expect(host.keyboard.focused?.isWithin(editor)).toBeFalsy();
  await user.press('Manage templates');
  const dialog = host.views.get(TessivaneUi.TemplateSearchDialog!.GetId())!;
  const reachable = findFocusable(host.defaultScreen!.container);
  // The editor stays open underneath, so its fields would turn up here if the keys could still
  // reach them.
  expect(reachable.filter((view) => !view.isWithin(dialog))).toEqual([]);
});

test('a double press opens one dialog for the templates, and one for a new name', async () => {
  const manage = vi.spyOn(SearchTemplateToolbar.prototype, 'OnManageTemplates');
  await user.press(SEARCH_TOOL, 'Manage templates');
  const templates = TessivaneUi.TemplateSearchDialog;
  // The spy supplies the toolbar that took the real press. Calling its method again imitates a
  // second press that arrives although the dialog already covers the button.
  (manage.mock.contexts[0] as SearchTemplateToolbar).OnManageTemplates();
  manage.mockRestore();
  manageView().OnAddTemplate();
  const naming = TessivaneUi.AddTemplateDialog;
  manageView().OnAddTemplate();
  // Needed because two missing dialogs would also count as equal in the next line.
  expect(naming).not.toBeNull();
  expect([TessivaneUi.TemplateSearchDialog, TessivaneUi.AddTemplateDialog]).toEqual([templates, naming]);
});

test('names are unique, a failed save is reported, and deleting twice removes one template', async () => {
  await saveTemplate();
  await user.press('Add', 'Add', 'Add');
  const listed = () => manageView().templates.map(({ Name }) => Name);
  // The dialog for a new name is open and proposes "Template 2". The existing name differs only in
  // case, so the check has to ignore case.
  manageView().templates[0].Name = 'TEMPLATE 2';
  await user.press('Add');
  expect(alertText()).toBe('Another template already has this name.');
  manageView().templates[0].Name = 'First';
  host.storage.failure = new Error('The storage is full.');
  await user.press('OK', 'Add');
  // The alert reports the failure, and the list is as before: a name that could not be stored must
  // not appear in it.
  expect([alertText(), listed()]).toEqual([expect.stringContaining('could not be saved'), ['First', 'Template 1']]);
  host.storage.failure = null;
  await user.press('OK', 'Template');
  manageView().OnDeleteTemplate();
  // The second call comes before the first deletion has finished. It must not move on to the
  // neighbour, so "Template 1" has to remain.
  manageView().OnDeleteTemplate();
  expect(user.names()).not.toContain('Share');
  await host.settle();
  expect(listed()).toEqual(['Template 1']);
});

test('the open list of templates follows what another tab deletes, and keeps the selected one', async () => {
  await saveTemplate();
  await user.press('Add', 'Add');
  const others = await recordsInAnotherTab(host);
  const [first, second] = manageView().templates.map(({ ObjectId }) => ObjectId!);
  // Deletes the template that is not selected. Sharing afterwards must still act on "Template 1",
  // although its place in the list has changed.
  await others.delete('searchTemplate', first);
  await host.settle(1000);
  await user.press('Share');
  expect(manageView().templates).toMatchObject([{ Name: 'Template 1', IsShared: true }]);
  await others.delete('searchTemplate', second);
  await host.settle(1000);
  expect(manageView().templates).toEqual([]);
  expect(user.names()).not.toContain('Delete');
});

// These come last: the host no longer answers afterwards.

test('Escape cancels a running search without a word', async () => {
  const cancelled = vi.fn();
  host.onWork('Tessivane.Message.CancelSearch', cancelled);
  // A promise that never settles keeps the search running until Escape ends it.
  host.onWork('Tessivane.Message.ExecuteSearch', () => new Promise(() => {}));
  await searchByWeight('>', '1');
  host.keyboard.press('Escape');
  await host.settle();
  expect([TessivaneUi.SearchBusyView, host.dialogs.topmost, cancelled.mock.calls.length]).toEqual([null, undefined, 1]);
});

test('a search that gets no results message gives the screen back', async () => {
  // The message is answered, but no results follow, so the screen stays busy until the time limit
  // frees it.
  host.onWork('Tessivane.Message.ExecuteSearch', () => null);
  await searchByWeight('>', '1');
  expect(TessivaneUi.SearchBusyView).not.toBeNull();
  await host.settle(20_000);
  expect([TessivaneUi.SearchBusyView, alertText()]).toEqual([null, expect.stringContaining('too long')]);
  await user.press('OK');
});

test('a search that ends because the user has started another leaves that one alone', async () => {
  const refusals: ((reason: Error) => void)[] = [];
  host.onWork('Tessivane.Message.ExecuteSearch', () => new Promise((_, refuse) => refusals.push(refuse)));
  await searchByWeight('>', '1');
  // The first search runs into the time limit and its alert is closed, yet its promise is still
  // open and can be refused later.
  await host.settle(20_000);
  await user.press('OK');
  await searchByWeight('>', '2');
  // This refusal belongs to the search that was given up. It must neither remove the busy view of
  // the second search nor raise an alert; the refusal below, of the current one, must do both.
  refusals[0](new Error('Another search was started.'));
  await host.settle();
  expect([TessivaneUi.SearchBusyView, host.dialogs.topmost]).toEqual([expect.anything(), undefined]);
  refusals[1](new Error('Broken.'));
  await host.settle();
  expect([TessivaneUi.SearchBusyView, alertText()]).toEqual([null, expect.stringContaining('Broken.')]);
  await user.press('OK');
});

test('a find similar that takes too long can be repeated, and counts if its results still come', async () => {
  // Gives 0 for a group that has lost its conditions, but undefined when there is no group at all.
  const conditionCount = () => SearchRequestManager.GetSearchRequest()?.queryGroups[0]?.queries.length;
  SearchRequestManager.ClearSearchRequest();
  const counts = [];
  for (let run = 0; run < 2; run++) {
    // Not awaited, so that the same request arrives twice while the first is still running. The
    // count of 1 shows that the repetition adds no second condition. The handler left by the test
    // before keeps both without an answer.
    findSimilar(BLUE);
    await findSimilar(BLUE);
    counts.push(conditionCount());
    await host.settle(20_000);
    counts.push(conditionCount());
    await user.press('OK');
  }
  host.send('Tessivane.Method.QxSearch', {});
  await host.settle();
  // Each run adds a condition and loses it again at the time limit, hence 1, 0, 1, 0. The late
  // results message then brings it back, which gives the final 1.
  expect([...counts, conditionCount()]).toEqual([1, 0, 1, 0, 1]);
  await user.press('OK');
});

test('criteria that cannot be loaded are reported', async () => {
  // Takes effect because the criteria were forgotten before the test, so opening the editor has to
  // load them.
  host.onWork('Tessivane.Query.LoadSearchCriteria', () => Promise.reject(new Error('Broken.')));
  await user.press(SEARCH_TOOL);
  expect([alertText(), liveEditor().SearchButton.IsEnabled()]).toEqual([expect.stringContaining('Broken.'), false]);
});
