import type { Cursor } from '../core/enums';

/** What a view is to its user. The names are those of WAI-ARIA. */
export type ViewRole = 'button' | 'checkbox' | 'combobox' | 'dialog' | 'option' | 'separator' | 'tab' | 'treeitem';

/**
 * What a host needs to present a script-drawn view to screen readers and to the mouse. A host asks for it when it wants
 * to; the scripts never send it, so a host that knows nothing of it is not affected.
 */
export interface ViewDescription {
  role?: ViewRole;
  /** For a view that has neither a text nor a tooltip to be named by. */
  name?: string;
  /** Also the view's name, if it shows no text. */
  tooltip?: string | null;
  cursor?: Cursor | number;
  isDisabled?: boolean;
  isChecked?: boolean | 'mixed';
  isExpanded?: boolean;
  isSelected?: boolean;
  /** The button stands for the current tool, page or choice. */
  isCurrent?: boolean;
}
