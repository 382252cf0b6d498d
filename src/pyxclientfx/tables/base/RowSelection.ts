import { isDesktopDevice } from '../../core/contexts/isDesktopDevice';
import { SelectionMode } from '../../core/enums';
import { shared } from '../../core/shared';
import type { SectionListView } from '../../lists/SectionListView';
import type { TableViewBase } from '../TableViewBase';
import { ShownRow } from './ShownRow';
import type { TableItem } from './TableItem';

interface Drag {
  pointerId: number;
  /** Where the drag began. */
  first: ShownRow;
  anchor: number;
  current: number;
  /** The range of all rows that the drag has reached. */
  lowest: number;
  highest: number;
}

/** Turns presses, drags and keys on a table's rows into changes of its list's selection, and reports those changes. */
export class RowSelection {
  private m_drag: Drag | null = null;

  constructor(
    private readonly m_table: TableViewBase,
    private readonly m_list: SectionListView,
  ) {
    const table = m_table;
    m_list.OnItemSelected = (index, _section, isAutomatic) =>
      table.UpdateItemSelection(index, true, (item, view) => table.OnItemSelected(item, view, index, isAutomatic));
    m_list.OnItemDeselected = (index, _section, isAutomatic) =>
      table.UpdateItemSelection(index, false, (item, view) => table.OnItemDeselected(item, view, index, isAutomatic));
    m_list.OnSelectionRejected = (index) =>
      table.UpdateItemSelection(index, false, (item, view) => table.OnSelectionRejected(item, view, index));
    m_list.OnSelectionReset = (inSelectionChange, isAutomatic) => {
      this._ClearItemFlags();
      table.OnSelectionReset(inSelectionChange, isAutomatic);
    };
    m_list.OnRangeSelectionStart = (isSelection) => table.OnRangeSelectionStart(isSelection);
    m_list.OnRangeSelectionEnd = (isAutomatic) => table.OnRangeSelectionEnd(isAutomatic);
    m_list.SelectPreviousItem = () => this._Step(-1);
    m_list.SelectNextItem = () => this._Step(1);
    m_list.SelectFirstItem = () => {
      m_list.ScrollToTop();
      this.JumpTo(0);
    };
    m_list.SelectLastItem = () => {
      m_list.ScrollToBottom();
      this.JumpTo(m_list.GetItemCount() - 1);
    };
    m_list.SelectPreviousItemByPage = () => this._Page(-1);
    m_list.SelectNextItemByPage = () => this._Page(1);
  }

  /** Selects only this row and shows it. A disabled row gives way to the next enabled one, beyond it if there is any. */
  JumpTo(position: number): void {
    const list = this.m_list;
    const target = Math.max(0, Math.min(position, list.GetItemCount() - 1));
    const direction = target < list.GetLastSelectedItem().index ? -1 : 1;
    const row = this._FindEnabled(target, direction) ?? this._FindEnabled(target, -direction);
    if (row === null) return;
    // The list ignores a request for a row that is already selected, and would keep the others.
    if (list.IsItemSelected(row) && list.GetSelectedItemCount() > 1) list._ResetSelection(true, false);
    list.SelectItem(row, 0, true);
    list.ScrollItemIntoView(row);
  }

  Press(position: number): void {
    // A click has already been handled, as a drag over one row.
    if (this._SelectsByDrag()) return;
    const mode = this.m_table.GetSelectionMode();
    if (mode === SelectionMode.Extended && isDesktopDevice() && this._PressWithModifiers(position)) return;
    if (mode === SelectionMode.Multiple) this.m_list.ToggleItemSelection(position);
    else this.m_list.SelectItem(position, 0, true);
    this.m_list.Update();
  }

  BeginDrag(item: TableItem, position: number, pointerId: number): void {
    if (!this._SelectsByDrag()) return;
    const first = new ShownRow(this.m_table, item, position);
    this.m_drag = { pointerId, first, anchor: position, current: position, lowest: position, highest: position };
  }

  /** Previews the selection. `y` is measured from the top of the row at `position`. */
  ContinueDrag(position: number, y: number, pointerId: number): void {
    const drag = this.m_drag;
    if (drag?.pointerId !== pointerId || !this._SelectsByDrag() || !this._FollowAnchor(drag)) return;
    const row = position + Math.floor(y / this.m_list.GetRowHeight());
    if (!(row >= 0 && row < this.m_list.GetItemCount())) return;
    drag.current = row;
    drag.lowest = Math.min(drag.lowest, row);
    drag.highest = Math.max(drag.highest, row);
    for (let index = drag.lowest; index <= drag.highest; index++) {
      const view = this.m_list.GetItemView(index);
      if (!view) continue;
      const item = this.m_table._GetLoadedItemAt(index);
      if (!item) return;
      this.m_table._ConfigureItemViewSelection(view, item, index, this._IsSelectedBy(drag, index));
    }
  }

  EndDrag(): void {
    const drag = this.m_drag;
    this.m_drag = null;
    if (!drag || !this._SelectsByDrag() || !this._FollowAnchor(drag)) return;
    const rows = this.m_list.GetSelectedItems().filter(({ index }) => index < drag.lowest || index > drag.highest);
    for (let index = drag.lowest; index <= drag.highest; index++) {
      if (this._IsSelectedBy(drag, index)) rows.push({ index, sectionIndex: 0 });
    }
    this.m_list.SetSelectedItems(rows);
    // A drag over several rows ends without the press that would focus the list.
    if (drag.lowest < drag.highest && !this.m_list.__destroyed) this.m_list.SetFocus();
  }

  /** Moves the drag along with its first item. Returns false if that item is gone. */
  private _FollowAnchor(drag: Drag): boolean {
    const anchor = drag.first.FindPosition();
    const distance = anchor - drag.anchor;
    for (const end of ['anchor', 'current', 'lowest', 'highest'] as const) drag[end] += distance;
    return anchor >= 0;
  }

  /** The rows from the anchor to the pointer get the opposite of the anchor's state, and those left behind its state. */
  private _IsSelectedBy({ anchor, current }: Drag, index: number): boolean {
    if (this._IsDisabled(index)) return this.m_list.IsItemSelected(index);
    const isInSpan = index >= Math.min(anchor, current) && index <= Math.max(anchor, current);
    return isInSpan !== this.m_list.IsItemSelected(anchor);
  }

  private _SelectsByDrag(): boolean {
    return this.m_table.GetSelectionMode() === SelectionMode.Multiple && isDesktopDevice();
  }

  /** Returns false if neither Shift nor Ctrl is held. */
  private _PressWithModifiers(position: number): boolean {
    const keyboard = shared.s_context?.Keyboard;
    const keepsOthers = keyboard?.IsCtrlPressed() ?? false;
    if (keyboard?.IsShiftPressed()) {
      const last = this.m_list.GetLastSelectedItem().index;
      const anchor = last < 0 ? position : last;
      this._SelectEnabled(Math.min(anchor, position), Math.max(anchor, position), keepsOthers);
      return true;
    }
    if (keepsOthers) this.m_list.ToggleItemSelection(position);
    return keepsOthers;
  }

  /** Selects the enabled rows of a range as one change. */
  private _SelectEnabled(first: number, last: number, keepsOthers: boolean): void {
    const list = this.m_list;
    if (!keepsOthers) list._ResetSelection(true, false);
    list.OnRangeSelectionStart(true);
    for (let row = first; row <= last; row++) if (!this._IsDisabled(row)) list.SelectItem(row);
    list.OnRangeSelectionEnd(false);
  }

  private _Page(direction: 1 | -1): void {
    this.JumpTo(Math.max(0, this.m_list.GetLastSelectedItem().index) + direction * this.m_list._GetPage());
  }

  /** Selects the next enabled row. With Shift the selection grows by that row, or shrinks back to it. */
  private _Step(direction: 1 | -1): void {
    const list = this.m_list;
    const last = list.GetLastSelectedItem().index;
    const step = last < 0 ? 1 : direction;
    const next = this._FindEnabled(last + step, step);
    if (next === null) {
      list._ScrollToLastSelectedItem();
      return;
    }
    const keepsOthers = this._LetsUserSelectMany() && (shared.s_context?.Keyboard.IsShiftPressed() ?? false);
    // The list ignores a request for a row that is already selected, so the keys would be stuck inside a range.
    if (list.IsItemSelected(next)) {
      if (keepsOthers) list.DeselectItem(last);
      else list._ResetSelection(true, false);
    }
    list.SelectItem(next, 0, !keepsOthers);
    list.ScrollItemIntoView(next);
  }

  private _FindEnabled(start: number, step: number): number | null {
    for (let row = start; row >= 0 && row < this.m_list.GetItemCount(); row += step) {
      if (!this._IsDisabled(row)) return row;
    }
    return null;
  }

  /** A row that is not loaded counts as enabled. */
  private _IsDisabled(position: number): boolean {
    return this.m_table._GetLoadedItemAt(position)?.isDisabled ?? false;
  }

  private _LetsUserSelectMany(): boolean {
    return this.m_list.SelectionLimit === null && this.m_table.GetSelectionMode() !== SelectionMode.UserSingle;
  }

  private _ClearItemFlags(): void {
    for (let index = this.m_list.GetItemCount() - 1; index >= 0; index--) {
      const item = this.m_table._GetLoadedItemAt(index);
      if (item) item.isSelected = false;
    }
  }
}
