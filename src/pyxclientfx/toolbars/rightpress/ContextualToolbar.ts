import { ToolbarDirection } from '../enums';
import { createInlineGroup, createRootedProvider, ROOT_GROUP_ID } from '../items/fixedItems';
import { toolbarStrings } from '../strings';
import { Toolbar } from '../Toolbar';
import { ContextualToolbarManager } from './ContextualToolbarManager';

const VIEW_GROUP_ID = 'ViewGroup';

/** The part of the right-press toolbar whose items are asked for each time that it opens. */
export class ContextualToolbar extends Toolbar {
  constructor() {
    super(ToolbarDirection.Horizontal);
    this.SetCollapsible(false);
  }

  /** Shows the items that are on offer now, and takes the size of their strip. */
  UpdateContextualItems(): void {
    const provider = createRootedProvider('Root');
    const viewGroup = createInlineGroup(VIEW_GROUP_ID, {
      label: toolbarStrings.Texts.LABEL_ViewGroup,
      icon: 'tools/small/window.png',
    });
    provider.AddChildItem(ROOT_GROUP_ID, viewGroup);
    const items = ContextualToolbarManager.GetManager().GetMenuItems() ?? [];
    for (const item of items) provider.AddChildItem(VIEW_GROUP_ID, item);
    this.SetDataProvider(provider);
    const strip = this.GetItemViewContainer();
    this.SetDimensions(strip.GetWidth(), strip.GetHeight());
  }
}
