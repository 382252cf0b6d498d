/*
 * Checks the layout, closing and ownership rules of the app's dialogs and alerts on a simulated
 * host. Tests that hold for both general dialogs run once for each class. Dialogs are either
 * placed by `show`, to compare frames, or presented as in the app, to see how touches, Escape and
 * requests of the host close them. `Lifetime.IsEnded` and an empty root view tell that a dialog
 * has really gone.
 */
import { describe, expect, test, vi } from 'vitest';
import { frameOf, rootView } from '../../../../test/screen';
import { box, show, startKit } from '../../../../test/startKit';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { BasicTextButton } from '../buttons/BasicTextButton';
import { Alert } from './Alert';
import { Dialog } from './Dialog';
import { MultipleKelvrasForDocDialog } from './MultipleKelvrasForDocDialog';
import { TessivaneDialog } from './TessivaneDialog';
import { TessivaneToolbarDialog } from './TessivaneToolbarDialog';
import { ToolbarDialog } from './ToolbarDialog';

const host = startKit();

/**
 * Makes new buttons at each call, because a dialog takes over the buttons it is given and ends
 * them with itself.
 */
const twoButtons = () => [new BasicTextButton(), new BasicTextButton()];
const useDesktopHost = () => vi.spyOn(uiContext(), 'IsWpfPlatform').mockReturnValue(true);

describe.for([Dialog, TessivaneDialog])('%o', (AnyDialog) => {
  // With the close button in the row, three buttons of 120 and four gaps of 10 fill 400, so the
  // other two start at 140 and 270. With it in the title bar, two of 180 with 10 between them
  // leave 15 at each side.
  test.for([
    { inTitleBar: false, lefts: [140, 270], width: 120 },
    { inTitleBar: true, lefts: [15, 205], width: 180 },
  ])('shares the row among its buttons (close in the title bar: $inTitleBar)', ({ inTitleBar, lefts, width }) => {
    const buttons = twoButtons();
    const dialog = show(new AnyDialog('Title', box(400, 250), 'Close', buttons, inTitleBar));
    // The content of 250 gets 112 more for the title bar and the button row.
    expect(frameOf(dialog)).toEqual([0, 0, 400, 362]);
    expect(buttons.map(frameOf)).toEqual(lefts.map((left) => [left, 308, width, 44]));
  });

  test('gives a long text of a narrow row the room that it needs', () => {
    // Equal shares of a row of 330 would be (330 - 40) / 3, about 97 each. The long text must get
    // more than its measured width, while the row still ends 10 before the edge, at 320.
    const buttons = ['OK', 'Select a Property'].map((text) => new BasicTextButton(null, null, text));
    show(new AnyDialog('Title', box(330, 250), 'Close', buttons));
    const [, long] = buttons;
    const label = long.GetLabelView()!;
    expect(long.GetWidth()).toBeGreaterThan(label.MeasureText(label.GetText(), label.GetTextSize()));
    expect(frameOf(long)[0] + long.GetWidth()).toBeCloseTo(320);
  });

  test('shows no buttons without a close title, and does not leak them', () => {
    const buttons = twoButtons();
    const dialog = show(new AnyDialog('Title', box(400, 250), '', buttons));
    // Unlike an alert, the dialog keeps its full height of 362 without buttons. The buttons have
    // no parent, so only the dialog can end them.
    expect([dialog.GetHeight(), buttons[0].GetParent()]).toEqual([362, null]);
    dialog.Dismiss();
    expect(buttons[0].Lifetime.IsEnded).toBe(true);
  });

  test('calls back after its close button, but not after a touch outside', () => {
    // Returns how many views the root holds at the moment of the call, which shows whether the
    // dialog was already gone by then.
    const onClose = vi.fn(() => rootView().GetViews().length);
    const present = () => {
      const dialog = new AnyDialog('Title', box(400, 250), 'Close', null, false, onClose);
      dialog.PresentCentered(null, null, true, null, true);
      return dialog;
    };
    present();
    host.input.tap({ x: 1, y: 1 });
    host.input.tap(present().GetViews().at(-1)!);
    // A single 0 proves two things: the touch outside did not call back, and the close button did
    // so only after the dialog had left the root view.
    expect(onClose.mock.results.map(({ value }) => value)).toEqual([0]);
  });

  test('closes when the host asks to close the topmost view, but not on the plain back button', () => {
    const closed: string[] = [];
    for (const title of ['Lower', 'Upper']) {
      new AnyDialog(title, box(400, 250), 'Close', null, false, () => closed.push(title)).PresentCentered();
    }
    host.lifecycle('back');
    expect(closed).toEqual([]);
    // Each request closes one dialog, from the top down. The third finds none and returns false,
    // so the host can tell that nothing was closed.
    expect([1, 2, 3].map(() => host.keyboard.closeTopmost())).toEqual([true, true, false]);
    expect(closed).toEqual(['Upper', 'Lower']);
  });

  test('closes on Escape on the desktop host, but only if it may', () => {
    const onClose = vi.fn();
    useDesktopHost();
    const dialog = new AnyDialog('Desktop', box(400, 250), 'Close', null, false, onClose);
    dialog.PresentCascaded();
    dialog.ShouldDismissOnEscape = () => false;
    host.keyboard.press('Escape');
    expect(onClose).not.toHaveBeenCalled();

    dialog.ShouldDismissOnEscape = () => true;
    host.keyboard.press('Escape');
    // The dialog is closed by now, so this second Escape must not call back again.
    host.keyboard.press('Escape');
    expect(onClose).toHaveBeenCalledOnce();
    expect(dialog.Lifetime.IsEnded).toBe(true);
  });
});

// The difference lies in the `escapeRule`: 'closeAndClaim' keeps the key, so the other dialog
// stays open, while 'closeAndPassOn' lets the same key close both.
test.for([
  { AnyDialog: ToolbarDialog, closed: [true, false] },
  { AnyDialog: TessivaneToolbarDialog, closed: [true, true] },
])('one Escape closes $closed of two $AnyDialog.name', ({ AnyDialog, closed }) => {
  useDesktopHost();
  const dialogs = [new AnyDialog('A', box(100, 100)), new AnyDialog('B', box(100, 100))];
  for (const dialog of dialogs) dialog.PresentCentered();
  host.keyboard.press('Escape');
  expect(dialogs.map((dialog) => dialog.Lifetime.IsEnded)).toEqual(closed);
});

test.for([Dialog, TessivaneDialog, TessivaneToolbarDialog])(
  'one Escape closes only the upper of two cascaded %o',
  (AnyDialog) => {
    useDesktopHost();
    const [lower, upper] = [new AnyDialog('Lower', box(100, 100)), new AnyDialog('Upper', box(100, 100))];
    lower.PresentCentered();
    upper.PresentCascaded(lower);
    // The focus puts the upper dialog first in line for the key. One Escape then closes it alone,
    // even for `TessivaneToolbarDialog`, and the next one closes the lower.
    upper.SetFocusable(true);
    upper.SetFocus();
    for (const closed of [
      [false, true],
      [true, true],
    ]) {
      host.keyboard.press('Escape');
      expect([lower, upper].map((dialog) => dialog.Lifetime.IsEnded)).toEqual(closed);
    }
  },
);

test('an alert has a fixed size and buttons 8 apart', () => {
  const buttons = twoButtons();
  const alert = show(new Alert('Title', 'Text', 'Close', buttons));
  expect(frameOf(alert)).toEqual([0, 0, 250, 183]);
  // Three buttons share 250 less four gaps of 8, so each gets 218 / 3, and the last ends at 250 -
  // 8 = 242.
  expect(buttons[1].GetWidth()).toBeCloseTo(218 / 3);
  expect(buttons[1].GetRightPosition()).toBeCloseTo(242);
  expect(show(new Alert('Title', 'Text')).GetHeight()).toBe(119);
  // Twenty repeats need more than the minimum message height of 75, so the alert has to grow
  // beyond 183.
  expect(show(new Alert('Title', 'A text of many lines. '.repeat(20))).GetHeight()).toBeGreaterThan(200);
});

test('the model chooser hands back the pressed record, and nothing on cancel', async () => {
  const files = [{ Label: 'Tower' }, { Label: 'Annex' }];
  const onDone = vi.fn();
  const present = async () => {
    const chooser = new MultipleKelvrasForDocDialog('Models', files, onDone);
    chooser.PresentCentered(null, 140, true);
    // Lets the list create its rows, so that `GetItemView(1)` finds one to tap.
    await host.settle(1);
    return chooser;
  };
  host.input.tap((await present()).m_cancelButton);
  host.input.tap((await present()).m_gridList.GetItemView(1)!);
  // One call in total means that the cancel made none, and it carries the second record of
  // `files`.
  expect(onDone.mock.calls).toEqual([[files[1]]]);
  expect(rootView().GetViews()).toEqual([]);
});
