import type { SelectionMode } from '../../core/enums';
import { LatestRequest } from '../../core/lifetime/LatestRequest';
import { LOGW } from '../../core/log';
import { storeCommittedValue } from '../../properties/committedValues';
import type { PropertyDescription } from '../../properties/PropertyDescription';
import type { PropertyRecord } from '../../properties/PropertyRecord';
import type { ColumnDescription } from '../../tables/columns/ColumnDescription';
import type { TableRowItem } from '../../tables/rows/TableRowItem';
import { TableView as PlainTableView } from '../../tables/TableView';
import type { ContentListener } from '../content/ContentDataProvider';
import { checkSelectionMode } from '../selection/checkSelectionMode';
import type { TableViewDataProvider } from './TableViewDataProvider';
import type { TableViewSelectionHandler } from './TableViewSelectionHandler';

/**
 * Shows the content of the unified selection, with a row for each item and a column for each field. It owns its provider
 * and its selection handler. The columns' widths are shares, so switch on proportional column resizing.
 */
export abstract class TableView extends PlainTableView implements ContentListener {
  private m_presentationDataProvider: TableViewDataProvider | null = null;
  private m_selectionHandler: TableViewSelectionHandler | null = null;
  private readonly m_columnsRequest = new LatestRequest(this.Lifetime);
  private readonly m_selectedRowRequest = new LatestRequest(this.Lifetime);
  /** The value that the host has for each edited record. A record goes back to it when a save fails. */
  private readonly m_savedValues = new WeakMap<PropertyRecord, unknown>();

  override OnDestroy(): void {
    this.m_presentationDataProvider?.OnDestroy();
    this.m_selectionHandler?.OnDestroy();
    super.OnDestroy();
  }

  abstract _SupplySelectionHandler(): TableViewSelectionHandler;

  /** Destroys the previous provider. The descriptor is requested at once, also without `refresh`. */
  override SetDataProvider(provider: TableViewDataProvider, refresh = true): void {
    if (provider !== this.m_presentationDataProvider) {
      this.m_presentationDataProvider?.OnDestroy();
      this.m_presentationDataProvider = provider;
      provider.AddListener(this);
    }
    super.SetDataProvider(provider, refresh);
  }

  // Selection

  get IsUnifiedSelectionEnabled(): boolean {
    return this.m_selectionHandler?.IsAttached ?? false;
  }

  /** The handler is created at the first use, and kept while it is detached. */
  set IsUnifiedSelectionEnabled(isEnabled: boolean) {
    if (isEnabled) {
      this.m_selectionHandler ??= this._SupplySelectionHandler();
      this.m_selectionHandler.Attach(this);
    } else {
      this.m_selectionHandler?.Detach();
    }
  }

  /** Throws for `Single`. */
  override SetSelectionMode(selectionMode: SelectionMode): void {
    checkSelectionMode(selectionMode);
    super.SetSelectionMode(selectionMode);
  }

  /** Asks the list, because a row loses its flag when its page is dropped and fetched again. */
  override _IsItemSelected(item: TableRowItem): boolean {
    const position = this._FindItemId(item);
    return position !== undefined && this.m_listView.IsItemSelected(position);
  }

  /** A key can select a row before its page has arrived. The last such row is reported when it does. */
  override UpdateItemSelection(...change: Parameters<PlainTableView['UpdateItemSelection']>): void {
    const [index, isSelected] = change;
    if (!isSelected || this._GetLoadedItem(index)) {
      super.UpdateItemSelection(...change);
      return;
    }
    // The request waits for the end of the gesture, so that a long range fetches only one page.
    const request = this.m_selectedRowRequest.Begin();
    request.Delay(0, () =>
      request.Guard(this._GetItem(index)).Then(
        () => this.m_listView.IsItemSelected(index) && super.UpdateItemSelection(...change),
        () => LOGW(`Row ${index} of a table could not be loaded for the selection.`),
      ),
    );
  }

  // Loading

  _OnContentChanged(): void {
    this.ReloadTable();
  }

  /** Deselects all rows, which clears the sub-selection if there were any. */
  override ReloadTable(useCache = true): void {
    if (!useCache) this.m_presentationDataProvider?.InvalidateContentCache();
    this._Reload(() => this.ResetSelection());
  }

  /** Deselects all rows without reporting it, so that the sub-selection of another view stays. */
  _ReloadForOtherSubSelection(): void {
    this._Reload(() => this.m_listView._ResetSelection(false, true));
  }

  /** Only the keys of the columns are compared. */
  protected ShouldUpdateColumnDescriptions(columns: readonly ColumnDescription[]): boolean {
    const current = this.ColumnDescriptions ?? [];
    return current.length !== columns.length || columns.some(({ key }, index) => key !== current[index].key);
  }

  private _Reload(deselectRows: () => void): void {
    const provider = this.m_presentationDataProvider;
    if (!provider) return;
    this.m_columnsRequest.Track(provider.GetColumns()).Then((columns) => {
      if (this.ShouldUpdateColumnDescriptions(columns)) this.UpdateColumnDescriptions(columns);
      deselectRows();
      super.ReloadTable();
    });
  }

  // Editing

  /** Hands the value to the host. Returns false if the row is not loaded. */
  override OnPropertyValueChanged(
    record: PropertyRecord,
    description: PropertyDescription,
    newPropertyValue: unknown,
    row: number,
    _col: number,
  ): boolean {
    const provider = this.m_presentationDataProvider;
    const item = provider?.GetLoadedRow(row);
    if (!provider || !item) return false;
    const saving = provider.SaveValueChange(record, item, newPropertyValue).Catch(() => false);
    if (!this.m_savedValues.has(record)) this.m_savedValues.set(record, record.Value);
    record.Value = newPropertyValue;
    this.Lifetime.Guard(saving).Then((isSaved) => {
      if (isSaved) {
        storeCommittedValue(record, description, newPropertyValue);
        this.m_savedValues.set(record, record.Value);
      } else {
        LOGW(`The new value of "${description.Name}" was not saved.`);
        record.Value = this.m_savedValues.get(record);
      }
      this.m_listView.Update();
    });
    return true;
  }
}
