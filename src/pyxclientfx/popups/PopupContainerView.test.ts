/*
 * Checks where popups appear, how they take the focus, and what they leave in the root view once
 * dismissed. The tests share one host of 1000 by 800, and before each test the root view is
 * emptied and given a new anchor. A new popup is also created, but each test shows it itself.
 * Input goes through the host, and results are read from native frames, from the root's list of
 * views and from `__destroyed`.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { rootView } from '../../../test/screen';
import { startWidgets } from '../../../test/startWidgets';
import { DropDownControl } from '../controls/dropdown/DropDownControl';
import { ColorScheme } from '../theming/ColorScheme';
import { ContainerView } from '../views/ContainerView';
import { PopupContainerView } from './PopupContainerView';

const host = startWidgets({ width: 1000, height: 800 });
/**
 * Lies beyond the anchor and beyond the popup, which at its usual place below the anchor covers
 * 100 to 300 across and 232 to 332 down.
 */
const OUTSIDE = { x: 990, y: 790 };
const { DialogPresentationBackingColor } = ColorScheme.Current;

let anchor: ContainerView;
let popup: PopupContainerView;

// The anchor covers 100 to 180 across and 200 to 230 down; the expected positions below are
// derived from these edges.
beforeEach(() => {
  rootView().RemoveAllViews();
  anchor = new ContainerView();
  anchor.SetLeftPosition(100);
  anchor.SetTopPosition(200);
  anchor.SetDimensions(80, 30);
  rootView().AddView(anchor);
  popup = new PopupContainerView();
  popup.SetDimensions(200, 100);
  popup.SetBackgroundColor(0xffffffff);
});

/**
 * Runs the host first, because the native frame is read only after pending layout has been carried
 * out.
 */
function frameOf(view: { GetId(): number }) {
  host.run();
  return host.nativeOf(view).frame;
}

describe('a popup', () => {
  it('is placed above or below a point of a view, at a small distance', () => {
    popup.ShowBelow(null, anchor.LeftBottomCorner());
    // The anchor's bottom is 200 + 30 = 230, and the distance of 2 gives 232.
    expect(frameOf(popup)).toMatchObject({ left: 100, top: 232 });
    const above = new PopupContainerView();
    above.SetDimensions(50, 40);
    above.ShowAbove(rootView(), anchor.RightTopCorner(), false, null, above.RightBottomCorner());
    // The right bottom corners are used here: the right edge lies at 180, so left is 180 - 50 =
    // 130, and the bottom lies at 200 - 2 = 198, so top is 198 - 40 = 158.
    expect(frameOf(above)).toMatchObject({ left: 130, top: 158 });
    expect(rootView().GetViews()).toEqual([anchor, popup, above]);
  });

  // The anchor itself is passed here, not one of its corners, so the position set beforehand must
  // survive the alignment in `_ShowAt`.
  it('keeps the position set by its caller when shown beside a view without an anchor point', () => {
    popup.SetLeftPosition(300);
    popup.SetTopPosition(10);
    popup.ShowBelow(null, anchor);
    expect(frameOf(popup)).toMatchObject({ left: 300, top: 10 });
  });

  it('takes the focus from the screen beneath', () => {
    anchor.SetFocusable(true);
    anchor.SetFocus();
    popup.ShowBelow(null, anchor.LeftBottomCorner());
    host.run();
    expect(host.keyboard.focused?.id).toBe(popup.GetId());
  });
});

// One press may close only one thing. The back button listener asks whether a drop-down has used
// the press before it dismisses a popup, so the list goes first and the popup at the second press.
it('stays open when the back button closes a list in it', () => {
  const dropDown = new DropDownControl();
  popup.AddView(dropDown);
  popup.ShowBelow(null, anchor.LeftBottomCorner(), true);
  dropDown.OpenOptions();
  const press = () => {
    host.lifecycle('back');
    return [dropDown.IsOpen(), popup.__destroyed];
  };
  expect([press(), press()]).toEqual([
    [false, false],
    [false, true],
  ]);
});

describe('a modal popup', () => {
  // Removal by others expects no call of `OnDismiss`: that path reaches the popup through
  // `_OnDestroy`, which removes the backing views without notifying.
  it.each([
    { way: 'a press outside', leave: () => host.input.tap(OUTSIDE) },
    { way: 'Escape', leave: () => host.keyboard.press('Escape') },
    { way: 'its removal by others', leave: () => rootView().RemoveView(popup), dismissals: 0 },
  ])('leaves nothing behind after $way', ({ leave, dismissals = 1 }) => {
    popup.OnDismiss = vi.fn();
    popup.ShowBelow(null, anchor.LeftBottomCorner(), true);
    host.run();
    expect(popup.m_modalBackingView!.GetBackgroundColor()).toBe(DialogPresentationBackingColor);
    // A press on the popup itself must not reach the backing view, whose press handler would
    // dismiss it.
    host.input.tap(popup);
    expect(popup.OnDismiss).not.toHaveBeenCalled();

    leave();
    expect(popup.OnDismiss).toHaveBeenCalledTimes(dismissals);
    expect(popup.__destroyed).toBe(true);
    expect(rootView().GetViews()).toEqual([anchor]);
    // False means that nothing handled the key, so the dismissed popup is no longer registered as
    // closable.
    expect(host.keyboard.press('Escape')).toBe(false);
  });

  it('can require an answer, which also keeps the popups beneath it open', () => {
    popup.ShowBelow(null, anchor.LeftBottomCorner(), true);
    const question = new PopupContainerView();
    // The arguments ask for a modal popup with color 0, no dismissal by outside presses and a
    // hidden backing view. Color 0 is kept because only null or undefined selects the default
    // color. The method doesn't add the popup, so the next line does.
    question.PrepareForPresentation(rootView(), true, 0, false, true);
    rootView().AddView(question);
    expect(question.m_modalBackingView!.IsVisible()).toBe(false);
    expect(question.m_modalBackingView!.GetBackgroundColor()).toBe(0);
    host.keyboard.press('Escape');
    // The question takes the Escape key without closing, which also shields the popup beneath it.
    expect([question.__destroyed, popup.__destroyed]).toEqual([false, false]);
    question.Dismiss();
    host.keyboard.press('Escape');
    expect(popup.__destroyed).toBe(true);
  });

  // `WillDismiss` notifies and removes the backing view, but leaves taking the popup out of the
  // container to its caller.
  it('is notified before other code removes it, and stays in its container until then', () => {
    popup.OnDismiss = vi.fn();
    popup.ShowBelow(null, anchor.LeftBottomCorner(), true);
    popup.WillDismiss(popup);
    expect(popup.OnDismiss).toHaveBeenCalledOnce();
    expect(rootView().GetViews()).toEqual([anchor, popup]);
  });
});

describe('the preparation of a drag', () => {
  it.each([
    { prepare: 'PrepareForMove', cleanUp: 'CleanupAfterMove' },
    { prepare: 'PrepareForResize', cleanUp: 'CleanupAfterResize' },
  ] as const)('by $prepare frees a popup from its edges without moving it', ({ prepare, cleanUp }) => {
    const stretched = new PopupContainerView();
    stretched.AlignLeftToLeft(rootView(), 10, true);
    stretched.AlignRightToRight(rootView(), 10, true);
    stretched.TopEdge().Align(anchor.BottomEdge(), 0, false, 20);
    stretched.SetHeight(100);
    stretched.SetXTranslation(5);
    const control = new ContainerView();
    stretched.AddView(control);
    rootView().AddView(stretched);
    host.run();

    // Preparing twice must not add a second cover: each preparation first removes the cover of the
    // one before. The three views are the anchor, the popup and one cover.
    stretched[prepare](control);
    stretched[prepare](control);
    expect(rootView().GetViews()).toHaveLength(3);
    // Insets of 10 percent leave 1000 - 100 - 100 = 800 for the width. Left is 100 plus the
    // translation of 5, and top is the anchor's bottom at 230 plus 20.
    expect(frameOf(stretched)).toEqual({ left: 105, top: 250, width: 800, height: 100 });
    // The translation is now part of the left position and has been reset to 0; if it were kept as
    // well, the popup would jump to 110.
    expect(stretched.GetXPosition()).toBe(105);
    stretched[cleanUp]();
    stretched[cleanUp]();
    expect(rootView().GetViews()).toEqual([anchor, stretched]);
  });
});
