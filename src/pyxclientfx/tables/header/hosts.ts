import type { ContainerView } from '../../views/ContainerView';

// What header cells and splitters need of their table. Positions are x values in the header row.

export interface ColumnSortHost {
  SortColumn(columnIndex: number, changeDirection: boolean, reload: boolean): void;
}

interface ColumnHost {
  /** The view that shows the indicators of a drag. */
  GetHostView(): ContainerView;
  GetColumnLeftPosition(displayIndex: number): number | undefined;
}

export interface ColumnReorderHost extends ColumnHost {
  GetColumnRightPosition(displayIndex: number): number | undefined;
  GetProposedReorderColumn(displayIndex: number, xPosition: number, startPosition: number): number;
  ReorderColumn(oldDisplayIndex: number, newDisplayIndex: number): void;
}

export interface ColumnResizeHost extends ColumnHost {
  GetHostViewHeight(): number;
  GetColumnWidth(displayIndex: number): number | undefined;
  SetColumnWidth(displayIndex: number, width: number): void;
}
