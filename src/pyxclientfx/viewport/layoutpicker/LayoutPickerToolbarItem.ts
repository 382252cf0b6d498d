import { getManager } from '../../configurableui/getManager';
import { VaAssert } from '../../core/log';
import { ToolbarItemType } from '../../toolbars/enums';
import { ToolbarItem } from '../../toolbars/items/ToolbarItem';
import { ContentLayoutPickerControl } from './ContentLayoutPickerControl';

/** An item of a group panel that offers the content layouts for which the active stage has enough content. */
export class LayoutPickerToolbarItem extends ToolbarItem {
  constructor() {
    super();
    this.SetItemId('LayoutPicker');
  }

  override CreateItemView(type: ToolbarItemType): ContentLayoutPickerControl {
    VaAssert(type === ToolbarItemType.GroupPanel, 'The layout picker can only be shown in a group panel');
    const manager = getManager();
    const contentCount = manager.Frontstage()?.ContentControlsCount ?? 0;
    const layouts = manager.GetAllContentLayouts().filter((layout) => layout.GetMaxUsedIndex() < contentCount);
    const picker = new ContentLayoutPickerControl(layouts);
    picker.SelectLayout(manager.ContentLayout());
    // Set last, or marking the active layout would open it again.
    picker.OnLayoutSelected = (layout) => layout.Open();
    return picker;
  }
}
