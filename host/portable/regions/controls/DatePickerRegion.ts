/*
 * Wraps a native date picker and converts the date it reports, as JSON text, into a `PickedDate`
 * for the scripts.
 */
import { PortableUiDatePickerView } from '../../../views/controls/PortableUiDatePickerView';
import type { RegionHost } from '../../RegionHost';
import { NativeRegion } from '../NativeRegion';

/** Months count from 1; 0 in all three members means no date. */
export interface PickedDate {
  year: number;
  month: number;
  day: number;
}

const NO_DATE: PickedDate = { year: 0, month: 0, day: 0 };

export class DatePickerRegion extends NativeRegion<PortableUiDatePickerView> {
  constructor(owner: RegionHost) {
    super(owner, PortableUiDatePickerView);
  }

  override report(method: string, args: readonly (string | number)[]): unknown {
    if (method !== '_OnDateSelected') return super.report(method, args);
    const { year, month, day }: PickedDate = JSON.parse(String(args[0]));
    // The native month counts from 0, so 0 becomes 1 for January and 11 becomes 12. A negative
    // year stands for no date; the copy keeps callbacks from changing the shared `NO_DATE`.
    return this.raise('OnDateSelected', year < 0 ? { ...NO_DATE } : { year, month: month + 1, day });
  }
}
