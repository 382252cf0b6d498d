/*
 * Lets several filters act as one, which can itself be a member of another group. The shared
 * helpers do the work and skip inactive members, so a group without an active member restricts
 * nothing.
 */
import { evaluateGroup, type Filter, type FilterableRow, hasActiveFilterFor } from './Filter';
import { FilterDescriptorCollection } from './FilterDescriptorCollection';
import type { FilterCompositionLogicalOperator } from './FilterOperator';

/** A group of filters, joined by And or Or. */
export class CompositeFilterDescriptor<Member extends Filter = Filter> implements Filter {
  FilterDescriptors = new FilterDescriptorCollection<Member>();

  constructor(public LogicalOperator?: FilterCompositionLogicalOperator) {}

  /**
   * Keeps the given list itself, so filters added to it later count here too.
   */
  public SetFilterDescriptors(members: FilterDescriptorCollection<Member>): void {
    this.FilterDescriptors = members;
  }

  get IsActive(): boolean {
    return this.FilterDescriptors.IsActive;
  }

  EvaluateRow(row: FilterableRow): boolean {
    return evaluateGroup(this.FilterDescriptors, this.LogicalOperator, row);
  }

  IsFilterForColumn(columnIndex: number): boolean {
    return hasActiveFilterFor(this.FilterDescriptors, columnIndex);
  }

  Clear(): void {
    this.FilterDescriptors.Clear();
  }
}
