/*
 * Drives select lists, check boxes and buttons as a user would and checks what reaches the host. A
 * test shows a form from a definition and its data, taps or types, and then reads the changes,
 * values and scripts that the form recorded. One host and one form serve all the tests, so each
 * test starts by showing its own form.
 */
import { describe, expect, it, vi } from 'vitest';
import { startLibrary } from '../../../test/startLibrary';
import { ControlsForm, scriptOn } from '../../../test/widgets/formControls';
import { Button } from './Button';
import { Checkbox } from './Checkbox';
import { Panel } from './Panel';
import { SelectList } from './SelectList';

const host = startLibrary();
const form = new ControlsForm(host);

describe('select list', () => {
  const list = (ElementId: string, items: unknown[] | string, more = {}) => ({
    Type: 'SelectList',
    ElementId,
    ListItems: typeof items === 'string' ? items : JSON.stringify(items),
    ...scriptOn('Change'),
    ...more,
  });
  const shownTexts = () => form.all(SelectList).map(({ m_textInput }) => m_textInput.GetText());
  // The texts run from Level 10 to Level 29, so the full array has exactly the 20 options at which
  // filtering starts.
  const levels = Array.from({ length: 20 }, (_, i) => `Level ${i + 10}`);

  it('sends nothing on opening, and each choice by hand, with the id of a user first', async () => {
    await form.show([list('Owner', ['Nobody', { Value: 'ann', DisplayLabel: 'Ann', UserId: 7 }])], {
      data: { Owner: null },
    });
    const scripts = vi.spyOn(form.builder, 'ExecuteScript');
    // The second round picks the option that is already selected. It is sent again and runs the
    // script again, hence the doubled changes and the count of 2.
    for (let round = 0; round < 2; round++) {
      await form.tap(form.all(SelectList)[0]);
      await form.tap('Ann');
    }
    const choice = [
      { Binding: 'S:Item.OwnerId', Value: 7 },
      { Binding: 'S:Item.Owner', Value: 'ann' },
    ];
    expect(form.changes).toEqual([...choice, ...choice]);
    expect([shownTexts(), scripts.mock.calls.length, form.hasPopUp]).toEqual([['Ann'], 2, false]);
  });

  it('finds the last option whose value has the same text', async () => {
    // The number 3 and the text '3' count as the same value, so the stored 3 shows the later
    // option, Three. Likewise the stored '0' finds the number 0.
    const options = [3, { Value: '3', DisplayLabel: 'Three' }, { Value: 0, DisplayLabel: 'Zero' }];
    await form.show([list('A', options), list('B', options)], { data: { A: 3, B: '0' } });
    expect(shownTexts()).toEqual(['Three', 'Zero']);
  });

  it('reports nothing when options arrive, even for lists that depend on each other', async () => {
    host.onWork('InitSelectOptions', ({ ElementId }) => ({ ElementId, ListItems: ['x', 'y'] }));
    await form.show([list('A', 'T[N=B]'), list('B', 'T[N=A]')], { data: { A: 'x', B: 'x' } });
    // The options come back in reverse order. The selection has to follow the value x from index 0
    // to index 1, without a change being sent that would set off the other list.
    for (const ElementId of ['A', 'B']) host.send('ReturnSelectOptions', { ElementId, ListItems: ['y', 'x'] });
    await form.settle();
    expect([shownTexts(), form.changes]).toEqual([['x', 'x'], []]);
  });

  it('forgets a waiting selection when it is cleared', async () => {
    await form.show([list('A', [])], { data: { A: 'late' } });
    const [control] = form.all(SelectList);
    // The list is still empty, so the stored value can't be shown yet. If clearing kept it, the
    // options set next would select it.
    control.Clear();
    control.SetListItems(['late']);
    expect(shownTexts()).toEqual(['']);
  });

  it('filters from 20 options on, and has no value until the text names an option', async () => {
    await form.show([list('Long', levels), list('Short', levels.slice(1))], { data: { Long: 'Level 10' } });
    const [long, short] = form.all(SelectList);
    expect([long.m_textInput.m_isEditable, short.m_textInput.m_isEditable]).toEqual([true, false]);
    await form.tap(long);
    // Level 10 has eight characters, so the selection covers the whole text and Backspace empties
    // it, which sends null.
    long.m_textInput.SetTextSelectionIndices(0, 8);
    await form.press('Backspace');
    expect(form.values).toEqual([null]);
    await form.type(long.m_textInput, 'l 2');
    // The text matches Level 20 to Level 29, though it stands in the middle of theirs. The first
    // Down reaches Level 20 and the second Level 21.
    await form.press('Down', 'Down', 'Enter');
    expect([form.values.at(-1), shownTexts()[0]]).toEqual(['Level 21', 'Level 21']);
    // The returned 1 is the index in the full list, not among the matches of the earlier text.
    expect(long.SetSelection('Level 11')).toBe(1);
    await form.settle();
    expect(form.values.at(-1)).toBe('Level 11');
  });

  it('offers the matches again after a text that had none, while the user goes on typing', async () => {
    await form.show([list('Long', levels)], { data: { Long: null } });
    const [long] = form.all(SelectList);
    await form.tap(long);
    await form.type(long.m_textInput, '2x');
    expect(long.IsOpen()).toBe(false);
    // This leaves the text 2, which has matches again.
    await form.press('Backspace');
    expect([long.IsOpen(), long.m_isFocused]).toEqual([true, true]);
  });

  it('keeps its red border while the value is refused', async () => {
    await form.show([list('A', ['x', 'y'])], { data: { A: null } });
    form.refuses = () => true;
    const [control] = form.all(SelectList);
    for (const option of ['x', 'y']) {
      await form.tap(control);
      await form.tap(option);
    }
    expect(control.GetBorderColor()).toBe(0xee0000ff);
  });

  it('scrolls the form to make room, and back when it closes', async () => {
    // The label far below makes the content long enough for the panel to scroll.
    await form.show([list('A', levels.slice(0, 5), { TopPosition: 700 }), { Type: 'Label', TopPosition: 2000 }]);
    const [panel] = form.all(Panel);
    await form.tap(form.all(SelectList)[0]);
    expect(panel.GetScrollOffset()).toBeGreaterThan(0);
    await form.tap({ x: 900, y: 10 });
    expect([panel.GetScrollOffset(), form.hasPopUp]).toEqual([0, false]);
  });

  it('does not open when it is read-only', async () => {
    await form.show([list('A', ['x'], { IsReadOnly: true })]);
    const [control] = form.all(SelectList);
    control.Focus();
    await form.tap(control);
    expect(form.hasPopUp).toBe(false);
  });
});

// The state set by code sends nothing. The two taps send off and on, SubmitChanges sends on once
// more, and the tap after SetReadOnly adds nothing, which leaves three values.
it.each([
  ['Boolean', [false, true, true]],
  ['Integer', [0, 1, 1]],
])('a check box of type %s sends the switches of the user, and its state on request', async (type, values) => {
  await form.show([{ Type: 'Checkbox', ElementId: 'Done' }], { data: { Done: 0 }, types: { Done: type } });
  const [box] = form.all(Checkbox);
  box.SetState(true);
  await form.tap(box);
  await form.tap(box);
  form.all(Panel)[0].SubmitChanges();
  box.SetReadOnly(true);
  await form.tap(box);
  expect(form.values).toEqual(values);
});

it('a button runs its scripts once for each tap, click and key press', async () => {
  await form.show([{ Type: 'Button', DisplayLabel: 'Go', ...scriptOn('Click') }]);
  const scripts = vi.spyOn(form.builder, 'ExecuteScript');
  const [button] = form.all(Button);
  await form.tap(button);
  host.input.click(button);
  // Tab brings the focus to the button, so that Enter presses it.
  await form.press('Tab', 'Enter');
  expect(scripts).toHaveBeenCalledTimes(3);
});
