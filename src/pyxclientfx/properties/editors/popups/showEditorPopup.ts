import { defaultContainer } from '../../../core/contexts/defaultContainer';
import type { PopupContainerView } from '../../../popups/PopupContainerView';
import { ALMOST_TRANSPARENT } from '../../../theming/almostTransparent';
import { keepPointers } from '../../../views/helpers/keepPointers';
import type { View } from '../../../views/View';

const QUARTER_TURN = 90;

/**
 * Shows a popup of fixed size under the right end of an editor, or above the editor if only that has room. The popup is
 * modal, stays on the screen and is destroyed with the editor. An upright popup is turned by a quarter.
 */
export function showEditorPopup(popup: PopupContainerView, editor: View, isUpright = false): void {
  editor.Lifetime.Own(popup);
  const screen = defaultContainer();
  if (!screen) return;
  const ownWidth = popup.GetWidth();
  const [width, height] = isUpright ? [popup.GetHeight(), ownWidth] : [ownWidth, popup.GetHeight()];
  const editorLeft = editor.GetLeftPositionRelativeToScreen() - screen.GetLeftPositionRelativeToScreen();
  const editorTop = editor.GetTopPositionRelativeToScreen() - screen.GetTopPositionRelativeToScreen();
  const below = editorTop + editor.GetHeight();
  const opensUpwards = below + height > screen.GetHeight() && editorTop >= height;
  const left = keepWithin(editorLeft + editor.GetWidth() - width, screen.GetWidth() - width);
  const top = keepWithin(opensUpwards ? editorTop - height : below, screen.GetHeight() - height);
  // It turns about its centre.
  popup.SetLeftPosition(left + (width - ownWidth) / 2);
  popup.SetTopPosition(top + (height - popup.GetHeight()) / 2);
  if (isUpright) popup.SetRotation(QUARTER_TURN);
  keepPointers(popup);
  popup.ShowBelow(null, editor, true, ALMOST_TRANSPARENT);
}

function keepWithin(position: number, largest: number): number {
  return Math.max(0, Math.min(position, largest));
}
