import { ExpandableListView } from '../../pyxclientfx/lists/ExpandableListView';
import { GridView } from '../../pyxclientfx/lists/GridView';
import { ListView } from '../../pyxclientfx/lists/ListView';
import { SectionListView } from '../../pyxclientfx/lists/SectionListView';
import type { View } from '../../pyxclientfx/views/View';

// Several namespaces define `GridListSelectionType` with these values, so lists compare plain numbers.
const SINGLE_SELECTION = 0;
const SINGLE_SELECTION_WITH_DESELECT = 1;
const MULTI_SELECTION = 2;

interface PressedItem {
  /** The item view that was pressed. The list may since have reused it for another item. */
  view: View;
  position: number;
  section: number | undefined;
}

/** A selection that the list's owner drives from the presses on its items, apart from the list's index-based one. */
interface PressSelection {
  m_selectionType?: number;
  /** A table keeps its highlighted row here too, without a view. */
  m_selectedItem?: (Omit<PressedItem, 'view'> & { view?: View }) | null;
  /** The multi-selection, by section and position. */
  m_selectedItemsList?: Map<string, PressedItem>;

  /** Sets the mode, a `GridListSelectionType`, and forgets the selection without calling any hook. */
  SetSelectionType(type: number): void;
  /** Applies a press on an item. An omitted section matches only another omitted one. */
  OnItemPressed(view: View, position: number, section?: number): void;
  IsSelected(position: number, section?: number): boolean;
  /** Calls `DeselectItem` for a single selection. A multi-selection is dropped without any hook. */
  DeselectAll(): void;
}

/** How a list notifies its owner. On that list the hooks replace the index-based operations of the same names. */
export interface SelectionHooks<Item extends View = View> {
  SelectItem(view: Item, position: number, section: number | undefined): void;
  /** `isSelectingOther` is true when the same press selects another item. */
  DeselectItem(view: Item, position: number, section: number | undefined, isSelectingOther: boolean): void;
}

type HookedList = PressSelection & SelectionHooks;

declare module '../../pyxclientfx/lists/ListView' {
  interface ListView extends PressSelection {}
}
declare module '../../pyxclientfx/lists/SectionListView' {
  interface SectionListView extends PressSelection {}
}
declare module '../../pyxclientfx/lists/GridView' {
  interface GridView extends PressSelection {}
}
declare module '../../pyxclientfx/lists/ExpandableListView' {
  interface ExpandableListView extends PressSelection {}
}

/** Installs the owner's hooks on a list. Call it before the first `OnItemPressed`. */
export function setSelectionHooks<Item extends View>(list: PressSelection, hooks: SelectionHooks<Item>): void {
  Object.assign(list, { SelectItem: hooks.SelectItem, DeselectItem: hooks.DeselectItem });
}

export function tessivaneUtil_SetSelectionType(this: PressSelection, type: number): void {
  this.m_selectionType = type;
  this.m_selectedItem = null;
  this.m_selectedItemsList = new Map();
}

export function tessivaneUtil_OnItemPressed(this: HookedList, view: View, position: number, section?: number): void {
  const item = { view, position, section };
  const type = this.m_selectionType;
  if (type === MULTI_SELECTION) toggle(this, item);
  else if (type !== SINGLE_SELECTION && type !== SINGLE_SELECTION_WITH_DESELECT) return;
  else if (!isSingleSelected(this, position, section)) selectSingle(this, item);
  else if (type === SINGLE_SELECTION_WITH_DESELECT) deselectSingle(this, false);
}

export function tessivaneUtil_IsSelected(this: PressSelection, position: number, section?: number): boolean {
  if (this.m_selectionType !== MULTI_SELECTION) return isSingleSelected(this, position, section);
  return this.m_selectedItemsList?.has(keyOf(position, section)) ?? false;
}

export function tessivaneUtil_DeselectAll(this: HookedList): void {
  deselectSingle(this, false);
  this.m_selectedItemsList?.clear();
}

/** Adds the selection operations to the framework's four list classes. */
export function installPressSelection(): void {
  const operations = {
    SetSelectionType: tessivaneUtil_SetSelectionType,
    OnItemPressed: tessivaneUtil_OnItemPressed,
    IsSelected: tessivaneUtil_IsSelected,
    DeselectAll: tessivaneUtil_DeselectAll,
  };
  for (const list of [ListView, SectionListView, GridView, ExpandableListView]) {
    Object.assign(list.prototype, operations);
  }
}

function keyOf(position: number, section: number | undefined): string {
  return `${section}:${position}`;
}

function isSingleSelected({ m_selectedItem: item }: PressSelection, position: number, section?: number): boolean {
  return item != null && item.position === position && item.section === section;
}

function selectSingle(list: HookedList, item: PressedItem): void {
  deselectSingle(list, true);
  list.m_selectedItem = item;
  list.SelectItem(item.view, item.position, item.section);
}

function deselectSingle(list: HookedList, isSelectingOther: boolean): void {
  const item = list.m_selectedItem;
  // An item that was pressed while it was out of sight has null as its view.
  if (item?.view === undefined) return;
  list.DeselectItem(item.view, item.position, item.section, isSelectingOther);
  list.m_selectedItem = null;
}

function toggle(list: HookedList, item: PressedItem): void {
  const key = keyOf(item.position, item.section);
  if (list.m_selectedItemsList?.has(key)) {
    list.DeselectItem(item.view, item.position, item.section, false);
    list.m_selectedItemsList.delete(key);
    return;
  }
  list.m_selectedItemsList?.set(key, item);
  list.SelectItem(item.view, item.position, item.section);
}
