import { ContainerView } from '../ContainerView';
import type { View } from '../View';

/**
 * The base class of both flow grids: equal cells that are filled in order. Nothing is placed before the host's first
 * layout report. A subclass computes the cells from its size and decides where the next child goes.
 */
export abstract class FlowGridLayoutView extends ContainerView {
  m_columnWidth: number;
  m_rowHeight: number;
  /** The cell for the next child; -1 until the grid's first layout. */
  m_currentRow: number;
  m_currentColumn: number;
  m_columnHorizontalSpace: number;
  m_rowVerticalSpace: number;
  private m_suppressAutomaticItemHeight: boolean;
  private m_suppressAutomaticItemWidth: boolean;
  m_hasCalculatedFromLayout: boolean;

  override _InitFields(): void {
    super._InitFields();
    this.m_columnWidth = 0;
    this.m_rowHeight = 0;
    this.m_currentRow = -1;
    this.m_currentColumn = -1;
    this.m_columnHorizontalSpace = 0;
    this.m_rowVerticalSpace = 0;
    this.m_suppressAutomaticItemHeight = false;
    this.m_suppressAutomaticItemWidth = false;
    this.m_hasCalculatedFromLayout = false;
  }

  /** Computes the cells from the grid's current size. */
  abstract _ComputeCells(): void;
  /** Puts a child into its cell; the grid grows with it unless that is suppressed. */
  abstract _SetViewGridPosition(view: View, suppressGrowth?: boolean): void;
  /** Resizes the grid to fit its filled cells. */
  abstract _FitToCells(): void;

  SetColumnWidth(width: number): void {
    this.m_columnWidth = width;
    this._LayoutGrid();
  }
  GetColumnWidth(): number {
    return this.m_columnWidth;
  }

  SetRowHeight(height: number): void {
    this.m_rowHeight = height;
    this._LayoutGrid();
  }
  GetRowHeight(): number {
    return this.m_rowHeight;
  }

  SuppressAutomaticItemHeight(): void {
    this.m_suppressAutomaticItemHeight = true;
  }
  SuppressAutomaticItemWidth(): void {
    this.m_suppressAutomaticItemWidth = true;
  }

  override _OnAddView(view: View): void {
    super._OnAddView(view);
    if (this._IsLaidOut()) this._SetViewGridPosition(view);
  }

  _IsLaidOut(): boolean {
    return this.m_currentRow !== -1 || this.m_currentColumn !== -1;
  }

  /** Places every child again. Before the first layout, it does nothing unless forced. */
  _LayoutGrid(forceLayout = false): void {
    if (!this._IsLaidOut() && !forceLayout) return;
    this._ComputeCells();
    this.m_currentRow = 0;
    this.m_currentColumn = 0;
    for (const view of [...this.m_views]) this._SetViewGridPosition(view, true);
    this._FitToCells();
  }

  /** Sizes a child to its cell, unless automatic sizing is suppressed or the child is sized by its content. */
  _SizeItem(view: View): void {
    const keepsWidth = this.m_suppressAutomaticItemWidth || view.IsGetWidthFromPlatformTargetSet();
    const keepsHeight = this.m_suppressAutomaticItemHeight || view.IsGetHeightFromPlatformTargetSet();
    if (!keepsWidth) view.SetWidth(this.m_columnWidth);
    if (!keepsHeight) view.SetHeight(this.m_rowHeight);
  }
}
