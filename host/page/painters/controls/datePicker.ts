/*
 * Paints a date picker in one of two forms, chosen anew at each paint. The full form rebuilds a
 * month of cells from the view's days. The compact form shows the picked date as text and keeps a
 * browser date field, whose changes go back to the view through pick. Both share the label, the
 * focus and the enabled state.
 */
import { language } from '../../../language/language';
import { PortableUiDatePickerView } from '../../../views/controls/PortableUiDatePickerView';
import { pageTexts } from '../../strings';
import { painter } from '../painter';
import { createControl, showControl } from './control';

/**
 * The formatters take the locale once, when this module is loaded, so the language has to be set
 * before the import.
 */
const month = new Intl.DateTimeFormat(language.locale, { month: 'long', year: 'numeric' });
const weekday = new Intl.DateTimeFormat(language.locale, { weekday: 'short' });
const wholeDate = new Intl.DateTimeFormat(language.locale, { dateStyle: 'full' });
const shortDate = new Intl.DateTimeFormat(language.locale, { dateStyle: 'short' });

/** Draws the view's grid of cells. A press is resolved by its position, not by the element under it. */
export default painter(PortableUiDatePickerView, {
  create: (view) => createControl(view, 'calendar', 'grid'),
  paint(view, element) {
    element.classList.toggle('compact', view.isCompact);
    element.role = view.isCompact ? 'button' : 'grid';
    if (view.isCompact) paintDate(view, element);
    else paintMonth(view, element);
    // The view's own background shows, if it has one.
    element.style.background = view.background === null ? '' : 'none';
    element.ariaLabel = wholeDate.format(view.current);
    showControl(view, element);
  },
});

function paintMonth(view: PortableUiDatePickerView, element: HTMLElement): void {
  // The first seven days also supply the weekday headings, so the headings follow whatever weekday
  // the grid starts with.
  const { days, picked } = view;
  element.replaceChildren(
    cell('‹', 'turn'),
    cell(month.format(view.current), 'month'),
    cell('›', 'turn'),
    ...days.slice(0, 7).map((day) => cell(weekday.format(day), 'weekday')),
    ...days.map((day) => dayCell(view, day)),
  );
  if (view.hasClearRow && picked) element.append(cell(pageTexts.clearDate, 'clear'));
  element.style.setProperty('--rows', String(view.rowCount));
}

/** Shows the date over an invisible date field, which is there for its chooser. */
function paintDate(view: PortableUiDatePickerView, element: HTMLElement): void {
  // The field survives repaints, which keeps an open chooser attached to it. After the month form
  // has replaced the children, a new one is made.
  let field = element.querySelector('input');
  if (!field) {
    field = createDateField(view);
    element.replaceChildren(cell('', 'date'), field);
  }
  element.firstElementChild!.textContent = view.picked ? shortDate.format(view.picked) : '';
  field.value = toFieldValue(view.picked);
  field.min = toFieldValue(view.earliest);
  field.max = toFieldValue(view.latest);
  if (!view.wantsChooser) return;
  // The request is cleared before the check, so one that comes without recent input is dropped and
  // doesn't open the chooser at some later paint.
  view.wantsChooser = false;
  // Browsers open the chooser only shortly after real input.
  if (navigator.userActivation.isActive) field.showPicker();
}

function createDateField(view: PortableUiDatePickerView): HTMLInputElement {
  const field = document.createElement('input');
  field.type = 'date';
  field.tabIndex = -1;
  field.ariaHidden = 'true';
  // With a time but no zone the text is read as local midnight. A date alone would be read as UTC,
  // which is still the previous day west of Greenwich. An emptied field picks null.
  field.addEventListener('change', () => view.pick(field.value ? new Date(`${field.value}T00:00`) : null));
  return field;
}

/** Formats a local day as 2024-03-05. */
function toFieldValue(day: Date | null): string {
  if (!day) return '';
  // The local year, month and day are entered as if they were UTC, so the conversion can't shift
  // them. Converted directly, midnight on 5 March at UTC+1 would give 2024-03-04.
  return new Date(Date.UTC(day.getFullYear(), day.getMonth(), day.getDate())).toISOString().slice(0, 10);
}

function dayCell(view: PortableUiDatePickerView, day: Date): HTMLElement {
  const element = cell(String(day.getDate()), 'day');
  const { current, picked } = view;
  element.classList.toggle('outside', day.getMonth() !== current.getMonth());
  element.classList.toggle('today', isSameDay(day, new Date()));
  element.classList.toggle('picked', picked !== null && isSameDay(day, picked));
  element.classList.toggle('current', isSameDay(day, current));
  // This only marks the cell for style and screen readers; the cell itself handles no press.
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
 * Compares the local calendar day and ignores the time.
 */
function isSameDay(a: Date, b: Date): boolean {
  return a.toDateString() === b.toDateString();
}
