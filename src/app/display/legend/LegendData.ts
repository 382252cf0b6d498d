/*
 * Keeps the three row lists of a legend in step with the host's reports. Each report method edits
 * a list and tells the subscribed observers through _Notify; those that only remove rows stay
 * silent when no row has gone. Appearance rows are also indexed by element id in appearanceMap,
 * which has to point at the same objects as the list. The categories and models maps hold the
 * records that OnItemsDisplayChanged lists when something is switched off.
 */
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import type { EventData } from '../../../pyxclientfx/core/bridge/messageTypes';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { APPEARANCE_MODE_KEY } from '../appearance/appearanceMode';
import type { ElementGroupReport, HostLegendData } from '../messages';
import { DisplayItem, HiddenObjects, IsolatedObjects, LegendMode } from './DisplayItem';
import { countParentElements, getItemText } from './itemTexts';

/** The report that each operation applies. */
export const REPORTS = {
  OnElementsHidden: 'Tessivane.Message.Elements.Hidden',
  OnElementsShowHidden: 'Tessivane.Message.Elements.ShowHidden',
  OnUnhideElements: 'Tessivane.Method.UnhideElements',
  OnItemsDisplayChanged: 'CnM.Message.ItemsDisplayChanged',
  OnElementsIsolated: 'Tessivane.Message.Elements.Isolated',
  OnClearIsolatedElements: 'Tessivane.Message.Elements.ClearIsolated',
  OnUnisolateElements: 'Tessivane.Method.UnisolateElements',
  OnElementsAppearanceUpdated: 'Tessivane.Message.Elements.AppearanceUpdated',
  OnClearAppearance: 'Tessivane.Message.Elements.ClearAppearance',
} as const;

export type Report<Operation extends keyof typeof REPORTS> = Message<(typeof REPORTS)[Operation]>;

/** `isShown` is true if the legend should turn to the list. */
type LegendObserver = (list: LegendMode, isShown: boolean) => void;

/** What a legend lists, and the rules by which the host's reports change it. The lists hold the oldest row first. */
export class LegendData {
  hiddenItems: DisplayItem[] = [];
  /**
   * OnElementsIsolated replaces this array instead of editing it, so fetch it through GetItems
   * each time and do not hold on to it.
   */
  isolatedItems: DisplayItem[] = [];
  appearanceItems: DisplayItem[] = [];
  /** By element id, the newest row that has recoloured the element. That row may have been undone since. */
  readonly appearanceMap = new Map<string, DisplayItem>();
  readonly categories = new Map<string, DisplayItem>();
  readonly models = new Map<string, DisplayItem>();
  /** The mode in which a legend opens. */
  modePickerChoice = LegendMode.Hidden;
  private readonly m_observers = new Set<LegendObserver>();

  public readonly GetItemText = getItemText;
  public readonly CountParentElements = countParentElements;

  /** Copies the host's data. A member that is absent counts as empty. */
  static FromHost(source?: HostLegendData | null): LegendData {
    // The copies are shallow and still share their ids arrays with the source. That works because
    // removeIds assigns a new array and leaves the old one as it was.
    const copy = (rows?: DisplayItem[]) => (rows ?? []).map((row) => ({ ...row }));
    const data = new LegendData();
    data.hiddenItems = copy(source?.hiddenItems);
    data.isolatedItems = copy(source?.isolatedItems);
    data.appearanceItems = copy(source?.appearanceItems);
    // Built from the copied rows and not from the source's own map, because emptied rows are later
    // found by identity. Where two rows share an id, the later one wins, as it is the newer.
    for (const row of data.appearanceItems) for (const id of row.ids ?? []) data.appearanceMap.set(String(id), row);
    for (const [id, row] of Object.entries(source?.categories ?? {})) data.categories.set(id, { ...row });
    for (const [id, row] of Object.entries(source?.models ?? {})) data.models.set(id, { ...row });
    const choice = source?.modePickerChoice ?? LegendMode.Hidden;
    // A choice that is not a key of LegendMode leaves the default, Hidden.
    if (choice in LegendMode) data.modePickerChoice = choice;
    return data;
  }

  /** Returns the function that unsubscribes. */
  Observe(observer: LegendObserver): () => void {
    this.m_observers.add(observer);
    return () => void this.m_observers.delete(observer);
  }

  /**
   * Relies on the values of LegendMode being 0, 1 and 2 in this order. The result is the live
   * array, which Remove and Clear edit in place.
   */
  GetItems(list: LegendMode): DisplayItem[] {
    return [this.hiddenItems, this.isolatedItems, this.appearanceItems][list];
  }

  HaveItems(): boolean {
    return this.hiddenItems.length + this.isolatedItems.length + this.appearanceItems.length > 0;
  }

  /** Does nothing if the row is no longer in the list. */
  Remove(list: LegendMode, row: DisplayItem): void {
    // Rows are matched by identity, so a copy with equal contents removes nothing.
    if (removeRows(this.GetItems(list), (candidate) => candidate === row)) this._Notify(list);
  }

  Clear(list: LegendMode): void {
    this.GetItems(list).length = 0;
    if (list === LegendMode.Appearance) this.appearanceMap.clear();
    this._Notify(list);
  }

  // Reports that add rows

  OnElementsHidden(message: Report<'OnElementsHidden'>): void {
    this.hiddenItems.push(createGroup(HiddenObjects.Element, message.GetData()));
    this._NotifyAdded(LegendMode.Hidden);
  }

  OnElementsIsolated(message: Report<'OnElementsIsolated'>): void {
    const report = message.GetData();
    // A new isolation takes the place of the one before, whereas hidden groups pile up: isolating
    // x and then c and d leaves one row, for c and d.
    this.isolatedItems = [Object.assign(createGroup(IsolatedObjects.Element, report), { isGrayed: report.grayed })];
    this._NotifyAdded(LegendMode.Isolated);
  }

  /** An element is listed only under the newest override that covers it. */
  OnElementsAppearanceUpdated(message: Report<'OnElementsAppearanceUpdated'>): void {
    const row = createAppearanceRow(message.GetData());
    const ids = textsOf(row.ids);
    // Ids that no row has covered yet drop out through the empty array, and the Set yields an
    // older row once even if several of its ids are recoloured.
    const olderRows = new Set([...ids].flatMap((id) => this.appearanceMap.get(id) ?? []));
    for (const older of olderRows) {
      removeIds(older, ids);
      older.name = getItemText(countParentElements(older, row.parentElemIds), older.instanceLabel);
    }
    // Only rows touched by this report can go. With a row for a, b and c, recolouring a leaves it
    // with b and c; recolouring those two as well empties it, and it is removed here.
    removeRows(this.appearanceItems, (older) => olderRows.has(older) && !older.ids?.length);
    // Has to come after olderRows is collected; otherwise the lookup would find the new row in
    // place of the older ones.
    for (const id of ids) this.appearanceMap.set(id, row);
    this.appearanceItems.push(row);
    this._NotifyAdded(LegendMode.Appearance);
    PyxClientFx.AbstractUiState.SetValue(APPEARANCE_MODE_KEY, false);
  }

  OnItemsDisplayChanged(message: Report<'OnItemsDisplayChanged'>): void {
    const { categories, onOff, ids = [] } = message.GetData();
    if (onOff) {
      const type = categories ? HiddenObjects.Category : HiddenObjects.Model;
      const shown = textsOf(ids);
      // The type is compared as well as the id, because a category and a model can have the same
      // id. Switching model 1 on must not remove category 1.
      removeRows(this.hiddenItems, (row) => row.type === type && shown.has(String(row.id)));
    } else {
      const records = categories ? this.categories : this.models;
      // Ids without a record are skipped, since there would be no name to list.
      this.hiddenItems.push(...ids.flatMap((id) => records.get(String(id)) ?? []));
    }
    if (this.hiddenItems.length > 0) this.modePickerChoice = LegendMode.Hidden;
    this._Notify(LegendMode.Hidden, true);
  }

  // Reports that remove rows

  /** Hidden categories and models stay. */
  OnElementsShowHidden(_message?: Report<'OnElementsShowHidden'>): void {
    if (removeRows(this.hiddenItems, ({ type }) => type === HiddenObjects.Element)) this._Notify(LegendMode.Hidden);
  }

  OnUnhideElements(message: Report<'OnUnhideElements'>): void {
    this._RemoveElements(LegendMode.Hidden, HiddenObjects.Element, message.GetData().elementIds);
  }

  OnClearIsolatedElements(_message?: Report<'OnClearIsolatedElements'>): void {
    const isGroup = ({ type }: DisplayItem) => type === IsolatedObjects.Element;
    if (removeRows(this.isolatedItems, isGroup)) this._Notify(LegendMode.Isolated);
  }

  OnUnisolateElements(message: Report<'OnUnisolateElements'>): void {
    this._RemoveElements(LegendMode.Isolated, IsolatedObjects.Element, message.GetData().elementIds);
  }

  OnClearAppearance(_message?: Report<'OnClearAppearance'>): void {
    if (this.appearanceItems.length > 0) this.Clear(LegendMode.Appearance);
  }

  /** A group that keeps some of its elements keeps its text too. */
  private _RemoveElements(list: LegendMode, type: DisplayItem['type'], elementIds?: string[]): void {
    const ids = textsOf(elementIds);
    const rows = this.GetItems(list);
    // Hiding a and b and then showing a leaves the group with b alone. Observers hear nothing of
    // that, because only a removed row triggers the notification below.
    for (const row of rows) if (row.type === type) removeIds(row, ids);
    if (removeRows(rows, (row) => row.type === type && !row.ids?.length)) this._Notify(list);
  }

  private _NotifyAdded(list: LegendMode): void {
    // Set before the observers run, so that one that reads the choice already sees the new list.
    this.modePickerChoice = list;
    this._Notify(list, true);
  }

  protected _Notify(list: LegendMode, isShown = false): void {
    // Iterates over a copy, so observers may subscribe or unsubscribe while they are being called.
    // One that is removed during the round is still called in it.
    for (const observer of [...this.m_observers]) observer(list, isShown);
  }
}

/**
 * The text comes from the reported objectCount, not from the number of ids. The ids are copied so
 * that the row does not share the message's array.
 */
function createGroup(type: DisplayItem['type'], report: ElementGroupReport): DisplayItem {
  const { elementIds = [], objectCount, instanceLabel } = report;
  const name = getItemText(objectCount, instanceLabel);
  return Object.assign(new DisplayItem(), { type, name, ids: [...elementIds], objectCount, instanceLabel });
}

function createAppearanceRow(report: EventData<typeof REPORTS.OnElementsAppearanceUpdated>): DisplayItem {
  const { colorSet, colorValue, transparencySet, transparencyValue, parentElementIds = [] } = report;
  const look = { colorSet, colorValue, transparencySet, transparencyValue };
  return Object.assign(createGroup(HiddenObjects.Element, report), look, { parentElemIds: [...parentElementIds] });
}

/** Ids are compared by their text, and sent back as they came. */
function textsOf(ids: readonly unknown[] = []): Set<string> {
  return new Set(ids.map(String));
}

/**
 * A row without ids stays without them; callers treat that the same as an empty array.
 */
function removeIds(row: DisplayItem, ids: Set<string>): void {
  row.ids = row.ids?.filter((id) => !ids.has(String(id)));
}

/** Returns whether any row was removed. */
function removeRows(rows: DisplayItem[], isRemoved: (row: DisplayItem) => boolean): boolean {
  const count = rows.length;
  // Refills the same array, so references to it remain valid. The count has to be taken
  // beforehand, as the length changes here.
  rows.splice(0, count, ...rows.filter((row) => !isRemoved(row)));
  return rows.length < count;
}
