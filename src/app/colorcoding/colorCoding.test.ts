/*
 * Drives the colour coding widget through a running app, from creating and storing a visualization
 * to switching, sharing and deleting it. The tests share one host and one `view` variable, so each
 * starts with a freshly shown model and has to close the popups and dialogs it opened. Most steps
 * go through `press`, with direct calls on the widget where a step must skip the screen or its
 * delays. Results are read in three places: the colour overrides and visibility in the view, the
 * texts on screen, and the messages recorded by the bridge.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { UNMATCHED } from '../../../host/engine/colorcoding/Coloring';
import { distinctColors } from '../../../host/engine/colorcoding/distinctColors';
import { scaleColors } from '../../../host/engine/colorcoding/scaleColors';
import { buildTestModel } from '../../../host/engine/model/testModel';
import { legendColorOf } from '../../../host/engine/scene/PaintLayers';
import type { ModelView } from '../../../host/engine/view/ModelView';
import { accounts } from '../../../host/services/identity/accounts';
import { appUser } from '../../../test/appUser';
import { recordsInAnotherTab } from '../../../test/features/anotherTab';
import { showModel } from '../../../test/features/showModel';
import { signIn } from '../../../test/features/signIn';
import { findViews } from '../../../test/screen';
import { runApp } from '../../../test/startApp';
import { visibleTexts } from '../../../test/visibleTexts';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { sendRequest } from '../../pyxclientfx/core/bridge/send';
import { SearchPanel } from '../../yarrowui/collections/SearchPanel';
import { QxPrimitiveType } from '../search/query/QxPrimitiveType';
import { SearchRequestManager } from '../search/SearchRequestManager';
import type { DataVizFile, DataVizRuleDefinition } from './data/DataVizData';
import { DataVizUi } from './data/DataVizUi';
import { PropertyPicker } from './kit/PropertyPicker';
import type { DistinctValues } from './messages';
import type { DataVizWidget } from './widget/DataVizWidget';

vi.setConfig({ testTimeout: 30_000 });

/**
 * Indexes of elements in the test model. The cubes weigh 97, 100 and 103 kg in this order, which
 * is why a condition such as `Weight > 100` meets BLUE alone.
 */
const [FLOOR, RED, GREEN, BLUE] = [0, 2, 3, 4];
const CUBES = [RED, GREEN, BLUE];
const LEGEND = 'Colour legend';
/**
 * What `colors` returns when no cube has a colour override, which is different from GREY: that one
 * is an override for elements that no rule matches.
 */
const PLAIN = [undefined, undefined, undefined];
const GREY = UNMATCHED.color;

/**
 * Started once for the whole module, so the session, the stage and the static state of `DataVizUi`
 * carry over from one test to the next.
 */
const host = await runApp({ width: 1200, height: 900 });
const { press, offers } = appUser(host);
let view: ModelView;

const widget = () => getManager().Frontstage()!.GetControl('DataVizWidget') as DataVizWidget;
/**
 * Reads the current `view` at each call, so a test that shows another model or returns to the
 * stage must assign `view` first.
 */
const colors = () => CUBES.map((element) => view.overrideOf(element).color);
const visible = () => [FLOOR, ...CUBES].filter((element) => view.isVisible(element));
const listed = () => widget().items.map(({ Header }) => Header.Name);
const sent = (type: string) => host.bridge.sent.filter((message) => message.type === type);

async function closePopup(): Promise<void> {
  // A tap on the screen's own container lands outside the popup and closes it.
  host.input.tap(host.defaultScreen!.container);
  await host.settle(1000);
}

/** The host activates what it has stored. */
async function store(Name: string, FileData: DataVizFile): Promise<void> {
  sendRequest('DataViz.Message.CreateDataViz', { Name, Category: '', IsShared: false, FileData });
  await host.settle(1000);
}

/** A file of the older generation, which colours the cubes that meet the condition. */
function olderFile(QueryCriteria: string, ColorBlue: number): DataVizFile {
  // The criteria and classes stand at file level here, without the `CriteriaSet` and `Version`
  // that newly created files have. With red and green at 0, the packed colour equals `ColorBlue`,
  // so a file made with 2 shows up as 2 in `colors()`.
  const Rules = [{ Name: 'Rule', QueryCriteria, ColorRed: 0, ColorGreen: 0, ColorBlue }];
  return { QuerySchema: 'Test', QueryClasses: ['Slab', 'Cube'], Rules };
}

async function openMenuOf(name: string): Promise<void> {
  // The name must be in the list: for an unknown one `indexOf` gives -1, and there would be no row
  // for the menu to belong to.
  const position = listed().indexOf(name);
  widget().MenuHandler(widget().gridListView.GetItemView(position, 0)!, position);
  await host.settle(1000);
}

beforeEach(async () => {
  view = await showModel(host);
  // The widget may still be open from the test before, in which case its button for creating is
  // already on offer.
  if (!offers('Create a visualization')) await press('Colour coding');
  // Emptied last, so that the tests count their own messages and not those sent while the model
  // and the widget opened.
  host.bridge.sent.length = 0;
});

test('colours the model by a property, and the legend counts, hides and isolates', async () => {
  expect(visibleTexts(host)).toContain('No visualizations');
  expect(offers(LEGEND)).toBe(false);
  await press('Create a visualization');
  // `OfferCriteria` takes out the properties marked as search-only before the picker gets them.
  expect(visibleTexts(host)).not.toContain('(Any Text)');
  await press('Weight', 'Create Visualization');
  expect(listed()).toEqual(['Weight']);
  // Three different weights make three rules, coloured in the order of the values. The floor
  // matches none of them and gets the grey of unmatched elements.
  expect(colors()).toEqual(distinctColors(3));
  expect(view.overrideOf(FLOOR).color).toBe(GREY);

  // Pressing a legend row switches off that rule alone: GREEN, at 100 kg, disappears, while the
  // floor stays as background.
  await press(LEGEND, '100 kg (1)');
  expect(visible()).toEqual([FLOOR, RED, BLUE]);
  // Invert turns the one hidden rule into the one shown, and Isolate then takes away the floor,
  // which leaves GREEN.
  await press('Invert', 'Isolate');
  expect(visible()).toEqual([GREEN]);
  await closePopup();
  await press(LEGEND, 'Hide all');
  expect(visible()).toEqual([]);
  expect(offers('97 kg (1)')).toBe(true);
  await press('Show all');
  // Show all brings back the rules but not the background, because isolation is a separate switch.
  // The floor therefore stays hidden and the legend still offers to undo it.
  expect(visible()).toEqual(CUBES);
  expect(offers('Undo isolate')).toBe(true);
  await closePopup();

  // Pressing the active row deactivates it. That has to give back the plain colours, the hidden
  // floor and the background flag together.
  await press('Weight');
  expect(colors()).toEqual(PLAIN);
  expect(visible()).toEqual([FLOOR, ...CUBES]);
  expect(offers(LEGEND)).toBe(false);
  expect(DataVizUi.DisplayBackgroundElements).toBe(true);
});

test('colours the hits of a find similar in the chosen colour', async () => {
  SearchRequestManager.FindSimilar({
    ...{ QxSchemaName: 'Test', QxClassName: 'Cube', classDisplayLabel: 'Cube', PrimaryClassKey: '' },
    ...{ QxPropertyName: 'Weight', propertyDisplayLabel: 'Weight', QxPrimitiveType: QxPrimitiveType.Double },
    ...{ PrimaryInstanceId: view.scene.model.ids[BLUE], PropertyDisplayValue: '103 kg', PropertyValue: '' },
  });
  await host.settle(1000);
  // Cancel closes just the property dialog on top. The colour dialog beneath stays open, because
  // it is dismissed from there only after a property was really chosen, so the colour can still be
  // picked.
  await press('Colour coding', 'Create a visualization', 'Select Property', 'Cancel', '#007d34', 'Visualize');
  expect(colors()).toEqual([GREY, GREY, 0x007d34]);
  expect(view.scene.selection.elements.size).toBe(0);
  // `addUserDataViz` clears the pending find similar, so the next press on the create button
  // begins with the property dialog again.
  expect(DataVizUi.TempDataViz).toBeNull();
  const [{ data }] = sent('DataViz.Message.CreateDataViz');
  expect(data).toMatchObject({ FileData: { Version: 2, Rules: [{ Name: 'Weight = 103 kg', IsDisplayed: true }] } });
  // `Count` belongs to the legend and is removed from the rules before the file is sent.
  expect(JSON.stringify(data)).not.toContain('Count');
});

describe('with two stored visualizations', () => {
  beforeEach(async () => {
    // Storing also activates, so Light, stored last, is the active one at the start of each test
    // in this group, and the list reads Heavy, Light.
    await store('Heavy', olderFile('Weight > 100', 1));
    await store('Light', olderFile('Weight < 100', 2));
    host.bridge.sent.length = 0;
  });

  test('switches without removing the colours first, and the later of two quick presses wins', async () => {
    expect(colors()).toEqual([2, GREY, GREY]);
    await press('Heavy');
    expect(colors()).toEqual([GREY, GREY, 1]);
    // One request for the whole switch: the new colours replace the old ones without a separate
    // step in between.
    expect(sent('DataViz.Query.ShowDataViz')).toHaveLength(1);
    const list = widget().gridListView;
    // Light and then Heavy are pressed with no settling between them, so the second press arrives
    // while the first is still under way. Heavy must win, and the count of requests rises from 1
    // to 2, not to 3.
    for (const position of [1, 0]) list.OnItemPressed(list.GetItemView(position, 0)!, position, 0);
    await host.settle(1000);
    expect(colors()).toEqual([GREY, GREY, 1]);
    expect(sent('DataViz.Query.ShowDataViz')).toHaveLength(2);
  });

  test('activates the one that the user finds by its name', async () => {
    await press('Search');
    // Opening the search already takes the colours of the active visualization away.
    expect(colors()).toEqual(PLAIN);
    findViews(SearchPanel, widget())[0].OnSearch('hea');
    await host.settle(1000);
    expect(offers('Light')).toBe(false);
    await press('Heavy');
    // The search in lower case found Heavy and left Light out. Once a hit is activated, the full
    // list is back.
    expect([colors(), offers('Light')]).toEqual([[GREY, GREY, 1], true]);
  });

  test('shares one once, however often the user presses before the list shows it', async () => {
    // Both calls run before the app settles, so the second still sees the item as not shared. It
    // must not undo the first.
    for (const _press of [1, 2]) widget().ShareDataViz(widget().items[0].Header.ObjectId!);
    await host.settle(1000);
    expect(widget().items.map(({ Header }) => Header.IsShared)).toEqual([true, false]);
  });

  test('shares and deletes, and the active one is not applied again when its row moves', async () => {
    await openMenuOf('Light');
    await press('Share');
    expect(widget().items.map(({ Header }) => Header.IsShared)).toEqual([false, true]);
    await openMenuOf('Heavy');
    await press('Delete');
    expect(listed()).toEqual(['Light']);
    // Deleting Heavy moves the active Light from position 1 to 0. A move of the row is no new
    // activation, hence no request to show it.
    expect(sent('DataViz.Query.ShowDataViz')).toEqual([]);
    await openMenuOf('Light');
    expect(offers('Unshare')).toBe(true);
    await press('Delete');
    expect([listed(), colors(), offers(LEGEND)]).toEqual([[], PLAIN, false]);
  });

  test('keeps the active one while another tab changes others, and loses its colours when that tab deletes it', async () => {
    const others = await recordsInAnotherTab(host);
    const [heavy, light] = ['Heavy', 'Light'].map(
      (name) => others.list<{ guid: string; Name: string }>('visualization').find(({ Name }) => Name === name)!.guid,
    );
    await others.delete('visualization', heavy);
    await host.settle(1000);
    // Light stays active and keeps its legend although the list was changed from outside.
    expect([listed(), colors(), offers(LEGEND)]).toEqual([['Light'], [2, GREY, GREY], true]);
    expect(sent('DataViz.Query.ShowDataViz')).toEqual([]);
    await press(LEGEND);
    await others.delete('visualization', light);
    await host.settle(1000);
    // The legend was open when its visualization disappeared, so the popup has to go too, not just
    // the button that opens it.
    expect([listed(), colors(), offers(LEGEND), offers('Hide all')]).toEqual([[], PLAIN, false, false]);
  });

  test('lists them when the model is opened again, and starts in its own colours', async () => {
    // Passing the same source path opens the same model again, so its stored records are found,
    // but none of them is activated by itself.
    view = await showModel(host, undefined, host.engine.source!.srcPath);
    expect([listed(), colors(), offers(LEGEND)]).toEqual([['Heavy', 'Light'], PLAIN, false]);
  });

  test('isolates nothing in the next model, although the former one was isolated', async () => {
    await press(LEGEND, 'Isolate');
    await closePopup();
    host.ui.openStage('open');
    await host.settle(1000);
    view = await showModel(host);
    // The background flag is static on `DataVizUi` and outlives the model. Left at false, it would
    // hide the background of the next one.
    expect(DataVizUi.DisplayBackgroundElements).toBe(true);
  });

  test('keeps the colours, the switches and the selection during a visit to another page', async () => {
    // Isolate hides what no rule matches, and switching off the single rule hides RED as well, so
    // nothing remains visible.
    await press('Model browser', LEGEND, 'Isolate', 'Rule (1)');
    await closePopup();
    view.scene.selection.change('replace', [RED]);
    for (const stage of ['profile', '3dModel']) {
      host.ui.openStage(stage);
      await host.settle(1000);
    }
    // The view is fetched again after the two changes of stage, so that the checks read the one
    // now on screen.
    view = host.viewing.viewports.requireView();
    expect([visible(), view.scene.selection.elements.size]).toEqual([[], 1]);
    // The same two switches are pressed again to turn them back, which shows that the legend kept
    // their state during the visit.
    await press(LEGEND, 'Rule (1)', 'Undo isolate');
    expect(colors()).toEqual([2, GREY, GREY]);
    await closePopup();
  });

  // Both cases damage Heavy, the first item, while Light is active. The failed switch must end
  // with nothing active instead of leaving Light's colours under a wrong tick, and Light must
  // still work afterwards.
  test.each([
    ['file is gone', () => host.models.records.delete('visualization', widget().items[0].Header.ObjectId!)],
    [
      'condition cannot be read',
      () => {
        const guid = widget().items[0].Header.ObjectId;
        return host.models.records.put('visualization', guid!, {
          guid,
          FileData: olderFile('1; DROP TABLE element', 3),
        });
      },
    ],
  ])('unticks a visualization whose %s, and removes the former colours', async (_, damage) => {
    await damage();
    await press('Heavy');
    expect(host.dialogs.topmost).toBeTruthy();
    await press('OK');
    expect([widget().activeDataVizId, colors(), offers(LEGEND)]).toEqual(['', PLAIN, false]);
    await press('Light');
    expect(colors()).toEqual([2, GREY, GREY]);
  });
});

test('alerts when there are no values, and asks before it makes more than 500 rules', async () => {
  // The label is the count itself, so the list at the end tells which offers became
  // visualizations.
  const offer = async (count: number) => {
    const values: DistinctValues = {
      PropertySet: [{ QxClassName: 'Cube', QxSchemaName: 'Test', QxPropertyName: 'Weight' }],
      DistinctValuesSet: [[...Array(count).keys()]],
      QxPrimitiveTypeName: 'int',
      DisplayLabel: `${count}`,
      ClassLabel: 'Cube',
    };
    widget().OnGetDistinctValues(values);
    await host.settle(1000);
  };
  await offer(0);
  await press('OK');
  // The limit itself passes without a question, since the creator compares with `>`. Of the two
  // larger offers, 502 is cancelled and leaves nothing behind, while 501 is confirmed.
  await offer(500);
  await offer(502);
  await press('Cancel');
  await offer(501);
  expect(host.dialogs.topmost?.message).toContain('501');
  await press('OK');
  expect(listed()).toEqual(['500', '501']);
});

test('a scale of numbers gets colours that show its order', async () => {
  // Three adjoining ranges: 0 to 10, 10 to 20 and 20 to 30. Each upper limit is the minimum of the
  // next, which fits conditions that exclude the upper limit.
  const ranges = [0, 10, 20].map((low) => ({ ActualValue: `${low}`, Minimum: low, UpperLimit: low + 10 }));
  widget().OnGetDistinctValues({
    PropertySet: [{ QxClassName: 'Cube', QxSchemaName: 'Test', QxPropertyName: 'Weight' }],
    DistinctValuesSet: [ranges],
    ...{ QxPrimitiveTypeName: 'double', IsScale: true, DisplayLabel: 'Weight', ClassLabel: 'Cube' },
  });
  await host.settle(1000);
  const { Rules } = sent('DataViz.Message.CreateDataViz')[0].data.FileData as DataVizFile;
  // `IsScale` is passed on with the request for colours, and the answer must reach the rules in
  // the order of the ranges.
  expect(Rules!.map(legendColorOf)).toEqual(scaleColors(3));
});

test('a legend by date names the time as the properties do, without a zone', async () => {
  const builder = buildTestModel();
  const checked = builder.property({ group: 'Design', label: 'Checked', type: 'dateTime', unit: '' });
  builder.elements[RED].values!.set(checked, '2025-06-01T14:30:00');
  view = await showModel(host, builder);
  await press('Create a visualization', 'Checked', 'Create Visualization', LEGEND);
  // 14:30 must stay 2:30 PM in whatever zone the test runs. The `\s` allows for the narrow
  // no-break space that some locale data puts before PM.
  expect(visibleTexts(host).find((text) => text.endsWith('(1)'))).toMatch(/^6\/1\/25, 2:30:00\sPM \(1\)$/);
  await closePopup();
});

test('the picker selects the first match of a new search, and Enter creates the visualization', async () => {
  await press('Create a visualization', 'Weight');
  const [picker] = findViews(PropertyPicker);
  picker.OnSearch('E');
  // Weight was selected before the search. The selection moves to the first match, so that Enter
  // acts on what the user sees.
  expect(picker.SelectedProperty()?.DisplayLabel).toBe('(Element Label)');
  picker.OnSearch('e', false, true);
  await host.settle(1000);
  expect(listed()).toEqual(['(Element Label)']);
  // The three cubes have different labels, so each gets a colour of its own.
  expect(new Set(colors()).size).toBe(3);
});

test('another user gets only the shared visualizations, and cannot change them', async () => {
  // Takes two accounts that have accepted the terms and are not suspended.
  const [creator, colleague] = accounts.filter((account) => account.hasAcceptedTerms && !account.isSuspended);
  await signIn(host, creator);
  await store('Shared', olderFile('Weight > 100', 1));
  await openMenuOf('Shared');
  await press('Share');
  // Stored after the shared one and so the active one when the creator leaves. Neither its row nor
  // its colours may reach the colleague.
  await store('Private', olderFile('Weight < 100', 2));

  host.ui.openStage('profile');
  await signIn(host, colleague);
  await host.settle(1000);
  host.ui.openStage('3dModel');
  await host.settle(1000);
  view = host.viewing.viewports.requireView();
  expect([listed(), widget().items[0].AuxData.IsMine, colors()]).toEqual([['Shared'], false, PLAIN]);
  // Calls the widget directly, so the refusal is tested where the deletion is carried out and not
  // just in what the row's menu offers.
  widget().DeleteDataViz(null, widget().items[0].Header.ObjectId!);
  await host.settle(1000);
  expect(host.dialogs.topmost?.message).toBe('It belongs to another user.');
  await press('OK');
  // The host is shared, so without signing out the following test would run as the colleague.
  await host.cloud.session.signOut();
});

test('a change in the legend that the host refuses is undone', async () => {
  await press('Create a visualization', 'Weight', 'Create Visualization', LEGEND);
  host.bridge.sent.length = 0;
  // From here on the host rejects each request to show, after the visualization itself was created
  // normally.
  host.onWork('DataViz.Query.ShowDataViz', () => Promise.reject(new Error('No')));
  // Each press starts from what the model still shows.
  await press('100 kg (1)', 'Isolate', '100 kg (1)', 'Isolate');
  // Flattens each request to the background flag followed by the display flags of the three rules.
  const requests = sent('DataViz.Query.ShowDataViz').map(({ data }) => [
    data.DisplayBackgroundElements,
    ...data.DataViz.PersistedData.Rules.map(({ IsDisplayed }: DataVizRuleDefinition) => IsDisplayed),
  ]);
  const [hidden, isolated] = [
    [true, true, false, true],
    [false, true, true, true],
  ];
  // Had the first refused change stuck, the second request would read false, true, false, true,
  // with the 100 kg rule still off.
  expect(requests).toEqual([hidden, isolated, hidden, isolated]);
  expect([widget().activeDataVizId !== '', colors()]).toEqual([true, distinctColors(3)]);
});
