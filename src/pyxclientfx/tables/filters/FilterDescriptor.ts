import { TypeConverterManager } from '../../properties/converters/TypeConverterManager';
import type { FilterableTable } from '../columns/FilterableColumn';
import type { Filter, FilterableRow } from './Filter';
import { FilterOperator } from './FilterOperator';
import { applyOperator, isUnary } from './operators';

/** One condition on one column. */
export class FilterDescriptor implements Filter {
  static readonly UnsetValue = 'UNSET';

  private m_member?: string | null;
  /** -1 if the member names no column. */
  private m_columnIndex = -1;

  constructor(
    private readonly m_tableView: FilterableTable,
    member?: string | null,
    public Operator: FilterOperator = FilterOperator.IsEqualTo,
    public Value?: unknown,
    public IsCaseSensitive = true,
    /** The name of the type converter that compares the values. */
    public MemberType?: string | null,
  ) {
    this.Member = member;
  }

  /** The key of the column. */
  get Member(): string | null | undefined {
    return this.m_member;
  }
  set Member(member: string | null | undefined) {
    this.m_member = member;
    this.m_columnIndex = member ? (this.m_tableView.GetColumnByKey(member)?.ColumnIndex ?? -1) : -1;
  }

  get IsActive(): boolean {
    return this.m_columnIndex >= 0 && (this.Value !== FilterDescriptor.UnsetValue || isUnary(this.Operator));
  }

  EvaluateRow(row: FilterableRow): boolean {
    return this.m_columnIndex < 0 || this.ProcessFilterOperator(this.ReadValue(row));
  }

  /** Returns the row's value in the filter's column. */
  ReadValue(row: FilterableRow): unknown {
    const column = this.m_tableView.GetColumnByIndex(this.m_columnIndex);
    return column && row.GetValueFromCell(this.m_columnIndex, column.ColumnDescription);
  }

  private ProcessFilterOperator(cellValue: unknown): boolean {
    const converter = TypeConverterManager.GetConverter(this.MemberType);
    return applyOperator(converter, this.Operator, cellValue, this.Value, this.IsCaseSensitive);
  }

  IsFilterForColumn(columnIndex: number): boolean {
    return this.m_columnIndex === columnIndex;
  }

  public IsOperatorUnary(operator: FilterOperator): boolean {
    return isUnary(operator);
  }

  /** Unsets the value. The operator and the case sensitivity stay. */
  Clear(): void {
    this.Value = FilterDescriptor.UnsetValue;
  }
}
