/*
 * Drives a CheckBoxControl with taps and keys and checks its state, image, label and colours.
 * Before each test a new box is put at (100, 100) on the emptied root view, and both of its
 * handlers write to the one list, calls, so the order of its entries shows that a state change is
 * reported before the press.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { rootView } from '../../../test/screen';
import { startWidgets } from '../../../test/startWidgets';
import { CheckBoxState } from '../core/enums';
import { ColorScheme } from '../theming/ColorScheme';
import { CheckBoxControl } from './CheckBoxControl';

const app = startWidgets();
const { Off, On, Partial } = CheckBoxState;

let checkBox: CheckBoxControl;
let calls: unknown[];

beforeEach(() => {
  rootView().RemoveAllViews();
  checkBox = new CheckBoxControl();
  checkBox.SetLeftPosition(100);
  checkBox.SetTopPosition(100);
  rootView().AddView(checkBox);
  app.run();
  calls = [];
  checkBox.OnStateChanged((newState, oldState) => calls.push([newState, oldState]));
  checkBox.OnPressed(() => calls.push('pressed'));
});

const imageOf = (control: CheckBoxControl) => control.m_iconView.GetPathObject()?.GetPath();

test('a new check box is unchecked and visible', () => {
  expect([checkBox.GetCheckedState(), imageOf(checkBox)]).toEqual([Off, 'pyxclientfx__checkbox_off.png']);
});

// Only On turns into Off, so a partial box becomes On, like an empty one.
test.each([
  [Off, On],
  [On, Off],
  [Partial, On],
])('a press changes state %i to %i', (before, after) => {
  checkBox.SetCheckedState(before);
  // Setting the starting state has already called the handler, so that entry is dropped to leave
  // only what the tap adds.
  calls.length = 0;
  app.input.tap(checkBox);
  expect(checkBox.GetCheckedState()).toBe(after);
  expect(calls).toEqual([[after, before], 'pressed']);
});

test('a press changes nothing while the check box is disabled or a hook handles the press', () => {
  checkBox.SetEnabled(false);
  app.input.tap(checkBox);
  checkBox.SetEnabled(true);
  // A hook that returns true ends the press before the state changes, so neither handler runs. The
  // tap on the disabled box never got as far as the hook, hence one call.
  checkBox.OnCheckBoxPressed = vi.fn(() => true);
  app.input.tap(checkBox);
  expect(checkBox.OnCheckBoxPressed).toHaveBeenCalledTimes(1);
  expect([checkBox.GetCheckedState(), calls]).toEqual([Off, []]);
});

test('Space presses the focused check box', () => {
  checkBox.SetFocus();
  app.run();
  app.keyboard.press('Space');
  expect(checkBox.GetCheckedState()).toBe(On);
});

test('setting the state always calls the handler, even when the state is unchanged', () => {
  checkBox.SetCheckedState(Partial);
  expect(imageOf(checkBox)).toBe('pyxclientfx__checkbox_partial.png');
  checkBox.SetCheckedState(Partial);
  expect(calls).toEqual([
    [Partial, Off],
    [Partial, Partial],
  ]);
});

test('the label is to the right of the box', async () => {
  const label = checkBox.m_labelTextView;
  expect([checkBox.GetWidth(), checkBox.GetHeight(), label.m_visible]).toEqual([24, 24, false]);
  checkBox.SetLabel('Insulated');
  await app.settle();
  // The box ends at 100 + 24 and the inset adds 4, giving 128. The label is 44 high and centred on
  // the box's middle at 112, so its top is at 90.
  expect([label.m_visible, label.GetLeftPosition(), label.GetTopPosition()]).toEqual([true, 128, 90]);
  expect(label.GetWidth()).toBeGreaterThan(20);
});

test('colours come from the scheme; a disabled label takes the theme’s', () => {
  const colors = { IconForegroundColor: 1, LabelForegroundColor: 2, DisabledForegroundColor: 3 };
  const own = new CheckBoxControl(colors, { Height: 20, LabelTextSize: 12, IconViewDimension: 16 });
  own.SetLabel('Insulated');
  const shown = () => [own.m_iconView.GetColor(), own.m_labelTextView.GetTextColor()];
  expect([own.GetWidth(), ...shown()]).toEqual([16, 1, 2]);
  own.SetEnabled(false);
  expect(shown()).toEqual([3, ColorScheme.Current.DisabledForegroundColor]);
  own.SetEnabled(true);
  expect(shown()).toEqual([1, ColorScheme.Current.ForegroundColor]);
  // This box was never added to the root view, so the test destroys it itself.
  own._OnDestroy();
});
