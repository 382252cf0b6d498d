/*
 * Drives a real `DatePickerControl` on the test screen by taps and key presses, and checks what it
 * reports. Before each test a new picker is placed at the origin, and its hook writes every
 * reported date into `picked`, with null for a cleared one. The grid positions used by `press`
 * depend on that origin and on `SIZE`.
 */
import { beforeEach, expect, test } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { DatePickerControl } from './DatePickerControl';

const app = startWidgets();
/**
 * Seven columns and nine rows of 50 units each, the cell size that `press` relies on.
 */
const SIZE = { width: 350, height: 450 };

let picker: DatePickerControl;
let picked: (string | null)[];

beforeEach(() => {
  rootView().RemoveAllViews();
  picker = new DatePickerControl();
  picker.SetLeftPosition(0);
  picker.SetTopPosition(0);
  picker.SetDimensions(SIZE.width, SIZE.height);
  rootView().AddView(picker);
  picked = [];
  // Replaces the hook on this instance, so `picked` shows only what `_OnDateSelected` passes on,
  // not calls to `SetCurrentDate`.
  picker.OnDateSelected = (date) => void picked.push(date?.toDateString() ?? null);
});

/** Presses a cell of the calendar, whose third row is the first week. */
function press(column: number, row: number): void {
  app.input.tap({ x: (column + 0.5) * 50, y: (row + 0.5) * 50 });
}

test('a press on a day of the calendar picks it', () => {
  expect(picker.m_date).toBe(null);
  picker.SetCurrentDate(new Date(2016, 1, 29));
  expect(picked).toEqual([]);
  // February 2016 begins on a Monday, so its first day is in the first column.
  press(0, 2);
  expect(picked).toEqual(['Mon Feb 01 2016']);
  expect(picker.m_date).toEqual(new Date(2016, 1, 1));
});

test('the arrows change the month, and the keys move between days', () => {
  picker.SetCurrentDate(new Date(2016, 0, 31));
  // The right arrow leads to February, where column 1 of the first week is the 2nd. The left arrow
  // then returns to January.
  press(6, 0);
  press(1, 2);
  press(0, 0);
  picker.SetFocus();
  // From 2 January, Down gives the 9th and Left the 8th, which Enter picks. PageDown moves to 8
  // February, which Space picks.
  for (const key of ['Down', 'Left', 'Enter', 'PageDown', 'Space']) app.keyboard.press(key);
  expect(picked).toEqual(['Tue Feb 02 2016', 'Fri Jan 08 2016', 'Mon Feb 08 2016']);
});

test('days outside the limits cannot be picked, and the limits leave the date alone', () => {
  const today = new Date(2016, 1, 15);
  picker.SetCurrentDate(today);
  picker.SetMinDate(new Date(2016, 1, 10));
  picker.SetMaxDate(new Date(2016, 1, 20));
  // The very same `Date` object is still there: setting limits does not touch `m_date`.
  expect(picker.m_date).toBe(today);
  press(1, 3); // 9 February
  press(6, 4); // 21 February
  expect(picked).toEqual([]);
  press(2, 3);
  press(5, 4);
  expect(picked).toEqual(['Wed Feb 10 2016', 'Sat Feb 20 2016']);
});

test('a cleared date is null; a single -1 is treated as an ordinary value', () => {
  picker.SetCurrentDate(new Date(2016, 1, 29));
  // The last cell of the bottom row clears the date.
  press(6, 8);
  expect(picked).toEqual([null]);
  expect(picker.m_date).toBe(null);
  // Only -1 in all three fields means cleared. Here `new Date(2016, -1, 5)` rolls back to December
  // 2015.
  picker._OnDateSelected('{"year":2016,"month":-1,"day":5}');
  expect(picked).toEqual([null, 'Sat Dec 05 2015']);
  // Parsing fails before `m_date` is assigned, so the previous date survives.
  expect(() => picker._OnDateSelected('{')).toThrow(SyntaxError);
  expect(picker.m_date).toEqual(new Date(2015, 11, 5));
});

test('a disabled calendar ignores touches until it is enabled again', () => {
  picker.SetCurrentDate(new Date(2016, 1, 29));
  picker.SetEnabled(false);
  press(0, 2);
  expect(picked).toEqual([]);
  picker.SetEnabled(true);
  press(0, 2);
  expect(picked).toHaveLength(1);
});
