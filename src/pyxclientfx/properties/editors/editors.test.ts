/*
 * Drives the property editors as a user would, by typing, tapping and dragging on a simulated
 * host, and compares what they commit, show and report. An `EditorStand` holds the editor under
 * test and collects its commits, while refusals arrive as messages over the host's bridge. All
 * tests share one host, so the order of the first test matters and the messages are emptied before
 * each test. Messages and converted words arrive later, which is why tests that depend on them let
 * the host settle first.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import type { PortableUiDatePickerView } from '../../../../host/views/controls/PortableUiDatePickerView';
import { findViews, rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { tapText, visibleTexts } from '../../../../test/visibleTexts';
import { EditorStand, leaveField, retype } from '../../../../test/widgets/propertyEditors';
import { CheckBoxControl } from '../../controls/CheckBoxControl';
import { DropDownControl } from '../../controls/dropdown/DropDownControl';
import { DatePickerControl } from '../../controls/native/DatePickerControl';
import { SliderControl } from '../../controls/native/SliderControl';
import { host as hostFunctions } from '../../core/hostFunctions';
import { PopupContainerView } from '../../popups/PopupContainerView';
import { TextInputView } from '../../text/TextInputView';
import { PlatformColors } from '../../theming/PlatformColors';
import { storeCommittedValue } from '../committedValues';
import { QxPropertyRecord } from '../grid/qx/QxPropertyRecord';
import type { PropertyRecord } from '../PropertyRecord';
import { TypeEditorControl } from '../TypeEditorControl';
import { PropertyEditorManager } from './PropertyEditorManager';
import { FixedInputWithPopupButton } from './popups/FixedInputWithPopupButton';
import { getIntervalValues, limitButtonCount } from './sliders/intervalButtons';

const host = startFramework();
/**
 * Each value equals its index, so "Closed" is 0 and "Open" is 2.
 */
const Choices = ['Closed', 'Throttled', 'Open'].map((Label, Value) => ({ Label, Value }));
let messages: string[];

host.bridge.onWork('ClientNotificationsManager.Messages.OutputMessage', ({ briefMsg }) => {
  // This reads the variable at each message, so it fills the current test's list although the hook
  // replaces the array.
  messages.push(briefMsg);
});

beforeEach(() => {
  messages = [];
});

/**
 * Looks the field up at each call, because editors and lists come and go during a test. While a
 * list with a search is open, this finds the search field.
 */
const field = () => findViews(TextInputView)[0];

function openList(): void {
  host.input.tap(findViews(DropDownControl)[0]);
  host.run();
}

// This comes first because the words for true and false arrive only once.
test('a boolean has no stored text until its words have arrived, and a read-only one then shows them', async () => {
  // The old display text must go when the new value is stored, or the editor would show "old" for
  // a value of true.
  const record: PropertyRecord = { DisplayValue: 'old', IsReadonly: true };
  storeCommittedValue(record, { Typename: 'boolean' }, true);
  expect(record).not.toHaveProperty('DisplayValue');
  new EditorStand('boolean', record);
  await host.settle();
  expect(visibleTexts(host)).toEqual(['True']);
});

// An empty editor name selects the type's own editor, but the name "int" gives the basic one. Type
// names are case-sensitive, and "constructor" must not be found as a property that every plain
// object inherits.
test.each([
  ['int', '', 'IntInputPropertyEditor'],
  ['int', 'slider', 'SliderPropertyEditor'],
  ['int', 'int', 'BasicPropertyEditor'],
  ['Int', null, 'BasicPropertyEditor'],
  ['constructor', null, 'BasicPropertyEditor'],
])('the type "%s" with the editor name "%s" gets a %s', (type, name, expected) => {
  expect(PropertyEditorManager.CreateEditor(type, name).constructor.name).toBe(expected);
});

describe('text and numbers', () => {
  test.each([false, true])('typing, Return and leaving commit once (the host closes the editor: %s)', (closes) => {
    const stand = new EditorStand('text', { Value: 'Pump', IsReadonly: true });
    stand.closesOnCommit = closes;
    // The line break stands for Return. It commits, and leaving the field afterwards is a second
    // occasion that must not commit again.
    retype(host, field(), 'Tank\n');
    leaveField(host);
    expect(stand.commits).toEqual(['Tank']);
  });

  // Neither Return nor leaving the field comes before the removal, so the typed text would be lost
  // if destruction did not commit it. A lone minus sign is no number yet and becomes 0.
  test.each([
    ['text', 'Tank', 'Tank'],
    ['float', '5', '5.0'],
    ['int', '-', '0'],
    ['int:popupslider', '7', '7'],
  ])('a %s editor that is destroyed while "%s" is typed commits "%s"', (key, typed, expected) => {
    const stand = new EditorStand(key, { Value: 1 });
    retype(host, field(), typed);
    rootView().RemoveAllViews();
    expect(stand.commits).toEqual([expected]);
  });

  // The shown text can be less exact than the value. If a visit committed it, 2.98 would silently
  // become 3.
  test.each([
    ['float', { Value: 2.98, DisplayValue: '3' }, '3'],
    ['float', { Value: 2.5, DisplayValue: '2.5 m' }, '2.5'],
    ['float', { Value: 1500, DisplayValue: '1,500' }, '1500.0'],
    ['int', { Value: null }, ''],
    ['int', { Value: 2.5 }, '2.5'],
    ['int:popupslider', { Value: null }, ''],
  ])('merely visiting a %s editor of %o keeps "%s" and commits nothing', async (key, record, shown) => {
    const stand = new EditorStand(key, record);
    host.type(field(), '\n');
    leaveField(host);
    await host.settle();
    expect([field().GetText(), stand.commits, messages]).toEqual([shown, [], []]);
  });

  test('a refused key leaves text and caret alone, and the border is red until the next valid key', async () => {
    const stand = new EditorStand('int', { Value: 8 });
    // The field starts with the caret before the 8, so "1" makes "18" and "a" is refused. The "2"
    // then lands after the 1 and gives "128", which proves that the refusal did not move the
    // caret.
    host.type(field(), '1a');
    await host.settle();
    expect([field().GetText(), field().GetBorderColor()]).toEqual(['18', PlatformColors.Alert.Base]);
    expect(messages).toEqual(['Only whole numbers are allowed']);
    host.type(field(), '2\n');
    expect(field().GetBorderColor()).not.toBe(PlatformColors.Alert.Base);
    expect(stand.commits).toEqual(['128']);
  });

  // A lone comma before three digits could group or mark decimals, so "1,234" commits nothing,
  // while the two commas of "1,234,567" can only group. In "12..5" just the second point is
  // refused. "1e3" in a whole number must not end up as 13. In "12x\b34" the x never gets in, so
  // Backspace removes the 2 and the result is 134.
  test.each([
    ['float', '.5', ['.5']],
    ['float', '-.5', ['-.5']],
    ['float', '12..5', ['12.5']],
    ['float', '1e3', ['1e3']],
    ['float', '1,234.5', ['1234.5']],
    ['float', '1,234,567', ['1234567.0']],
    ['float', '12,5', ['12.5']],
    ['float', '1,234', []],
    ['float', '1.50.000', []],
    ['float', '1 50', []],
    ['float', '1 2345', []],
    ['int', '1,234', []],
    ['int', '1 234', ['1234']],
    ['int', '1,234,567', ['1234567']],
    ['int', '1e3', []],
    ['int', "5'6", []],
    ['int', '5k6', ['56']],
    ['int', '12x\b34', ['134']],
    ['int:popupslider', '1.5', []],
  ])('a %s over which "%s" is typed key by key commits %j, and never another number', (key, typed, expected) => {
    const stand = new EditorStand(key, { Value: 8 });
    // The field is emptied first, so that the letters then arrive one at a time and each is judged
    // against the text so far.
    retype(host, field(), '');
    for (const letter of typed) {
      if (letter === '\b') host.keyboard.press('Backspace');
      else host.type(field(), letter);
    }
    leaveField(host);
    expect(stand.commits).toEqual(expected);
    // Where nothing is committed, the field goes back to the old value, which a float editor shows
    // as "8.0".
    if (expected.length === 0) expect(field().GetText()).toMatch(/^8(\.0)?$/);
  });

  test('a number that can mean two things is refused with what to type, once the user has finished', async () => {
    // Lets messages that are still under way from earlier tests arrive before the list is emptied.
    await host.settle();
    messages = [];
    hostFunctions.__PYXCLIENTFXJS_LOCALE = 'de';
    const stand = new EditorStand('float', { Value: 2.125 });
    expect(field().GetText()).toBe('2,125');
    // In German a point groups digits, so this could mean 1500 or, read as a decimal point, 1.5.
    // Nothing is reported while the user may still go on typing.
    retype(host, field(), '1.500');
    await host.settle();
    expect([field().GetText(), messages]).toEqual(['1.500', []]);
    host.type(field(), '\n');
    await host.settle();
    expect([field().GetText(), messages, stand.commits]).toEqual(['2,125', ['Enter 1500 or 1,5'], []]);
    host.type(field(), '0');
    leaveField(host);
    // The field shows a decimal comma, but the committed text has a point whatever the locale.
    expect(stand.commits).toEqual(['2.1250']);
    // The locale is shared by the whole file, so later tests would otherwise expect commas too.
    hostFunctions.__PYXCLIENTFXJS_LOCALE = undefined;
  });
});

describe('editors with a control', () => {
  // A value without a matching choice is shown as it is, such as 7 with three choices. A weight of
  // 40 is limited to 32 instead.
  test.each([
    ['enum', 2, 'Open'],
    ['enum', 7, '7'],
    ['shortdate', null, ''],
    ['boolean', false, 'False'],
    ['int:lineweight', 40, '32'],
    ['int:linestyle', '1005', 'LineStyle5'],
    ['int:linestyle', 77, '77'],
  ])('a read-only %s of %s shows "%s", which cannot be changed', (key, value, shown) => {
    // This record computes its fields, which the editors' own copies must not miss.
    const record = new QxPropertyRecord(
      { Name: 'a', DisplayLabel: '', PrimitiveType: '', InstanceIndex: 0 },
      { a: value },
    );
    const stand = new EditorStand(key, record, { Choices });
    retype(host, field(), 'x\n');
    expect([field().GetText(), stand.commits]).toEqual([shown, []]);
  });

  // The line style 3 is shown as the first style list names it, but picking a style commits its
  // number plus 1000, so LineStyle1 gives 1001.
  test.each([
    ['enum', 1, 'Throttled', 'Open', 2],
    ['int:lineweight', 5, '5', '7', 7],
    ['int:linestyle', 3, '{ LineStyle3 }', '{ LineStyle1 }', 1001],
  ])('%s commits only a choice other than the current one', (key, Value, shown, other, expected) => {
    const stand = new EditorStand(key, { Value }, { Choices });
    expect(visibleTexts(host)).toEqual([shown]);
    openList();
    expect(stand.popupEditor).toBe(stand.editor);
    tapText(host, other);
    const [dropDown] = findViews(DropDownControl);
    // Selects the option that is already current, which must not add a second commit.
    dropDown.SelectOption(dropDown.GetSelectedOptionIndex());
    expect([stand.commits, stand.popupEditor, visibleTexts(host)]).toEqual([[expected], null, [other]]);
  });

  test.each(['enum', 'int:lineweight', 'int:linestyle'])(
    '%s leaves nothing behind if its commit destroys it',
    (key) => {
      const stand = new EditorStand(key, { Value: 1 }, { Choices });
      stand.closesOnCommit = true;
      openList();
      // The item is taken by position because the three lists show different texts. Position 2 is
      // current in none of them: a value of 1 is position 0 for weights and position 1 for the
      // others.
      host.input.tap(findViews(DropDownControl)[0].m_optionsListView!.GetItemView(2)!);
      expect([stand.commits.length, stand.popupEditor, rootView().GetViews()]).toEqual([1, null, []]);
    },
  );

  test('an enumeration without choices shows its plain value', () => {
    new EditorStand('enum', { Value: 4 });
    expect(visibleTexts(host)).toEqual(['4']);
  });

  test('a search narrows the line styles, and the picked one stays current when the search is cleared', () => {
    const stand = new EditorStand('int:linestyle', { Value: 1001 });
    openList();
    // The search ignores case and matches within the name.
    retype(host, field(), 'E13');
    expect(visibleTexts(host)).toEqual(['{ LineStyle1 }', 'E13', '{ LineStyle13 }']);
    tapText(host, '{ LineStyle13 }');
    openList();
    retype(host, field(), '');
    const [dropDown] = findViews(DropDownControl);
    // The picked style was the first match in the narrowed list but stands at 13 in the full one.
    // Selecting 13 commits nothing more, which shows that the current position was translated
    // back.
    dropDown.SelectOption(13);
    expect([dropDown.m_optionCount, stand.commits]).toEqual([20, [1013]]);
  });

  test('a search drops the keyboard highlight, which could lie beyond the last match', () => {
    const stand = new EditorStand('int:linestyle', { Value: 1001 });
    openList();
    // Three steps down put the highlight further along than the single match that "17" leaves.
    for (let step = 0; step < 3; step++) host.keyboard.press('Down');
    retype(host, field(), '17');
    // The first key moves the focus from the search field to the list.
    for (const key of ['Down', 'Enter', 'Down', 'Enter']) {
      host.run();
      host.keyboard.press(key);
    }
    expect(stand.commits).toEqual([1017]);
  });

  test('each press on a check box commits, after the text that was being typed elsewhere', () => {
    const stand = new EditorStand('boolean', { Value: false });
    const other = rootView().AddView(new TypeEditorControl({ Typename: 'text' }, { Value: '' }))!;
    other.SetDimensions(50, 30);
    // `push` returns the new length, which is at least 1, so this records the value and also
    // answers true, meaning that the owner has taken it.
    other.OnPropertyValueChanged = (_record, _description, value) => stand.commits.push(value) > 0;
    host.type(field(), 'Tank');
    // The first press takes the focus from the text field, whose text must be committed before the
    // check box's value.
    for (let press = 0; press < 2; press++) host.input.tap(findViews(CheckBoxControl)[0]);
    expect(stand.commits).toEqual(['Tank', true, false]);
  });

  test('a date editor without a date starts from today, and commits a cleared date only after there was one', () => {
    const stand = new EditorStand('shortdate', {});
    const picker = host.nativeOf<PortableUiDatePickerView>(findViews(DatePickerControl)[0]);
    expect(picker.picked?.toDateString()).toBe(new Date().toDateString());
    const day = new Date(2024, 2, 5);
    // The first null changes nothing, the day is committed, the next null clears it, and the last
    // finds no date to clear. Months count from 0, so this day is in March.
    for (const date of [null, day, null, null]) picker.pick(date);
    expect(stand.commits).toEqual([day, null]);
  });
});

describe('sliders', () => {
  const range = { minValue: 10, maxValue: 20 };

  test('the record follows the thumb, and the release commits', () => {
    const record = { Value: 15, ...range };
    const stand = new EditorStand('int:slider', record);
    host.input.down(findViews(SliderControl)[0]);
    // The pointer goes far beyond the right end of the track, so the value stops at the maximum of
    // 20. The record already has it, but nothing is committed before the release.
    host.input.move({ x: 900, y: 110 });
    expect([record.Value, stand.commits, visibleTexts(host)]).toEqual([20, [], ['20', '10', '20']]);
    host.input.up();
    expect(stand.commits).toEqual([20]);
  });

  // "1" may be typed because it can still become 17, but Return refuses it and 15 comes back. In
  // "-177" the minus sign and the last 7 are refused, one message each, and 17 remains.
  test.each([
    ['17', '17', ['17'], 0],
    ['1', '15', [], 1],
    ['-177', '17', ['17'], 2],
  ])('typing "%s" into a range of 10 to 20 leaves "%s"', async (typed, shown, commits, messageCount) => {
    const stand = new EditorStand('int:popupslider', { Value: 15, ...range });
    retype(host, field(), `${typed}\n`);
    await host.settle();
    expect([field().GetText(), stand.commits, messages.length]).toEqual([shown, commits, messageCount]);
  });

  test('a text box that is left with a refused text has its normal border again', () => {
    new EditorStand('int:popupslider', { Value: 15, ...range });
    // The normal colour is read before typing, as the reference for the border after the refusal.
    const normal = field().GetBorderColor();
    retype(host, field(), '1');
    host.keyboard.press('Tab');
    host.run();
    expect([field().GetText(), field().GetBorderColor()]).toEqual(['15', normal]);
  });

  test('an interval button commits once and closes the popup', () => {
    const stand = new EditorStand('int:popupslider', { Value: 15, ...range, intervals: true });
    tapText(host, ' ...');
    expect(stand.popupEditor).toBe(stand.editor);
    tapText(host, '20');
    // Return in the field after the button has committed 20 must not commit it again.
    host.type(field(), '\n');
    expect([stand.commits, stand.popupEditor, visibleTexts(host)]).toEqual([[20], null, ['20', ' ...']]);
  });

  test('interval buttons end exactly at the maximum, and there are 2 to 11 of them', () => {
    // The steps are 8 wide, but the last is cut to 7 so that it ends at 32 and not at 33.
    expect(getIntervalValues(1, 32, 5)).toEqual([1, 9, 17, 25, 32]);
    expect(getIntervalValues(0, 100, 10).at(-1)).toBe(100);
    expect([undefined, 1, 10, 12].map(limitButtonCount)).toEqual([2, 2, 10, 11]);
  });

  test('the popup does not open when committing the typed text destroys the editor', () => {
    const stand = new EditorStand('int:popupslider', { Value: 15, ...range });
    stand.closesOnCommit = true;
    retype(host, field(), '12');
    // The tap first takes the focus from the field, which commits "12" and so destroys the editor
    // before the button could open its popup.
    tapText(host, ' ...');
    expect([stand.commits, stand.popupEditor, rootView().GetViews()]).toEqual([['12'], null, []]);
  });
});

describe('a type editor control', () => {
  function addControl(Typename: string, record: PropertyRecord): TypeEditorControl {
    // Removes earlier views, so that lookups of the first field or drop-down find this control's
    // own.
    rootView().RemoveAllViews();
    const control = rootView().AddView(new TypeEditorControl({ Typename, Choices }, record))!;
    control.SetDimensions(200, 34);
    host.run();
    return control;
  }

  test('starts with its text selected, and stores a number unless its owner takes the value', () => {
    const record = { Value: 9 };
    const control = addControl('int', record);
    // The 9 is selected at the start, so typing replaces it. Otherwise the digits would be joined
    // to it.
    host.type(field(), '10\n');
    // From here on the owner takes the value, so 11 is not stored and the record keeps 10.
    control.OnPropertyValueChanged = () => true;
    retype(host, field(), '11\n');
    expect(record).toEqual({ Value: 10, DisplayValue: '10' });
  });

  test('closes an open list when it is resized', () => {
    const control = addControl('enum', { Value: 0 });
    openList();
    control.SetWidth(150);
    host.run();
    expect(findViews(DropDownControl)[0].IsOpen()).toBe(false);
  });
});

test('the button of a fixed input opens a dialog with its title', () => {
  rootView().RemoveAllViews();
  rootView().AddView(new FixedInputWithPopupButton('Steel', 'Material'))!.SetDimensions(200, 34);
  tapText(host, ' ...');
  expect(visibleTexts(host, findViews(PopupContainerView)[0])).toContain('Material');
});
