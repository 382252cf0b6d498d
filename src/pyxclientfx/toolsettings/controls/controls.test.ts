/*
 * Drives the property controls through a simulated host and checks what they show against what
 * they send. Inputs are edited through their native fields and buttons by gestures, while host
 * values go in through `SetInternalValue`. All tests share one host and one root view, so both are
 * emptied before each test. The helpers read the message log anew at each call, so an expectation
 * covers everything sent since the test began.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import type { PortableUiEditTextView } from '../../../../host/views/text/PortableUiEditTextView';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { visibleTexts } from '../../../../test/visibleTexts';
import { host as hostFunctions } from '../../core/hostFunctions';
import { readTypedNumber } from '../../core/typed/readTypedNumber';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { ColorScheme } from '../../theming/ColorScheme';
import { PlatformColors } from '../../theming/PlatformColors';
import type { View } from '../../views/View';
import { GetJsonPrimitiveValue } from '../propertyBinding';
import { QxIntPicker } from './pickers';
import { QxCheckBoxControl } from './QxCheckBoxControl';
import { QxDoubleInputView } from './QxDoubleInputView';
import type { QxButtonArguments } from './QxIconButton';
import { QxIntInputView } from './QxIntInputView';
import { QxLockableToggleButton } from './QxLockableToggleButton';
import { QxRadioButton } from './QxRadioButton';
import { QxStringInput } from './QxStringInput';
import { QxToggleButton } from './QxToggleButton';

const VALUE_CHANGE = 'PyxClientFxTools.Messages.OnValueChange';
const OUTPUT_MESSAGE = 'ClientNotificationsManager.Messages.OutputMessage';

const host = startFramework();
host.bridge.hold(OUTPUT_MESSAGE);
const sent = (type: string) => host.sent.filter((message) => message.type === type).map(({ data }) => data);
const values = () => sent(VALUE_CHANGE).map(({ propertyValue }) => propertyValue);
const add = <T extends View>(view: T) => rootView().AddView(view)!;

function replaceText(view: View, text: string): void {
  const field = host.nativeOf<PortableUiEditTextView>(view);
  // With the whole text selected, the insertion replaces it in one go, unlike the key-by-key
  // typing of `host.type`.
  field.select(0, field.text.length);
  field.insert(text);
}

beforeEach(() => {
  rootView().RemoveAllViews();
  host.run();
  // Empties the log last, so that messages caused by removing the old views do not count in the
  // next test. The array itself stays the same.
  host.sent.length = 0;
});

describe('number inputs', () => {
  test("showing or leaving a rounded value does not round the tool's value", () => {
    const input = add(new QxDoubleInputView('S', 'length'));
    input.SetInternalValue(0.00001);
    input._OnBlur();
    // The number of reports does not matter here, just that none carries the rounded 0; the set
    // folds repeats together.
    expect([input.GetText(), new Set(values())]).toEqual(['0.0000', new Set([0.00001])]);
    // "0" is not the text that the editor wrote, so it is parsed as an edit, and now 0 is sent.
    replaceText(input, '0');
    expect(values().at(-1)).toBe(0);
  });

  test('a rejected text is undone and reported, and the next keystroke counts', async () => {
    const input = add(new QxDoubleInputView('S', 'length'));
    const border = input.GetBorderColor();
    replaceText(input, '12.5');
    replaceText(input, '12.5x');
    // The message is sent after its text has been looked up asynchronously.
    await host.settle();
    expect([input.GetText(), input.GetBorderColor()]).toEqual(['12.5000', PlatformColors.Alert.Base]);
    expect(sent(OUTPUT_MESSAGE)).toMatchObject([{ briefMsg: 'length : Only numbers are allowed' }]);
    replaceText(input, '3');
    // 12.5 is there once: putting it back after "12.5x" counts as an undo and is not sent again.
    // The accepted 3 brings the normal border back.
    expect([values(), input.GetBorderColor()]).toEqual([[12.5, 3], border]);
  });

  test('a decimal comma is read and shown where the language has one', () => {
    hostFunctions.__PYXCLIENTFXJS_LOCALE = 'de';
    const input = add(new QxDoubleInputView('S', 'length'));
    replaceText(input, '12,5');
    replaceText(input, '12,5 kg');
    // Reset before the expectation, so that a failure there does not leave the German locale to
    // later tests.
    hostFunctions.__PYXCLIENTFXJS_LOCALE = undefined;
    expect([values(), input.GetText()]).toEqual([[12.5], '12,5000']);
  });

  // A refused key must not spoil the ones after it: the second point of "12..5" is undone, and the
  // 5 then lands behind the first one. Texts that stay ambiguous or malformed, such as "1,234",
  // end at the former 7.
  test.each([
    ['.5', 0.5],
    ['-.5', -0.5],
    ['12,5', 12.5],
    ['12..5', 12.5],
    ['1,234.5', 1234.5],
    ['1,234', 7],
    ["5'6", 7],
    ['1 234..5', 1234.5],
    ['1,,500', 7],
    ['--5', 7],
    ['1,234x5', 7],
  ])('"%s" typed key by key over 7 sends %d at last', (typed, expected) => {
    const input = add(new QxDoubleInputView('S', 'length'));
    input.SetInternalValue(7);
    // Selects the shown "7.0000", so that the first key replaces it.
    input.SetTextSelectionIndices(0, input.GetText().length);
    host.type(input, typed);
    // Leaving the input ends the entry, which is when an unclear text gives way to the former
    // value.
    input._OnBlur();
    expect([values().at(-1), readTypedNumber(input.GetText())]).toEqual([expected, expected]);
  });

  test('while a number can mean two things, the tool has its former value', async () => {
    const input = add(new QxDoubleInputView('S', 'length'));
    replaceText(input, '5');
    // Ends the entry and so makes 5 the value to fall back on.
    input._OnReturnKeyPress();
    for (const text of ['1', '1,23', '1,234']) replaceText(input, text);
    // "1,234" stays in the field while 5 is sent in its place, as it may mean 1234 or 1.234.
    expect([input.GetText(), values().slice(-3)]).toEqual(['1,234', [1, 1.23, 5]]);
    // Ending the entry while it is still unclear restores the 5 and names both readings in the
    // message.
    input._OnReturnKeyPress();
    await host.settle();
    expect([input.GetText(), values().at(-1)]).toEqual(['5.0000', 5]);
    expect(sent(OUTPUT_MESSAGE)).toMatchObject([{ briefMsg: 'length : Enter 1234 or 1.234' }]);
  });

  // "-" holds no number and sends null, so the refused "x" brings back an empty text. A new
  // integer input falls back on 0 without sending it. "7.9" sends 7, which also replaces
  // 2147483648, one more than a signed 32-bit integer can hold.
  test.each([
    [QxDoubleInputView, ['-', 'x'], '', [null]],
    [QxIntInputView, ['x'], '0', []],
    [QxIntInputView, ['7.9', '2147483648'], '7', [7]],
  ])('%o after %j shows "%s" and has sent %j', (Input, typed, shown, expected) => {
    const input = add(new Input('S', 'n'));
    for (const text of typed) replaceText(input, text);
    expect([input.GetText(), values()]).toEqual([shown, expected]);
  });

  // The first two are no numbers by type; NaN and 2 ** 31 are, but their texts fail the integer
  // check. A refusal sends nothing.
  test.each([null, 'many', Number.NaN, 2 ** 31])('an integer input refuses %s from the host', (value) => {
    expect([add(new QxIntInputView('S', 'n')).SetInternalValue(value), values()]).toEqual([false, []]);
  });
});

test('a check box and a text input echo what the host sets, except null', () => {
  const [box, input] = [add(new QxCheckBoxControl('S', 'on')), add(new QxStringInput('S', 'name'))];
  for (const value of [0, null, 'yes']) box.SetInternalValue(value);
  for (const value of ['a', null]) input.SetInternalValue(value);
  replaceText(input, '');
  // 0 and "yes" arrive as booleans, and the nulls leave no trace. The last "" comes from the
  // user's edit: an empty text is a value like any other.
  expect(values()).toEqual([false, true, 'a', '']);
});

test('a picker keeps a value until its list arrives, and replaces an unknown one by the first entry', () => {
  const picker = add(new QxIntPicker('S', 'size'));
  const entries = [1, 2].map((value) => ({ label: `Size ${value}`, value }));
  // The text "2" must find the number 2, since values are compared loosely.
  picker.SetInternalValue('2');
  expect(values()).toEqual([]);
  picker.LoadPickListValues(entries);
  expect(visibleTexts(host, picker)).toEqual(['Size 2']);
  // No entry has the value 9, and index 2 is past the end of two entries, so each call selects the
  // first entry and sends 1.
  picker.SetInternalValue(9);
  picker.SetActivePickListIndex(2);
  // The waiting selection was used up by the first list, so this load selects nothing and sends
  // nothing.
  picker.LoadPickListValues(entries);
  picker.SetEnableState(false);
  host.input.tap(host.nativeOf(picker));
  expect([values(), visibleTexts(host), picker.IsOpen()]).toEqual([[2, 1, 1], [], false]);
});

describe('buttons', () => {
  // The buttons send under the message type given here, so `sent(VALUE_CHANGE)` finds their
  // reports.
  const args: QxButtonArguments = ['S', 'on', new PlatformResourcePath('pin.png'), 24, VALUE_CHANGE];
  const [radio, lockable] = [{ buttonType: 'QxRadioButton' }, { buttonType: 'QxLockableToggleButton' }];

  // A long press flips a radio button but not a lockable one, which just asks for the lock and
  // still reports false.
  test.each([
    [QxToggleButton, 'tap', { propertyValue: true }],
    [QxRadioButton, 'tap', { ...radio, propertyValue: true, allowMultiSelect: false }],
    [QxRadioButton, 'longPress', { ...radio, propertyValue: true, allowMultiSelect: true }],
    [QxLockableToggleButton, 'tap', { ...lockable, propertyValue: true, locked: false }],
    [QxLockableToggleButton, 'longPress', { ...lockable, propertyValue: false, locked: true }],
  ] as const)('%o reports a %s', (ButtonClass, gesture, data) => {
    const button = add(new ButtonClass(...args));
    host.input[gesture](host.nativeOf(button));
    // Expects exactly one message, so a long press must not count as a press too. `toEqual` treats
    // the undefined `buttonType` of a plain toggle as absent.
    expect(sent(VALUE_CHANGE)).toEqual([{ instanceName: 'S', propertyName: 'on', ...data }]);
    expect(button.IsActive()).toBe(data.propertyValue);
  });

  test('values from the host show, also on a focused button, and are not echoed', () => {
    const [lock, choice] = [add(new QxLockableToggleButton(...args)), add(new QxRadioButton(...args))];
    const { ActionButtonLockedSnapsBackground, ActionButtonActiveStateIconColor } = ColorScheme.Current;
    expect(
      [true, { Value: true }, { Locked: true, Value: false }].map((value) => lock.SetInternalValue(value)),
    ).toEqual([false, false, true]);
    // Focus comes first, so that the value has to show while the button is in its focused state.
    choice.OnFocusChanged(true);
    choice.SetInternalValue(1);
    expect([lock.GetBackgroundColor(), lock.IsActive(), values()]).toEqual([
      ActionButtonLockedSnapsBackground,
      false,
      [],
    ]);
    expect(choice.m_activeButtonStripe.GetBackgroundColor()).toBe(ActionButtonActiveStateIconColor);
  });

  test('a locked toggle shows whether it is on', () => {
    const lock = add(new QxLockableToggleButton(...args));
    const colors = [false, true].map((Value) => {
      lock.SetInternalValue({ Locked: true, Value });
      return lock.GetIconView()!.GetColor();
    });
    expect(colors[0]).not.toBe(colors[1]);
  });
});

test('a dotted path yields null for a missing or falsy member', () => {
  const instance = { size: { unit: 'm', count: 0 }, name: 'pipe' };
  const paths = ['size.unit', 'size.count', 'name.length', 'colour.red'];
  // `count` is 0 and gives null just like the missing `colour`. Strings are not entered, so
  // `name.length` gives null instead of 4.
  expect(paths.map((path) => GetJsonPrimitiveValue(instance, path))).toEqual(['m', null, null, null]);
});
