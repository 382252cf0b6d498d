/*
 * Tables of operations for date pickers, sliders, switches and progress displays. Calls go to one
 * of three targets: the region, its delegate or the native control inside the region. A slider
 * uses two of them, with its maximum going to the delegate and its current value to the native
 * control. User input comes back through `callbacks`, and dates are converted in both directions
 * on the way.
 */
import type { DatePickerControl } from '../../controls/native/DatePickerControl';
import type { SliderControl } from '../../controls/native/SliderControl';
import type { SwitchControl } from '../../controls/native/SwitchControl';
import { GetViewDelegate } from './accessors';
import { forwardsTo, toDelegate, toRegion, toSystemControl, withoutEffect } from './forwards';
import { widgetAdapter } from './widgetAdapter';

/** The host counts months from 1 and has 0 for no value. The widget counts them from 0 and has -1. */
interface DateRecord {
  year: number;
  month: number;
  day: number;
}

/**
 * Reads the date in local time and adds 1 to the month: 31 January 2024 becomes year 2024, month
 * 1, day 31. Values after the date are not passed on.
 */
const toDelegateWithDate = forwardsTo(GetViewDelegate, (date: Date): [DateRecord] => [
  { year: date.getFullYear(), month: date.getMonth() + 1, day: date.getDate() },
]);

export const controlAdapters = {
  DatePickerControl: {
    ...widgetAdapter<DatePickerControl>({
      region: 'DatePicker',
      delegate: 'CompatDatePickerViewRegionDelegate',
      callbacks: {
        OnDateSelected(picker, { year, month, day, ...others }: DateRecord) {
          // Subtracting 1 handles both cases of the month: March goes from 3 to 2, and no value
          // from 0 to -1. Year and day keep their numbers, so their 0 has to be replaced by -1
          // explicitly. Further fields pass through unchanged, and the hook gets everything as one
          // JSON string.
          picker._OnDateSelected(JSON.stringify({ year: year || -1, month: month - 1, day: day || -1, ...others }));
        },
      },
    }),
    ...toDelegateWithDate(['SetMinDate', 'SetMaxDate', 'SetCurrentDate']),
  },

  SliderControl: {
    ...widgetAdapter<SliderControl>({
      region: 'Slider',
      delegate: 'CompatSliderViewRegionDelegate',
      callbacks: {
        // `void` drops whatever the hook returns, so the host gets undefined from the slot.
        OnValueChanged: (slider, value: number) => void slider._OnValueChanged(value),
        OnDragCompleted: (slider, value: number) => void slider._OnDragCompleted(value),
      },
    }),
    ...toDelegate(['SetMaxValue']),
    ...toSystemControl(['SetCurrentValue', 'SetEnabled']),
  },

  /** The region holds the state. */
  SwitchControl: {
    ...widgetAdapter<SwitchControl>({
      region: 'Switch',
      delegate: 'CompatSwitchRegionDelegate',
      callbacks: { OnToggledOn: (control) => control.OnChecked(), OnToggledOff: (control) => control.OnUnchecked() },
    }),
    ...toRegion(['SetOnStateBackgroundColor', 'SetOnStateTextColor', 'SetOnStateText']),
    ...toRegion(['GetOnStateBackgroundColor', 'GetOnStateTextColor', 'GetOnStateText']),
    ...toRegion(['SetOffStateBackgroundColor', 'SetOffStateTextColor', 'SetOffStateText']),
    ...toRegion(['GetOffStateBackgroundColor', 'GetOffStateTextColor', 'GetOffStateText']),
    ...toRegion([], {
      SetFontSize: 'SetTextSize',
      GetFontSize: 'GetTextSize',
      SetThumbColor: 'SetThumbBackgroundColor',
      GetThumbColor: 'GetThumbBackgroundColor',
      SetState: 'SetIsOn',
      GetState: 'IsOn',
    }),
    ...withoutEffect(['SetFontFamily']),
    ...withoutEffect(['GetFontFamily'], ''),
  },

  ProgressBarView: {
    ...widgetAdapter({ region: 'ProgressBar', delegate: 'CompatProgressBarViewRegionDelegate' }),
    ...toSystemControl(['SetProgress']),
  },

  ActivityIndicatorView: { ...widgetAdapter(), ...withoutEffect(['StartAnimating', 'StopAnimating', 'SetColor']) },
};
