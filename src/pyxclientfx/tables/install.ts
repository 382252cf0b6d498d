/*
 * Makes the table feature available at run time: one call starts the loading of the table strings
 * and then puts the table, column, filter, header and row classes, with their enums, on the `ui`
 * namespace object. The code here does nothing at import time, so the names appear on `ui` only
 * once `installTables` has run. Types such as `TableDataProvider` vanish at compile time and so
 * can't be listed.
 */
import { publish, ui } from '../core/publishing/namespaces';
import { TABLE_COLUMN_TYPE } from './columns/ColumnDescription';
import { DistinctValues } from './columns/DistinctValues';
import { FilterableColumn } from './columns/FilterableColumn';
import { ColumnFilteringDialog } from './dialogs/ColumnFilteringDialog';
import { ColumnFilterDescriptor } from './filters/ColumnFilterDescriptor';
import { CompositeFilterDescriptor } from './filters/CompositeFilterDescriptor';
import { CompositeFilterDescriptorCollection } from './filters/CompositeFilterDescriptorCollection';
import { DistinctValuesFilterDescriptor } from './filters/DistinctValuesFilterDescriptor';
import { FieldFilterDescriptor } from './filters/FieldFilterDescriptor';
import { FilterDescriptor } from './filters/FilterDescriptor';
import { FilterDescriptorCollection, FilterDescriptorCollectionBase } from './filters/FilterDescriptorCollection';
import { FilterCompositionLogicalOperator, FilterOperator } from './filters/FilterOperator';
import { ColumnHeader } from './header/ColumnHeader';
import { ColumnResizeSplitterControl } from './header/ColumnResizeSplitterControl';
import { ItemsTableDataProvider } from './rows/ItemsTableDataProvider';
import { RowCell } from './rows/RowCell';
import { TableRowItem } from './rows/TableRowItem';
import { TableRowView } from './rows/TableRowView';
import { TableUtilities } from './rows/TableUtilities';
import { tableStrings } from './strings';
import { TableView } from './TableView';
import { TableViewBase } from './TableViewBase';
import { TableViewColumn } from './TableViewColumn';

export function installTables(): void {
  // Nothing is awaited here, so publishing goes ahead as soon as this call returns.
  tableStrings.Load();
  // Shorthand properties make each import name the published key. Renaming a class therefore also
  // renames it for code that reaches it through `ui`, unless the old key is written out.
  publish(ui, {
    ColumnFilterDescriptor,
    ColumnFilteringDialog,
    ColumnHeader,
    ColumnResizeSplitterControl,
    CompositeFilterDescriptor,
    CompositeFilterDescriptorCollection,
    DistinctValues,
    DistinctValuesFilterDescriptor,
    FieldFilterDescriptor,
    FilterCompositionLogicalOperator,
    FilterDescriptor,
    FilterDescriptorCollection,
    FilterDescriptorCollectionBase,
    FilterOperator,
    FilterableColumn,
    ItemsTableDataProvider,
    RowCell,
    TABLE_COLUMN_TYPE,
    TableRowItem,
    TableRowView,
    TableUtilities,
    TableView,
    TableViewBase,
    TableViewColumn,
  });
}
