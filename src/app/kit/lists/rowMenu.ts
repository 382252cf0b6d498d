import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import { PresentForContextPosition } from '../../../pyxclientfx/core/enums';
import { ContextMenu, type ContextMenuItem } from '../../../pyxclientfx/popups/menus/ContextMenu';
import type { View } from '../../../pyxclientfx/views/View';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { PyxClientFxUiHorizontalPicker } from '../../../yarrowui/pickers/PyxClientFxUiHorizontalPicker';
import { ContextMenuConfiguration } from '../ContextMenuConfiguration';
import { Theme } from '../theme/Theme';

const MENU_INSET = 8;
/** How far inside the row's corner a menu points. */
const CORNER_INSET = 12;
const SINGLE_CHOICE = { height: 32, arrowColor: 0x000000ff };

/** Calls `open` when the secondary mouse button is released on a row. */
export function onSecondaryClick(row: View, open: () => void): void {
  row.OnSecondaryMouseButtonUpWpf = () => {
    open();
    return true;
  };
}

/** Calls `open` on a secondary click and on a long press of a finger, but not of the mouse. It replaces `OnPointerDown`. */
export function onMenuGesture(row: View, open: () => void): void {
  let isTouched = false;
  const openOnce = () => {
    // A host may report a secondary click as a long press too.
    isTouched = false;
    open();
  };
  row.RegisterPlatformTargetLongPressGestureListener();
  row.OnPointerDown = (_x, _y, _pointerId, isTouch) => {
    isTouched = isTouch;
    return false;
  };
  row.OnLongPressGesture = () => {
    if (isTouched) openOnce();
  };
  onSecondaryClick(row, openOnce);
}

/** Returns the point of the screen at which a row's menu appears. */
export function menuPointOf(row: View): [x: number, y: number] {
  const top = row.GetTopPositionRelativeToScreen() - (uiContext().IsWpfPlatform() ? row.GetHeight() : 0);
  return [row.GetLeftPositionRelativeToScreen() + row.GetWidth() / 2, top + MENU_INSET];
}

/** Opens a menu at a point of the screen. It closes before `onPicked` runs, which may open a dialog. */
export function showMenu(
  items: readonly ContextMenuItem[],
  [x, y]: [x: number, y: number],
  position: PresentForContextPosition,
  onPicked: (index: number) => void,
): ContextMenu {
  const menu = new ContextMenu(items);
  menu.SetChoicePickedFunction((index) => {
    menu.Dismiss();
    onPicked(index);
  });
  menu.ShowAt(x, y, position);
  return menu;
}

/** Opens a menu at the lower right corner of a row. */
export function showMenuAtCorner(row: View, items: ContextMenuItem[], onPicked: (index: number) => void): ContextMenu {
  return showMenuAtEnd(row, row.GetHeight() - CORNER_INSET, items, onPicked);
}

/** Opens a menu at the right end of a row, `top` below the row's upper edge. */
export function showMenuAtEnd(
  row: View,
  top: number,
  items: ContextMenuItem[],
  onPicked: (index: number) => void,
): ContextMenu {
  const x = row.GetLeftPositionRelativeToScreen() + row.GetWidth() - CORNER_INSET;
  const y = row.GetTopPositionRelativeToScreen() + (uiContext().IsWpfPlatform() ? -CORNER_INSET : top);
  return showMenu(items, [x, y], PresentForContextPosition.Right, onPicked);
}

/** Offers one command above a row, which is highlighted until the menu closes. */
export function showSingleChoice(row: View, title: string, width: number, onPicked: () => void): View {
  const { height, arrowColor } = SINGLE_CHOICE;
  row.SetBackgroundColor(Theme.highlightBackgroundColor);
  const menu = new PyxClientFxUiHorizontalPicker();
  menu.Configure({ ...ContextMenuConfiguration, width, height });
  menu.borderWidth = 0;
  menu.IgnoreFirstChoiceAsActiveChoice();
  menu.SetTitles(title);
  menu.OnChoicePicked = () => {
    onPicked();
    menu.Dismiss();
  };
  menu.DidDismiss = row.Lifetime.Bind(() => row.SetBackgroundColor(Theme.listItemBackgroundColor));
  menu.PresentForContextAtXY(...menuPointOf(row), PresentForContextPosition.Top, arrowColor, true);
  return menu;
}

/** Asks the host to put a text on the clipboard. */
export function copyText(text: string): void {
  sendToUiThread('Tessivane.FrontStage.Message.CopyText', { text });
}
