/*
 * Drives whole forms through a simulated host and checks the values that text fields, date pickers
 * and quick texts send back. One form object serves all tests, so each test first shows its own
 * fields, directly or through `openPopUp`, and then types, taps or presses keys. What reaches the
 * host is read from `form.values` or `form.changes`, while `form.refuses` decides which changes
 * the host turns down.
 */
import { describe, expect, it, vi } from 'vitest';
import { rootView } from '../../../../test/screen';
import { pretendPlatform, startLibrary } from '../../../../test/startLibrary';
import { ControlsForm, scriptOn } from '../../../../test/widgets/formControls';
import { View } from '../../../pyxclientfx/views/View';
import { DatePicker } from './DatePicker';
import { QuickTextButton } from './QuickTextButton';
import { QuickTextPopUp } from './QuickTextPopUp';
import { TextBox } from './TextBox';
import { TextField } from './TextField';

const host = startLibrary();
const form = new ControlsForm(host);
const BESIDE_POP_UP = { x: 1000, y: 700 };
const RED = 0xee0000ff;

/**
 * `more` is spread last, so a test can add properties or replace the defaults. The element id is
 * also the key of the field's value in `data`.
 */
const field = (ElementId: string, more = {}) => ({ Type: 'TextBox', ElementId, ...more });

describe('text', () => {
  it('sends what the user types, but not what scripts set', async () => {
    await form.show([field('Name', scriptOn('Change'))], { data: { Name: 'two\nlines' } });
    // The spy starts after the form is shown, so it counts just the scripts that run from here on.
    const scripts = vi.spyOn(form.builder, 'ExecuteScript');
    const [name] = form.all(TextField);
    expect(name.GetText()).toBe('two lines');
    name.SetText('');
    await form.type(name, 'ab');
    // `SetText('')` stores its text as the known one, so it reports nothing. Typing "ab" then
    // gives one change per character, and each runs the Change script once.
    expect(form.changes).toEqual(['a', 'ab'].map((Value) => ({ Binding: 'S:Item.Name', Value })));
    expect(scripts).toHaveBeenCalledTimes(2);
  });

  it('has a red border from the first refusal to the next accepted change', async () => {
    await form.show([field('Name')], { data: { Name: '' } });
    const [name] = form.all(TextField);
    // A width of 2 differs from the 1 of the refusal border, so the last check can tell that the
    // field got its own border back.
    name.SetBorderWidth(2);
    const color = name.GetBorderColor();
    // Typing goes on from the present text: "a" and "ab" are refused, then "c" makes "abc", which
    // is accepted.
    form.refuses = ({ Value }) => Value !== 'abc';
    await form.type(name, 'ab');
    expect([name.GetBorderColor(), name.GetBorderWidth()]).toEqual([RED, 1]);
    await form.type(name, 'c');
    expect([name.GetBorderColor(), name.GetBorderWidth()]).toEqual([color, 2]);
  });

  it('moves on with the return key, which a multi-line box takes as a line break', async () => {
    await form.show([field('A'), field('B', { IsSingleLine: false })], { data: { A: '', B: '' } });
    await form.type(form.all(TextField)[0], '\n');
    const [box] = form.all(TextBox);
    expect(form.builder.m_selectedInput).toBe(box);
    await form.type(box, 'a\n');
    // The first field adds nothing here, as the return key left its text unchanged.
    expect(form.values).toEqual(['a', 'a\n']);
  });

  it('skips hidden fields with the return key', async () => {
    await form.show([field('A'), field('B'), field('C')]);
    const [first, hidden, last] = form.all(TextField);
    hidden.Hide();
    await form.type(first, '\n');
    expect(form.builder.m_selectedInput).toBe(last);
  });

  it('stays read-only, for the keyboard too', async () => {
    await form.show([field('A'), field('B', { IsReadOnly: true }), field('C')]);
    const [first, readOnly, last] = form.all(TextField);
    // `SetReadOnly` ignores everything but true, so this call must not make the field editable
    // again.
    readOnly.SetReadOnly(false);
    await form.tap(readOnly);
    expect(form.builder.m_selectedInput).toBeNull();
    await form.tap(first);
    await form.press('Tab');
    expect(View.GetFocusedView()).toBe(last);
  });
});

describe('dates', () => {
  async function openPopUp(Due: string): Promise<TextField> {
    await form.show([field('Due')], { data: { Due }, types: { Due: 'Date' } });
    const [due] = form.all(TextField);
    await form.tap(due);
    return due;
  }

  // A day alone is read as local midnight; read as UTC, it would show as October 4 west of
  // Greenwich. Tapping beside the pop-up submits the date even if nobody changed it: a day alone
  // goes out as it came, a date with a time as an ISO text.
  it.each([
    ['2016-10-05', '2016-10-05'],
    ['2016-10-05T08:30', new Date(2016, 9, 5, 8, 30).toISOString()],
  ])('shows %s as its own day, and sends it unchanged as %s', async (value, sent) => {
    const due = await openPopUp(value);
    await form.tap(BESIDE_POP_UP);
    expect([due.GetText(), due.IsVisible(), form.values]).toEqual(['Wed Oct 05 2016', true, [sent]]);
  });

  it.each([
    ['fr', 'mer. 5 oct. 2016'],
    ['en-GB', 'Wed Oct 05 2016'],
  ])('is shown as the language "%s" writes it, and sent unchanged', async (tag, shown) => {
    vi.stubGlobal('__PYXCLIENTFXJS_LOCALE', tag);
    const due = await openPopUp('2016-10-05');
    await form.tap(BESIDE_POP_UP);
    // The language is reset before the check, so a failing check cannot leave it set for later
    // tests. The field keeps the text that was formatted earlier.
    vi.unstubAllGlobals();
    expect([due.GetText(), form.values]).toEqual([shown, ['2016-10-05']]);
  });

  it('picks a day by keyboard, and cancels with Escape', async () => {
    const due = await openPopUp('2016-10-04');
    // Left and Space choose October 3, but Escape drops that choice. The pop-up then opens on the
    // 4th again, which is why Right and Enter send the 5th.
    await form.press('Left', 'Space', 'Escape');
    expect([form.hasPopUp, form.values]).toEqual([false, []]);
    await form.tap(due);
    await form.press('Right', 'Enter');
    expect([form.hasPopUp, form.values]).toEqual([false, [new Date(2016, 9, 5).toISOString()]]);
  });

  it('clears the date, and cannot be typed into', async () => {
    const due = await openPopUp('2016-10-04');
    await form.tap('Clear');
    await form.type(due, 'x');
    // The single empty value comes from the Clear button; the typed "x" neither shows nor sends
    // anything.
    expect([due.GetText(), form.values]).toEqual(['', ['']]);
  });

  it('removes the pop-up together with the form', async () => {
    await openPopUp('2016-10-04');
    rootView().RemoveView(form.container);
    expect(rootView().GetViews()).toEqual([]);
  });

  it('has one picker on the desktop host, which shows refusals and is cleared with its field', async () => {
    pretendPlatform('Wpf');
    await form.show([field('Due')], { data: { Due: '2016-10-04' }, types: { Due: 'Date' } });
    const [picker] = form.all(DatePicker);
    // The covered text field stays in the same parent as its picker, as the first view.
    const due = picker.GetParent()!.m_views[0] as TextField;
    // New data for the field must reuse its picker, not add a second one.
    form.builder.SetDataOnElement(due, '2016-10-05', 'Date');
    expect(form.all(DatePicker)).toEqual([picker]);

    form.refuses = () => true;
    // A date of -1 in all parts means that no day is chosen, and is sent as null.
    picker._OnDateSelected(JSON.stringify({ year: -1, month: -1, day: -1 }));
    await form.settle();
    expect([form.values, picker.GetBorderColor()]).toEqual([[null], RED]);

    // The picker gets a date first, so that the null below proves that clearing the field also
    // resets its picker.
    picker.SetCurrentDate(new Date());
    due.Clear();
    expect(form.all(DatePicker).map(({ m_date }) => m_date)).toEqual([null]);
  });
});

describe('quick texts', () => {
  it('appends the chosen text and sends it, but offers none for a read-only text or a date', async () => {
    const data = { A: 'abc', Due: '2016-10-04' };
    const fields = [field('A'), field('B', { IsReadOnly: true }), field('Due')];
    await form.show(fields, { data, types: { Due: 'Date' }, quickTexts: ['def', 'x'] });
    const buttons = form.all(QuickTextButton);
    // Just A gets a button: B is read-only and Due holds a date.
    expect(buttons).toHaveLength(1);
    await form.tap(buttons[0]);
    expect(form.all(QuickTextPopUp)).toHaveLength(1);
    await form.tap('def');
    expect([form.values, form.hasPopUp]).toEqual([['abcdef'], false]);
  });

  // One short text gives a small list below the button. Seven texts of 20 characters need a height
  // of 300, for which a button at 600 has no room below, so that list opens above.
  it.each([
    { top: 100, quickTexts: ['12345'], frame: [100, 50], isBelow: true },
    { top: 600, quickTexts: Array(7).fill('x'.repeat(20)), frame: [200, 300], isBelow: false },
  ])('fits the list to its texts and to the room at $top', async ({ top, quickTexts, frame, isBelow }) => {
    await form.show([field('A', { TopPosition: top })], { quickTexts });
    const [button] = form.all(QuickTextButton);
    await form.tap(button);
    const [popUp] = form.all(QuickTextPopUp);
    expect([popUp.GetWidth(), popUp.GetHeight(), popUp.GetRightPosition()]).toEqual([...frame, 604]);
    // Below, the list overlaps the button by 2; above, it leaves a gap of 2.
    if (isBelow) expect(popUp.GetTopPosition()).toBe(button.GetBottomPosition() - 2);
    else expect(popUp.GetBottomPosition()).toBe(button.GetTopPosition() - 2);
  });
});
