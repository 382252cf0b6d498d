import type { ViewContext } from '../../core/contexts/ViewContext';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import type { ThemeListName } from '../../theming/themes/themeState';
import { Control } from '../../views/Control';
import type { View } from '../../views/View';

export interface DatePickerMethods {
  SetCurrentDate(day: number, month: number, year: number): void;
  SetMinDate(day: number, month: number, year: number): void;
  SetMaxDate(day: number, month: number, year: number): void;
}

declare module '../../core/platform/PlatformViewProxy' {
  interface ViewMethods extends DatePickerMethods {}
}

const CLEARED = -1;

/** The host's calendar. Dates are days in the local time zone; the time of day is not passed on. */
export class DatePickerControl extends Control {
  static override readonly ViewType: number = 13;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiDatePickerView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiDatePickerView$PortableUiDatePickerViewProxy';
  static override readonly ThemeList: ThemeListName = 's_datePickerControlThemes';
  static override readonly PortableUiAdapter: string = 'DatePickerControl';

  /** The date last set or picked; null until then, and after the user cleared it. */
  m_date: Date | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_date = null;
  }

  constructor(
    viewType: number | null = DatePickerControl.ViewType,
    platformTarget: View | null = null,
    platformViewClass = DatePickerControl.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
  }

  /** Called when the user has picked a date, or null when they cleared it. */
  OnDateSelected(_date: Date | null): void {}

  SetCurrentDate(date: Date): void {
    this.m_date = date;
    PlatformViewProxy.SetCurrentDate(this, ...dayOf(date));
  }

  /** The first day that the user can pick. */
  SetMinDate(date: Date): void {
    PlatformViewProxy.SetMinDate(this, ...dayOf(date));
  }

  /** The last day that the user can pick. */
  SetMaxDate(date: Date): void {
    PlatformViewProxy.SetMaxDate(this, ...dayOf(date));
  }

  /** The native calendar has no disabled state, so disabling it turns off its pointer events. */
  override _RefreshStyle(): void {
    if (this.IsEnabled()) this.SetForceEnablePointerEvents();
    else this.SetDisablePointerEvents();
  }

  _OnDateSelected(dateText: string): void {
    const { year, month, day } = JSON.parse(dateText);
    const isCleared = year === CLEARED && month === CLEARED && day === CLEARED;
    this.m_date = isCleared ? null : new Date(year, month, day);
    this.OnDateSelected(this.m_date);
  }
}

/** A date as the host takes it: the day, the month from 0 and the full year. */
function dayOf(date: Date): [day: number, month: number, year: number] {
  return [date.getDate(), date.getMonth(), date.getFullYear()];
}

export function declareDatePickerFunctions(): void {
  PlatformViewProxy.DeclareFunction(DatePickerControl, 'SetCurrentDate', 'int, int, int');
  PlatformViewProxy.DeclareFunction(DatePickerControl, 'SetMinDate', 'int, int, int');
  PlatformViewProxy.DeclareFunction(DatePickerControl, 'SetMaxDate', 'int, int, int');
}
