import type { PackedColor } from '../../pyxclientfx/core/colors';
import { SortButton } from '../sorting/SortButton';
import type { SortableList } from '../sorting/SortOptionsView';
import { SORT_FIELDS } from './modelSorting';
import { texts } from './strings';

/** Sorts a model picker by name, publication date, expiration date or size. */
export class YarrowUiProjectPickerSortButton extends SortButton {
  constructor(picker?: SortableList | null, iconColor?: PackedColor | null) {
    const labels = [texts.LABEL_Name, texts.LABEL_PubDate, texts.LABEL_ExpDate, texts.LABEL_Size];
    super(picker, iconColor, labels, SORT_FIELDS, 0);
  }
}
