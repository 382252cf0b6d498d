/*
 * Drives the pickers as a user would, against a running host that holds the sample plant model. A
 * test opens a picker through a rule's link or directly with edit, types and presses, and then
 * checks the values handed to setNewValue or the clashes that the stored rule suppresses. Host and
 * model are shared by all tests, while each test gets its own job, editor and dialog for a new
 * rule. Changes to the host, such as its language, size or answers, must therefore be undone or
 * replaced before the next test. Picker fields are addressed by position, so a new field shifts
 * the numbers.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { RuleRun } from '../../../../host/engine/clash/rules/RuleRun';
import { possibleRelationships } from '../../../../host/engine/clash/rules/relationships';
import { readTestModel } from '../../../../host/engine/model/testModel';
import { buildSample } from '../../../../host/engine/samples/buildSample';
import { PLANTED_CLASHES } from '../../../../host/engine/samples/plant/buildPlant';
import type { NativeView } from '../../../../host/views/NativeView';
import { PyxClientFxUiRichTextBoxView } from '../../../../host/views/text/PyxClientFxUiRichTextBoxView';
import { appUser } from '../../../../test/appUser';
import { startClashes } from '../../../../test/startClashes';
import { host as pageHost } from '../../../pyxclientfx/core/hostFunctions';
import type { View } from '../../../pyxclientfx/views/View';
import { l10n } from '../../core/l10n';
import { ClashDetectionUi } from '../../core/namespaces';
import { JobRulesEditor } from '../editor/JobRulesEditor';
import type { ClassInfo, PropertyInfo } from '../messages';
import { RuleParameterDefinitions } from '../RuleParameterDefinitions';
import { RuleUiHelper } from '../RuleUiHelper';
import type { ParameterType } from '../ruleRecords';
import { allowedOperatorEntries } from './operators/operators';
import { isPickerOpen } from './pickerDialog';

const host = await startClashes();
const model = await readTestModel(buildSample('plant'));
host.engine.open(model);
const user = appUser(host);
const ASK_RELATIONSHIPS = 'ClashDetection.Message.GetPossibleRelationshipPaths';
let editor: JobRulesEditor;
let jobId: number;

const richText = () => user.visibleViews().find((view) => view instanceof PyxClientFxUiRichTextBoxView)!;
/** The touching tolerance and the rule's name come before the open picker's fields. */
const pickerFields = () => user.fields().slice(2);
/**
 * Reads the texts anew on each call, because a choice can add or remove fields.
 */
const fieldTexts = () => pickerFields().map(({ text }) => text);

/** Types into one of the picker's fields. */
async function type(text: string, field = 0): Promise<void> {
  // The field is looked up again for each text and gets the focus before its text is replaced as a
  // whole. Tests that depend on the single keys call the native field's own type method instead.
  const view = pickerFields().at(field)!;
  host.keyboard.moveFocus(view);
  await host.settle();
  view.View_SetText(text);
  await host.settle(1000);
}

/** Steps are names to press, or texts to type into the field at a position. */
type Step = string | [text: string, field?: number];

/**
 * The steps run strictly one after another, since a step may create the field or entry that the
 * next one needs. For example, ['250', 2] types 250 into the third picker field, which must exist
 * by then.
 */
async function perform(...steps: Step[]): Promise<void> {
  for (const step of steps) {
    await (typeof step === 'string' ? user.press(step) : type(...step));
    await host.settle();
  }
}

/**
 * A refusal has two halves: the alert with its message, and a picker that stays open behind it so
 * that the user can correct the input.
 */
async function expectAlertOnApply(message: string): Promise<void> {
  await user.press('Apply');
  expect(host.dialogs.topmost?.message).toBe(message);
  await user.press('OK');
  expect(isPickerOpen()).toBe(true);
}

/** Opens the editor of a stored value, and returns the function that receives the new one. */
async function edit(typeName: keyof typeof RuleParameterDefinitions, value: object = {}) {
  // Skips the links and calls the parameter type's editValue directly, with the open rule dialog
  // as its parent. An empty list of mock calls later means that nothing was stored.
  const setNewValue = vi.fn();
  (RuleParameterDefinitions[typeName] as ParameterType).editValue(value, editor.addRuleDialog!, setNewValue);
  await host.settle(1000);
  return setNewValue;
}

beforeEach(async () => {
  // Registered again before each test, which also replaces the delaying or refusing handlers that
  // the path picker's tests leave behind.
  host.bridge.onWork(ASK_RELATIONSHIPS, ({ schemaName, className }) => ({
    Relationships: possibleRelationships(model, schemaName, className),
  }));
  jobId = await host.clashes.use(({ store }) => store.add('Job', { Name: 'Job' }));
  editor = new JobRulesEditor();
  editor.SetSelectedJob(jobId).Then(() => editor.PresentCentered(null, 160, true));
  await host.settle();
  // Opens the dialog for a new rule. It is the addRuleDialog that edit and selectTemplate use
  // without checking that it exists.
  await user.press('New rule');
});

afterEach(async () => {
  editor.Dismiss();
  // The expression editor's tests put invented classes into this cache, and they must not reach
  // the next test.
  RuleUiHelper.ClearRelatedItemsDisplayCache();
  await host.settle();
});

describe('a rule whose parameters are filled in through its links', () => {
  // Unpacked by position, so the names are right only while PLANTED_CLASHES keeps this order.
  const [column, tray, pole, box] = PLANTED_CLASHES;
  const PAIRS = {
    column,
    tray,
    pole,
    box,
    inLine: ['Pipe 100-UA-901-1', 'Pipe 100-UA-901-2'],
    joined: ['Pipe 100-UA-901-1', 'Flange 100-UA-901-1'],
    drive: ['Pump P-101A', 'Motor MP-101A'],
  };
  // Searches in capitals and without the last character, then presses the full label. 'Light Pole
  // [ProcessPlant]' is typed as 'LIGHT POLE [PROCESSPLANT', so the search has to ignore case and
  // accept an incomplete text.
  const entry = (label: string): Step[] => [[label.toUpperCase().slice(0, -1)], label];
  const plantClass = (label: string) => entry(`${label} [ProcessPlant]`);
  const text = (value: string): Step[] => [[value]];
  const points = ['Axis End Points'];

  // Each row has one list of steps per parameter, in the order of the links in the rule's text. An
  // empty inner list applies the picker as it opens, and an empty outer list means that the rule
  // has no parameter to fill in. The suppressed names must follow the order of PAIRS, because the
  // result is compared as a list.
  const CASES: [definition: string, parameters: Step[][], suppressed: string[]][] = [
    ['ItemTypeSuppressionRule', [plantClass('Light Pole')], ['pole']],
    ['BothItemTypesSuppressionRule', [plantClass('Pipe'), plantClass('Column')], ['column']],
    ['PropertyValueSuppressionRule', [[['pipe'], ['insulated', 1]]], ['tray']],
    [
      'BothPropertyValuesSuppressionRule',
      [
        [['any el'], 'Any Element', ['voltage', 1], 'Voltage (V)', '=', 'Has a Value'],
        [['any element'], ['nominal s', 1], 'Nominal Size (mm)', '=', '>=', ['250', 2]],
      ],
      ['pole'],
    ],
    ['AnyCategory', [text('cable%')], ['tray']],
    ['BothCategories', [text('Steel%'), text('Pipes')], ['column']],
    ['SameCategory', [], ['inLine', 'drive']],
    ['AnyModel', [text('Electrical')], ['tray', 'pole', 'box']],
    ['BothModels', [text('Electrical'), text('Piping')], ['tray', 'pole']],
    ['SameModel', [], ['inLine', 'joined', 'drive']],
    ['RelatedItemsSuppressionRule', [[['pump'], ['dri', 1], 'Drives (reverse)', ['motor', 2]]], ['drive']],
    ['EquipmentAndConnectedPipes', [], []],
    ['ComparePropertyValuesSuppressionRule', [entry('Line Number [Any Element]'), []], ['inLine', 'joined']],
    ['ConnectedByConnectPointsSuppressionRule', [points, text('0.1')], ['joined']],
    ['ConnectPointsAreOnLineSuppressionRule', [points, text('0.001 m')], ['inLine']],
    ['UnaryQxSqlSuppressionRule', [text('SELECT QxInstanceId\nFROM ProcessPlant.JunctionBox')], ['box']],
    ['BinaryQxSqlSuppressionRule', [text('SELECT * FROM pyx.ConnectsTo')], ['joined']],
  ];

  function selectTemplate(definition: string): void {
    const list = editor.addRuleDialog!.templatesScrollView;
    // The list selects by position, so the definition is first translated into its index among the
    // rules shown.
    list.SelectItem(list.rules.findIndex((rule) => rule.definition === definition));
  }

  test.each(CASES)('%s suppresses the right clashes', async (definition, parameters, suppressed) => {
    selectTemplate(definition);
    for (const [index, steps] of parameters.entries()) {
      // The text is read again for every parameter, because applying a value changes the runs. The
      // run at the parameter's index carries the address that opens its picker.
      richText().pressLink(String(richText().runs[index].transforms[0].uri));
      await host.settle(1000);
      await perform(...steps, 'Apply');
      expect(isPickerOpen()).toBe(false);
    }
    // Confirms the dialog for the new rule, after which the rule is read back from the store
    // instead of from the editor.
    await user.press('OK');

    const rules = await host.clashes.use(({ store }) => store.list('Rule', { JobId: jobId }));
    expect(rules).toMatchObject([{ definition }]);
    // Fails on any error that the engine reports about the rule. Passing the message to expect
    // makes it appear in the failure.
    const run = new RuleRun(model, rules, (level, message) => expect(level, message).not.toBe('error'));
    const found = Object.entries(PAIRS).filter(([, labels]) => {
      const [a, b] = labels.map((label) => model.labels.indexOf(label));
      // A pair counts as suppressed in either of two ways: the rule leaves it out altogether, or
      // gives it a status. Labels are turned into element indexes first, since the run works with
      // those.
      return run.ignoresPair(a, b) || run.statusOf(a, b) !== undefined;
    });
    expect(found.map(([name]) => name)).toEqual(suppressed);
  });

  test('the keyboard walks the links and presses them', async () => {
    selectTemplate('ConnectedByConnectPointsSuppressionRule');
    host.keyboard.press('Tab');
    // Together with the Tab above, this makes two Tabs and an Enter. They open the second link,
    // the tolerance, as the label expected below confirms. The host settles before each key so
    // that the focus has moved.
    for (const key of ['Tab', 'Enter']) {
      await host.settle();
      host.keyboard.press(key);
    }
    await host.settle(1000);
    expect(user.names()).toContain(l10n.TEXT_ClashRuleToleranceEditorLabel);
    expect(host.keyboard.focused).toBe(pickerFields()[0]);
    await perform(['1'], 'Apply');
    expect(richText().text).toContain('within 1 m');
  });
});

describe('the list pickers', () => {
  const valve = { schemaName: 'ProcessPlant', className: 'GateValve' };

  test('scroll to the current entry, and keep it selected while a search hides it', async () => {
    const setNewValue = await edit('ClassKey', valve);
    expect(user.names()).toContain('Gate Valve [ProcessPlant]');
    // Both searches hide the current entry, the second by matching nothing at all. Apply must
    // still return the valve.
    await perform(['pump'], ['no such class'], 'Apply');
    expect(setNewValue.mock.calls).toEqual([[valve]]);
  });

  test('a second press clears the selection, which Apply refuses', async () => {
    const setNewValue = await edit('ClassKey', valve);
    // The search only brings the selected entry into view. The press then lands on an entry that
    // is already selected and clears it, so Cancel is the way out without a stored value.
    await perform(['valve'], 'Gate Valve [ProcessPlant]');
    await expectAlertOnApply(l10n.ALERT_ClashRuleInvalidClass);
    await user.press('Cancel');
    expect([setNewValue.mock.calls, isPickerOpen()]).toEqual([[], false]);
  });

  test.each([
    ['ClassKey', 'ALERT_ClashRuleClassLoadingError'],
    ['PropertyKey', 'ALERT_ClashRulePropertyLoadingError'],
  ] as const)('%s opens nothing while the classes are not loaded', async (typeName, alert) => {
    // Emptying the cache puts the editor in the state before the classes have arrived. The alert
    // then takes the place of the picker.
    RuleUiHelper.ClearRelatedItemsDisplayCache();
    await edit(typeName, valve);
    expect([host.dialogs.topmost?.message, isPickerOpen()]).toEqual([l10n[alert], false]);
    await user.press('OK');
  });
});

describe('the operator picker', () => {
  // The stored operator can differ from the one read or pressed: '==' comes back as '=' even
  // without a press, and the entry '<>' is stored as '!='.
  test.each([
    ['!=', [], '!='],
    ['==', [], '='],
    ['=', ['=', '<>'], '!='],
  ])('opened on %j, after pressing %j, stores %j', async (value, presses, expected) => {
    const setNewValue = await edit('Operator', { value });
    await user.press(...presses, 'Apply');
    expect(setNewValue.mock.calls).toEqual([[{ value: expected }]]);
  });

  test('offers the allowed operators in their order, or else all', () => {
    const stored = (allowed?: string[]) => allowedOperatorEntries(allowed).map(({ LogicalValue }) => LogicalValue);
    // Other spellings are mapped in place, unknown ones are dropped and duplicates stay, so four
    // names give three entries. In the next line no name is left, and the whole list of eight is
    // offered instead of an empty one.
    expect(stored(['CONTAINS', '?', '<>', '!='])).toEqual(['LIKE', '!=', '!=']);
    expect(stored(['IS NULL'])).toEqual(['<', '<=', '=', '>=', '>', '!=', 'LIKE', 'LIKE']);
  });
});

describe('the expression editor', () => {
  /** Replaces the model's classes by two of the same label, with a property of one type. */
  function editProperty(PrimitiveType: string, stored: object = {}, Unit?: string) {
    const P: PropertyInfo = { Name: 'P', DisplayLabel: 'P', PrimitiveType, Unit, IsArray: false, IsHidden: false };
    const info = (name: string): ClassInfo => ({
      Name: 'C',
      SchemaName: name,
      DisplayLabel: 'Thing',
      SchemaDisplayLabel: name,
      BaseClassKeys: [],
      Properties: { P },
      RelationshipPath: `${name}:C`,
    });
    const ClassInfoMap = { 'a.C': info('a'), 'b.C': info('b') };
    // 'gone.C' has no entry in the map, so the editor has to cope with a key without class
    // information. The other two classes share the label 'Thing', which is why the field shows
    // 'Thing [b]' with the schema.
    RuleUiHelper.relatedItemsDisplayCache = { ClassKeys: ['a.C', 'gone.C'], RelatedClassKeys: ['b.C'], ClassInfoMap };
    // The stored part is spread last, so a row can add an operator and a value or override the
    // defaults.
    return edit('PropertyExpression', { relationshipPath: 'b:C', propertyName: 'P', ...stored });
  }

  /** A text that is not a value is refused by the property's name. An empty field is only not applied. */
  async function expectRefusal(isExpected: boolean, correction = 'Enter a value'): Promise<void> {
    // With no refusal expected, undefined demands that no message is on top.
    expect(host.dialogs.topmost?.message).toBe(isExpected ? `P: ${correction}` : undefined);
    if (isExpected) await user.press('OK');
  }

  // The texts go into the value field in turn, and one that cannot become a value gives way to
  // what was there: '0x' leaves the int at '0'. An unfinished text such as '1e' or '[1,' stays,
  // because more keys could complete it, but Apply refuses it.
  test.each<[string, string[], string, unknown]>([
    ['double', ['-', '-5'], '-5', -5],
    ['int', ['0', '0x'], '0', 0],
    ['double', ['1', '1e'], '1e', undefined],
    ['double', ['a'], '', undefined],
    ['dateTime', ['Ma', '2024-03-01'], '2024-03-01', '2024-03-01T00:00:00.000Z'],
    ['point2d', ['[1,2]', '[1,'], '[1,', undefined],
    ['binary', ['1'], '', undefined],
  ])('a %s typed as %j shows %j and stores %j', async (typeName, texts, shown, expected) => {
    const setNewValue = await editProperty(typeName);
    for (const text of texts) await type(text, 2);
    expect(fieldTexts()).toEqual(['Thing [b]', 'P', shown]);
    await user.press('Apply');
    expect(setNewValue.mock.calls[0]?.[0].propertyValue).toBe(expected);
    // Nothing stored has two causes: an empty field, which raises no alert, and a text that is not
    // a value, which does.
    await expectRefusal(expected === undefined && shown !== '');
  });

  // Numbers are read by the marks of the language and converted to the property's unit. 20' 6" is
  // 20.5 feet, and 20.5 × 0.3048 gives 6.2484 m; 2500 mm gives 2.5. '2,5' is clear even in
  // English, since a group would need three digits, but '1,500' can be 1500 or 1.5 and is refused
  // with both spellings. '1,50,000' is valid only with Indian grouping.
  test.each<
    [language: string, typed: string, unit: string | undefined, shown: string, value: unknown, correction?: string]
  >([
    ['de', '2,5', undefined, '2,5', 2.5],
    ['de', '3.75', undefined, '3.75', 3.75],
    ['en', '2,5', undefined, '2,5', 2.5],
    ['en', '1,500', undefined, '1,500', undefined, 'Enter 1500 or 1.5'],
    ['de', '1.500 mm', 'm', '1.500 mm', undefined, 'Enter 1500 or 1,5'],
    ['ja', '２．５', undefined, '２．５', 2.5],
    ['de', '2,5 kg', 'kg', '2,5 ', 2.5],
    ['de', '2500 mm', 'm', '2500 mm', 2.5],
    ['en', `20' 6"`, 'm', `20' 6"`, 6.2484],
    ['en', '20 ft 6 in', 'm', '20 ft 6 in', 6.2484],
    ['en', '5 inches', 'm', '5 inches', 0.127],
    ['en', '5 mmm', 'm', '5 mmm', undefined],
    ['en', "5'6", undefined, "5'6", undefined],
    ['fr', '1 234,5', undefined, '1 234,5', 1234.5],
    ['en-IN', '1,50,000', undefined, '1,50,000', 150000],
    ['en', '1,50,000', undefined, '1,50,000', undefined],
    ['en', '2.10.1', undefined, '2.10.1', undefined],
  ])('in the language "%s", %j typed key by key with the unit %s stays %j and stores %j', async (...row) => {
    const [language, typed, unit, shown, expected, correction] = row;
    pageHost.__PYXCLIENTFXJS_LOCALE = language;
    const setNewValue = await editProperty('double', {}, unit);
    // Entered key by key, because every unfinished text on the way has to be accepted too. Keys
    // that do not fit are dropped, as with 'kg', which leaves '2,5 ' in the field.
    pickerFields()[2].type(typed);
    await host.settle();
    expect(fieldTexts()[2]).toBe(shown);
    await user.press('Apply');
    expect(setNewValue.mock.calls[0]?.[0].propertyValue).toBe(expected);
    await expectRefusal(expected === undefined, correction);
    // The language belongs to the shared page host, so it is put back for the tests that follow.
    pageHost.__PYXCLIENTFXJS_LOCALE = undefined;
  });

  // An operator that does not suit the type is replaced, as LIKE is by '=' for an int. Booleans
  // are stored as numbers with the text 'False' beside them, and 'Is Empty' clears both the value
  // and its text.
  test.each<[string, object, Step[], unknown[]]>([
    ['boolean', { operator: '!=', propertyValue: 0 }, [], ['!=', 0, 'False']],
    ['boolean', {}, ['True', 'False'], ['=', 0, 'False']],
    ['int', { operator: 'LIKE', propertyValue: 7 }, [], ['=', 7, '7']],
    ['string', { operator: '=', propertyValue: 'x' }, ['=', 'Is Empty'], ['IS NULL', null, null]],
  ])('a %s stored as %j, after %j, gives %j', async (typeName, stored, steps, expected) => {
    const setNewValue = await editProperty(typeName, stored);
    await perform(...steps, 'Apply');
    // Object.values also fixes the order of the keys: path, property, operator, value and the
    // value's text.
    expect(Object.values(setNewValue.mock.calls[0][0])).toEqual(['b:C', 'P', ...expected]);
  });
});

describe('the path picker', () => {
  // A path is a root of two names followed by steps of five parts: the relationship's schema and
  // class, the direction, and the end class's schema and name. Direction 1 is shown as
  // '(reverse)'.
  const TO_MOTOR = 'ProcessPlant:Pump.pyx:Drives:1:ProcessPlant:Motor';
  const BACK = '.pyx:Drives:0:ProcessPlant:Pump';
  // The fields of TO_MOTOR + BACK: the root, a relationship and an end class for each of the two
  // steps, and an empty relationship for a possible third, so 1 + 2 × 2 + 1 = 6.
  const LOADED = ['Pump', 'Drives (reverse)', 'Motor', 'Drives', 'Pump', ''];

  /** Delays the answers about one class, or refuses them. */
  function answerAbout(name: string, wait: () => Promise<void>): void {
    host.bridge.onWork(ASK_RELATIONSHIPS, async ({ schemaName, className }) => {
      // Only requests about the named class wait. If the wait rejects, the request fails, which is
      // how a test simulates a refusal.
      if (className === name) await wait();
      return { Relationships: possibleRelationships(model, schemaName, className) };
    });
  }

  // The promise's executor runs at once, so release is already the real resolver when the function
  // is returned. Calling that function lets the answers go and waits until the picker has taken
  // them in.
  function holdAnswersAbout(name: string): () => Promise<void> {
    let release = () => {};
    const held = new Promise<void>((resolve) => {
      release = resolve;
    });
    answerAbout(name, () => held);
    return async () => {
      release();
      await host.settle(1000);
    };
  }

  test('pairs each answer with its step, whatever their order', async () => {
    const release = holdAnswersAbout('Pump');
    // Not awaited yet, so that the answer about Motor can arrive while those about Pump, at both
    // ends of the path, are held back.
    const opening = edit('RelationshipPath', { value: TO_MOTOR + BACK });
    await release();
    const setNewValue = await opening;
    expect(fieldTexts()).toEqual(LOADED);
    await user.press('Apply');
    expect(setNewValue.mock.calls).toEqual([[{ value: TO_MOTOR + BACK }]]);
  });

  // A missing relationship ends the path before its step, while a missing end class keeps the
  // relationship and leaves its end empty. In the third row the path has nine parts: two for the
  // root and five for a step leave two over, which are ignored. An unknown root leaves a single
  // empty field.
  test.each([
    [`${TO_MOTOR}.pyx:Gone:0:ProcessPlant:Pump`, ['Pump', 'Drives (reverse)', 'Motor', '']],
    [`ProcessPlant:Pump.pyx:Drives:1:Gone:Gone${BACK}`, ['Pump', 'Drives (reverse)', '']],
    [`${TO_MOTOR}.pyx:Drives`, ['Pump', 'Drives (reverse)', 'Motor', '']],
    [`Gone:Gone${BACK}`, ['']],
  ])('opens %s as far as it is offered', async (value, expected) => {
    await edit('RelationshipPath', { value });
    expect(fieldTexts()).toEqual(expected);
  });

  test('opens with the steps before a refused request', async () => {
    answerAbout('Motor', () => Promise.reject(new Error('busy')));
    await edit('RelationshipPath', { value: TO_MOTOR + BACK });
    // No empty field follows Motor here, unlike in LOADED, because the relationships to offer
    // after it are unknown.
    expect(fieldTexts()).toEqual(LOADED.slice(0, 3));
  });

  test('refuses a path with a gap', async () => {
    await edit('RelationshipPath', { value: `${TO_MOTOR}${BACK}.pyx:Drives:1:ProcessPlant:Motor` });
    // A text that matches no entry clears the choice. Fields 3 and 4 are the relationship and the
    // end class of the middle step, so a complete third step is left behind a gap.
    await perform(['none', 4], ['none', 3]);
    await expectAlertOnApply(l10n.ALERT_ClashRuleInvalidRelationshipPath);
  });

  test('another relationship removes the end class and the later steps', async () => {
    await edit('RelationshipPath', { value: TO_MOTOR + BACK });
    await type('is in model', 1);
    expect(fieldTexts()).toEqual(['Pump', 'Is in model', '']);
    // The new relationship still lacks its end class, and a step that has been begun but not
    // finished makes the path invalid.
    await expectAlertOnApply(l10n.ALERT_ClashRuleInvalidRelationshipPath);
  });

  test('drops the answer for a choice that was replaced', async () => {
    await edit('RelationshipPath');
    const release = holdAnswersAbout('Pump');
    host.keyboard.moveFocus(pickerFields()[0]);
    for (const text of ['pump', 'motor']) {
      pickerFields()[0].View_SetText(text);
      // Advancing the clock lets each text become a choice without waiting for the held answer.
      // Pump's answer therefore arrives after Motor has been chosen, and must not bring back the
      // old step.
      host.advance(1000);
    }
    await release();
    expect(fieldTexts()).toEqual(['Motor', '']);
  });
});

describe('the text editors', () => {
  test('a tolerance that is negative or not a number is replaced by the opening value', async () => {
    const setNewValue = await edit('Tolerance', { value: 2 });
    // '1e999' is too large for a number and becomes Infinity in JavaScript. Zero, applied below,
    // is the smallest tolerance accepted.
    for (const text of ['-1', '', '1e999']) {
      await type(text);
      expect(fieldTexts()).toEqual(['2']);
    }
    await perform(['0'], 'Apply');
    expect(setNewValue.mock.calls).toEqual([[{ value: 0 }]]);
  });

  // Results are in metres, and a number without a unit counts as metres: 1' 6" is 1.5 × 0.3048 =
  // 0.4572.
  test.each([
    ['.5', 0.5],
    ['2.5 m', 2.5],
    ['25 mm', 0.025],
    [`1' 6"`, 0.4572],
    ['5 inches', 0.127],
    ['2 Metres', 2],
    ['1,234.5', 1234.5],
  ])('"%s" typed key by key over a tolerance of 2 gives %d', async (typed, value) => {
    const setNewValue = await edit('Tolerance', { value: 2 });
    const [field] = pickerFields();
    // Selects the single character '2', so that the first key replaces it instead of being added
    // to it.
    field.select(0, 1);
    field.type(typed);
    await user.press('Apply');
    expect(setNewValue.mock.calls).toEqual([[{ value }]]);
  });

  test.each(['5 mmm', '1.5about', '50 c', '12..5'])('the tolerance "%s" is refused', async (typed) => {
    const setNewValue = await edit('Tolerance', { value: 2 });
    const [field] = pickerFields();
    field.select(0, 1);
    field.type(typed);
    await expectAlertOnApply(l10n.ALERT_ClashRuleInvalidToleranceValue);
    // The refused text stays in the field for correction, and the opening value does not return.
    expect([fieldTexts(), setNewValue.mock.calls]).toEqual([[typed], []]);
  });

  test('a tolerance that can mean two things stays as typed, and is refused with what to type', async () => {
    const setNewValue = await edit('Tolerance', { value: 2 });
    const [field] = pickerFields();
    field.select(0, 1);
    field.type('1,500');
    await expectAlertOnApply('Enter 1500 or 1.5');
    expect([fieldTexts(), setNewValue.mock.calls]).toEqual([['1,500'], []]);
    // Continues the text to '1,500,000'. With two groups the comma can only separate thousands, so
    // the doubt is gone.
    field.type(',000');
    await user.press('Apply');
    expect(setNewValue.mock.calls).toEqual([[{ value: 1500000 }]]);
  });

  test('a refused key is forgotten when the field loses the focus', async () => {
    const setNewValue = await edit('Tolerance', { value: 2 });
    const [field] = pickerFields();
    host.keyboard.moveFocus(field);
    // The field does not accept this key. After the focus has left and returned, '1' is added to
    // the opening '2', and 21 shows that nothing of the refused key is left.
    field.type(';');
    host.keyboard.moveFocus(null);
    host.keyboard.moveFocus(field);
    field.type('1');
    await user.press('Apply');
    expect(setNewValue.mock.calls).toEqual([[{ value: 21 }]]);
  });

  test('a pattern can be typed at once, and Enter only ends typing', async () => {
    const setNewValue = await edit('LikeExpression', { value: 'Pipe%' });
    expect(host.keyboard.focused).toBe(pickerFields()[0]);
    await type('Duct%');
    host.keyboard.press('Enter');
    await host.settle();
    expect([setNewValue.mock.calls, isPickerOpen()]).toEqual([[], true]);
    await user.press('Apply');
    expect(setNewValue.mock.calls).toEqual([[{ value: 'Duct%' }]]);
  });

  // The refused text is the stored value itself, so Apply has to check it even when nothing was
  // typed. A statement must also be a query: DELETE is refused like a broken SELECT.
  test.each([
    ['LikeExpression', '', 'ALERT_ClashRuleInvalidLikeExpression'],
    ['QxSql', '', 'ALERT_ClashRuleInvalidQxSQL'],
    ['QxSql', 'SELECT FROM', 'ALERT_ClashRuleInvalidQxSQL'],
    ['QxSql', 'DELETE FROM element', 'ALERT_ClashRuleInvalidQxSQL'],
  ] as const)('the %s %j is refused', async (typeName, value, alert) => {
    await edit(typeName, { value });
    await expectAlertOnApply(l10n[alert]);
  });

  test.each([
    ['Apply', 1],
    ['Cancel', 0],
  ])('after a press on %s during its test, a statement is set %i times', async (second, count) => {
    const setNewValue = await edit('QxSql', { value: 'SELECT 1' });
    const controls = user.controls();
    // Both taps happen without settling in between, so the second falls while the statement is
    // still being tested. The controls are collected beforehand, and the last one of a name is
    // taken because dialogs beneath may have buttons of the same name.
    for (const name of ['Apply', second]) host.input.tap(controls.filter((each) => each.name === name).at(-1)!.view);
    await host.settle(1000);
    expect([setNewValue.mock.calls.length, isPickerOpen()]).toEqual([count, false]);
  });
});

describe('on a phone', () => {
  // Read before any test turns the screen, so that afterEach can restore the original size.
  const { width, height } = host.screen;
  const turnTo = async (newWidth: number, newHeight: number) => {
    host.resize(newWidth, newHeight);
    await host.settle(1000);
  };
  // The whole frame has to lie within the screen, measured in window coordinates because the views
  // sit in different dialogs.
  const isOnScreen = ({ windowPosition: { x, y }, frame }: NativeView) =>
    x >= 0 && y >= 0 && x + frame.width <= host.screen.width && y + frame.height <= host.screen.height;
  afterEach(() => turnTo(width, height));

  test.each([
    ['ClassKey', {}],
    ['QxSql', {}],
    ['PropertyExpression', { relationshipPath: 'ProcessPlant:Pipe', propertyName: 'Tag', operator: '=' }],
    ['RelationshipPath', { value: 'ProcessPlant:Pump' }],
  ] as const)('the editor of a %s and the dialogs beneath it follow a turn', async (typeName, value) => {
    await turnTo(844, 390);
    await edit(typeName, value);
    for (const [newWidth, newHeight] of [
      [390, 900],
      [844, 390],
    ]) {
      await turnTo(newWidth, newHeight);
      // The three dialogs lie on top of each other, and all have to adapt, not just the topmost.
      const dialogs = [editor, editor.addRuleDialog!, ClashDetectionUi.RuleReplacementPickerDialog as View];
      const views = [...dialogs.map((dialog) => host.nativeOf(dialog)), ...user.fields(), richText()];
      // Comparing the frames instead of a count shows in a failure which sizes did not fit.
      expect(views.filter((view) => !isOnScreen(view)).map(({ frame }) => frame)).toEqual([]);
      expect(user.names()).toContain('Apply');
    }
  });

  test('a dialog that was opened in a narrow window gets its own width back in a wide one', async () => {
    await turnTo(390, 844);
    await edit('ClassKey', {});
    await turnTo(360, 780);
    await turnTo(844, 390);
    // The width starts limited by 390 and is limited again by 360. Getting 500 shows that the
    // wanted width is kept and not the last one that fitted.
    expect((ClashDetectionUi.RuleReplacementPickerDialog as View).GetWidth()).toBe(500);
  });

  test('a long description scrolls to its end', async () => {
    editor.addRuleDialog!.ruleTemplateDetailView.SetText('A long statement. '.repeat(200));
    await turnTo(844, 390);
    const text = richText();
    const box = text.parent!;
    const bottomOf = (view: NativeView) => view.windowPosition.y + view.frame.height;
    // Makes sure that the text really overflows its box, since otherwise the scrolling below would
    // prove nothing.
    expect(bottomOf(text)).toBeGreaterThan(bottomOf(box));
    // Scrolls much further than the text is long. The bottoms must then meet to within half a
    // unit, so scrolling stops exactly at the end.
    host.input.wheel({ x: 400, y: bottomOf(box) - 10 }, 0, 5000);
    await host.settle(1000);
    expect(bottomOf(text)).toBeCloseTo(bottomOf(box), 0);
  });
});
