/*
 * Stores the tree in two maps keyed by group id, one for the group items and one for their ordered
 * child lists, with the root held separately. Methods that change the tree's contents update the
 * maps first and then refresh the registered toolbar, so a toolbar that reads back during the
 * refresh sees the new state. AddGroupItem is the exception: it changes the maps without a
 * refresh.
 */
import type { Toolbar } from '../Toolbar';
import type { IToolbarDataProvider } from './IToolbarDataProvider';
import type { IToolbarItem } from './IToolbarItem';
import { ToolbarGroupItem } from './ToolbarGroupItem';

/** Keeps a tree of items in memory and refreshes its toolbar on each change. Fill it from the root downwards. */
export class SimpleToolbarDataProvider implements IToolbarDataProvider {
  private m_registeredToolbar: Toolbar | null = null;
  private readonly m_groupItems = new Map<string, ToolbarGroupItem>();
  private readonly m_childItems = new Map<string, IToolbarItem[]>();
  private m_rootGroup?: ToolbarGroupItem | null;

  /** A group that is added again loses its children. */
  public AddGroupItem(group: ToolbarGroupItem): void {
    this.m_groupItems.set(group.GetItemId(), group);
    // The empty list marks the group as known, which AddChildItem relies on to accept children for
    // it.
    this.m_childItems.set(group.GetItemId(), []);
  }

  /** Throws if the group has not been added. */
  AddChildItem(groupId: string, child: IToolbarItem): void {
    const children = this.m_childItems.get(groupId);
    if (!children) throw new Error(`There is no toolbar group '${groupId}'`);
    child.parentId = groupId;
    children.push(child);
    // A child group gets its own empty list here, so add it to its parent first and fill it
    // afterwards; children put in earlier would be dropped.
    if (child instanceof ToolbarGroupItem) this.AddGroupItem(child);
    this.NotifyToolbarDataChanged();
  }

  public RemoveChildItem(groupId: string, child: IToolbarItem): void {
    const children = this.m_childItems.get(groupId);
    // An unknown group or a child that is not listed ends the call without a refresh. The check
    // also protects the splice below, where an index of -1 would remove the last child.
    if (!children?.includes(child)) return;
    if (child instanceof ToolbarGroupItem) {
      this.m_groupItems.delete(child.GetItemId());
      this.m_childItems.delete(child.GetItemId());
    }
    children.splice(children.indexOf(child), 1);
    this.NotifyToolbarDataChanged();
  }

  public NotifyToolbarDataChanged(): void {
    this.m_registeredToolbar?.Refresh();
  }

  RegisterToolbar(toolbar: Toolbar): void {
    // Holds one toolbar at a time: a later registration replaces the earlier one, which then gets
    // no more refreshes.
    this.m_registeredToolbar = toolbar;
  }
  UnregisterToolbar(toolbar: Toolbar): void {
    // The comparison keeps a toolbar that has already been replaced from disconnecting its
    // successor.
    if (this.m_registeredToolbar === toolbar) this.m_registeredToolbar = null;
  }

  SetRootGroup(rootGroup: ToolbarGroupItem): void {
    this.m_rootGroup = rootGroup;
    this.AddGroupItem(rootGroup);
    this.NotifyToolbarDataChanged();
  }
  GetRootGroup(): ToolbarGroupItem | null | undefined {
    return this.m_rootGroup;
  }

  GetGroupItem(groupId: string): ToolbarGroupItem | undefined {
    return this.m_groupItems.get(groupId);
  }
  GetChildItems(parentId: string): IToolbarItem[] | undefined {
    // Hands out the stored array itself, not a copy, so a caller that changes it changes the tree
    // without a refresh.
    return this.m_childItems.get(parentId);
  }
  GetChildItemsCount(parentId: string): number {
    return this.GetChildItems(parentId)?.length ?? 0;
  }

  Reset(): void {
    this.m_rootGroup = null;
    this.m_groupItems.clear();
    this.m_childItems.clear();
    this.NotifyToolbarDataChanged();
  }
}
