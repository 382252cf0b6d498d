/*
 * Exercises ButtonControl against a simulated host, comparing the control's own state with that of
 * its native button. The cases cover the text variant, the image variant, the order of hooks and
 * native calls, and click registration. A native view is reached through GetPlatformTarget, so a
 * test can see what really arrived there.
 */
import { expect, test, vi } from 'vitest';
import type { PortableUiButtonView, PortableUiImageButtonView } from '../../../../host/views/controls/nativeButtons';
import { rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { ButtonControl } from './ButtonControl';

const app = startWidgets();

test('a text button sets its title on the native button, and is one view to the host', () => {
  const button = rootView().AddView(new ButtonControl())!;
  const native = button.GetPlatformTarget() as PortableUiButtonView;
  button.SetTitle('Save');
  expect([button.GetTitle(), native.text]).toEqual(['Save', 'Save']);
  const title = button.GetTextView()!;
  // The title and the button share this native view and both are destroyed, yet its destroy call
  // must run once.
  const end = vi.spyOn(native, 'View_OnDestroy');
  rootView().RemoveView(button);
  expect([title.__destroyed, button.__destroyed, native.isDestroyed]).toEqual([true, true, true]);
  expect(end).toHaveBeenCalledTimes(1);
});

test('the native button shows the picture of its state', () => {
  const button = new ButtonControl(ButtonControl.ImageButtonViewType);
  const native = button.GetPlatformTarget() as PortableUiImageButtonView;
  button.SetTitle('ignored');
  button.SetIconImages('ok.png', undefined, 'cancel.png', 'info.png');
  button.SetBackgroundImages('help.png', '');
  const normal = native.picture;
  button.Select();
  const selected = native.picture;
  // The button stays selected here, so the picture for disabled has to win over the one for
  // selected.
  button.Disable();
  const disabled = native.picture;
  expect(button.GetTitle()).toBeUndefined();
  // Four distinct values prove that the three pictures differ and that none of them is null.
  expect(new Set([normal, selected, disabled, null]).size).toBe(4);
  expect(native.backgrounds).toMatchObject({ highlighted: null, disabled: null });
  expect([button.IsEnabled(), button.IsSelected()]).toEqual([false, true]);
});

test('the hooks run on each call, before the host is notified', () => {
  const button = new ButtonControl();
  const native = button.GetPlatformTarget() as PortableUiButtonView;
  const calls: unknown[] = [];
  // The hook records the control's flag beside the native one. On the first call the native side
  // still says true; on the second it already says false.
  button.OnDisable = () => calls.push([button.IsEnabled(), native.isEnabled]);
  button.Disable();
  button.Disable();
  expect(calls).toEqual([
    [false, true],
    [false, false],
  ]);
});

test('a click is a press gesture', () => {
  const button = rootView().AddView(new ButtonControl())!;
  const pressed = vi.fn();
  button.OnPressGesture = pressed;
  app.run();
  // The click listener is installed between the two taps, and one press is expected in total.
  app.input.tap(button);
  button.RegisterPlatformTargetPressGestureListener();
  app.input.tap(button);
  expect(pressed).toHaveBeenCalledTimes(1);
});
