import { CheckableRow, type CheckableRowLook } from '../../kit/lists/CheckableRow';
import type { SectionRecord } from '../messages';

const look: CheckableRowLook = {
  checkedIcon: 'checkbox_on.png',
  uncheckedIcon: 'checkbox_off.png',
  sharedIcon: 'collaboration.png',
  menuIcon: 'more_vertical.png',
  menuTooltipKey: 'TOOLTIP_SectionMenu',
};

/** A row of the sections widget. The list reuses it for other sections. */
export class SectionsListViewItem extends CheckableRow {
  constructor() {
    super(look);
  }

  SetSection(section: SectionRecord): void {
    this.SetContent(section);
  }
}
