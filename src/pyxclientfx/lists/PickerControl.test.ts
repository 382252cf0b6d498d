/*
 * Drives a PickerControl on a test host with taps and keys, then compares the text it shows with
 * the calls to OnItemSelected. The tests share one host and root view, so createPicker empties the
 * root first. Each action needs a host.run() before its effect is read.
 */
import { expect, it, vi } from 'vitest';
import { rootView } from '../../../test/screen';
import { startWidgets } from '../../../test/startWidgets';
import { TextView } from '../text/TextView';
import { PickerControl } from './PickerControl';

const host = startWidgets();

function createPicker(count: number): PickerControl {
  rootView().RemoveAllViews();
  const picker = new PickerControl();
  picker.CreateItemView = vi.fn(() => new TextView());
  picker.ConfigureItemView = vi.fn((view, position) => (view as TextView).SetText(`Item ${position}`));
  picker.OnItemSelected = vi.fn();
  picker.SetDimensions(200, 40);
  picker.SetRowHeight(40);
  picker.SetItemCount(count);
  rootView().AddView(picker);
  host.run();
  return picker;
}

/** The text that the closed picker shows. */
function shown(picker: PickerControl): string {
  const row = host.nativeOf(picker).children.at(-1)!;
  return (picker.m_views.find((view) => view.GetId() === row.id) as TextView).GetText();
}

it('shows the chosen item, and reports what the user picks from its list', () => {
  const picker = createPicker(4);
  expect(shown(picker)).toBe('Item 0');
  host.input.tap(picker);
  host.run();
  // The list opens right below the 40-high picker, so item 2 spans 120 to 160 and y 140 hits its
  // middle.
  host.input.tap({ x: 50, y: 40 + 2 * 40 + 20 });
  host.run();
  expect(vi.mocked(picker.OnItemSelected).mock.calls).toEqual([[2]]);
  expect([shown(picker), picker.GetSelectedItemCount()]).toEqual(['Item 2', 0]);
  picker.SetFocus();
  // From item 2 the keys reach 1 and 0; the third press changes nothing and so reports nothing.
  for (const key of ['Up', 'Up', 'Up']) host.keyboard.press(key);
  host.run();
  expect(vi.mocked(picker.OnItemSelected).mock.calls).toEqual([[2], [1], [0]]);

  picker.SetSelectedItem(3);
  host.run();
  expect(shown(picker)).toBe('Item 3');
  // Item 3 is gone, so the choice falls back to the last one left. Changes made by code aren't
  // reported.
  picker.SetItemCount(2);
  host.run();
  expect(shown(picker)).toBe('Item 1');
  expect(picker.OnItemSelected).toHaveBeenCalledTimes(3);
});

it('closes its list on a press outside it, and reopens it with the same rows', () => {
  const picker = createPicker(4);
  host.input.tap(picker);
  host.run();
  host.input.tap({ x: 500, y: 500 });
  host.run();
  // An open list would have item 2 here.
  host.input.tap({ x: 50, y: 140 });
  host.run();
  expect(picker.OnItemSelected).not.toHaveBeenCalled();
  host.input.tap(picker);
  host.run();
  // One view for the closed picker plus four list rows; reopening adds none.
  expect(picker.CreateItemView).toHaveBeenCalledTimes(5);
});

it('reuses a row as it was created, and never shows it as selected', () => {
  const picker = createPicker(0);
  const native = picker._PortableUiSpinnerViewAdapter_getView(1, 0);
  const [row] = picker.m_views;
  // Must not reach the existing row, which keeps its 40.
  picker.SetRowHeight(99);
  expect(picker._PortableUiSpinnerViewAdapter_getView(3, row.GetId())).toBe(native);
  expect([row.GetHeight(), row.IsDisablePointerEventsSet(), picker.m_views.length]).toEqual([40, true, 1]);
  expect(picker.ConfigureItemView).toHaveBeenLastCalledWith(row, 3, 0, false);
});
