import type { ContentLayout } from '../../configurableui/contentlayouts/ContentLayout';
import type { PackedColor } from '../../core/colors';
import { Borders, Cursor } from '../../core/enums';
import { isPressKey } from '../../core/input/isPressKey';
import { GridView } from '../../lists/GridView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { alignEdges } from '../../views/helpers/edges';
import { View } from '../../views/View';

/** A grid of tiles, each of which draws the split lines of one content layout. */
export class ContentLayoutPickerControl extends ContainerView {
  readonly m_grid = new GridView();

  constructor(
    private readonly m_layouts: readonly ContentLayout[],
    columnCount = 4,
  ) {
    super();
    const sizes = LayoutScheme.Current;
    const { LayoutPickerPreviewSize: side, LayoutPickerMargin: margin } = sizes;
    const { LayoutPickerColumnSpacing: columnSpacing, LayoutPickerRowSpacing: rowSpacing } = sizes;
    const rowCount = Math.ceil(m_layouts.length / columnCount);
    this.SetWidth(columnCount * (side + columnSpacing) - columnSpacing + 2 * margin);
    this.SetHeight(Math.max(0, rowCount * (side + rowSpacing) - rowSpacing));

    const grid = this.m_grid;
    grid.LeftTopCorner().Align(this.LeftTopCorner(), margin);
    grid.RightBottomCorner().Align(this.RightBottomCorner(), margin);
    grid.SetRowHeight(side);
    grid.SetColumnWidth(side);
    grid.SetVerticalSpacing(rowSpacing);
    grid.SetMinimumHorizontalSpacing(columnSpacing);
    grid.SelectItemsOnViewPressGesture = true;
    grid.CreateItemView = () => this.CreateItemView();
    grid.ConfigureItemView = (tile: ContainerView, ...place) => this.ConfigureItemView(tile, ...place);
    grid.OnItemSelected = (position) => this.OnLayoutSelected(m_layouts[position]);
    grid.SetItemCount(m_layouts.length);
    this.AddView(grid);
    // The tiles are created later. Until then the picker holds the focus for them.
    this.SetFocusable(true);
  }

  /** Called when a tile becomes selected, by the user or by `SelectLayout`. */
  OnLayoutSelected(_layout: ContentLayout): void {}

  /** A layout that is not listed selects nothing. */
  SelectLayout(layout?: ContentLayout | null): void {
    const position = layout ? this.m_layouts.indexOf(layout) : -1;
    if (position >= 0) this.m_grid.SelectItem(position, 0, true);
  }

  /** Does nothing: the layouts are fixed at construction. */
  public InsertLayoutAtIndex(_layout: ContentLayout, _index: number): void {}

  CreateItemView(): ContainerView {
    const tile = new ContainerView();
    tile.SetBorderWidth(LayoutScheme.Current.LayoutPickerBorderSize);
    tile.SetBorderColor(ColorScheme.Current.LayoutPickerPreviewBackground);
    tile.SetCornerRadius(LayoutScheme.Current.CornerRadius);
    tile.SetFocusable(true);
    return tile;
  }

  /** Replaces whatever preview the tile showed before. */
  ConfigureItemView(tile: ContainerView, position: number, _section: number, isSelected = false): void {
    const colors = ColorScheme.Current;
    const paint = (cursor: Cursor, unselected: PackedColor) => {
      const color = isSelected ? colors.LayoutPickerPreviewActiveBackground : unselected;
      tile.SetCursor(cursor);
      tile.SetBackgroundColor(color);
      tile.SetBorderColor(color);
      return false;
    };
    paint(Cursor.Default, colors.LayoutPickerPreviewBackground);
    tile.OnPointerEnter = () => paint(Cursor.Pointer, colors.LayoutPickerPreviewHoverBackground);
    tile.OnPointerLeave = () => paint(Cursor.Default, colors.LayoutPickerPreviewBackground);
    tile.OnKeyUp = (event) => {
      if (isPressKey(event)) this.SelectLayout(this.m_layouts[position]);
      return isPressKey(event);
    };
    tile.SetTooltip(this.m_layouts[position].m_label);
    tile.RemoveAllViews();
    addPreview(tile, this.m_layouts[position]);
  }
}

/** The frame draws the outline, and the right and bottom borders of the slots draw the split lines. */
function addPreview(tile: ContainerView, layout: ContentLayout): void {
  const frame = outline(new ContainerView(), Borders.All);
  alignEdges(frame, tile);
  frame.SetInset(LayoutScheme.Current.LayoutPickerPreviewPadding);
  tile.AddView(frame);
  const slots = Array.from({ length: layout.GetMaxUsedIndex() + 1 }, () =>
    outline(new View(), Borders.Right | Borders.Bottom),
  );
  frame.AddView(layout.FillLayoutContainer(slots, false));
  // A layout may skip a position, and nobody else would destroy its slot.
  for (const slot of slots) frame.Lifetime.Own(slot);
}

function outline<Outlined extends View>(view: Outlined, borders: Borders): Outlined {
  view.SetBorderWidth(LayoutScheme.Current.LayoutPickerBorderSize, borders);
  view.SetBorderColor(ColorScheme.Current.LayoutPickerForeground);
  view.SetDisablePointerEvents();
  return view;
}
