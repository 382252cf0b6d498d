/*
 * Paints a month as a flat list of cells: a title row with two arrows, the weekday names, the days
 * and a last cell for clearing. All cells are made anew at each paint from the view's state, so
 * they hold no state or listeners of their own.
 */
import { PortableUiDatePickerView } from '../../views/controls/PortableUiDatePickerView';
import { createControl, showControl } from './control';
import { painter } from './painter';

/**
 * An undefined locale means the default locale of the browser.
 */
const month = new Intl.DateTimeFormat(undefined, { month: 'long', year: 'numeric' });
const weekday = new Intl.DateTimeFormat(undefined, { weekday: 'short' });
const wholeDate = new Intl.DateTimeFormat(undefined, { dateStyle: 'full' });

/** Draws the view's grid of cells. A press is resolved by its position, not by the element under it. */
export default painter(PortableUiDatePickerView, {
  create: (view) => createControl(view, 'calendar', 'grid'),
  paint(view, element) {
    const { days, picked } = view;
    // The last cell is there even when no date is picked, but then it has no text and another
    // class.
    element.replaceChildren(
      cell('‹', 'turn'),
      cell(month.format(view.current), 'month'),
      cell('›', 'turn'),
      ...days.slice(0, 7).map((day) => cell(weekday.format(day), 'weekday')),
      ...days.map((day) => dayCell(view, day)),
      cell(picked ? 'Clear' : '', picked ? 'clear' : 'none'),
    );
    element.ariaLabel = wholeDate.format(view.current);
    showControl(view, element);
  },
});

function dayCell(view: PortableUiDatePickerView, day: Date): HTMLElement {
  const element = cell(String(day.getDate()), 'day');
  const { current, picked } = view;
  element.classList.toggle('outside', day.getMonth() !== current.getMonth());
  element.classList.toggle('today', isSameDay(day, new Date()));
  element.classList.toggle('picked', picked !== null && isSameDay(day, picked));
  element.classList.toggle('current', isSameDay(day, current));
  // The view decides which days can be picked; the cell only shows it.
  element.ariaDisabled = String(!view.isPickable(day));
  return element;
}

function cell(text: string, className: string): HTMLElement {
  const element = document.createElement('span');
  element.className = className;
  element.textContent = text;
  return element;
}

/**
 * The text holds weekday, month, day and year in local time, so the hour doesn't matter.
 */
function isSameDay(a: Date, b: Date): boolean {
  return a.toDateString() === b.toDateString();
}
