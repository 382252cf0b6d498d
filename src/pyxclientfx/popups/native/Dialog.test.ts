/*
 * Checks how message boxes report the user's answer and clean up after themselves, on both kinds
 * of host. The first group opens boxes through the static methods of `Dialog`, presses buttons on
 * the test host and compares the size of `shared.s_views` with its size before the test. The
 * second group registers a small adapter under 'Dialog' and calls `_OnClosed` itself, in the
 * host's place.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { startWidgets } from '../../../../test/startWidgets';
import { type PortableUiAdapter, portableUiAdapters } from '../../core/portableUi';
import { shared } from '../../core/shared';
import { Dialog } from './Dialog';
import { VaPortableUiDialog } from './VaPortableUiDialog';

const host = startWidgets();
/**
 * Looked up anew on each call, because every opened dialog becomes the topmost one.
 */
const box = () => host.dialogs.topmost!;

let registered: number;
// The registry may already hold other views, so the tests compare with this count rather than with
// zero.
beforeEach(() => {
  registered = shared.s_views!.size;
});

describe('a message box of the host', () => {
  it('shows a message', () => {
    const callback = vi.fn();
    Dialog.Alert('The model is loaded.', callback);
    expect(box()).toMatchObject({ title: '', message: 'The model is loaded.' });
    box().press('OK');
    expect(callback).toHaveBeenCalledExactlyOnceWith(true);
    expect(host.dialogs.shown).toEqual([]);
  });

  it.each([
    ['OK', true],
    ['Cancel', false],
  ])('is answered once, by %s with %s, and is then unregistered', (button, isConfirmed) => {
    const callback = vi.fn();
    Dialog.Confirm('Discard the markups?', callback, 'Markups');
    const dialog = box();
    expect(dialog.title).toBe('Markups');
    dialog.press(button);
    // The second press finds the callback already cleared by `_OnDestroy`, so it must not answer
    // again.
    dialog.press(button);
    expect(callback).toHaveBeenCalledExactlyOnceWith(isConfirmed);
    expect(shared.s_views!.size).toBe(registered);
  });

  it('needs no callback, and is unregistered even if its callback throws', () => {
    Dialog.Confirm('Go on?');
    box().cancel();
    Dialog.Alert('Oops', () => {
      throw new Error('in the callback');
    });
    // The error reaches the presser, since `_OnPlatformTargetMessage` cleans up in a `finally` and
    // catches nothing.
    expect(() => box().press('OK')).toThrow('in the callback');
    expect(shared.s_views!.size).toBe(registered);
  });

  it('may have custom buttons, and reports their keys', () => {
    const callback = vi.fn();
    const buttons = [
      { key: 'RETRY', text: 'Try again' },
      { key: 'CANCEL', text: 'Leave', isCancel: true },
    ];
    const options = JSON.stringify({ title: 'Offline', message: 'No connection.', buttons });
    // Each round opens a new dialog; cancelling reports the key of the button marked `isCancel`.
    for (const leave of [() => box().press('Try again'), () => box().cancel()]) {
      Dialog.CustomDialog(options, callback);
      expect(box()).toMatchObject({ title: 'Offline', message: 'No connection.' });
      leave();
    }
    expect(callback.mock.calls).toEqual([['RETRY'], ['CANCEL']]);
    expect(shared.s_views!.size).toBe(registered);
  });
});

describe('a dialog of portable UI objects', () => {
  const buttons: string[] = [];
  const adapter = {
    Initialize() {},
    Terminate() {},
    SetTitle: vi.fn(),
    SetMessage: vi.fn(),
    // `push` returns the new length, so the id is the button's index: 'Ok' gets 0 and a following
    // 'Cancel' gets 1.
    AddButton: (_view: unknown, text: string) => buttons.push(text) - 1,
  } satisfies PortableUiAdapter & Record<string, unknown>;
  portableUiAdapters.set('Dialog', adapter);

  // An answer is the list of callback arguments, which keeps `[false]` apart from null, meaning no
  // call. 'Later' has no key, so closing by it only destroys the dialog.
  it.each([
    { setUp: (dialog: VaPortableUiDialog) => dialog.AddOkCancelButtons(), closedBy: 'Cancel', answer: [false] },
    { setUp: (dialog: VaPortableUiDialog) => dialog.AddOkButton(), closedBy: 'Ok', answer: [true] },
    { setUp: (dialog: VaPortableUiDialog) => dialog.AddButton('Later'), closedBy: 'Later', answer: null },
    {
      setUp: (dialog: VaPortableUiDialog) =>
        dialog.SetUpFromJson('{"title":"T","message":"M","buttons":[{"text":"Edit","key":"EDIT"}]}'),
      closedBy: 'Edit',
      answer: ['EDIT'],
    },
  ])('closed by $closedBy reports $answer and is destroyed', ({ setUp, closedBy, answer }) => {
    // Emptied in place, because the adapter holds this same array; ids start at 0 again.
    buttons.length = 0;
    const callback = vi.fn();
    const dialog = new VaPortableUiDialog();
    dialog.SetCallback(callback);
    setUp(dialog);
    dialog._OnClosed(buttons.indexOf(closedBy));
    expect(callback.mock.calls).toEqual(answer ? [answer] : []);
    expect(dialog.__destroyed).toBe(true);
  });
});
