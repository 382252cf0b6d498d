import { isDesktopDevice } from '../../core/contexts/isDesktopDevice';
import { SelectionMode } from '../../core/enums';
import type { NavNodeKey } from '../keys/NavNodeKey';
import { RangeSelectionHandler } from './RangeSelectionHandler';

/** The hooks through which a tree or a table reports its selection. An automatic change is not the user's. */
export interface SelectionMethods<Item> {
  OnItemSelected(item: Item, view: unknown, itemId: number, autoSelected?: boolean): void;
  OnItemDeselected(item: Item, view: unknown, itemId: number, autoDeselected?: boolean): void;
  OnSelectionReset(inSelectionChange: boolean, autoDeselected?: boolean): void;
  OnRangeSelectionStart(isSelection: boolean): void;
  OnRangeSelectionEnd(autoSelect?: boolean): void;
}

interface SelectingView<Item> extends SelectionMethods<Item> {
  SetSelectionMode(mode: SelectionMode): void;
}

/** Sends the rows that the user selects in one tree or table, by replacing that view's selection hooks. */
export abstract class ListSelectionHandler<Item, View extends SelectingView<Item>> extends RangeSelectionHandler {
  protected m_view: View | null = null;
  /** The hooks that the view had before. */
  private m_selectionMethods: object = {};

  get IsAttached(): boolean {
    return this.m_view !== null;
  }

  override OnDestroy(): void {
    this.Detach();
    super.OnDestroy();
  }

  /** Leaves any other view first. The view then lets the user select several rows. */
  Attach(view: View): void {
    if (view === this.m_view) return;
    this.Detach();
    const forwarders = this._CreateForwarders();
    const names = Object.keys(forwarders) as (keyof View)[];
    this.m_view = view;
    this.m_selectionMethods = Object.fromEntries(names.map((name) => [name, view[name]]));
    Object.assign(view, forwarders);
    this._PrepareView(view);
    this._OnAttached(view);
  }

  /** Restores the view's hooks, but not its selection mode. */
  Detach(): void {
    const view = this.m_view;
    if (!view) return;
    Object.assign(view, this.m_selectionMethods);
    this.m_view = null;
    this.m_selectionMethods = {};
    this._OnDetached(view);
  }

  abstract GetNavNodeKeyFromItem(item: Item): NavNodeKey;

  OnItemSelected(item: Item | null | undefined): void {
    if (item) this.AddToSelection(this._SelectsOnSubSelection(), [this.GetNavNodeKeyFromItem(item)]);
  }

  OnItemDeselected(item: Item | null | undefined): void {
    if (item) this.RemoveFromSelection(this._SelectsOnSubSelection(), [this.GetNavNodeKeyFromItem(item)]);
  }

  /** A reset that begins a new selection sends nothing: the rows that follow replace the selection. */
  OnSelectionReset(inSelectionChange: boolean): void {
    if (inSelectionChange) this.IsInSelectionChange = true;
    else this.ClearSelection(this._SelectsOnSubSelection());
  }

  protected _OnAttached(_view: View): void {}

  protected _OnDetached(_view: View): void {}

  protected _CreateForwarders(): SelectionMethods<Item> {
    return {
      OnItemSelected: (item, _view, _itemId, isAutomatic) => {
        if (!isAutomatic) this.OnItemSelected(item);
      },
      OnItemDeselected: (item, _view, _itemId, isAutomatic) => {
        if (!isAutomatic) this.OnItemDeselected(item);
      },
      OnSelectionReset: (inSelectionChange, isAutomatic) => {
        if (!isAutomatic) this.OnSelectionReset(inSelectionChange);
      },
      OnRangeSelectionStart: (isSelection) => this.OnRangeSelectionStart(isSelection),
      OnRangeSelectionEnd: (isAutomatic) => (isAutomatic ? this.DismissSelection() : this.OnRangeSelectionEnd()),
    };
  }

  protected _PrepareView(view: View): void {
    view.SetSelectionMode(isDesktopDevice() ? SelectionMode.Extended : SelectionMode.Multiple);
  }
}
