/*
 * Arranges the mode picker, the sort button and the search box in one row, in one of two ways. On
 * a wide screen the search box has a fixed width at the right, with the sort button beside it.
 * When packed, the sort button follows the picker and the search box stretches over the rest.
 * Phones start packed, and replacing the picker packs the row too.
 */
import { QM_Project_Label, QM_Project_Number } from '../../larkspur/vocabulary/projects';
import { ColorScheme as FrameworkColors } from '../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { freeEdges } from '../../pyxclientfx/views/helpers/edges';
import { LayoutScheme } from '../core/LayoutScheme';
import { DeviceIsPhone } from '../helpers/device';
import { YarrowUiSearchBox } from '../inputs/YarrowUiSearchBox';
import { SortButton } from '../sorting/SortButton';
import type { SortableList } from '../sorting/SortOptionsView';
import type { ModePicker } from './modePickers';
import { onHover } from './onHover';
import { projectStrings } from './strings';

export const PANE_BACKGROUND = 0xdce0e3ff;
const HEIGHT = 48;
const SEARCH_BOX_WIDTH = 260;
const SORT_HOVER_COLOR = 0xbcc4c8ff;
/**
 * The order must match the labels given to the sort button, which pairs them by position.
 */
const SORT_FIELDS = [QM_Project_Number, QM_Project_Label];

/** The row above the chooser's list: the mode picker, the sort button and the search box. */
export class ProjectHeaderPane extends ContainerView {
  readonly searchBox = new YarrowUiSearchBox();
  readonly sortButton: SortButton;
  modePicker: ModePicker;

  constructor(picker: ModePicker, list: SortableList, hasHoverStyle: boolean) {
    super();
    this.Configure({ height: HEIGHT, background: PANE_BACKGROUND });
    this.sortButton = createSortButton(list, hasHoverStyle);
    this._AddPicker(picker);
    this.AddView(this.sortButton);
    this.AddView(this.searchBox);
    this.searchBox.RightEdgeMidpoint().Align(this.RightEdgeMidpoint(), LayoutScheme.current.SmallMargin);
    if (DeviceIsPhone()) {
      this.PackFromLeft();
    } else {
      this.searchBox.SetWidth(SEARCH_BOX_WIDTH);
      this.sortButton.RightEdgeMidpoint().Align(this.searchBox.LeftEdgeMidpoint());
    }
  }

  ReplacePicker(picker: ModePicker): void {
    // The sort button may still be aligned to the old picker, so the row is packed again once the
    // new one is in place.
    this.RemoveView(this.modePicker);
    this._AddPicker(picker);
    this.PackFromLeft();
  }

  /** Gives the search box the rest of the row, in place of its fixed width. */
  PackFromLeft(): void {
    // In the wide layout the sort button hangs on the search box. That tie has to go first, or the
    // two would be aligned to each other.
    freeEdges(this.sortButton);
    // The box keeps its alignment to the right edge, so without a width both of its edges decide
    // its size.
    this.searchBox.UnsetWidth();
    this.sortButton.LeftEdgeMidpoint().Align(this.modePicker.RightEdgeMidpoint(), LayoutScheme.current.SmallMargin);
    this.searchBox.LeftEdgeMidpoint().Align(this.sortButton.RightEdgeMidpoint());
  }

  private _AddPicker(picker: ModePicker): void {
    this.modePicker = picker;
    picker.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), LayoutScheme.current.SmallMargin);
    this.AddView(picker);
  }
}

function createSortButton(list: SortableList, hasHoverStyle: boolean): SortButton {
  const { LABEL_Number, LABEL_Name } = projectStrings.Texts;
  // The last argument is 1, the position of the name field, which is also the field that
  // `ProjectList` sorts by at first.
  const button = new SortButton(
    list,
    null,
    [LABEL_Number, LABEL_Name],
    SORT_FIELDS,
    SORT_FIELDS.indexOf(QM_Project_Label),
  );
  if (hasHoverStyle)
    onHover(button, (isOver) => button.SetBackgroundColor(isOver ? SORT_HOVER_COLOR : FrameworkColors.Transparent));
  return button;
}
