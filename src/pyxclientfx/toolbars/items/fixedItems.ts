import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { SimpleToolbarDataProvider } from './SimpleToolbarDataProvider';
import type { ToolbarButtonItem } from './ToolbarButtonItem';
import { ToolbarGroupItem } from './ToolbarGroupItem';

// The framework's own toolbars are made of these.

export const ROOT_GROUP_ID = 'RootGroup';

interface Description {
  label: string;
  tooltip?: string;
  /** A resource of the framework. Touch devices show it too, or their buttons would be blank. */
  icon: string;
}

export function describeItem<Item extends ToolbarButtonItem>(item: Item, { label, tooltip, icon }: Description): Item {
  const iconPath = new PlatformResourcePath(icon);
  return Object.assign(item, { label, tooltip, desktopIconPath: iconPath, touchIconPath: iconPath });
}

/** A group whose children are shown in its place. */
export function createInlineGroup(id: string, description: Description): ToolbarGroupItem {
  const group = describeItem(new ToolbarGroupItem(), description);
  group.SetItemId(id);
  group.collapsible = true;
  return group;
}

/** A provider that holds only a root group. */
export function createRootedProvider(tooltip?: string): SimpleToolbarDataProvider {
  const provider = new SimpleToolbarDataProvider();
  const description = { label: 'Root', tooltip, icon: 'zones/zone_icon_browser.png' };
  provider.SetRootGroup(createInlineGroup(ROOT_GROUP_ID, description));
  return provider;
}
