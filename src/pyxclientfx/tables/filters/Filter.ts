import type { ColumnDescription } from '../columns/ColumnDescription';
import { FilterCompositionLogicalOperator } from './FilterOperator';

/** A table's row or a tree's node. */
export interface FilterableRow {
  GetValueFromCell(columnIndex: number, column: ColumnDescription): unknown;
}

/** What single conditions and groups of them have in common. Groups skip their inactive members. */
export interface Filter {
  readonly IsActive: boolean;
  /** Returns true if the row passes. */
  EvaluateRow(row: FilterableRow): boolean;
  IsFilterForColumn(columnIndex: number): boolean;
  Clear(): void;
}

/** A row passes if no filter is active. A missing operator counts as And. */
export function evaluateGroup(
  filters: readonly Filter[],
  operator: FilterCompositionLogicalOperator | undefined,
  row: FilterableRow,
): boolean {
  const decisive = operator === FilterCompositionLogicalOperator.Or;
  let passes = true;
  for (const filter of filters) {
    if (!filter.IsActive) continue;
    passes = filter.EvaluateRow(row);
    if (passes === decisive) break;
  }
  return passes;
}

export function hasActiveFilterFor(filters: readonly Filter[], columnIndex: number): boolean {
  return filters.some((filter) => filter.IsActive && filter.IsFilterForColumn(columnIndex));
}
