/*
 * Drives a real `SliderControl` by pointer and keys and checks both its hooks and the values sent
 * to the native seek bar. Each test starts with a new slider at value 5 of 20, whose hooks write
 * into `reports`. The slider is not on the screen yet: tests that need input add it themselves,
 * directly or inside a scroll view.
 */
import { beforeEach, expect, test } from 'vitest';
import type { PortableUiSeekBarView } from '../../../../host/views/controls/PortableUiSeekBarView';
import { rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { VerticalScrollView } from '../../views/scrolling/VerticalScrollView';
import { SliderControl } from './SliderControl';

const app = startWidgets();

let slider: SliderControl;
let reports: string[];

/** A slider with ten units per value; the first value is at position 10. */
beforeEach(() => {
  rootView().RemoveAllViews();
  slider = new SliderControl();
  slider.SetLeftPosition(0);
  slider.SetTopPosition(0);
  // With 10 units left free at each end, 200 units cover 20 values, so value v lies at x = 10 +
  // 10v.
  slider.SetDimensions(220, 40);
  slider.SetMaxValue(20);
  slider.SetCurrentValue(5);
  reports = [];
  // The second number shows that `GetCurrentValue` is already up to date when the hook runs.
  slider.OnValueChanged = (value) => reports.push(`at ${value}, ${slider.GetCurrentValue()}`);
  slider.OnDragCompleted = (value) => reports.push(`done ${value}`);
});

function native(): PortableUiSeekBarView {
  return slider.GetPlatformTarget() as PortableUiSeekBarView;
}

test('a drag reports each intermediate value, and the final one when it ends', () => {
  rootView().AddView(slider);
  // x = 60 is value 5, the current one, so pressing there reports nothing.
  app.input.down({ x: 60, y: 20 });
  app.input.move({ x: 80, y: 20 });
  // Far beyond the right end, the value stops at the maximum of 20.
  app.input.move({ x: 500, y: 60 });
  expect(reports).toEqual(['at 7, 7', 'at 20, 20']);
  app.input.up();
  app.input.tap({ x: 40, y: 20 });
  expect(reports.slice(2)).toEqual(['done 20', 'at 3, 3', 'done 3']);
});

test('within a scroll view, a finger that goes sideways moves the thumb and one that goes up scrolls', () => {
  const list = new VerticalScrollView();
  list.FitInView(rootView());
  // A second, very tall slider serves as content, so that the list has something to scroll.
  const content = new SliderControl();
  content.SetDimensions(100, 3000);
  list.AddView(slider);
  content.AlignTopToBottom(slider);
  list.AddView(content);
  app.run();
  // Ends at x = 100, which is value 9.
  app.input.drag({ x: 60, y: 20 }, 40, 8);
  expect(reports.at(-1)).toBe('done 9');
  expect(list.GetScrollOffset()).toBe(0);
  // The hooks look up the variable when they run, so they write into the new array.
  reports = [];
  app.input.drag({ x: 60, y: 20 }, 4, -15);
  expect(reports).toEqual([]);
  expect(list.GetScrollOffset()).toBeGreaterThan(0);
});

test('keys move the thumb step by step, and to its ends', () => {
  rootView().AddView(slider);
  slider.SetFocus();
  for (const key of ['Right', 'Left', 'End', 'Home']) app.keyboard.press(key);
  // Drops the `at` reports and keeps the final value of each key press.
  const done = reports.filter((report) => report.startsWith('done'));
  expect(done).toEqual(['done 6', 'done 5', 'done 20', 'done 0']);
});

test('non-numbers are ignored, and the seek bar receives integers', () => {
  // `Number.isFinite` does not convert strings, so even '7' is rejected.
  slider.SetCurrentValue('7' as unknown as number);
  slider.SetMaxValue(Number.NaN);
  expect([slider.GetCurrentValue(), slider.GetMaxValue()]).toEqual([5, 20]);
  slider.SetCurrentValue(7.6);
  expect([slider.GetCurrentValue(), native().value]).toEqual([7.6, 8]);
  // The control does not limit the value to its maximum of 20.
  slider.SetCurrentValue(30);
  expect(slider.GetCurrentValue()).toBe(30);
});

test('a new slider has sent no values to the host', () => {
  slider = new SliderControl();
  expect([slider.GetMaxValue(), slider.GetCurrentValue(), slider.IsEnabled()]).toEqual([100, 50, true]);
  // The defaults 100 and 50 exist only in the control; the seek bar still has its own 0.
  expect(native().value).toBe(0);
});

test('a disabled slider ignores pointers and keys', () => {
  rootView().AddView(slider);
  slider.SetFocus();
  // Any falsy value disables, since the setter converts its argument to a boolean.
  slider.SetEnabled(0);
  expect(slider.IsEnabled()).toBe(false);
  app.input.tap(slider);
  app.keyboard.press('Right');
  expect(reports).toEqual([]);
});
