import type { DatePickerMethods } from '../../../src/pyxclientfx/controls/native/DatePickerControl';
import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { Size } from '../Face';
import type { PointerMoment } from '../NativeView';
import { isPressKey, NativeControl } from './NativeControl';

const NATURAL_SIZE = { width: 308, height: 324 };
/** A calendar lower than this would be unreadable. */
const SMALLEST_CALENDAR_HEIGHT = 120;
/** A calendar lower than this leaves out the clear button, so that its days are easier to hit. */
const SMALLEST_HEIGHT_WITH_CLEAR = 240;
const DAYS_IN_WEEK = 7;
const WEEKS = 6;
/** The rows above the weeks hold the month with its arrows and the day names; the row below holds the clear button. */
const ROWS_ABOVE = 2;
const NO_DATE = { year: -1, month: -1, day: -1 };

type DatePart = Date | 'previous' | 'next' | 'clear';

/**
 * One month of a calendar, on which the user picks a day. It is a grid of equal cells. Where that has no room, as in a
 * table row, the view shows only the date, and a press opens the page's own date chooser.
 */
export class PortableUiDatePickerView extends NativeControl implements NativeViewOf<DatePickerMethods> {
  /** Null when the user has cleared the date, and before there is one. */
  picked: Date | null = null;
  /** The day highlighted by the arrow keys. Its month is the one shown. */
  current = startOfDay(new Date());
  earliest: Date | null = null;
  latest: Date | null = null;
  /** Set by a press on the compact form. The page clears it when it opens its chooser. */
  wantsChooser = false;

  get isCompact(): boolean {
    return this.frame.height < SMALLEST_CALENDAR_HEIGHT;
  }

  get hasClearRow(): boolean {
    return this.frame.height >= SMALLEST_HEIGHT_WITH_CLEAR;
  }

  get rowCount(): number {
    return ROWS_ABOVE + WEEKS + Number(this.hasClearRow);
  }

  override measureContent(): Size {
    return NATURAL_SIZE;
  }

  /** The days of the visible weeks, starting on a Monday and including days of the neighbouring months. */
  get days(): Date[] {
    const firstOfMonth = inMonth(this.current, 1);
    const daysSinceMonday = (firstOfMonth.getDay() + 6) % DAYS_IN_WEEK;
    return Array.from({ length: WEEKS * DAYS_IN_WEEK }, (_, i) => inMonth(this.current, 1 - daysSinceMonday + i));
  }

  isPickable(day: Date): boolean {
    return !(this.earliest && day < this.earliest) && !(this.latest && day > this.latest);
  }

  /** Returns the part of the calendar at a point of the view. */
  private partAt(x: number, y: number): DatePart | null {
    const { width, height } = this.frame;
    const column = Math.floor((x / width) * DAYS_IN_WEEK);
    const row = Math.floor((y / height) * this.rowCount);
    if (row === 0) return column === 0 ? 'previous' : column === DAYS_IN_WEEK - 1 ? 'next' : null;
    if (this.hasClearRow && row === this.rowCount - 1)
      return column >= DAYS_IN_WEEK - 2 && this.picked ? 'clear' : null;
    return this.days[(row - ROWS_ABOVE) * DAYS_IN_WEEK + column] ?? null;
  }

  override pointed(moment: PointerMoment, x: number, y: number): void {
    if (moment !== 'tap') return;
    if (this.isCompact) {
      this.#requestChooser();
      return;
    }
    const part = this.partAt(x, y);
    if (part === 'previous') this.#turn(-1);
    else if (part === 'next') this.#turn(1);
    else if (part === 'clear') this.pick(null);
    else if (part) this.pick(part);
  }

  override keyPressed(key: string): boolean {
    const steps: Record<string, number> = { Left: -1, Right: 1, Up: -DAYS_IN_WEEK, Down: DAYS_IN_WEEK };
    if (!this.isUsable) return false;
    if (this.isCompact) return this.#keyPressedWhileCompact(key);
    if (Object.hasOwn(steps, key)) this.#show(inMonth(this.current, this.current.getDate() + steps[key]));
    else if (key === 'PageUp') this.#turn(-1);
    else if (key === 'PageDown') this.#turn(1);
    else if (key === 'Delete' && this.picked) this.pick(null);
    else if (isPressKey(key)) this.pick(this.current);
    else return false;
    return true;
  }

  View_SetCurrentDate(day: number, month: number, year: number): void {
    this.picked = new Date(year, month, day);
    this.#show(this.picked);
  }

  View_SetMinDate(day: number, month: number, year: number): void {
    this.earliest = new Date(year, month, day);
    this.looksChanged();
  }

  View_SetMaxDate(day: number, month: number, year: number): void {
    this.latest = new Date(year, month, day);
    this.looksChanged();
  }

  #keyPressedWhileCompact(key: string): boolean {
    if (isPressKey(key)) this.#requestChooser();
    else if (key === 'Delete' && this.picked) this.pick(null);
    else return false;
    return true;
  }

  #requestChooser(): void {
    this.wantsChooser = true;
    this.looksChanged();
  }

  #show(day: Date): void {
    this.current = day;
    this.looksChanged();
  }

  /** Moves by some months to the same day, or to the month's last day if the month is shorter. */
  #turn(months: number): void {
    const year = this.current.getFullYear();
    const month = this.current.getMonth() + months;
    const lastDay = new Date(year, month + 1, 0).getDate();
    this.#show(new Date(year, month, Math.min(this.current.getDate(), lastDay)));
  }

  /** The user picks a day, or clears the date. */
  pick(day: Date | null): void {
    if (day && !this.isPickable(day)) return;
    this.picked = day;
    this.#show(day ?? this.current);
    const date = day ? { year: day.getFullYear(), month: day.getMonth(), day: day.getDate() } : NO_DATE;
    this.call('_OnDateSelected', 'Integer', JSON.stringify(date));
  }
}

function startOfDay(date: Date): Date {
  return inMonth(date, date.getDate());
}

/** A day counted from the first of a date's month; it may lie outside that month. */
function inMonth(date: Date, day: number): Date {
  return new Date(date.getFullYear(), date.getMonth(), day);
}
