import { VaAssert } from '../../core/log';
import type { NavNodeKey } from '../keys/NavNodeKey';
import { SelectionHandler, type SentChange } from './SelectionHandler';

/** The rows that a list reports one by one while it selects or deselects several at once. */
interface RangeSelectionContainer {
  readonly IsSelection: boolean;
  IsSubSelection: boolean;
  readonly Items: NavNodeKey[];
}

/** Turns what a list reports row by row into one change for each gesture of the user. */
export abstract class RangeSelectionHandler extends SelectionHandler {
  private m_range: RangeSelectionContainer | null;
  /** Set when the list cleared its selection only to start a new one, which then replaces the old. */
  IsInSelectionChange: boolean;

  constructor(selectionSourceName: string) {
    super(selectionSourceName);
    this.m_range = null;
    this.IsInSelectionChange = false;
  }

  /** Begins to collect rows, to be selected or deselected together. */
  OnRangeSelectionStart(isSelection: boolean): void {
    VaAssert(!this.m_range, "Range selection container shouldn't exist on range selection start");
    this.m_range = { IsSelection: isSelection, IsSubSelection: this._SelectsOnSubSelection(), Items: [] };
  }

  /** Sends the collected rows as one change. An empty range clears the selection, unless it only adds to it. */
  OnRangeSelectionEnd(): void {
    const { m_range: range, IsInSelectionChange: replaces } = this;
    VaAssert(range, 'Range selection container should exist on range selection end');
    if (!range) return;
    this.DismissSelection();
    const { IsSelection, IsSubSelection, Items } = range;
    // "Select all" reports no rows when all of them are selected already.
    if (Items.length === 0 && IsSelection && !replaces) return;
    if (Items.length === 0) super.ClearSelection(IsSubSelection);
    else if (!IsSelection) super.RemoveFromSelection(IsSubSelection, Items);
    else if (replaces) super.ReplaceSelection(IsSubSelection, Items);
    else super.AddToSelection(IsSubSelection, Items);
  }

  /** Discards what the list reported, because the user didn't cause it. */
  DismissSelection(): void {
    this.m_range = null;
    this.IsInSelectionChange = false;
  }

  override AddToSelection(isSubSelection: boolean, keys: NavNodeKey[]): SentChange {
    if (this._Collect(isSubSelection, keys)) return;
    if (!this.IsInSelectionChange) return super.AddToSelection(isSubSelection, keys);
    this.IsInSelectionChange = false;
    return super.ReplaceSelection(isSubSelection, keys);
  }

  override RemoveFromSelection(isSubSelection: boolean, keys: NavNodeKey[]): SentChange {
    if (this._Collect(isSubSelection, keys)) return;
    return super.RemoveFromSelection(isSubSelection, keys);
  }

  /** Decides the selection level for an empty range. Handlers of views that use the sub-selection return true. */
  _SelectsOnSubSelection(): boolean {
    return false;
  }

  /** Collects the keys until the open range ends. Returns false when no range is open. */
  private _Collect(isSubSelection: boolean, keys: NavNodeKey[]): boolean {
    if (!this.m_range) return false;
    for (const key of keys) this.m_range.Items.push(key);
    this.m_range.IsSubSelection = isSubSelection;
    return true;
  }
}
