import { PyxClientFx } from '../../core/bridge/PyxClientFx';
import { Exception } from '../../core/Exception';
import type { Promise } from '../../core/Promise';
import type { NavNodeKey } from '../keys/NavNodeKey';
import type { NavNodeKeySet } from '../keys/NavNodeKeySet';
import type { SelectionChangeEvent } from './SelectionChangeEvent';
import type { SelectionManager } from './SelectionManager';

/** Nothing when no change was sent. */
export type SentChange = Promise<unknown> | undefined;

/**
 * Ties one view to the unified selection: sends the view's changes under a name, and brings the view in line with the
 * changes of every other name. It follows the selection until `OnDestroy`.
 */
export abstract class SelectionHandler {
  /** The source of the changes that this handler makes. Handlers of one name don't follow each other. */
  Name: string;
  /** True while the view follows a change of others: what it reports meanwhile is not the user's doing. */
  m_isSelecting: boolean;

  constructor(name: string) {
    this.Name = name;
    this.m_isSelecting = false;
    PyxClientFx.Selection.AddListener(this);
  }

  OnDestroy(): void {
    PyxClientFx.Selection.RemoveListener(this);
  }

  _OnSelectionChanged(event: SelectionChangeEvent, manager: SelectionManager): void {
    if (!this._ShouldHandle(event)) return;
    const wasSelecting = this.m_isSelecting;
    this.m_isSelecting = true;
    try {
      this._Select(event, event.IsSubSelection ? manager.SubSelection : manager.Selection);
    } finally {
      this.m_isSelecting = wasSelecting;
    }
  }

  _ShouldHandle(event: SelectionChangeEvent): boolean {
    return event.Source !== this.Name;
  }

  AddToSelection(isSubSelection: boolean, keys: NavNodeKey[]): SentChange {
    if (this.m_isSelecting) return;
    return PyxClientFx.Selection.AddToSelection(this.Name, isSubSelection, keys, this._SupplySelectionExtendedData());
  }

  RemoveFromSelection(isSubSelection: boolean, keys: NavNodeKey[]): SentChange {
    if (this.m_isSelecting) return;
    const extendedData = this._SupplySelectionExtendedData();
    return PyxClientFx.Selection.RemoveFromSelection(this.Name, isSubSelection, keys, extendedData);
  }

  ReplaceSelection(isSubSelection: boolean, keys: NavNodeKey[]): SentChange {
    if (this.m_isSelecting) return;
    return PyxClientFx.Selection.ReplaceSelection(this.Name, isSubSelection, keys, this._SupplySelectionExtendedData());
  }

  ClearSelection(isSubSelection: boolean): SentChange {
    if (this.m_isSelecting) return;
    return PyxClientFx.Selection.ClearSelection(this.Name, isSubSelection, this._SupplySelectionExtendedData());
  }

  /** Brings the view in line with the keys that are selected now on the level of the change. */
  _Select(_event: SelectionChangeEvent, _keys: NavNodeKeySet): void {
    throw Exception.UnimplementedPureVirtualFunction;
  }

  /** What the host is told beside each change. */
  _SupplySelectionExtendedData(): object | null | undefined {
    throw Exception.UnimplementedPureVirtualFunction;
  }
}
