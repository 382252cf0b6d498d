/*
 * Shows one visualization as a checkable row with icons for its sharing state and its menu.
 */
import { CheckableRow, type CheckableRowLook } from '../../kit/lists/CheckableRow';
import type { DataVizData } from '../data/DataVizData';
import { Icons } from '../icons';

const look: CheckableRowLook = {
  checkedIcon: Icons.CheckboxOnIconName,
  uncheckedIcon: Icons.CheckboxOffIconName,
  sharedIcon: Icons.CollaborationIconName,
  menuIcon: Icons.SplitterVerticalIconName,
  menuTooltipKey: 'TOOLTIP_DataVizMenu',
  hasMenuAtEdge: true,
};

/** A row of the list of visualizations. */
export class ItemView extends CheckableRow {
  constructor() {
    super(look);
  }

  SetDataViz({ Header: { Name, Category, IsShared }, AuxData }: DataVizData): void {
    // The category serves as the description, and the ownership comes from `AuxData` while the
    // rest comes from the header.
    this.SetContent({ name: Name, description: Category, isShared: IsShared, isMine: AuxData.IsMine });
  }
}
