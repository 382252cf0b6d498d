/*
 * Checks that `SwitchControl` follows its native switch, using taps, keys and script calls on a
 * real control. Each test starts with a switch that is off and on the screen; its hooks write the
 * event and the state seen at that moment into `reports`. Theme tests make switches of their own,
 * because the theme list is shared by the class.
 */
import { beforeEach, expect, test } from 'vitest';
import type { PortableUiSwitchView } from '../../../../host/views/controls/PortableUiSwitchView';
import { rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { PlatformTextSizes } from '../../theming/platformStyles';
import { Theme } from '../../theming/themes/Theme';
import { SwitchBase } from './SwitchBase';
import { SwitchControl } from './SwitchControl';

const app = startWidgets();

let control: SwitchControl;
let reports: string[];

beforeEach(() => {
  rootView().RemoveAllViews();
  control = new SwitchControl();
  control.SetDimensions(60, 40);
  rootView().AddView(control);
  reports = [];
  // Logging `GetState` inside the hook proves that the state is recorded before the hook runs.
  control.OnChecked = () => void reports.push(`on ${control.GetState()}`);
  control.OnUnchecked = () => void reports.push(`off ${control.GetState()}`);
});

test('the state follows the native switch, whether the user or a script changes it', () => {
  // The switch is already off, so the host has no change to report. The second `SetState(true)`
  // below is silent for the same reason.
  control.SetState(false);
  expect(reports).toEqual([]);
  control.SetState(true);
  expect(reports).toEqual(['on true']);
  control.SetState(true);
  app.input.tap(control);
  control.SetFocus();
  app.keyboard.press('Space');
  expect(reports).toEqual(['on true', 'off false', 'on true']);
  // The control does not filter repeats itself: a direct report runs the hook although the switch
  // is already on.
  control._OnChecked();
  expect(reports).toHaveLength(4);
});

test('the user cannot toggle a disabled switch', () => {
  control.SetEnabled(false);
  app.input.tap(control);
  expect(control.GetState()).toBe(false);
  // Disabling blocks only the user's input; a script can still change the state.
  control.SetState(true);
  control.SetEnabled(true);
  app.input.tap(control);
  expect(reports).toEqual(['on true', 'off false']);
});

test('texts and font go to the native switch; colours are only stored', () => {
  control.SetOnStateText('Yes');
  control.SetOffStateText('No');
  control.SetFontFamily('Sans');
  control.SetFontSize(14);
  const native = control.GetPlatformTarget() as PortableUiSwitchView;
  expect(native).toMatchObject({ textOn: 'Yes', textOff: 'No', fontFamily: 'Sans', textSize: 14 });
  expect(control.GetThumbColor()).toBe(null);
  control.SetThumbColor(255, 0, 0);
  // Red is the highest byte and alpha the lowest; an omitted alpha becomes 255.
  expect(control.GetThumbColor()).toBe(0xff0000ff);
  expect(control.IsBackgroundColorSet()).toBe(false);
  // A single argument is taken as an already packed colour. Unlike the thumb colour, this one also
  // marks the background as set.
  control.SetOnStateBackgroundColor(0x00ff0080);
  expect([control.GetOnStateBackgroundColor(), control.IsBackgroundColorSet()]).toEqual([0x00ff0080, true]);
});

test.each([
  ['light', Theme.VantrelStandardLight],
  ['dark', Theme.VantrelStandardDark],
])('the standard %s theme gives every switch the body text size', (_, makeTheme) => {
  SwitchControl.AddTheme(makeTheme());
  expect(new SwitchControl().GetFontSize()).toBe(PlatformTextSizes.Current.Body);
  // Without this, the theme would stay in the shared list and style the switches of later tests.
  SwitchControl.ClearThemes();
  expect(new SwitchControl().GetFontSize()).toBe(null);
});

test('the native switch of a desktop host reports to the control around it', () => {
  const base = new SwitchBase();
  // Makes the control the parent of `base`, which is where its reports go.
  control._AddView(base);
  base._OnChecked();
  base._OnUnchecked();
  expect(reports).toEqual(['on true', 'off false']);
});
