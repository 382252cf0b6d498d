import type { View } from '../../views/View';
import { ToolbarButtonWithoutLabelStyle } from '../buttons/ToolbarButtonWithoutLabelStyle';
import { ToolbarItem } from '../items/ToolbarItem';
import { currentHub } from './currentHub';
import { UIToolbarHubButton } from './UIToolbarHubButton';

/** The item of the button that opens the hub. It has no view on a stage without a hub. */
export class UIToolbarHubButtonItem extends ToolbarItem {
  override _GetItemId(): string {
    return 'UIToolbarHubButtonItem';
  }

  override CreateItemView(): View | null {
    const hub = currentHub();
    return hub && new UIToolbarHubButton(hub, new ToolbarButtonWithoutLabelStyle());
  }
}
