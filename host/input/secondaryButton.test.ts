/*
 * Checks how presses of the right mouse button reach a button's handlers, by recording the calls
 * in order and comparing the whole list. That also catches a handler that runs twice or runs in
 * addition to another. The first test uses the host's default setting, the second one sets
 * isMadeForMouse.
 */
import { expect, test } from 'vitest';
import { Button } from '../../src/pyxclientfx/controls/buttons/Button';
import { rootView } from '../../test/screen';
import { startFramework } from '../../test/startFramework';

test.each(['OnSecondaryPressed', 'OnLongPressed'] as const)('a right click reaches %s and is no press', (hook) => {
  const host = startFramework();
  const calls: string[] = [];
  const button = new Button();
  button.SetDimensions(100, 40);
  button.OnPressed(() => calls.push('OnPressed'));
  button[hook](() => calls.push(hook));
  rootView().AddView(button);
  host.run();
  // Only the first release is on the button. The second one, at (500, 500), is outside it and must
  // add no call.
  for (const release of [button, { x: 500, y: 500 }]) {
    host.input.secondaryDown(button);
    host.input.secondaryUp(release);
  }
  host.input.click(button);
  expect(calls).toEqual([hook, 'OnPressed']);
});

test('on a host made for the mouse, only holding the right button is a long press', () => {
  const host = startFramework();
  host.input.isMadeForMouse = true;
  const calls: string[] = [];
  const button = new Button();
  button.SetDimensions(100, 40);
  button.OnSecondaryPressed(() => calls.push('click'));
  button.OnLongPressed(() => calls.push('long press'));
  rootView().AddView(button);
  host.run();
  for (const duration of [100, 1000]) {
    host.input.secondaryDown(button);
    host.advance(duration);
    host.input.secondaryUp(button);
    // The pause after the release gives a late long press the chance to show up as an extra entry.
    host.advance(1000);
  }
  expect(calls).toEqual(['click', 'long press']);
});
