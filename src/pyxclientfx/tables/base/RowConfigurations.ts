import { isDesktopDevice } from '../../core/contexts/isDesktopDevice';
import { LOGW } from '../../core/log';
import { GetUniqueNumber } from '../../core/publishing/globals';
import type { TableViewBase } from '../TableViewBase';
import { ShownRow } from './ShownRow';
import type { ItemView, TableItem } from './TableItem';

/**
 * Fills a table's row views as their items arrive, and passes their gestures to the table. A gesture counts for the item
 * that its row shows: if that item has moved meanwhile, the gesture follows it, and if it is gone, nothing happens.
 */
export class RowConfigurations {
  /** The row that each view shows. A view whose item hasn't arrived has none, and ignores gestures. */
  private readonly m_rows = new WeakMap<ItemView, ShownRow>();

  constructor(private readonly m_table: TableViewBase) {}

  ListenTo(view: ItemView): void {
    const table = this.m_table;
    const withRow = (handle: (item: TableItem, position: number) => boolean) => {
      const row = this.m_rows.get(view);
      const position = row?.FindPosition() ?? -1;
      return !!row && position >= 0 && handle(row.GetItemAt(position), position);
    };
    view.RegisterPlatformTargetPressGestureListener();
    view.RegisterPlatformTargetLongPressGestureListener();
    view.OnPressGesture = () => withRow((item, position) => table.OnItemPressed(item, position));
    view.OnLongPressGesture = () => withRow((item, position) => table._OnItemLongPressed(item, view, position));
    // A drag ends with the finger, even if its row is gone by then.
    view.OnPointerUp = (...event) => {
      const row = this.m_rows.get(view);
      return table.OnItemPointerUp(row?.Item, row?.Position ?? -1, ...event);
    };
    if (!isDesktopDevice()) return;
    view.OnPointerDown = (...event) => withRow((item, position) => table.OnItemPointerDown(item, position, ...event));
    view.OnPointerMove = (...event) => withRow((item, position) => table.OnItemPointerMove(item, position, ...event));
    view.OnSecondaryMouseButtonDownWpf = (...event) =>
      withRow(
        (item, position) => !item.isDisabled && table.OnItemSecondaryMouseButtonDown(item, view, position, ...event),
      );
    view.OnSecondaryMouseButtonUpWpf = (...event) =>
      withRow(
        (item, position) => !item.isDisabled && table.OnItemSecondaryMouseButtonUp(item, view, position, ...event),
      );
  }

  Configure(view: ItemView, position: number, isSelected: boolean | undefined): void {
    const table = this.m_table;
    const id = GetUniqueNumber();
    view.ConfigurationId = id;
    if (!this._IsStillAt(position, this.m_rows.get(view))) this.m_rows.delete(view);
    if (table.m_configureItemViewCalls === 0) table._OnPreItemsConfigured();
    table._ConfigureLoadingItemView(view, position);
    const request = table._GetItem(table._LookupItemId(position));
    table.m_configureItemViewCalls++;
    request.Then(
      (item) => this._Finish(() => item && view.ConfigurationId === id && this._Fill(view, item, position, isSelected)),
      () => this._Finish(() => LOGW(`Row ${position} of a table could not be loaded.`)),
    );
  }

  /** Whether the view goes on showing an item in this row until the requested one has arrived. */
  private _IsStillAt(position: number, row?: ShownRow): boolean {
    if (row?.Position !== position) return false;
    return !!this.m_table._GetLoadedItemAt(position) || row.FindPosition() === position;
  }

  private _Fill(view: ItemView, item: TableItem, position: number, isSelected: boolean | undefined): void {
    const table = this.m_table;
    if (isSelected === undefined) item.isSelected = table.ShouldSelect(item);
    table._ConfigureItemViewSelection(view, item, position, isSelected ?? item.isSelected === true);
    this.m_rows.set(view, new ShownRow(table, item, position));
    table._ConfigureItemView(view, item, position);
  }

  /** Counts a configuration as finished, even if its last step fails. */
  private _Finish(lastStep: () => unknown): void {
    const table = this.m_table;
    if (table.__destroyed) return;
    try {
      lastStep();
    } finally {
      if (--table.m_configureItemViewCalls === 0) table._OnItemsConfigured();
    }
  }
}
