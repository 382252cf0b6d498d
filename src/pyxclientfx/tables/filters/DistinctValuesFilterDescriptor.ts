import { isNothing } from '../../properties/converters/comparison';
import { DistinctValues, distinctKey } from '../columns/DistinctValues';
import type { FilterableColumn } from '../columns/FilterableColumn';
import { CompositeFilterDescriptor } from './CompositeFilterDescriptor';
import type { Filter, FilterableRow } from './Filter';
import type { FilterDescriptor } from './FilterDescriptor';
import type { FilterDescriptorCollection } from './FilterDescriptorCollection';
import { FilterCompositionLogicalOperator, FilterOperator } from './FilterOperator';

/** The values of a column that pass. Without any value it is inactive, and every row passes. */
export class DistinctValuesFilterDescriptor implements Filter {
  /** Applies to the values that are added afterwards. */
  DistinctValuesComparisonOperator: FilterOperator = FilterOperator.IsEqualTo;
  private readonly m_group = new CompositeFilterDescriptor<FilterDescriptor>(FilterCompositionLogicalOperator.Or);
  /** With a thousand values, comparing each row to each of them would take seconds. */
  private readonly m_byKey = new Map<unknown, FilterDescriptor>();
  private readonly m_kinds = new Set<string>();
  private m_hasOtherOperators = false;

  constructor(private readonly m_column: FilterableColumn) {}

  get IsActive(): boolean {
    return this.m_group.IsActive;
  }

  get FilterDescriptors(): FilterDescriptorCollection<FilterDescriptor> {
    return this.m_group.FilterDescriptors;
  }

  get DistinctValues(): DistinctValues {
    return DistinctValues.from(this.FilterDescriptors, (member) => member.Value);
  }

  TryFindDescriptor(value: unknown): FilterDescriptor | undefined {
    return this.m_byKey.get(distinctKey(value));
  }

  AddDistinctValue(value: unknown): void {
    if (this.TryFindDescriptor(value)) return;
    const member = this.m_column.CreateSimpleFilterDescriptor(value, this.DistinctValuesComparisonOperator);
    member.IsCaseSensitive = true;
    this.FilterDescriptors.Add(member);
    this.m_byKey.set(distinctKey(value), member);
    if (!isNothing(value)) this.m_kinds.add(typeof value);
    this.m_hasOtherOperators ||= member.Operator !== FilterOperator.IsEqualTo;
  }

  /** Returns false if the value wasn't listed. */
  RemoveDistinctValue(value: unknown): boolean {
    const member = this.TryFindDescriptor(value);
    this.m_byKey.delete(distinctKey(value));
    return member !== undefined && this.FilterDescriptors.Remove(member);
  }

  Clear(): void {
    this.m_group.Clear();
    this.m_byKey.clear();
    this.m_kinds.clear();
    this.m_hasOtherOperators = false;
  }

  EvaluateRow(row: FilterableRow): boolean {
    const value = this.FilterDescriptors[0]?.ReadValue(row);
    if (!this._CanLookUp(value) || !this.IsActive) return this.m_group.EvaluateRow(row);
    return this.TryFindDescriptor(value)?.IsActive ?? false;
  }

  /** Values of different kinds can be equal too, such as 12 and "12". Only the converter can tell. */
  private _CanLookUp(value: unknown): boolean {
    if (this.m_hasOtherOperators || this.m_byKey.size !== this.FilterDescriptors.Count) return false;
    return isNothing(value) || (this.m_kinds.size === 1 && this.m_kinds.has(typeof value));
  }

  IsFilterForColumn(columnIndex: number): boolean {
    return this.m_group.IsFilterForColumn(columnIndex);
  }
}
