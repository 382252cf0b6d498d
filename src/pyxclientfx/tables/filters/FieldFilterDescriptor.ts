/*
 * Holds exactly two conditions on one column and evaluates them as a group. The column creates
 * both, and they stay inactive until a caller sets a value or an operator that needs none.
 */
import type { FilterableColumn } from '../columns/FilterableColumn';
import { evaluateGroup, type Filter, type FilterableRow } from './Filter';
import { FilterDescriptor } from './FilterDescriptor';
import { FilterCompositionLogicalOperator, FilterOperator } from './FilterOperator';

/** Two conditions on a column, joined by And or Or. Both start unset. */
export class FieldFilterDescriptor implements Filter {
  LogicalOperator: FilterCompositionLogicalOperator = FilterCompositionLogicalOperator.And;
  readonly Filter1: FilterDescriptor;
  readonly Filter2: FilterDescriptor;
  /**
   * Holds the same two objects as the fields, so changes made through Filter1 or Filter2 take
   * effect here.
   */
  private readonly m_filters: FilterDescriptor[];

  constructor(private readonly m_column: FilterableColumn) {
    this.Filter1 = m_column.CreateSimpleFilterDescriptor(FilterDescriptor.UnsetValue, FilterOperator.IsEqualTo);
    this.Filter2 = m_column.CreateSimpleFilterDescriptor(FilterDescriptor.UnsetValue, FilterOperator.IsEqualTo);
    this.m_filters = [this.Filter1, this.Filter2];
  }

  get IsActive(): boolean {
    return this.Filter1.IsActive || this.Filter2.IsActive;
  }

  /**
   * While only one condition is active, it alone decides, whichever operator joins them.
   */
  EvaluateRow(row: FilterableRow): boolean {
    return evaluateGroup(this.m_filters, this.LogicalOperator, row);
  }

  IsFilterForColumn(columnIndex: number): boolean {
    return this.IsActive && this.m_column.ColumnIndex === columnIndex;
  }

  /** Resets everything except the case sensitivity. */
  Clear(): void {
    this.LogicalOperator = FilterCompositionLogicalOperator.And;
    for (const filter of this.m_filters) {
      filter.Clear();
      // The filter's own Clear keeps its operator, and a unary one such as IsNull would leave the
      // condition active without a value.
      filter.Operator = FilterOperator.IsEqualTo;
    }
  }
}
