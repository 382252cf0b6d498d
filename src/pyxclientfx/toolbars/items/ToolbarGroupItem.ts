/*
 * Stands for a group in a toolbar: it keeps the group's id and builds the button control for it,
 * styled by whether that button sits on the strip or elsewhere.
 */
import type { View } from '../../views/View';
import { ToolbarButtonWithLabelStyle } from '../buttons/ToolbarButtonWithLabelStyle';
import { ToolbarGroupItemButtonControl } from '../buttons/ToolbarGroupItemButtonControl';
import { ToolbarGroupItemButtonStyle } from '../buttons/ToolbarGroupItemButtonStyle';
import { ToolbarItemType } from '../enums';
import type { Toolbar } from '../Toolbar';
import { ToolbarButtonItem } from './ToolbarButtonItem';

/** A group of items, whose button opens a panel. The data provider holds its children. */
export class ToolbarGroupItem extends ToolbarButtonItem {
  groupId: string;

  override CreateItemView(type: ToolbarItemType, toolbar: Toolbar): View {
    const isOnStrip = type === ToolbarItemType.Toolbar;
    const style = isOnStrip ? new ToolbarGroupItemButtonStyle() : new ToolbarButtonWithLabelStyle();
    return new ToolbarGroupItemButtonControl(this, style, toolbar);
  }

  /**
   * The id is kept in groupId, so assigning that field directly has the same effect as calling
   * _SetItemId.
   */
  override _GetItemId(): string {
    return this.groupId;
  }
  override _SetItemId(id: string): void {
    this.groupId = id;
  }
}
