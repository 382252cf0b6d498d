import type { Promise } from '../../core/Promise';
import type { IconView } from '../../images/IconView';
import { ColumnFilterDescriptor } from '../filters/ColumnFilterDescriptor';
import type { CompositeFilterDescriptorCollection } from '../filters/CompositeFilterDescriptorCollection';
import { FilterDescriptor } from '../filters/FilterDescriptor';
import type { FilterOperator } from '../filters/FilterOperator';
import { type ColumnDescription, typenameOf } from './ColumnDescription';
import type { DistinctValues } from './DistinctValues';

/** What filters need of their table. Both lookups include hidden columns. */
export interface FilterableTable {
  /** Null while column filtering is off. */
  readonly FilterDescriptors: CompositeFilterDescriptorCollection | null;
  GetColumnByIndex(columnIndex: number): FilterableColumn | undefined;
  GetColumnByKey(key: string): FilterableColumn | undefined;
}

/** The base class of the columns of tables and trees: a column's place, its width and its filter. */
export abstract class FilterableColumn {
  m_visible = true;
  /** The position among the shown columns, from the left. */
  m_displayIndex: number;
  /** The display index at the time when the column was last hidden. */
  m_lastVisibleIndex?: number;
  m_trueWidth = 0;
  /** The share of the table's width, for proportional resizing. */
  m_widthRatio = 0;
  m_filterIconView: IconView | null = null;
  m_columnFilterDescriptor: ColumnFilterDescriptor | null = null;
  /** True if the last `GetDistinctValues` did not cover every row. */
  m_hasUnlistedValues = false;
  m_filterable: boolean;
  private m_showFieldFilters: boolean;
  private m_showDistinctValueFilters: boolean;
  m_filterCaseSensitive: boolean;

  /** Adds a property description to the caller's description if it has none. Data providers rely on that. */
  constructor(
    private readonly m_filterableTableView: FilterableTable,
    readonly m_columnDescription: ColumnDescription,
    private readonly m_columnIndex: number,
  ) {
    const description = m_columnDescription;
    this.m_displayIndex = m_columnIndex;
    this.m_filterable = description.filterable ?? false;
    this.m_showFieldFilters = description.showFieldFilters ?? true;
    this.m_showDistinctValueFilters = description.showDistinctValueFilters ?? true;
    this.m_filterCaseSensitive = description.filterCaseSensitive ?? false;
    const Typename = typenameOf(description.type);
    description.propertyDescription ??= { Name: '', DisplayLabel: '', Typename, Editor: '' };
  }

  /** Resolves with the column's values in sort order, cut to the maximum. */
  abstract GetDistinctValues(maximumValueCount?: number): Promise<DistinctValues>;

  private get FilterableTableView(): FilterableTable {
    return this.m_filterableTableView;
  }
  /** The position of the column's description, and of its cell in a row. Hiding and moving don't change it. */
  get ColumnIndex(): number {
    return this.m_columnIndex;
  }
  get ColumnDescription(): ColumnDescription {
    return this.m_columnDescription;
  }
  get ShowDistinctValueFilters(): boolean {
    return this.m_showDistinctValueFilters;
  }
  get ShowFieldFilters(): boolean {
    return this.m_showFieldFilters;
  }
  get FilterMember(): string {
    return this.m_columnDescription.key;
  }
  get FilterMemberType(): string | undefined {
    return this.m_columnDescription.propertyDescription?.Typename;
  }

  /** Created on first use. Each read makes sure that the table's current collection holds it. */
  get ColumnFilterDescriptor(): ColumnFilterDescriptor {
    this.m_columnFilterDescriptor ??= this.CreateColumnFilterDescriptor();
    const filters = this.m_filterableTableView.FilterDescriptors;
    if (filters && !filters.includes(this.m_columnFilterDescriptor)) filters.Add(this.m_columnFilterDescriptor);
    return this.m_columnFilterDescriptor;
  }

  public get IsFilterActive(): boolean {
    return this.m_columnFilterDescriptor?.IsActive ?? false;
  }

  private CreateColumnFilterDescriptor(): ColumnFilterDescriptor {
    return new ColumnFilterDescriptor(this, this.FilterMember, this.FilterMemberType);
  }

  CreateSimpleFilterDescriptor(value: unknown, filterOperator: FilterOperator): FilterDescriptor {
    const { FilterableTableView, FilterMember, m_filterCaseSensitive, FilterMemberType } = this;
    return new FilterDescriptor(
      FilterableTableView,
      FilterMember,
      filterOperator,
      value,
      m_filterCaseSensitive,
      FilterMemberType,
    );
  }
}
