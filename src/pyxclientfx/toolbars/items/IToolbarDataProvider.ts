import type { Toolbar } from '../Toolbar';
import type { IToolbarItem } from './IToolbarItem';
import type { ToolbarGroupItem } from './ToolbarGroupItem';

/** Supplies a toolbar with a tree of items. Each child's `parentId` names the group that lists it. */
export interface IToolbarDataProvider {
  /** From now on the provider may refresh the toolbar whenever its items change. */
  RegisterToolbar(toolbar: Toolbar): void;
  UnregisterToolbar(toolbar: Toolbar): void;
  GetRootGroup(): ToolbarGroupItem | null | undefined;
  GetGroupItem(groupId: string): IToolbarItem | null | undefined;
  /** The group's children in display order. */
  GetChildItems(groupId: string): IToolbarItem[] | undefined;
  GetChildItemsCount(groupId: string): number;
}
