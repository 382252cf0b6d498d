/*
 * Calls operations that the bundle publishes on the global object and checks what they return or
 * change. `published` looks up a name, `answer` waits for a framework promise, and `control`
 * fetches a widget from the current frontstage. One host is started before the tests; the model is
 * shown anew and the list of sent messages emptied before each of them.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import type { DataVizWidget } from '../../src/app/colorcoding/widget/DataVizWidget';
import type { StandardValue } from '../../src/app/search/query/records';
import type { JobRulesEditor } from '../../src/clashdetection/rules/editor/JobRulesEditor';
import type { ClassPicker } from '../../src/clashdetection/rules/pickers/lists/ClassPicker';
import type { PropertyNamePicker } from '../../src/clashdetection/rules/pickers/lists/PropertyNamePicker';
import type { PropertyPicker } from '../../src/clashdetection/rules/pickers/lists/PropertyPicker';
import type { RuleUiHelper } from '../../src/clashdetection/rules/RuleUiHelper';
import { getManager } from '../../src/pyxclientfx/configurableui/getManager';
import type { FrontstageImpl } from '../../src/pyxclientfx/configurableui/stages/FrontstageImpl';
import type { TabLayoutControllers } from '../../src/pyxclientfx/configurableui/widgets/tabs/TabLayoutControllers';
import type { KeyEvent } from '../../src/pyxclientfx/core/input/KeyEvent';
import type { Promise as FrameworkPromise } from '../../src/pyxclientfx/core/Promise';
import { screenContainer, uiContext } from '../../src/yarrowui/core/uiContext';
import { appUser } from '../appUser';
import { showModel } from '../features/showModel';
import { type AppHost, runApp } from '../startApp';

let host: AppHost;
let user: ReturnType<typeof appUser>;

/** Finds a published name as scripts outside the bundle do. */
function published<T>(path: string): T {
  // Walks from the global object one name at a time: `ClashDetectionUi.ClassPicker` gives first
  // `ClashDetectionUi`, then its `ClassPicker`. A missing name on the way throws, while a missing
  // last one gives undefined.
  return path.split('.').reduce<unknown>((scope, name) => Reflect.get(scope as object, name), globalThis) as T;
}

async function answer<T>(reply: FrameworkPromise<T>): Promise<T> {
  // The host has to move on first, since the reply may depend on work that is done while it
  // settles. A rejection is passed on to the caller.
  await host.settle(1000);
  return reply;
}

/**
 * A function, not a constant, because there is no host yet when the module is read, and the
 * frontstage is looked up afresh at each use.
 */
const stage = () => getManager().Frontstage() as FrontstageImpl;
const control = <T>(id: string) => stage().GetControl(id) as T;
const labels = (entries: { DisplayLabel: string }[]) => entries.map(({ DisplayLabel }) => DisplayLabel);

beforeAll(async () => {
  host = await runApp({ width: 1200, height: 900 });
  user = appUser(host);
});

beforeEach(async () => {
  await showModel(host);
  // Empties the same array instead of replacing it, so the host goes on adding to the list that
  // the tests read.
  host.sent.length = 0;
});

// Nothing in the app itself calls these operations, but scripts outside the bundle may.
it.each<[string, () => unknown, unknown]>([
  [
    "the corners of a widget's tabs",
    () => {
      const path = 'vantrel.pyxclientfx.ui.configurableui.TabLayoutControllers';
      const { Right } = published<typeof TabLayoutControllers>(path);
      // Each corner is one bit, and each side joins two: start is 1 | 2 = 3, end 4 | 8 = 12, inner
      // 1 | 4 = 5 and outer 2 | 8 = 10.
      return [Right.GetStartCorners(), Right.GetEndCorners(), Right.GetInnerCorners(), Right.GetOuterCorners()];
    },
    [1 | 2, 4 | 8, 1 | 4, 2 | 8],
  ],
  [
    'a layout of the zones',
    () => {
      const zones = stage().GetZones()!;
      const layout = vi.spyOn(zones, 'UpdateLayout');
      // Array items are evaluated from left to right, so the count is read after the call and
      // includes its one layout.
      return [zones._OnZoneMerged(), layout.mock.calls.length];
    },
    [false, 1],
  ],
  [
    'which octants of the hub are marked',
    () => {
      const hub = stage().GetHubControl()!;
      const marks = () => [hub.HasFocusedOctant(), hub.HasHoveredOctant()];
      // Opens in the middle of the window of 1200 x 900. The marks are read three times, to show
      // that Tab sets the focus mark and closing clears it.
      hub.Open(600, 450);
      const before = marks();
      hub.OnKeyDown({ Code: uiContext().Keyboard.KeyCodes.Tab } as KeyEvent);
      const focused = marks();
      hub.Close();
      return [before, focused, marks()];
    },
    [
      [false, false],
      [true, false],
      [false, false],
    ],
  ],
  [
    "the link of a rule's parameter",
    () => published<typeof RuleUiHelper>('RuleUiHelper')._CreateLinkToSendJson(null, 'any'),
    '<a href="pyxclientfx://sendjson?data=null">any</a>',
  ],
])('returns %s', (_, call, expected) => {
  // The table holds functions because it is built before the host exists. They run here, after the
  // setup.
  expect(call()).toEqual(expected);
});

it("checks a clash job's rules, and reads and writes its tolerances", async () => {
  // The definitions have to be read before a rule is validated, as the validation tells a known
  // definition from an unknown one.
  await answer(published<typeof RuleUiHelper>('RuleUiHelper').ReadRuleDefinitions());
  const editor = new (published<typeof JobRulesEditor>('ClashDetectionUi.JobRulesEditor'))();
  const parameters = { first: { value: 'Piping' } };
  const areValid = ['AnyModel', 'Unknown'].map((definition) =>
    editor.ValidateRuleParameters({ definition, parameters }),
  );
  expect(areValid).toEqual([true, false]);
  // The parsed value goes straight into the formatting: 25 mm comes back as 0.025 with the unit m.
  // A negative text is rejected with a plain string as the reason, not an error object.
  const { value } = await answer(editor._ParseTolerance('25 mm'));
  expect(await answer(editor._FormatTolerance(value))).toMatchObject({ value: '0.025', unitLabel: 'm' });
  await expect(answer(editor._ParseTolerance('-1'))).rejects.toBe('negativeValue');
});

it('filters what the pickers of rule parameters offer', async () => {
  const helper = published<typeof RuleUiHelper>('ClashDetectionUi.RuleUiHelper');
  // Fills the cache whose class map the name picker gets below.
  await answer(helper.SetupRelatedItemsDisplayCache());
  const screen = screenContainer();
  const classes = new (published<typeof ClassPicker>('ClashDetectionUi.ClassPicker'))(screen);
  const properties = new (published<typeof PropertyPicker>('ClashDetectionUi.PropertyPicker'))(screen);
  const names = new (published<typeof PropertyNamePicker>('ClashDetectionUi.PropertyNamePicker'))(screen, 'Name');
  // The name picker learns from this call which classes it may offer properties of, so it comes
  // before the filtering.
  names.EditValue({ value: '' }, undefined, Object.values(helper.relatedItemsDisplayCache!.ClassInfoMap));
  // The filter ignores case and accepts part of a word, so `cub` finds `Cube`. For `weig`, the
  // property picker lists the weight once per class, while the name picker lists it once.
  expect(labels(classes.GetFilteredClassInfos('cub'))).toEqual(['Cube [Test]']);
  expect(labels(properties.GetFilteredRelatedProperties('weig'))).toEqual([
    'Weight (kg) [Any Element]',
    'Weight (kg) [Cube]',
  ]);
  expect(labels(names.GetFilteredProperties('weig'))).toEqual(['Weight (kg)']);
  await host.settle(1000);
  // One Cancel for each of the three pickers, so that none stays open for the next test.
  await user.press('Cancel', 'Cancel', 'Cancel');
});

it('colours the model by the values of a property', async () => {
  const widget = control<DataVizWidget>('DataVizWidget');
  const names = { QxSchemaName: 'Test', QxClassName: 'Cube', QxPropertyName: 'Weight' };
  widget.CreateUserDataViz({
    PropertySet: [names],
    DistinctValuesSet: [[100, 97]],
    QxPrimitiveTypeName: 'int',
    DisplayLabel: 'Weight [Cube]',
    ClassLabel: 'Cube',
  });
  // The items are read after the host has settled, when the new visualization is in the list.
  await host.settle(1000);
  expect(widget.items.map(({ Header }) => [Header.Name, Header.Category])).toEqual([['Weight', 'Cube']]);
  const standardValues = [{ Value: 1, DisplayLabel: 'One' }] as StandardValue[];
  // The number 1 and the text `1` count as the same value and give `One`. A value without an
  // entry, such as `2`, is its own label.
  expect(['1', '2'].map((value) => widget.GetLabelForStandardValue(standardValues, value))).toEqual(['One', '2']);
});
