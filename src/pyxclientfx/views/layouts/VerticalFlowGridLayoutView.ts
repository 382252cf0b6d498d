import type { ViewContext } from '../../core/contexts/ViewContext';
import type { ThemeListName } from '../../theming/themes/themeState';
import type { View } from '../View';
import { FlowGridLayoutView } from './FlowGridLayoutView';
import { computeFlowLine } from './flowLine';

/**
 * Fills columns from top to bottom and wraps to the next column. The height determines the number of rows, spare height
 * is spread between them, and the columns determine the width. Nothing is placed before the host's first layout report.
 */
export class VerticalFlowGridLayoutView extends FlowGridLayoutView {
  static override readonly ThemeList: ThemeListName = 's_verticalFlowGridLayoutViewThemes';

  private m_minVerticalSpacing: number;
  private m_maxVerticalSpacing: number;
  private m_horizontalSpacing: number;
  /** If 0, the height determines the number of rows; otherwise this number of columns does. */
  private m_maxColumnCount: number;
  private m_rowsPerColumn: number;
  private m_suppressAutomaticWidth: boolean;
  private m_systemLayoutHeight: number;

  override _InitFields(): void {
    super._InitFields();
    this.m_minVerticalSpacing = 0;
    this.m_maxVerticalSpacing = 0;
    this.m_horizontalSpacing = 0;
    this.m_maxColumnCount = 0;
    this.m_rowsPerColumn = 0;
    this.m_suppressAutomaticWidth = false;
    this.m_systemLayoutHeight = -1;
  }

  constructor(
    viewType: number | null = VerticalFlowGridLayoutView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = VerticalFlowGridLayoutView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    this.RequestLayoutChangedCallback();
  }

  SetMinimumVerticalSpacing(spacing: number): void {
    this.m_minVerticalSpacing = spacing;
    this._LayoutGrid();
  }
  GetMinimumVerticalSpacing(): number {
    return this.m_minVerticalSpacing;
  }

  /** Sets the largest gap between rows. It overrides the minimum, so there are no gaps until it is set. */
  SetMaximumVerticalSpacing(spacing: number): void {
    this.m_maxVerticalSpacing = spacing;
    this._LayoutGrid();
  }
  public GetMaximumVerticalSpacing(): number {
    return this.m_maxVerticalSpacing;
  }

  SetHorizontalSpacing(spacing: number): void {
    this.m_horizontalSpacing = spacing;
    this._LayoutGrid();
  }
  GetHorizontalSpacing(): number {
    return this.m_horizontalSpacing;
  }

  /** Takes effect at the next layout. */
  SetMaximumColumnCount(count: number): void {
    this.m_maxColumnCount = count;
  }

  SuppressAutomaticWidth(): void {
    this.m_suppressAutomaticWidth = true;
  }

  override RemoveView(view: View): void {
    super.RemoveView(view);
    this._LayoutGrid();
  }

  override RemoveAllViews(): void {
    super.RemoveAllViews();
    this._LayoutGrid();
  }

  override _OnLayoutChanged(leftPosition: number, topPosition: number, width: number, height: number): void {
    super._OnLayoutChanged(leftPosition, topPosition, width, height);
    // The grid's own width change causes another report with the same height, which needs no new layout.
    if (!this.m_hasCalculatedFromLayout || height !== this.m_systemLayoutHeight) this._LayoutGrid(true);
    this.m_hasCalculatedFromLayout = true;
  }

  _FitToCells(): void {
    if (this.m_suppressAutomaticWidth) return;
    this.SetWidth(this.m_currentColumn * this.m_columnHorizontalSpace + this.m_columnWidth);
  }

  _ComputeCells(): void {
    this.m_systemLayoutHeight = this.GetHeight();
    const { count, spacing } = computeFlowLine({
      available: this.m_systemLayoutHeight,
      itemSize: this.m_rowHeight,
      minSpacing: this.m_minVerticalSpacing,
      maxSpacing: this.m_maxVerticalSpacing,
      childCount: this.m_views.length,
      maxLines: this.m_maxColumnCount,
    });
    this.m_rowsPerColumn = count;
    this.m_columnHorizontalSpace = this.m_columnWidth + this.m_horizontalSpacing;
    this.m_rowVerticalSpace = this.m_rowHeight + spacing;
  }

  /** Puts a child into the next free cell. */
  _SetViewGridPosition(view: View, suppressWidth = false): void {
    if (this.m_currentRow === this.m_rowsPerColumn) {
      this.m_currentRow = 0;
      this.m_currentColumn++;
    }
    this._SizeItem(view);
    const left = this.m_currentColumn * this.m_columnHorizontalSpace;
    view.SetLeftInset(left);
    view.SetTopInset(this.m_currentRow * this.m_rowVerticalSpace + view.m_layoutVerticalAdjustment);
    if (!suppressWidth && !this.m_suppressAutomaticWidth) this.SetWidth(left + this.m_columnWidth);
    this.m_currentRow++;
  }
}
