import { type Describe, findSelectedTab } from '../../input/tabs';
import { ItemsView } from '../../views/lists/ItemsView';
import type { NativeView } from '../../views/NativeView';
import { PortableUiPyxView } from '../../views/PortableUiPyxView';
import { PortableUiTextView } from '../../views/text/PortableUiTextView';

/** The roles of groups, by the role of their items. */
const GROUPS = new Map([
  ['tab', 'tablist'],
  ['treeitem', 'tree'],
  ['option', 'listbox'],
  ['radio', 'radiogroup'],
  ['row', 'grid'],
]);

/** The roles of items, by the role of their group. */
const ITEMS = new Map([
  ['list', 'listitem'],
  ['listbox', 'option'],
]);

/**
 * Returns the role of a view by WAI-ARIA. Scripts name the roles of controls and items; those of the groups around them
 * follow.
 */
export function findRole(view: NativeView, describe: Describe): string | null {
  const { role } = describe(view);
  if (role === 'button') return isInMenu(view, describe) ? 'menuitem' : role;
  if (role === 'heading') return view instanceof PortableUiTextView && view.text === '' ? null : role;
  if (role === 'columnheader') return view.parent && findTable(view.parent, describe) ? role : null;
  if (role) return role;
  // Its keys move the camera.
  if (view instanceof PortableUiPyxView) return 'application';
  if (view instanceof ItemsView) return findListRole(view, describe);
  if (view.parent && describe(view.parent).role === 'row') return 'gridcell';
  if (findTable(view, describe)) return 'row';
  const list = listAround(view) ?? listAround(view.parent);
  if (list) return findItemRole(view, findListRole(list, describe), describe);
  return findGroupRole(view.children, describe) ?? (isPanelOfTab(view, describe) ? 'tabpanel' : null);
}

/** Returns the header of a table, which lies beside the list of its rows. */
export function findHeader(list: ItemsView, describe: Describe): NativeView | undefined {
  return list.parent?.children.find((view) => view.isVisible && isHeader(view, describe));
}

function findTable(header: NativeView, describe: Describe): NativeView | undefined {
  if (!isHeader(header, describe)) return undefined;
  return header.parent?.children.find((view) => view instanceof ItemsView && findListRole(view, describe) === 'grid');
}

function isHeader({ children }: NativeView, describe: Describe): boolean {
  return children.some((child) => describe(child).role === 'columnheader');
}

/** A list holds a window, the window holds the slots, and each slot holds one item's view. */
function listAround(slot: NativeView | null): ItemsView | null {
  const list = slot?.parent?.parent;
  return list instanceof ItemsView ? list : null;
}

/** A list that takes the focus has keys to choose an item. */
function findListRole(list: ItemsView, describe: Describe): string {
  const items = list.children.flatMap(({ children: slots }) => slots.flatMap((slot) => slot.children));
  const role = findGroupRole(items, describe) ?? (findHeader(list, describe) && 'grid');
  return role ?? (list.isFocusable ? 'listbox' : 'list');
}

/** A slot is the item if the view in it has a role of another kind, such as a button. */
function findItemRole(view: NativeView, listRole: string, describe: Describe): string | null {
  const itemRole = ITEMS.get(listRole) ?? null;
  if (!listAround(view)) return itemRole;
  const { role } = describe(view.children[0] ?? view);
  return role && role !== itemRole ? itemRole : null;
}

function findGroupRole(items: readonly NativeView[], describe: Describe): string | undefined {
  for (const item of items) {
    const role = item.isVisible && GROUPS.get(describe(item).role ?? '');
    if (role) return role;
  }
  return undefined;
}

/** Whether the view is what the selected one of the tabs beside it shows: the first view there that has content. */
function isPanelOfTab(view: NativeView, describe: Describe): boolean {
  const isPanel = ({ isVisible, frame, children }: NativeView) =>
    isVisible && frame.height > 0 && children.length > 0 && !children.some((child) => describe(child).role === 'tab');
  return view.parent?.children.find(isPanel) === view && findSelectedTab(view, describe) !== undefined;
}

function isInMenu({ parent }: NativeView, describe: Describe): boolean {
  for (let holder = parent; holder; holder = holder.parent) {
    const { role } = describe(holder);
    if (role) return role === 'menu';
  }
  return false;
}
