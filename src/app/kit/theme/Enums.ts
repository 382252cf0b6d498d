import { GridListSelectionType as SelectionType } from '../../../yarrowui/core/enums';

/** How presses select the items of the app's lists and grids. It also maps each value back to its name. */
export const GridListSelectionType = {
  ...SelectionType,
  [SelectionType.SingleSelection]: 'SingleSelection',
  [SelectionType.SingleSelectionWithDeselect]: 'SingleSelectionWithDeselect',
  [SelectionType.MultiSelection]: 'MultiSelection',
} as const;
export type GridListSelectionType = SelectionType;
