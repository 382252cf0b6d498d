/*
 * Joins the two kinds of filtering of a column, its list of distinct values and its pair of field
 * conditions, behind one filter. Rows are evaluated and the filter is cleared through the shared
 * list of parts. The single conditions inside hold their own member and member type, so the
 * setters here pass a change on to each of them.
 */
import type { FilterableColumn } from '../columns/FilterableColumn';
import { DistinctValuesFilterDescriptor } from './DistinctValuesFilterDescriptor';
import { FieldFilterDescriptor } from './FieldFilterDescriptor';
import { evaluateGroup, type Filter, type FilterableRow } from './Filter';
import type { FilterDescriptor } from './FilterDescriptor';
import { FilterCompositionLogicalOperator } from './FilterOperator';

/** All the filtering of one column. A row must pass both its list of values and its conditions. */
export class ColumnFilterDescriptor implements Filter {
  readonly DistinctFilter: DistinctValuesFilterDescriptor;
  readonly FieldFilter: FieldFilterDescriptor;
  private readonly m_parts: Filter[];

  constructor(
    readonly Column: FilterableColumn,
    private m_member: string,
    private m_memberType: string | undefined,
  ) {
    this.DistinctFilter = new DistinctValuesFilterDescriptor(Column);
    this.FieldFilter = new FieldFilterDescriptor(Column);
    this.m_parts = [this.DistinctFilter, this.FieldFilter];
  }

  get Member(): string {
    return this.m_member;
  }
  set Member(member: string) {
    // An unchanged name ends here, so the conditions are not written to needlessly.
    if (member === this.m_member) return;
    this.m_member = member;
    for (const condition of this._GetConditions()) condition.Member = member;
  }

  public get MemberType(): string | undefined {
    return this.m_memberType;
  }
  public set MemberType(memberType: string | undefined) {
    if (memberType === this.m_memberType) return;
    this.m_memberType = memberType;
    for (const condition of this._GetConditions()) condition.MemberType = memberType;
  }

  get IsActive(): boolean {
    return this.DistinctFilter.IsActive || this.FieldFilter.IsActive;
  }

  EvaluateRow(row: FilterableRow): boolean {
    return evaluateGroup(this.m_parts, FilterCompositionLogicalOperator.And, row);
  }

  IsFilterForColumn(columnIndex: number): boolean {
    // An inactive filter answers false even for its own column. The index is read from the column
    // at each call, so it follows a column that moves.
    return this.IsActive && this.Column.ColumnIndex === columnIndex;
  }

  Clear(): void {
    for (const part of this.m_parts) part.Clear();
  }

  private _GetConditions(): FilterDescriptor[] {
    // Collected anew on each call, since the descriptors of the distinct filter come and go with
    // the ticked values, while the two field conditions are fixed.
    return [...this.DistinctFilter.FilterDescriptors, this.FieldFilter.Filter1, this.FieldFilter.Filter2];
  }
}
