import type { ExpandableListView } from '../../../pyxclientfx/lists/ExpandableListView';
import type { ListView } from '../../../pyxclientfx/lists/ListView';
import type { View } from '../../../pyxclientfx/views/View';
import { setSelectionHooks } from '../../../yarrowui/selection/pressSelection';
import { GridListSelectionType } from '../../kit/theme/Enums';
import { Theme } from '../../kit/theme/Theme';

export const ROW_HEIGHT = 48;

export function paintRow(row: View, isHighlighted: boolean): void {
  row.SetBackgroundColor(isHighlighted ? Theme.highlightBackgroundColor : Theme.listItemBackgroundColor);
}

/** Has `OnItemPressed` of the list move the highlight to the pressed row. */
export function highlightPressedRow(list: ListView | ExpandableListView): void {
  list.SetSelectionType(GridListSelectionType.SingleSelection);
  setSelectionHooks(list, {
    SelectItem: (row) => paintRow(row, true),
    // The view that was pressed may show another row by now.
    DeselectItem: (pressed, position, section) => paintRow(list.GetItemView(position, section) ?? pressed, false),
  });
}
