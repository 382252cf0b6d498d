/*
 * Passes dates from the scripts to the native date picker. The scripts count months from 1 and the
 * picker from 0, so each setter subtracts one: March arrives as 3 and leaves as 2.
 */
import type { PortableUiDatePickerView } from '../../views/controls/PortableUiDatePickerView';
import type { PickedDate } from '../regions/controls/DatePickerRegion';
import { ViewDelegate } from './ViewDelegate';

export class DatePickerDelegate extends ViewDelegate<PortableUiDatePickerView> {
  SetMinDate({ day, month, year }: PickedDate): void {
    this.native.View_SetMinDate(day, month - 1, year);
  }

  SetMaxDate({ day, month, year }: PickedDate): void {
    this.native.View_SetMaxDate(day, month - 1, year);
  }

  SetCurrentDate({ day, month, year }: PickedDate): void {
    this.native.View_SetCurrentDate(day, month - 1, year);
  }
}
