/*
 * Tests the popup's geometry on its own, and then the truncated text view that opens such popups.
 * The first group gives `SetPosition` a point and a box size and compares the resulting
 * coordinates with worked numbers. The second group sets texts wider or narrower than a view 70
 * wide, taps its ellipsis button and looks for popups among the root view's children.
 */
import { beforeAll, beforeEach, describe, expect, it } from 'vitest';
import type { Host } from '../../../../host/createHost';
import { rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import { TextView } from '../../text/TextView';
import type { ContainerView } from '../../views/ContainerView';
import { Popup } from './Popup';
import { TruncatedTextView } from './TruncatedTextView';

/** The width of one letter at the test's font size; four letters fit into 30. */
const LETTER = 7;

let host: Host;

beforeAll(() => {
  // The expected coordinates below depend on this size.
  host = startWidgets({ width: 400, height: 300 });
});

describe('a popup in a container that is 400 wide', () => {
  let popup: Popup;
  let box: ContainerView;
  let pointer: ContainerView;

  beforeEach(() => {
    popup = new Popup();
    // The radius counts in the horizontal results: the pointer stays between 3 and 400 - 3 - 24 =
    // 373.
    popup.SetCornerRadius(3);
    rootView().AddView(popup);
    box = popup.m_contentContainer;
    pointer = popup.m_popupTriangleContainer;
  });

  // The pointer is 24 wide, so a point at 200 puts its left side at 188, and a box 100 wide starts
  // at 150. For a point at 300 and a width of 300, the box would start at 150 and end at 450, so
  // it moves back to end at 370 and starts at 70. A box 380 wide cannot keep 30 free on either
  // side and is centred at 10; one 500 wide starts at 0.
  it.each([
    ['centred on its point', 200, 100, 188, 150],
    ['at the left side', 10, 100, 3, 0],
    ['near the left side', 100, 300, 88, 30],
    ['at the right side', 390, 100, 373, 300],
    ['near the right side', 300, 300, 288, 70],
    ['nearly as wide as the container', 200, 380, 188, 10],
    ['wider than the container', 200, 500, 188, 0],
  ])('%s: its pointer and its box are aligned', (_case, x, width, pointerLeft, boxLeft) => {
    popup.SetPosition(x, 150, width, 20);
    expect([pointer.GetLeftPosition(), box.GetLeftPosition()]).toEqual([pointerLeft, boxLeft]);
  });

  // With a border of 1, the popup needs the box height + 12 - 1. A box 89 high needs exactly the
  // 100 above the point, and one 90 high goes below. Downwards, 189 needs 200, which just fits
  // between 100 and 300. With 190 it opens above even though the box then starts at -101, because
  // the room on the other side is not checked.
  it.each([
    ['above the point where it fits exactly', VerticalAlignment.Top, 100, 89, 88, 71, 0],
    ['below it otherwise', VerticalAlignment.Top, 100, 90, 100, 105, 111],
    ['below it where it fits exactly', VerticalAlignment.Bottom, 100, 189, 100, 105, 111],
    ['above it otherwise', VerticalAlignment.Bottom, 100, 190, 88, 71, -101],
    ['below the upper side for a point beyond it', VerticalAlignment.Top, -50, 20, 0, 5, 11],
  ])('opens %s', (_case, preferred, y, height, pointerTop, squareTop, boxTop) => {
    popup.SetBorderWidth(1);
    // Places the box above the point first, so the rows that open below also prove that the
    // earlier bottom alignment is released.
    popup.SetPosition(200, 150, 100, 20);
    popup.SetPreferredVerticalAlignment(preferred);
    popup.SetPosition(200, y, 100, height);
    expect([pointer.GetTopPosition(), popup.m_popupTriangle.GetTopPosition(), box.GetTopPosition()]).toEqual([
      pointerTop,
      squareTop,
      boxTop,
    ]);
  });

  it('colours its box and its pointer, not the room around them', () => {
    popup.SetBackgroundColor(1, 2, 3);
    // The popup itself keeps 0, which is transparent; the parts get the packed colour with full
    // alpha.
    expect([popup, box, popup.m_popupTriangle].map((view) => view.GetBackgroundColor())).toEqual([
      0, 0x010203ff, 0x010203ff,
    ]);
  });
});

describe('a truncated text', () => {
  let view: TruncatedTextView;

  beforeEach(() => {
    // Removes the popups left by the group above, which `openPopups` would otherwise count.
    rootView().RemoveAllViews();
    view = new TruncatedTextView();
    view.SetDimensions(70, 20);
    view.SetLeftPosition(100);
    view.SetTopPosition(100);
    rootView().AddView(view);
    host.run();
  });

  function openPopups(): Popup[] {
    return rootView()
      .GetViews()
      .filter((child) => child instanceof Popup);
  }

  // The default text is 20 letters, or 140 wide, twice the view's width, so the ellipsis button is
  // there to tap.
  function open(text = 'x'.repeat(20)): void {
    view.SetText(text);
    host.run();
    host.input.tap(view.m_popupButton);
    host.run();
  }

  it('shows an ellipsis once the text is wider than the view, and the alignment of the text when it fits', () => {
    view.ConfigureTextView((text) => text.SetTextAlignment(HorizontalAlignment.Center));
    // Ten letters take exactly 70 and still fit; the eleventh makes it 77.
    view.SetText('x'.repeat(10));
    expect(view.m_popupButton.IsVisible()).toBe(false);
    view.SetText('x'.repeat(11));
    host.run();
    expect(view.m_popupButton.IsVisible()).toBe(true);
    const circle = view.m_ellipsisCircleView;
    expect(view.m_textViewContainer.GetRightPosition()).toBe(circle.GetLeftPosition() - 2);
    expect(view.m_textView.GetTextAlignment()).toBe(HorizontalAlignment.Right);
    // Configuring may change the style, but a text set this way does not replace the view's own.
    view.ConfigureTextView((text) => text.SetText('ignored'));
    expect(view.m_textView.GetText()).toBe('x'.repeat(11));
    // Now 77 fits into 80, and the alignment configured at the start must return.
    view.SetWidth(80);
    host.run();
    expect(view.m_popupButton.IsVisible()).toBe(false);
    expect(view.m_textView.GetTextAlignment()).toBe(HorizontalAlignment.Center);
  });

  // The button takes the circle's width but at least 32. At text size 10 the circle is narrower,
  // and the extra width lies to its left, since the right edges coincide.
  it('has a button as large as the ellipsis, and never too narrow for a finger', () => {
    const { m_popupButton: button, m_ellipsisCircleView: circle } = view;
    view.SetText('x'.repeat(20));
    const widthsAt = (textSize: number) => {
      view.ConfigureTextView((text) => text.SetTextSize(textSize));
      host.run();
      return [button.GetWidth() === circle.GetWidth(), button.GetWidth() > 32, button.GetWidth() === 32];
    };
    expect(widthsAt(60)).toEqual([true, true, false]);
    expect(widthsAt(10)).toEqual([false, false, true]);
    expect(button.GetRightPosition()).toBe(circle.GetRightPosition());
  });

  it('opens the whole text in a popup at the point of the press, and closes it by a press on that', () => {
    open();
    const [popup] = openPopups();
    expect((popup.GetContent() as TextView).GetText()).toBe('x'.repeat(20));
    expect(popup.m_contentContainer.GetWidth()).toBe(20 * LETTER + 16 + 2);
    const button = view.m_popupButton;
    const tip = popup.m_popupTriangleContainer;
    // The popup opens above the button, so the pointer's lower side is its tip, at half the
    // button's height.
    expect(tip.GetBottomPosition()).toBe(button.GetTopPosition() + button.GetHeight() / 2);
    view.ShowPopup();
    expect(openPopups()).toHaveLength(1);
    // Showing again may replace the popup, so the tap goes to whichever one is still alive.
    host.input.tap(popup.__destroyed ? openPopups()[0] : popup);
    expect(openPopups()).toEqual([]);
  });

  it('wraps a text that is wider than the screen', () => {
    open('word '.repeat(20));
    const box = openPopups()[0].m_contentContainer;
    expect(box.GetWidth()).toBeLessThanOrEqual(360);
    // More than 40 means several lines, as a single line is 17 high.
    expect(box.GetHeight()).toBeGreaterThan(40);
  });

  it('reopens the popup when its style changes, and closes it when the text fits or the view is destroyed', () => {
    open();
    const [first] = openPopups();
    view.SetPopupCornerRadius(9);
    const [second] = openPopups();
    expect([first.__destroyed, second.m_contentContainer.GetCornerRadius()]).toEqual([true, 9]);
    // An unsupported alignment is logged and leaves the open popup as it is, the very same object.
    view.SetPreferredPopupVerticalAlignment(VerticalAlignment.Middle);
    expect(openPopups()).toEqual([second]);
    expect(host.log.at(-1)?.message).toBe('Middle vertical alignment for popups is not supported.');
    view.SetText('short');
    expect(openPopups()).toEqual([]);

    open();
    rootView().RemoveView(view);
    expect(openPopups()).toEqual([]);
    host.run();
  });

  it('takes the size of its text, with the borders, instead of cutting it', () => {
    open();
    view.SetBorderWidth(1);
    view.UseSystemViewDimensions();
    host.run();
    expect([openPopups().length, view.m_popupButton.IsVisible()]).toEqual([0, false]);
    // The border of 1 counts on both sides: 140 + 2 wide and 17 + 2 high.
    expect([view.GetWidth(), view.GetHeight()]).toEqual([20 * LETTER + 2, 17 + 2]);
    view.UnsetGetWidthFromPlatformTarget();
    view.SetWidth(70);
    host.run();
    expect(view.m_popupButton.IsVisible()).toBe(true);
  });

  // The index equals the number of letters that fit: three in 35, four in 40 and none in 5. The
  // result is -1 when the whole line fits, as an empty one does.
  it.each([
    ['x'.repeat(10), 35, 3],
    ['x'.repeat(10), 40, 4],
    ['x'.repeat(10), 5, 0],
    ['xxx', 30, -1],
    ['', 5, -1],
  ])('finds the first letter of "%s" that %d has no room for', (line, width, expected) => {
    const text = new TextView();
    text.SetTextSize(20);
    expect(view.GetIndexOfCharExceedingLineWidth(text, width, line)).toBe(expected);
  });
});
