/*
 * Shows a flat list as a native grid. Spacing and padding go straight to the view, while the
 * column width is also kept here, since each cell's view is given it when the base class shows the
 * row.
 */
import type { Size } from '../../../views/Face';
import { PortableUiGridView } from '../../../views/lists/PortableUiGridView';
import type { NativeView } from '../../../views/NativeView';
import type { RegionHost } from '../../RegionHost';
import type { Row } from './CollectionRegion';
import { FlatCollectionRegion } from './FlatCollectionRegion';

/** Cells of equal size, with as many columns as fit. */
export class GridRegion extends FlatCollectionRegion<PortableUiGridView> {
  #columnWidth: number | undefined;

  constructor(owner: RegionHost) {
    super(owner, PortableUiGridView);
  }

  SetColumnWidth(width: number): void {
    this.#columnWidth = width;
    this.native.setColumnWidth(width);
    // Cells already shown have the old width fixed; configuring them again leads through `size`,
    // which sets the new one.
    this.InvalidateCollection();
  }

  SetMinimumHorizontalSpacing(spacing: number): void {
    this.native.setHorizontalSpacing(spacing);
  }

  SetVerticalSpacing(spacing: number): void {
    this.native.setVerticalSpacing(spacing);
  }

  /** The scroll bar lies over the cells, so it takes no room. */
  GetViewportDimensions(): Size {
    const { width, height } = this.native.frame;
    return { width, height };
  }

  // Additions of this host

  SetTopPadding(padding: number): void {
    this.native.View_SetTopPadding(padding);
  }

  SetBottomPadding(padding: number): void {
    this.native.View_SetBottomPadding(padding);
  }

  protected override size(native: NativeView, row: Row): void {
    super.size(native, row);
    // Until a column width is set, a cell's width is left alone.
    if (this.#columnWidth !== undefined) native.View_LayoutSetFixedWidth(this.#columnWidth);
  }
}
