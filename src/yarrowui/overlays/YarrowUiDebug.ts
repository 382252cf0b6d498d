/*
 * Adds controls to a view group's container for trying out its size and seeing the borders of its
 * views. Dragging the handle only moves the handle and updates a size label; the container is
 * resized when the handle is released. The toggle sits on top of the handle, and it keeps the
 * functions that undo its outlines, which also serve as its on or off state.
 */
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { HorizontalAlignment, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { screenContainer } from '../core/uiContext';

const CONTROL_SIZE = 48;
const OUTLINE = { color: 0xff00ffff, width: 1 };

/** Tools for developers; the app itself does not use them. */
export const YarrowUiDebug = {
  /** Adds a handle that resizes the view group's container, and a toggle that outlines all its views. */
  ShowControls(viewGroup: unknown): void {
    // Anything that is not a view group, or has no container, is silently ignored.
    const container = viewGroup instanceof ViewGroup ? viewGroup.GetContainerView() : null;
    if (!container) return;
    // The handle is created first, as the argument, because the toggle is aligned to it.
    addBorderToggle(container, addResizeHandle(container));
  },
};

function addSquare(container: ContainerView, background: PackedColor, pressedBackground: PackedColor): View {
  const square = new ContainerView();
  square.Configure({ width: CONTROL_SIZE, height: CONTROL_SIZE, background });
  square.SetPointerDownBackgroundColor(pressedBackground);
  container.AddView(square);
  return square;
}

function addResizeHandle(container: ContainerView): View {
  const handle = addSquare(container, 0xff000030, 0xff0000ff);
  // Tied to the container's corner, so the handle follows when the container is resized.
  handle.RightBottomCorner().Align(container.RightBottomCorner());
  handle.SetDragOnPointerEvent();
  const label = addSizeLabel(container, handle);
  const showSize = () => {
    const [width, height] = getDraggedSize(container, handle);
    // Fractions are cut off for display only: 320.7 by 200 reads '320 x200', while the resize uses
    // the full values.
    label.SetText(`${Math.trunc(width)} x${Math.trunc(height)}`);
    return false;
  };
  handle.OnPointerDown = () => {
    label.Show();
    return showSize();
  };
  handle.OnPointerMove = showSize;
  handle.OnPointerUp = () => {
    // The resize must come before the reset, since the dragged size is computed from the handle's
    // translation. The translation is then cleared because the handle already moves with the
    // corner, and the drag would otherwise count twice.
    resize(container, ...getDraggedSize(container, handle));
    handle.SetXTranslation(0);
    handle.SetYTranslation(0);
    label.Hide();
    return false;
  };
  return handle;
}

function addSizeLabel(container: ContainerView, handle: View): TextView {
  const label = new TextView();
  const text = { color: 0x000000ff, size: 12, alignment: HorizontalAlignment.Center };
  label.Configure({ width: 128, height: CONTROL_SIZE, background: 0x00000030, text });
  label.SetTextVerticalAlignment(VerticalAlignment.Middle);
  label.RightTopCorner().Align(handle.LeftTopCorner());
  label.Hide();
  container.AddView(label);
  return label;
}

/** The size that the container takes if the handle is released now. It ends at the edge of the screen. */
function getDraggedSize(container: View, handle: View): [width: number, height: number] {
  // With the container's left edge at 100, a width of 300 and the screen ending at 400, there is
  // room for 300. A drag of 50 to the right asks for 350 and is held to 300.
  const screen = screenContainer();
  const roomRight = screen.GetRightPosition() - container.GetLeftPosition();
  const roomBelow = screen.GetBottomPosition() - container.GetTopPosition();
  return [
    Math.min(container.GetWidth() + handle.GetXTranslation(), roomRight),
    Math.min(container.GetHeight() + handle.GetYTranslation(), roomBelow),
  ];
}

/**
 * Expresses the size as distances from the screen's bottom right corner. For a screen ending at
 * 400, a left edge at 100 and a width of 250, the right inset is 50.
 */
function resize(container: View, width: number, height: number): void {
  const screen = screenContainer();
  const rightInset = screen.GetRightPosition() - container.GetLeftPosition() - width;
  const bottomInset = screen.GetBottomPosition() - container.GetTopPosition() - height;
  container.RightBottomCorner().Align(screen.RightBottomCorner(), rightInset, false, bottomInset, false);
}

function addBorderToggle(container: ContainerView, handle: View): void {
  const toggle = addSquare(container, 0x0000ff30, 0x0000ffff);
  toggle.RightBottomCorner().Align(handle.RightTopCorner());
  let restorers: (() => void)[] = [];
  toggle.OnPointerUp = () => {
    // Old borders come back before anything is outlined again, so an outline is never saved as a
    // view's own border.
    for (const restore of restorers) restore();
    // The list is never empty while the outlines are on, because `withDescendants` includes the
    // container itself. The views are collected at the press, so one added later stays without an
    // outline until the toggle is switched off and on.
    restorers = restorers.length > 0 ? [] : withDescendants(container).map(outline);
    return false;
  };
}

function withDescendants(view: View): View[] {
  return [view, ...view.m_views.flatMap(withDescendants)];
}

/** Returns the function that gives the view its own border back. */
function outline(view: View): () => void {
  // Read before the setters below overwrite them; the mask is kept so that a border on some sides
  // only can be restored.
  const { m_borderColor: color, m_borderWidth: width, m_borderWidthMask: sides } = view;
  view.SetBorderColor(OUTLINE.color);
  view.SetBorderWidth(OUTLINE.width);
  return () => {
    view.SetBorderColor(color);
    view.SetBorderWidth(width, sides);
  };
}
