import type { Cursor } from '../core/enums';

/**
 * The role of a view for the user, named as in WAI-ARIA. The roles of groups follow from those of their items: a view
 * that holds tabs is a tab list, and the buttons of a menu are its items.
 */
type ViewRole =
  | 'button'
  | 'checkbox'
  | 'columnheader'
  | 'combobox'
  | 'dialog'
  | 'heading'
  | 'img'
  | 'menu'
  | 'navigation'
  | 'option'
  | 'radio'
  | 'row'
  | 'separator'
  | 'status'
  | 'tab'
  | 'treeitem';

/**
 * What a host needs to present a script-drawn view to screen readers and to the mouse. The host requests it on demand
 * and the scripts never send it, so hosts that don't support it are not affected.
 */
export interface ViewDescription {
  role?: ViewRole;
  /** The accessible name of a view that has neither a text nor a tooltip. */
  name?: string;
  /** Also the view's name, if it shows no text. */
  tooltip?: string | null;
  cursor?: Cursor | number;
  isDisabled?: boolean;
  isChecked?: boolean | 'mixed';
  isExpanded?: boolean;
  isSelected?: boolean;
  /** True for the button of the current tool, page or choice. */
  isCurrent?: boolean;
  /** How deep the row of a tree is nested. Roots have level 1. */
  level?: number;
  /** The id of the item's view that the arrow keys have reached, in a list that keeps the focus while they move. */
  reachedItemId?: number;
}
