import { evaluateGroup, type FilterableRow, hasActiveFilterFor } from './Filter';
import { FilterDescriptorCollection } from './FilterDescriptorCollection';
import type { FilterCompositionLogicalOperator } from './FilterOperator';

/** A list of filters that is itself their group. A table keeps its column filters in one. */
export class CompositeFilterDescriptorCollection extends FilterDescriptorCollection {
  LogicalOperator?: FilterCompositionLogicalOperator;

  get FilterDescriptors(): this {
    return this;
  }

  EvaluateRow(row: FilterableRow): boolean {
    return evaluateGroup(this, this.LogicalOperator, row);
  }

  IsColumnFilterActive(columnIndex: number): boolean {
    return hasActiveFilterFor(this, columnIndex);
  }
}
