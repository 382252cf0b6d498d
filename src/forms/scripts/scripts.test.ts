/*
 * Tests form scripts at two levels. The condition functions are called directly with small tables
 * of cases, while the actions run on whole forms shown in a simulated host, where the tests look
 * at the controls and at the messages sent. Two tests switch the locale to German, because typed
 * numbers and numbers of a definition are then read differently; they restore it at their end.
 */
import { describe, expect, test, vi } from 'vitest';
import { issueForm, punchItemForm } from '../../../host/assets/forms/issueForms';
import { on, script } from '../../../host/assets/forms/parts';
import { permitForm } from '../../../host/assets/forms/permitForm';
import { startForms } from '../../../test/startForms';
import { tapText } from '../../../test/visibleTexts';
import { untypedMessageType } from '../../pyxclientfx/core/bridge/messageTypes';
import type { TextField } from '../controls/text/TextField';
import type { ElementDefinition } from '../definitions';
import { correctPositioning } from '../layout/placement';
import { conditionsHold, testCondition } from './conditions';

const { host, showForm } = startForms();

describe('conditions', () => {
  // "ten" is a text and "five" a number, so that the cases cover both ways in which a number
  // arrives.
  const data = { ten: '10', five: 5, other: 5, yes: true, name: 'Pump', none: null };

  // "10" is not below "9" as a number, but it is below "9a", which is no number and forces a
  // comparison by character code. Single quotes are stripped, and '5.0' becomes 5 because the
  // field is numeric. Double quotes stay part of the literal, so "other" in them does not name the
  // field. An unknown operator such as "Like" fails.
  test.each([
    ['ten', '<', '9', false],
    ['ten', '<', '9a', true],
    ['ten', '>=', '1e1', true],
    ['five', '=', "'5.0'", true],
    ['five', '=', 'other', true],
    ['five', '<>', '"other"', true],
    ['yes', '=', 'true', true],
    ['none', '=', '', false],
    ['name', 'Contains', "'um'", true],
    ['name', 'NotContains', '', false],
    ['constructor', 'Is Empty', '', true],
    ['name', 'Is Not Empty', '', true],
    ['name', 'Like', 'Pump', false],
  ])('%s %s %s is %s', (field, Operator, Value, outcome) => {
    expect(testCondition({ Operator, Value }, data, field)).toBe(outcome);
  });

  // A passing "or" ends the chain with true, and a failing "and" after the first place ends it
  // with false. So "pass, or pass, and fail" never reaches its last condition, whereas "pass, or
  // fail, and fail" does and fails. A failing first condition only sets the result to false, which
  // a later "or" can still turn.
  test.each([
    ['', true],
    ['pass', true],
    ['fail', false],
    ['pass, and fail', false],
    ['fail, and pass', false],
    ['fail, or pass', true],
    ['pass, or fail', true],
    ['fail, or fail', false],
    ['pass, or fail, and fail', false],
    ['pass, or pass, and fail', true],
    ['fail, and pass, or pass', true],
    ['pass, and fail, or pass', false],
    ['or pass, and fail', true],
  ])('the chain "%s" is %s', (chain, outcome) => {
    // Reversing puts the outcome first: "or pass" becomes "pass", "or". A clause of one word
    // leaves the joiner undefined, which counts as "and".
    const words = chain ? chain.split(', ').map((clause) => clause.split(' ').reverse()) : [];
    const conditions = words.map(([Value, Conditional]) => ({ Value, Conditional }));
    expect(conditionsHold(conditions, ({ Value }) => Value === 'pass')).toBe(outcome);
  });
});

describe('actions', () => {
  test('events of controls run their scripts on the current data', async () => {
    const { builder, form } = await showForm(permitForm);
    expect(builder.GetElement('HotWorkNote')?.IsVisible()).toBe(false);
    host.input.tap(host.nativeOf(builder.GetElement('IsHotWork')!));
    tapText(host, 'Fill in a routine job');
    await host.settle();
    expect(builder.GetElement('HotWorkNote')?.IsVisible()).toBe(true);
    expect(form.data).toMatchObject({ IsHotWork: true, Subject: 'Routine maintenance', Workers: 2 });
  });

  // The check box sends 1 for "true". "Z" selects nothing in the list, so no message goes out.
  // "Subject" names a field of the data, so its value "Pump" is sent and not the word itself.
  test.each([
    ['Closed', 'true', [1]],
    ['Category', 'A', ['A']],
    ['Category', 'Z', []],
    ['Description', 'Subject', ['Pump']],
  ])('setting %s to %s sends %j and runs no change script', async (TargetControlId, Expression, values) => {
    const { builder } = await showForm(punchItemForm, { Subject: 'Pump' });
    // Drops what showing the form has sent, so that only the script's messages are compared.
    host.sent.length = 0;
    builder.ExecuteScript(script([], { ActionType: 'ChangeValue', TargetControlId, Expression }));
    await host.settle(10);
    expect(host.sent.filter(({ type }) => type === 'DataChanged').map(({ data }) => data.Value)).toEqual(values);
    expect(host.dialogs.topmost).toBeUndefined();
  });

  // "none" has no text box, and in "Sum(a, b)" the blank belongs to the second id, so only -5 is
  // counted. "Product" has no ids and gives the empty product 1. "constructor" is not an own
  // member of the function table, which gives 0. The decimal cases check rounding: 0.1 + 0.2 must
  // show 0.3.
  test.each([
    ['Sum(a,b,empty,word,huge,none)', '-7'],
    ['Sum(a, b)', '-5'],
    ['Average(a,b,empty)', '-3.5'],
    ['Product(a,b)', '10'],
    ['Max(a,b)', '-2'],
    ['Min(word)', '0'],
    ['Product', '1'],
    ['constructor(a)', '0'],
    ['Sum(tenth,fifth)', '0.3'],
    ['Sum(long)', '123456789012345'],
    ['Sum(cents)', '1234567890123.45'],
    ['Sum(budget,fifth)', '85229968469.21'],
    ['Sum(cost,refund)', '0.05'],
    ['Average(tenth,fifth)', '0.15'],
  ])('%s is %s', async (Expression, result) => {
    const words = { empty: '', word: '0x10', huge: '1e999' };
    const decimals = { tenth: '0.1', fifth: '0.2', budget: '85229968469.01', cost: '1250.75', refund: '-1250.7' };
    const longNumbers = { long: '123456789012345', cents: '1234567890123.45' };
    const texts = { a: '-5', b: '-2', ...words, ...decimals, ...longNumbers, result: '' };
    // Builds a form with one text box per entry, whose id is the entry's key.
    const { builder } = await showForm({
      Form: { Controls: Object.keys(texts).map((ElementId) => ({ TextBox: { ElementId } })) },
    });
    const box = (id: string) => builder.GetElement(id) as TextField;
    for (const [id, text] of Object.entries(texts)) box(id).SetText(text);
    builder.ExecuteMathAction({ TargetControlId: 'result', Expression });
    expect(box('result').GetText()).toBe(result);
  });

  test('in German, numbers of the definition have a point, and what is typed has a comma', async () => {
    vi.stubGlobal('__PYXCLIENTFXJS_LOCALE', 'de');
    const { builder } = await showForm(punchItemForm, { LabourCost: 2.125 });
    const box = (id: string) => builder.GetElement(id) as TextField;
    const texts = () => ['LabourCost', 'MaterialCost', 'TotalCost'].map((id) => box(id).GetText());
    const setMaterial = { ActionType: 'ChangeValue', TargetControlId: 'MaterialCost', Expression: '1.125' };
    const sum = { ActionType: 'Math', TargetControlId: 'TotalCost', Expression: 'Sum(LabourCost,MaterialCost)' };
    // Both actions belong to one script, so the sum must already see the amount that the first one
    // sets: 2.125 + 1.125 = 3.25.
    builder.ExecuteScript(script([], setMaterial, sum));
    expect(texts()).toEqual(['2,125', '1,125', '3,25']);
    // This can mean two numbers, so it counts as none.
    box('MaterialCost').SetText('1.500');
    builder.ExecuteScript(script([], sum));
    expect(texts()[2]).toBe('2,125');
    // The locale is still German here, yet a width in a definition is read with a decimal point.
    const definition: ElementDefinition = { Width: '33.333' };
    correctPositioning(definition);
    expect(definition.Width).toBe(33.333);
    vi.unstubAllGlobals();
  });

  test('no condition compares a typed number that can mean two things, but one that the host sent is clear', async () => {
    vi.stubGlobal('__PYXCLIENTFXJS_LOCALE', 'de');
    const { builder } = await showForm(punchItemForm, { LabourCost: '1.500' });
    const box = (id: string) => builder.GetElement(id) as TextField;
    const compare = (Operator: string) => {
      const condition = { Property: 'LabourCost', Operator, Value: '2' };
      // Clears the mark of the previous run. Otherwise a condition that fails would still seem to
      // have passed.
      box('Subject').SetText('');
      const action = { ActionType: 'ChangeValue', TargetControlId: 'Subject', Expression: 'passed' };
      builder.ExecuteScript(script([condition], action));
      return box('Subject').GetText() === 'passed';
    };
    // The host's "1.500" is read with a decimal point as 1.5, which is below 2.
    expect(['<', '>'].map(compare)).toEqual([true, false]);
    // Typed in German, "1.500" may be 1.5 or 1500, so neither order holds. "1,500" can only be
    // 1.5, and "1.500,0" only 1500.
    for (const [typed, ...outcomes] of [
      ['1.500', false, false],
      ['1,500', true, false],
      ['1.500,0', false, true],
    ] as const) {
      box('LabourCost').SetText(typed);
      // Conditions read the form data and not the box, so the typed text has to be submitted
      // first.
      box('LabourCost').SubmitChanges();
      expect(['<', '>'].map(compare), typed).toEqual(outcomes);
    }
    await host.settle();
    vi.unstubAllGlobals();
  });

  test('style actions restyle a control if a condition on a class-qualified field holds', async () => {
    const { builder } = await showForm(issueForm, { Subject: 'Pump' });
    // "3px" sets the width 3, and the sides 0 clear the mask but keep that width. "Visible=2" and
    // "FontSize=big" must change nothing.
    const expressions = ['BorderWidth=3px', 'BorderSide=0', 'FontColor=0x112233ff', 'Visible=2', 'FontSize=big'];
    const actions = expressions.map((Expression) => ({
      ActionType: 'FormatControl',
      TargetControlId: 'Area',
      Expression,
    }));
    builder.ExecuteScript(script([{ Property: 'Site:Issue.Subject', Operator: '=', Value: 'Pump' }], ...actions));
    const area = builder.GetElement('Area') as TextField;
    expect([area.GetBorderWidth(), area.m_borderWidthMask, area.GetTextColor()]).toEqual([3, 0, 0x112233ff]);
    expect([area.IsVisible(), area.GetTextSize()]).toEqual([true, 16]);
  });

  test('a load script that shows its own panel runs once', async () => {
    host.bridge.acknowledge([untypedMessageType('Form.Opened')]);
    // The message follows the "Show" action, so each further run of the script would send it once
    // more.
    const load = script(
      [],
      { ActionType: 'Style', TargetControlId: 'root', Expression: 'Show' },
      { ActionType: 'RunClientAction', Expression: 'Form.Opened' },
    );
    const { builder } = await showForm({ Form: { Controls: { Panel: { ElementId: 'root', ...on('Load', load) } } } });
    builder.ReturnFormData({});
    expect(host.sent.filter(({ type }) => type === 'Form.Opened')).toMatchObject([{ data: {} }]);
  });
});
