import { Exception } from '../../core/Exception';
import { PyxClientFx } from '../../core/facade/PyxClientFx';
import type { Promise } from '../../core/Promise';
import type { NavNodeKey } from '../keys/NavNodeKey';
import type { NavNodeKeySet } from '../keys/NavNodeKeySet';
import type { SelectionChangeEvent } from './SelectionChangeEvent';
import type { SelectionManager } from './SelectionManager';

/** Undefined when no change was sent. */
export type SentChange = Promise<unknown> | undefined;

/**
 * Connects one view to the unified selection: it sends the view's changes under a source name, and applies changes from
 * all other sources to the view until `OnDestroy`.
 */
export abstract class SelectionHandler {
  /** The source name of this handler's changes. Handlers with the same name ignore each other's changes. */
  Name: string;
  /** True while the view applies another source's change; what it reports meanwhile was not caused by the user. */
  private m_isSelecting: boolean;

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

  private _ShouldHandle(event: SelectionChangeEvent): boolean {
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

  /** Updates the view to show the keys that are now selected on the level of the change. */
  _Select(_event: SelectionChangeEvent, _keys: NavNodeKeySet): void {
    throw Exception.UnimplementedPureVirtualFunction;
  }

  /** Returns extra data to send to the host with each change. */
  _SupplySelectionExtendedData(): object | null | undefined {
    throw Exception.UnimplementedPureVirtualFunction;
  }
}
