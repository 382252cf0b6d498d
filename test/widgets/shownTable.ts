/*
 * Puts a real table on the cleared root view and lets a test work it through the host's mouse and
 * keyboard. `show` is the only way to get an instance, because the table's work must settle after
 * the constructor has attached the data provider. Clicks settle the host before they return, and
 * `lines` settles it before reading, so a test that awaits them sees the finished result.
 */
import type { Host } from '../../host/createHost';
import type { ColumnDescription } from '../../src/pyxclientfx/tables/columns/ColumnDescription';
import type { TableRowItem } from '../../src/pyxclientfx/tables/rows/TableRowItem';
import { TableView } from '../../src/pyxclientfx/tables/TableView';
import { providerOf } from '../data/tableData';
import { rootView } from '../screen';
import { visibleTexts } from '../visibleTexts';

/** A table on an empty screen, with what a user can see of it and do to it. */
export class ShownTable {
  readonly table: TableView;
  readonly rows: TableRowItem[];

  private constructor(
    private readonly host: Host,
    columns: ColumnDescription[],
    values: unknown[][],
  ) {
    // Views left by an earlier test would otherwise stay on the screen beside this table.
    rootView().RemoveAllViews();
    const { provider, rows } = providerOf(columns, values);
    this.rows = rows;
    this.table = new TableView(columns);
    this.table.SetLeftPosition(100);
    this.table.SetDimensions(600, 400);
    this.table.SetColumnFilteringEnabled(true);
    this.table.SetColumnReordering(true);
    this.table.SetCellEditingEnabled(true);
    rootView().AddView(this.table);
    this.table.SetDataProvider(provider);
  }

  static async show(host: Host, columns: ColumnDescription[], values: unknown[][]): Promise<ShownTable> {
    const shown = new ShownTable(host, columns, values);
    await host.settle();
    return shown;
  }

  /**
   * Needs no wait of its own, because `visibleTexts` runs the host before it reads the header.
   */
  get titles(): string {
    return visibleTexts(this.host, this.table.m_header!).join(' ');
  }

  /** The positions of the rows that are drawn selected. */
  get selected(): number[] {
    // A row without a view counts as not selected, even if its data is.
    return [...this.rows.keys()].filter((position) => this.table._GetRowView(position)?.m_isDrawnSelected);
  }

  /** The visible rows, each as the texts of its cells. */
  async lines(): Promise<string[]> {
    await this.host.settle();
    const views = [...this.rows.keys()].map((position) => this.table._GetRowView(position));
    // Rows without a view are left out, so an index in the result equals the row's position only
    // while no earlier row is skipped.
    return views.filter((view) => view !== null).map((view) => visibleTexts(this.host, view).join(' '));
  }

  /**
   * The row must have a view at this moment, otherwise the lookup fails.
   */
  cell(position: number, displayIndex = 0) {
    return this.table.GetCellView(this.table._GetRowView(position)!, displayIndex)!;
  }

  /** Clicks a cell while the modifier keys are held. */
  async click(position: number, displayIndex = 0, keys: { shift?: boolean; ctrl?: boolean } = {}): Promise<void> {
    // The key stays down during the click and is released after it. `LeftShift` is the key sent
    // even when `keys` asks for ctrl alone or for nothing.
    this.host.keyboard.down('LeftShift', keys);
    this.host.input.click(this.cell(position, displayIndex));
    this.host.keyboard.up('LeftShift');
    await this.host.settle();
  }

  async clickHeader(displayIndex: number): Promise<void> {
    this.host.input.click(this.table.FindColumnHeader(displayIndex)!);
    await this.host.settle();
  }

  toggleColumn(key: string): void {
    // Nothing is settled here, so await `lines` before checking the rows.
    this.table.ToggleColumnVisibility(this.table.FindColumnByKey(key));
    this.table.ShowHideColumn();
  }
}
