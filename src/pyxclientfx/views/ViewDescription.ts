import type { Cursor } from '../core/enums';

/** The role of a view for the user, named as in WAI-ARIA. */
type ViewRole =
  | 'button'
  | 'checkbox'
  | 'columnheader'
  | 'combobox'
  | 'dialog'
  | 'img'
  | 'option'
  | 'radio'
  | 'row'
  | 'separator'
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
}
