import type { Page } from './PyxClientFxUiPages';

/** Any view can be a pane of a drawer; all members are optional. See also `SetDrawerIcon` and its siblings. */
export interface DrawerItem extends Page {
  /** The resource name of the pane's icon, asked for when `m_drawerIcon` is not set. */
  GetDrawerIconPath?(): string;
  /** Returns the height at which all of the pane shows. Without this it takes as much as there is. */
  GetNeededHeight?(): number;
  /** Called after the user has chosen the pane by its icon. */
  OnDrawerItemSelected?(): void;
  /** Called on every pane at the start of each `Close`. */
  WillCloseDrawer?(): void;
}
