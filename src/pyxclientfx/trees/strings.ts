/*
 * Holds the tree's own interface texts in a table that builds on the control strings.
 */
import { StringTable } from '../core/facade/StringTable';
import { CONTROL_STRINGS } from '../properties/strings';

export const treeStrings = new StringTable(CONTROL_STRINGS, {
  LABEL_CollapseNode: 'Collapse',
  LABEL_ExpandNode: 'Expand',
  LABEL_Loading: 'Loading',
  TOOLTIP_History: 'Recent locations',
});
