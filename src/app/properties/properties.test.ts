/*
 * Drives the properties pane of a running app as a user would, with presses, keys and text, and
 * checks what is shown and what reaches the host. One host is started for all tests, and before
 * each of them a model with a pump is shown and the pump selected. Settings in the host's stores
 * therefore outlive a test, while spies are undone after it. The last test puts a new host in
 * place of the shared one, so no test may follow it.
 */
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { callScripts } from '../../../host/bridge/scripts';
import { createHost } from '../../../host/createHost';
import { readIfc } from '../../../host/engine/ifc/readIfc';
import { buildTestModel, readTestModel } from '../../../host/engine/model/testModel';
import { findFocusable } from '../../../host/input/focusSearch';
import { appUser } from '../../../test/appUser';
import { IfcWriter } from '../../../test/data/IfcWriter';
import { showModel } from '../../../test/features/showModel';
import { type AppHost, startApp } from '../../../test/startApp';
import { pretendPlatform } from '../../../test/startLibrary';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { QueryGroup } from '../search/query/QueryGroup';
import type { SearchRequests } from '../shell/slots';
import { TessivaneUi } from '../shell/TessivaneUi';
import type { PropertiesWidget } from './PropertiesWidget';

/**
 * Only the last word is an address that may be opened. The text before it must never reach the
 * host as part of a link.
 */
const WEB_PAGE = 'file:///run.exe www.example.com/pump';

let host: AppHost;
let user: ReturnType<typeof appUser>;

/**
 * Looked up on each call, because tests change the stage. A test that replaces `GetControl` has to
 * keep the pane beforehand.
 */
const pane = () => (getManager().Frontstage()!.GetControl('PropertiesWidget') as PropertiesWidget).propertiesPane;
const sent = (type: string) => host.sent.filter((message) => message.type === type).map(({ data }) => data);
/**
 * Gives the short labels, section by section, after favourites and hidden properties have been
 * applied.
 */
const rows = () => pane().filteredSections.map((section) => section.map(({ ShortLabel }) => ShortLabel));
const setAppSetting = (name: string, value: unknown) =>
  host.stores.setLocal('Vantrel.Tessivane', `AppSettings.Message.${name}`, value);

beforeAll(() => {
  host = startApp({ width: 1280, height: 1400 });
  user = appUser(host);
});

beforeEach(async () => {
  await showModel(host, modelWithPump());
  await select('Pump');
  // Drops the messages that the set-up caused, so that `sent` gives only those of the test itself.
  host.sent.length = 0;
});

afterEach(() => {
  // The spies sit on objects that all tests share, such as the host, `Date` and the stage, and
  // would otherwise change the tests that follow.
  vi.restoreAllMocks();
});

/** By the codes of the settings. */
const [FEET, INCHES, CENTIMETRES] = [1100, 1125, 2100];

/**
 * The pump has a length, an area, a value that ends with an address and an empty value, so each
 * display rule has a property to act on. Its links are a web page, a script and a file without a
 * label, which the pane lists by its file name.
 */
function modelWithPump() {
  const builder = buildTestModel();
  const property = (label: string, type: 'string' | 'double', unit = '') =>
    builder.property({ group: 'Data', label, type, unit });
  builder.add({
    label: 'Pump',
    classId: builder.class('Test', 'Machine'),
    model: builder.model('Equipment'),
    category: builder.category('Cubes'),
    values: new Map<number, string | number>([
      [property('Length', 'double', 'mm'), 762],
      [property('Area', 'double', 'm²'), 2],
      [property('Page', 'string'), WEB_PAGE],
      [property('Note', 'string'), ''],
    ]),
    links: [
      { kind: 'url', label: 'Manual', target: 'https://example.com/manual' },
      { kind: 'url', label: 'Script', target: 'javascript:alert(1)' },
      { kind: 'file', label: '', target: 'notes.txt' },
    ],
  });
  return builder;
}

/**
 * Replaces the selection, so a call without labels clears it. A label must exist in the model,
 * because `indexOf` gives -1 for an unknown one.
 */
async function select(...labels: string[]): Promise<void> {
  const { model, selection } = host.viewing.requireScene();
  selection.change(
    'replace',
    labels.map((label) => model.labels.indexOf(label)),
  );
  await host.settle(1000);
}

async function rightClick(name: string): Promise<void> {
  host.input.secondaryDown(user.find(name));
  host.input.secondaryUp(user.find(name));
  await host.settle();
}

it('closes and opens a section by the keys, and tells which of the two it is', async () => {
  const title = user.find('Data');
  // The title itself takes no focus. The header is the first focusable view around it.
  const header = findFocusable(host.defaultScreen!.container).find((view) => title.isWithin(view))!;
  host.keyboard.moveFocus(header);
  // Sections start open, so the first Enter closes this one and the second opens it again. The
  // state told to the platform has to agree with what is on the screen both times.
  for (const isOpen of [false, true]) {
    host.keyboard.press('Enter');
    await host.settle();
    const { isExpanded } = callScripts('__describePyxClientFxJsView', header.id)!;
    expect([user.offers('Length'), isExpanded]).toEqual([isOpen, isOpen]);
  }
});

it('opens with the selection, follows the hierarchy and closes when nothing is selected', async () => {
  await select('Green');
  expect(user.names()).toEqual(expect.arrayContaining(['Green', 'Cube', 'Design', 'Weight', '100 kg']));
  // Green has a parent but no children, and Skid below has no parent, so each shows only the
  // button that leads somewhere.
  expect(user.names()).not.toContain('Select a child');
  await user.press('Select the parent');
  expect(user.names()).toContain('Skid');
  expect(user.names()).not.toContain('Select the parent');
  await user.press('Select a child');
  // The way down from Skid selects the element with index 3.
  expect([...host.viewing.requireScene().selection.elements]).toEqual([3]);
  // A press on the title of the section closes it and takes its rows off the screen.
  await user.press('Design');
  expect(user.names()).not.toContain('Weight');
  await select();
  expect(user.names()).not.toContain('Design');
});

it('catches up with a selection that was made on another stage', async () => {
  // The selection changes while the stage with the pane is not in front, so the pane has to show
  // it on its return.
  host.ui.openStage('walk');
  await host.settle(1000);
  await select('Blue');
  host.ui.openStage('3dModel');
  await host.settle(1000);
  expect(user.names()).toEqual(expect.arrayContaining(['Blue', '103 kg']));
  // After the change of stage, the shared reference must point to the pane that is on the screen
  // now.
  expect(TessivaneUi.PropertiesPane).toBe(pane());
});

it('shows values in the chosen units, and hides empty ones on request', async () => {
  // Without an override the values keep the units of the model, and the empty Note is listed too.
  expect(user.names()).toEqual(expect.arrayContaining(['762 mm', '2 m²', 'Note']));
  TessivaneUi.PropertiesPane!.SetHideEmptyProperties(true);
  TessivaneUi.PropertiesPane!.FilterProperties();
  expect(rows()[0]).toEqual(['Length', 'Area', 'Page']);
  setAppSetting('OverrideUnitSystem', true);
  // 762 mm are 76.2 cm, or 30 inches, which is 2 feet 6 inches. 2 m² are 2 × 10.764 = 21.528 ft²,
  // both for feet and for inches, while centimetres leave the area in m².
  for (const [unit, texts] of [
    [CENTIMETRES, ['76.2 cm', '2 m²']],
    [FEET, [`2' 6.00"`, '21.528 ft²']],
    [INCHES, ['30.0 in', '21.528 ft²']],
  ] as const) {
    setAppSetting('MasterUnits', unit);
    host.properties.announce();
    await host.settle();
    expect(user.names()).toEqual(expect.arrayContaining([...texts]));
  }
  // The store is shared with the later tests, which expect 762 mm.
  setAppSetting('OverrideUnitSystem', false);
});

it.each(['Android', 'Ios'] as const)('on %s, a list that was empty returns with its properties', (platform) => {
  if (platform === 'Ios') pretendPlatform(platform);
  // Hides exactly the given labels of the shown class and tells whether the list is still visible.
  const hide = (labels: string[]) => {
    pane().SetFilteredProperties({ [pane().primaryClassKey]: labels });
    pane().FilterProperties();
    return pane().propertiesListView.IsVisible();
  };
  // Collected before the first call of `hide`, which leaves no section to read them from.
  const labels = pane().filteredSections.flatMap((section) => section.map(({ DisplayLabel }) => DisplayLabel));
  // The calls run from left to right: the first hides everything, and the second brings the list
  // back.
  expect([hide(labels), hide([])]).toEqual([false, true]);
});

it('shows the properties and the structure of an imported file', async () => {
  const ifc = new IfcWriter();
  const wall = ifc.element('IFCWALL', 'Wall 1', [0, 0, 0], ifc.body(ifc.block([4000, 200, 3000])));
  const width = ifc.add("IFCPROPERTYSINGLEVALUE('Width',$,IFCLENGTHMEASURE(200.),$)");
  // The inner call runs first, so the property set has its reference by the time the relation ties
  // it to the wall.
  ifc.root('IFCRELDEFINESBYPROPERTIES', `$,$,(${wall}),${ifc.root('IFCPROPERTYSET', `'Sizes',$,(${width})`)}`);
  host.engine.open(await readTestModel(await readIfc(ifc.finish(), 'House')));
  await host.settle();
  await select('Wall 1');
  expect(user.names()).toEqual(expect.arrayContaining(['Sizes', 'Width', '200 mm', 'Global Id']));
  await user.press('Select the parent');
  // The parent of the wall is the storey that contains it, so the structure of the file was read
  // as well.
  expect(user.names()).toContain('Level 1');
});

it('opens only the address within a value, and only after a confirmation', async () => {
  const openUrl = vi.spyOn(host, 'openUrl');
  // The first press is cancelled and the second confirmed, so exactly one call may arrive. The
  // host adds the scheme that the value lacks.
  await user.press('Page', 'Cancel', 'Page', 'OK');
  expect(openUrl.mock.calls).toEqual([['https://www.example.com/pump']]);
});

it('opens the link that was confirmed, previews files and refuses scripts', async () => {
  const openUrl = vi.spyOn(host, 'openUrl');
  // The script and the file are confirmed at once. The question about Manual stays open while the
  // selection moves to Red.
  await user.press('Links', 'Script', 'OK', 'notes.txt', 'OK', 'Manual');
  await select('Red');
  // The answer still belongs to Manual, although the pane has shown the links of another element
  // since.
  await user.press('OK');
  expect(user.names()).toContain('No Links');
  await user.press('Property list');
  expect(openUrl.mock.calls).toEqual([['https://example.com/manual']]);
  const [{ path }] = sent('Tessivane.Message.PreviewFile') as { path: string }[];
  // The previewed file carries the content of the embedded one in base64.
  expect(host.files.get(path)).toContain(btoa('Hello'));
});

it('copies a value from the menu, which a press of more than 600 ms opens', async () => {
  const copyText = vi.spyOn(host, 'copyText');
  const hold = async (milliseconds: number) => {
    // Spying again on `Date.now` sets the clock back to 0, so each press lasts exactly as long as
    // the given number.
    const now = vi.spyOn(Date, 'now').mockReturnValue(0);
    host.input.down(user.find('Length'));
    now.mockReturnValue(milliseconds);
    host.input.up();
    await host.settle();
  };
  // 600 ms is still a tap, which only selects the row because Length holds no address. One
  // millisecond more opens the menu.
  await hold(600);
  expect(user.names()).not.toContain('Copy');
  await hold(601);
  await user.press('Copy');
  expect(copyText.mock.calls).toEqual([['762 mm']]);
});

it('opens the menu of a value, and the address within one, with Enter', async () => {
  const [copyText, openUrl] = [vi.spyOn(host, 'copyText'), vi.spyOn(host, 'openUrl')];
  // Enter opens the menu for a plain value, but asks about the link for a value with an address.
  for (const [name, answer] of [
    ['Length', 'Copy'],
    ['Page', 'OK'],
  ]) {
    // The text is found by its name, but the row around it takes the focus.
    host.keyboard.moveFocus(user.find(name).parent);
    host.keyboard.press('Enter');
    await host.settle();
    await user.press(answer);
  }
  expect([copyText.mock.calls, openUrl.mock.calls]).toEqual([[['762 mm']], [['https://www.example.com/pump']]]);
});

it('narrows a search only from one of its results, and keeps it when it cannot go on', async () => {
  // The current search already asks for an area of 2 m².
  const group = new QueryGroup({
    queries: [{ QxProperty: { DisplayLabel: 'Area' }, PropertyValue: { DisplayValue: '2 m²' } }],
  } as never);
  const search = {
    FromAdvancedSearch: false,
    GetSearchRequest: () => ({ queryGroups: [group] }),
    GetSearchResults: vi.fn().mockReturnValue([{ QxInstanceId: pane().primaryInstanceId }]),
    ClearSearchRequest: vi.fn(),
    FindSimilar: vi.fn(),
  } satisfies SearchRequests;
  vi.spyOn(TessivaneUi, 'SearchRequestManager', 'get').mockReturnValue(search);
  // Length and Area are the first rows of the first section, and Category is the first of the
  // second.
  const [[length, area], [category]] = pane().filteredSections;
  // Kept now, because `pane` relies on `GetControl`, which is replaced below.
  const shown = pane();
  await rightClick('Length');
  await user.press('Find Similar');
  // The shown element is among the results here, so the search goes on from it and is not cleared.
  expect(search.FindSimilar.mock.calls).toMatchObject([[{ QxClassName: 'Machine', PropertyDisplayValue: '762 mm' }]]);

  vi.spyOn(getManager().Frontstage()!, 'GetControl').mockReturnValue({} as never);
  search.GetSearchResults.mockReturnValue([]);
  // None of these three can go on, so the search must be neither extended nor cleared: the counts
  // stay at the one call made from the menu.
  for (const property of [area, category, { ...length, ClassKey: 'Unknown' }]) shown.OnFindSimilarContextMenu(property);
  expect([search.FindSimilar.mock.calls.length, search.ClearSearchRequest.mock.calls.length]).toEqual([1, 0]);
  // Length can go on, but there are no results now, so the old search is cleared once before the
  // second call is counted.
  shown.OnFindSimilarContextMenu(length);
  expect([search.FindSimilar.mock.calls.length, search.ClearSearchRequest.mock.calls.length]).toEqual([2, 1]);
});

it('hides a property with the keyboard', async () => {
  await user.press('Property settings');
  host.keyboard.moveFocus(user.find('Length').parent);
  // Shown properties are toggled by Space just as by a press, so this one becomes hidden.
  host.keyboard.press('Space');
  await user.press('OK');
  expect(rows().flat()).not.toContain('Length');
});

it('discards cancelled settings', async () => {
  const before = rows();
  // The OK closes only the picker of favourites. Cancel then drops both the hidden properties and
  // the new favourite.
  await user.press('Property settings', 'Hide all', 'Favorites', 'Add', 'OK', 'Cancel');
  expect([rows(), TessivaneUi.PropertySettingsDialog]).toEqual([before, null]);
  expect(sent('Tessivane.Query.SavePropertySettings')).toEqual([]);
});

it('alerts the user when the settings cannot be stored', async () => {
  host.storage.failure = new Error('The storage is full');
  await user.press('Property settings', 'OK');
  // Reset before the check, so that a failed check does not leave the storage broken for the next
  // tests.
  host.storage.failure = null;
  expect(host.dialogs.topmost?.title).toBe('The property settings were not saved');
  await user.press('OK');
});

it('hides properties and orders favourites for one class, and keeps them after a reload', async () => {
  // The entry of another class has to come through the dialog unchanged.
  pane().SetFilteredProperties({ Other: ['Kept'] });
  // Note is pressed once and becomes hidden. Area is pressed twice and is shown again.
  await user.press('Property settings', 'Note', 'Area', 'Area');
  // The search ignores case and leaves only Category, so the Hide all that follows hides nothing
  // else.
  host.type(user.fields().at(-1)!.id, 'CATEG');
  await host.settle(1000);
  await user.press('Hide all', 'Favorites', 'Add', 'OK', 'Add', 'Length', 'OK', 'Add', 'OK');
  // Length is the second of three favourites, so one move puts it on top and the next changes
  // nothing.
  await user.press('Length', 'Move up', 'Move up', 'Category', 'Delete');
  // Deleting clears the selection, and the buttons that act on a row disappear with it.
  expect(user.names()).not.toContain('Delete');
  await user.press('OK');
  const settings = {
    filteredProperties: { Other: ['Kept'], 'Test.Machine': ['Note', 'Category'] },
    favoriteProperties: { 'Test.Machine': ['Length', 'Area'] },
  };
  // A favourite is listed a second time in its own section, unless it is hidden there.
  expect(rows()).toEqual([['Length', 'Area'], ['Length', 'Area', 'Page'], expect.not.arrayContaining(['Category'])]);

  // The new host takes over the scripts, so this test comes last.
  host = createHost({ records: host.storage.store }) as AppHost;
  // Messages of the new host are only recorded here. What counts is that it sends the settings it
  // found in the stored records.
  const send = vi.spyOn(host.bridge, 'send').mockImplementation(() => {});
  host.engine.open(await readTestModel(modelWithPump()));
  await host.settle();
  await select('Pump');
  expect(send).toHaveBeenCalledWith(
    'Tessivane.Method.ElementInfo',
    expect.objectContaining({ propertySettings: settings }),
  );
});
