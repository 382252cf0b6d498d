/*
 * Drives dialogs, alerts and the resize grip with simulated pointers in a window of 1000 by 800,
 * and compares the resulting native frames. Most dialog tests start from showDialog, whose known
 * frame explains the coordinates they press. The host and its root view are shared by all tests,
 * so the root is emptied before each one. Frames are read through frameOf, which first lets the
 * host finish pending work.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { rootView } from '../../../test/screen';
import { startWidgets } from '../../../test/startWidgets';
import { Button } from '../controls/buttons/Button';
import { DeviceIdiom } from '../core/enums';
import { shared } from '../core/shared';
import { LayoutScheme } from '../theming/LayoutScheme';
import { ContainerView } from '../views/ContainerView';
import { AlertDialog } from './AlertDialog';
import { DialogContainerView } from './DialogContainerView';
import { DraggableDialogTitleContainer } from './DraggableDialogTitleContainer';
import { ResizeControl } from './ResizeControl';

const host = startWidgets({ width: 1000, height: 800 });

beforeEach(() => {
  rootView().RemoveAllViews();
});

function frameOf(view: { GetId(): number }) {
  // Changes of position and size reach the native frame only when the host runs, so reading
  // without this could give an old frame.
  host.run();
  return host.nativeOf(view).frame;
}

function contentOf(width: number, height: number): ContainerView {
  const content = new ContainerView();
  content.SetDimensions(width, height);
  content.SetBackgroundColor(0xffffffff);
  return content;
}

/** Shows a 300 by 200 dialog in the middle of the window, at (350, 300). */
function showDialog(isResizable = true, isMovable = true): DialogContainerView {
  const dialog = new DialogContainerView('Jobs', null, null, null, null, isResizable, isMovable);
  // Setting the size before the content matters: a dialog without one would take the 100 by 100 of
  // its content. Centring then gives (1000 - 300) / 2 = 350 and (800 - 200) / 2 = 300.
  dialog.SetDimensions(300, 200);
  dialog.SetContentView(contentOf(100, 100));
  dialog.ShowAsNonModalCentered();
  host.run();
  return dialog;
}

/** Drags the title bar at a point that has no button. */
function dragTitle(dialog: DialogContainerView, x: number, y: number, pointer: 'mouse' | number): void {
  // The frame is read anew for each drag, so the helper also hits the title of a dialog that has
  // already moved.
  const { left, top } = frameOf(dialog);
  host.input.drag({ x: left + 40, y: top + 10 }, x, y, pointer);
}

describe.each(['mouse', 0] as const)('by pointer %s, the user', (pointer) => {
  it('moves a dialog by its title', () => {
    const dialog = showDialog();
    dragTitle(dialog, 30, -20, pointer);
    expect(frameOf(dialog)).toEqual({ left: 380, top: 280, width: 300, height: 200 });
    // A drag puts a second view into the root while it lasts. Only the dialog may remain
    // afterwards.
    expect(rootView().GetViews()).toEqual([dialog]);
  });

  it('resizes a dialog by its grip, down to its minimum size', () => {
    const dialog = showDialog();
    // A minimum must be positive, so 0 is refused and changes nothing.
    expect(dialog.SetMinimumWidth(0)).toBe(false);
    expect(dialog.SetMinimumWidth(200)).toBe(true);
    // The dialog's corner is at (650, 500), so this point lies on the grip, 2 inside both edges.
    host.input.drag({ x: 648, y: 498 }, 50, 40, pointer);
    expect(frameOf(dialog)).toEqual({ left: 350, top: 300, width: 350, height: 240 });
    // The corner is now at (700, 540). Shrinking by 300 would give 50 by -60, so the width stops
    // at the minimum of 200 and the height, for which no minimum was set, at the height of the
    // grip.
    host.input.drag({ x: 698, y: 538 }, -300, -300, pointer);
    const gripSize = dialog.GetResizeControl()!.GetHeight();
    expect(frameOf(dialog)).toEqual({ left: 350, top: 300, width: 200, height: gripSize });
    expect(rootView().GetViews()).toEqual([dialog]);
  });
});

describe('a drag of a dialog', () => {
  it('can be reverted, also on one axis only', () => {
    const dialog = showDialog();
    host.input.down({ x: 390, y: 310 });
    host.input.move({ x: 420, y: 330 });
    host.run();
    // Leaving the window on the left takes back the horizontal move only: left returns to 350,
    // while top keeps its 20.
    host.input.move({ x: -5, y: 330 });
    expect(frameOf(dialog)).toMatchObject({ left: 350, top: 320 });
    host.input.move({ x: 390, y: 310 });
    expect(frameOf(dialog)).toMatchObject({ left: 350, top: 300 });
  });

  // Here left is the number of views that remain in the root: a cancel keeps the dialog, the other
  // two ends remove it.
  it.each([
    { end: 'a cancel', run: () => host.input.cancel(), left: 1 },
    { end: 'the end of the dialog', run: (dialog: DialogContainerView) => dialog.Dismiss(), left: 0 },
    { end: 'the end of the screen', run: () => rootView().RemoveAllViews(), left: 0 },
  ])('leaves nothing on the screen after $end', ({ run, left }) => {
    const dialog = showDialog();
    // The first point is on the title bar and the second on the grip.
    for (const point of [
      { x: 390, y: 310 },
      { x: 648, y: 498 },
    ]) {
      // An end that destroys the dialog leaves no grip to press, so only the cancel gets to the
      // second point.
      if (dialog.__destroyed) break;
      host.input.down(point);
      expect(rootView().GetViews()).toHaveLength(2);
      run(dialog);
      expect(rootView().GetViews()).toHaveLength(left);
      host.input.up();
    }
    // A handler set on the root itself would hide the one of its class and keep receiving moves
    // after the drag.
    expect(Object.hasOwn(rootView(), 'OnPointerMove')).toBe(false);
  });

  it('can be enabled and disabled later', () => {
    // Both starting states are needed, because a bar built draggable is switched off and on
    // differently from one built fixed. The left edge goes 380, 380, 410 in the first case and
    // 350, 380, 380 in the second.
    for (const isMovable of [true, false]) {
      const dialog = showDialog(false, isMovable);
      expect(dialog.GetTitleBar() instanceof DraggableDialogTitleContainer).toBe(isMovable);
      dragTitle(dialog, 30, 0, 0);
      expect(frameOf(dialog).left).toBe(isMovable ? 380 : 350);
      dialog.SetMovable(!isMovable);
      dragTitle(dialog, 30, 0, 0);
      expect(frameOf(dialog).left).toBe(380);
      dialog.SetMovable(isMovable);
      dragTitle(dialog, 30, 0, 0);
      expect(frameOf(dialog).left).toBe(isMovable ? 410 : 380);
      dialog.Dismiss();
    }
  });

  it('by a control whose parent is not a popup is logged, but still drags the parent', () => {
    const parent = contentOf(200, 200);
    const grip = new ResizeControl();
    parent.AddView(grip);
    rootView().AddView(parent);
    host.run();
    host.input.drag(grip, 10, 20);
    expect(parent.GetWidth()).toBe(50);
    const errors = host.log.filter((line) => line.level === 'error').map((line) => line.message);
    // The whole list is compared, so an additional error or another order fails too.
    expect(errors).toEqual([
      expect.stringContaining('[ResizeControl.OnPointerDown] Resize control must have a parent container'),
      expect.stringContaining('implements CleanupAfterResize'),
    ]);
  });
});

describe('a dialog frame', () => {
  // The width is 200 plus two borders of 1. The height also gets an offset at the bottom: 150 + 2
  // + 7 = 159 if resizable, otherwise 150 + 2 + 6 = 158 with the corner radius. Resizable dialogs
  // release the fixed size of the content so that it can stretch with them.
  it.each([
    { isResizable: true, width: 202, height: 159, keepsSize: false },
    { isResizable: false, width: 202, height: 158, keepsSize: true },
  ])('takes its size from its content: %o', ({ isResizable, width, height, keepsSize }) => {
    const dialog = new DialogContainerView('', null, null, null, null, isResizable);
    const content = contentOf(200, 150);
    dialog.SetContentView(content);
    expect([dialog.GetWidth(), dialog.GetHeight()]).toEqual([width, height]);
    expect(content.IsWidthFixed()).toBe(keepsSize);
    // The dialog has a fixed size by now, so the larger content must fit into it instead of
    // enlarging it.
    const next = contentOf(500, 500);
    dialog.SetContentView(next);
    expect(dialog.GetWidth()).toBe(width);
    expect(content.__destroyed).toBe(true);
  });

  it('lets the user press what lies over the grip, and resize it beside that', () => {
    const dialog = showDialog();
    const content = new ContainerView();
    const button = new Button();
    // The button covers x from about 628 to 643, over part of the grip, which is 30 wide and
    // starts near 620. The tap at 640 therefore hits the button, and the drag from 625 hits the
    // grip beside it.
    button.SetDimensions(15, 40);
    button.RightBottomCorner().Align(content.RightBottomCorner());
    content.AddView(button);
    dialog.SetContentView(content);
    host.run();
    const onPressed = vi.fn();
    button.OnPressed(onPressed);
    host.input.tap({ x: 640, y: 490 });
    host.input.drag({ x: 625, y: 490 }, 50, 40, 0);
    expect([onPressed.mock.calls.length, frameOf(dialog)]).toEqual([
      1,
      { left: 350, top: 300, width: 350, height: 240 },
    ]);
    // This point is on the content but away from the grip, so the content keeps the press and
    // nothing is resized.
    host.input.drag({ x: 500, y: 400 }, 50, 40, 0);
    expect(frameOf(dialog)).toMatchObject({ left: 350, width: 350 });
  });

  it('makes its grip once, when it is first needed', () => {
    const dialog = showDialog(false);
    expect(dialog.GetResizeControl()).toBeNull();
    expect(dialog.SetMinimumWidth(100)).toBe(false);
    dialog.SetResizable(true);
    const grip = dialog.GetResizeControl()!;
    dialog.SetResizable(false);
    expect(grip.IsVisible()).toBe(false);
    dialog.SetResizable(true);
    expect(grip.IsVisible()).toBe(true);
    // Showing the grip again must reuse the hidden one, not add a second.
    expect(dialog.GetViews().filter((view) => view instanceof ResizeControl)).toEqual([grip]);
  });

  it('is centred, placed at a distance from the top, or stretched over most of the container', () => {
    const top = new DialogContainerView('');
    top.SetDimensions(300, 200);
    top.ShowCentered(null, 40);
    expect(frameOf(top)).toEqual({ left: 350, top: 40, width: 300, height: 200 });
    const stretched = new DialogContainerView('');
    stretched.ShowAsModalCentered();
    // Without a size of its own, the dialog is inset by 15 percent on each side: 150 of 1000 and
    // 120 of 800, which leaves 700 by 560.
    expect(frameOf(stretched)).toEqual({ left: 150, top: 120, width: 700, height: 560 });
  });

  it('closes when a finger lands near its small close button', () => {
    const dialog = showDialog();
    const { left, top, width } = frameOf(dialog.m_topRightButton);
    expect(width).toBe(12);
    // The press area reaches 22 from the centre of the button, which is at (left + 6, top + 6).
    // This tap is 18 to the left and 8 below, so it counts.
    host.input.tap({ x: left - 12, y: top + 14 });
    expect(dialog.__destroyed).toBe(true);
  });

  it('closes by its button, unless the caller brings one of its own', () => {
    const dialog = showDialog();
    host.input.tap(dialog.m_topRightButton);
    expect(dialog.__destroyed).toBe(true);

    const [own, minimize] = [new Button(), new Button()];
    for (const button of [own, minimize]) button.SetDimensions(20, 20);
    own.OnPressed(vi.fn());
    const other = new DialogContainerView('', null, null, own, minimize);
    other.SetDimensions(300, 200);
    other.ShowAsNonModalCentered();
    const margin = LayoutScheme.Current.SmallMargin;
    // The dialog ends at 650. The caller's button sits one margin inside that, and the minimize
    // button one margin and one button width further left.
    expect(frameOf(own).left).toBe(650 - margin - 20);
    expect(frameOf(minimize).left).toBe(650 - 2 * (margin + 20));
    host.input.tap(own);
    expect(own.m_onPressedHandler).toHaveBeenCalledOnce();
    // A caller's own button gets no dismissing handler from the dialog, so the dialog stays open.
    expect(other.__destroyed).toBe(false);
  });

  it('does not pass presses on its content to the screen', () => {
    const dialog = showDialog();
    const onPress = vi.spyOn(dialog, 'OnPointerDown');
    host.input.tap(dialog.m_contentView!);
    // The content's handler returns true for a press away from the grip, which keeps it from
    // reaching the dialog.
    expect(onPress).not.toHaveBeenCalled();
  });
});

describe('an alert', () => {
  // The limit itself, 10, still gives the default width.
  it.each([
    [undefined, 300],
    [10, 300],
    [11, 11],
  ])('asked to be %s wide is %s wide', (width, expected) => {
    expect(new AlertDialog('Title', 'Text', width).GetWidth()).toBe(expected);
  });

  it.each([0, 20])('is shown beside a view, as tall as its text, below a status bar of %i', (statusBar) => {
    vi.spyOn(shared.s_context!, 'GetApplicationStatusBarHeightIos').mockReturnValue(statusBar);
    const row = contentOf(100, 20);
    row.SetLeftPosition(0);
    row.SetTopPosition(400);
    rootView().AddView(row);
    const alert = new AlertDialog('Clash 12', 'A pipe meets a beam. '.repeat(20));
    alert.ShowRight(null, row.RightEdgeMidpoint());
    host.run();
    const textHeight = frameOf(alert.m_msgView).height;
    expect(textHeight).toBeGreaterThan(50);
    const { left, top, height } = frameOf(alert);
    // The height is made up of the text, a title bar of 36 that grows by the status bar, and two
    // margins of 8.
    expect(height).toBe(textHeight + 36 + statusBar + 16);
    // The alert starts at the row's right edge, 100, and is centred on the middle of the row, 400
    // + 20 / 2.
    expect([left, top + height / 2]).toEqual([100, 410]);
    // The alert is modal, so a press beside it dismisses it and leaves the row in place.
    host.input.tap({ x: 900, y: 10 });
    expect(rootView().GetViews()).toEqual([row]);
  });

  it('is no higher than the screen: a longer text scrolls', () => {
    const row = contentOf(100, 20);
    // The middle of the row is at 400, half the window height, so an alert of full height starts
    // exactly at 0.
    row.SetTopPosition(390);
    rootView().AddView(row);
    const alert = new AlertDialog('Clash 12', 'A pipe meets a beam. '.repeat(400));
    alert.ShowRight(null, row.RightEdgeMidpoint());
    expect(frameOf(alert)).toMatchObject({ top: 0, height: 800 });
    alert.m_msgContainer.ScrollToBottom();
    const hidden = frameOf(alert.m_msgView).height - frameOf(alert.m_msgContainer).height;
    expect(hidden).toBeGreaterThan(0);
    // The greatest offset is the part of the text that does not fit into the scroll view.
    expect(alert.m_msgContainer.GetScrollOffset()).toBe(hidden);
  });
});

it('the grip is larger for fingers', () => {
  expect([new ResizeControl().GetWidth(), ResizeControl.GetDefaultSize()]).toEqual([30, 28]);
  // The sizes are worked out on request, so changing the idiom affects the next grip without a new
  // start of the host.
  host.screen.idiom = DeviceIdiom.Desktop;
  expect([new ResizeControl().GetWidth(), ResizeControl.GetDefaultSize()]).toEqual([16, 14]);
});
