import type { ViewContext } from '../../core/contexts/ViewContext';
import type { ThemeListName } from '../../theming/themes/themeState';
import type { View } from '../View';
import { FlowGridLayoutView } from './FlowGridLayoutView';
import { computeFlowLine } from './flowLine';

/**
 * Fills rows from left to right and wraps to the next row. The width determines the number of columns, spare width is
 * spread between them, and the rows determine the height. Nothing is placed before the host's first layout report.
 */
export class HorizontalFlowGridLayoutView extends FlowGridLayoutView {
  static override readonly ThemeList: ThemeListName = 's_horizontalFlowGridLayoutViewThemes';

  m_minHorizontalSpacing: number;
  private m_maxHorizontalSpacing: number;
  m_verticalSpacing: number;
  /** If 0, the width determines the number of columns; otherwise this number of rows does. */
  private m_maxRowsCount: number;
  private m_columnsPerRow: number;
  private m_suppressAutomaticHeight: boolean;
  private m_systemLayoutWidth: number;

  override _InitFields(): void {
    super._InitFields();
    this.m_minHorizontalSpacing = 0;
    this.m_maxHorizontalSpacing = 0;
    this.m_verticalSpacing = 0;
    this.m_maxRowsCount = 0;
    this.m_columnsPerRow = 0;
    this.m_suppressAutomaticHeight = false;
    this.m_systemLayoutWidth = -1;
  }

  constructor(
    viewType: number | null = HorizontalFlowGridLayoutView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = HorizontalFlowGridLayoutView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    this.RequestLayoutChangedCallback();
  }

  SetMinimumHorizontalSpacing(spacing: number): void {
    this.m_minHorizontalSpacing = spacing;
    this._LayoutGrid();
  }
  public GetMinimumHorizontalSpacing(): number {
    return this.m_minHorizontalSpacing;
  }

  /** Sets the largest gap between columns. It overrides the minimum, so there are no gaps until it is set. */
  SetMaximumHorizontalSpacing(spacing: number): void {
    this.m_maxHorizontalSpacing = spacing;
    this._LayoutGrid();
  }
  public GetMaximumHorizontalSpacing(): number {
    return this.m_maxHorizontalSpacing;
  }

  SetVerticalSpacing(spacing: number): void {
    this.m_verticalSpacing = spacing;
    this._LayoutGrid();
  }
  public GetVerticalSpacing(): number {
    return this.m_verticalSpacing;
  }

  /** Takes effect at the next layout. */
  SetMaximumRowsCount(count: number): void {
    this.m_maxRowsCount = count;
  }

  public SuppressAutomaticHeight(): void {
    this.m_suppressAutomaticHeight = true;
  }

  override _OnRemoveView(): void {
    super._OnRemoveView();
    this._LayoutGrid();
  }

  override _OnSetChildIndex(view: View): void {
    if (this._IsLaidOut()) this._SetViewGridPosition(view);
  }

  override _OnLayoutChanged(leftPosition: number, topPosition: number, width: number, height: number): void {
    super._OnLayoutChanged(leftPosition, topPosition, width, height);
    // The grid's own height change causes another report with the same width, which needs no new layout.
    if (!this.m_hasCalculatedFromLayout || width !== this.m_systemLayoutWidth) this._LayoutGrid(true);
    this.m_hasCalculatedFromLayout = true;
  }

  _FitToCells(): void {
    if (this.m_suppressAutomaticHeight) return;
    this.SetHeight(this.m_currentRow * this.m_rowVerticalSpace + this.m_rowHeight);
  }

  _ComputeCells(): void {
    this.m_systemLayoutWidth = this.GetWidth();
    const { count, spacing } = computeFlowLine({
      available: this.m_systemLayoutWidth,
      itemSize: this.m_columnWidth,
      minSpacing: this.m_minHorizontalSpacing,
      maxSpacing: this.m_maxHorizontalSpacing,
      childCount: this.m_views.length,
      maxLines: this.m_maxRowsCount,
    });
    this.m_columnsPerRow = count;
    this.m_columnHorizontalSpace = this.m_columnWidth + spacing;
    this.m_rowVerticalSpace = this.m_rowHeight + this.m_verticalSpacing;
  }

  /** Puts a child that has an index into that cell, and any other child into the next free cell. */
  _SetViewGridPosition(view: View, suppressHeight = false): void {
    const index = view._GetIndex();
    if (index === null) {
      if (this.m_currentColumn === this.m_columnsPerRow) {
        this.m_currentRow++;
        this.m_currentColumn = 0;
      }
      this._PlaceInCell(view, this.m_currentRow, this.m_currentColumn, suppressHeight);
      this.m_currentColumn++;
      return;
    }
    const row = Math.floor(index / this.m_columnsPerRow);
    this._PlaceInCell(view, row, index % this.m_columnsPerRow, suppressHeight);
  }

  private _PlaceInCell(view: View, row: number, column: number, suppressHeight: boolean): void {
    this._SizeItem(view);
    const top = row * this.m_rowVerticalSpace;
    view.SetLeftInset(column * this.m_columnHorizontalSpace);
    view.SetTopInset(top + view.m_layoutVerticalAdjustment);
    if (!suppressHeight && !this.m_suppressAutomaticHeight) this.SetHeight(top + this.m_rowHeight);
  }
}
