/*
 * Shows a side menu whose content and movement the host controls. An update asks for the list,
 * gets each entry's item through the cache, creates, enables or removes its control, and finally
 * places the separators and runs the waiting callbacks. Opening and closing are round trips as
 * well: a call only sends a request, the host's message starts the slide, and the drawer's own
 * notice ends it. The ordered array of shown controls underlies look-up, insertion and alignment,
 * so it has to change before the controls are aligned.
 */
import { ConfigurableUiEvent } from '../configurableui/enums';
import { getManager } from '../configurableui/getManager';
import { IConfigurable, type IConfigurableCreateInfo } from '../configurableui/items/IConfigurable';
import type { BackstageLike } from '../configurableui/manager/BackstagePlaceholder';
import { reportHostMistake } from '../core/bridge/hostMistakes';
import { recordsIn } from '../core/bridge/recordsIn';
import { LOGI, LOGW, VaAssert } from '../core/log';
import { shared } from '../core/shared';
import { ColorScheme } from '../theming/ColorScheme';
import { LayoutScheme } from '../theming/LayoutScheme';
import { noteClosableView } from '../views/helpers/closableViews';
import { alignEdges } from '../views/helpers/edges';
import { VerticalScrollView } from '../views/scrolling/VerticalScrollView';
import type { ViewDescription } from '../views/ViewDescription';
import { BackstageCommand } from './BackstageCommand';
import { BackstageCommandControl } from './BackstageCommandControl';
import type { BackstageItem } from './BackstageItem';
import { BackstageItemCache, type ItemCallback } from './BackstageItemCache';
import type { BackstageItemControl } from './BackstageItemControl';
import { BackstageTab } from './BackstageTab';
import { BackstageTabControl } from './BackstageTabControl';
import { EventSource } from './EventSource';
import type {
  BackstageItemData,
  BackstageItemReply,
  BackstageList,
  BackstageListEntry,
  BackstageOptions,
  ItemsListChange,
} from './messages';

/**
 * Opening and Opened both block another start of opening, and Closing and Closed another start of
 * closing, so a repeated message from the host has no effect.
 */
enum BackstageState {
  Closing = 0,
  Closed = 1,
  Opening = 2,
  Opened = 3,
}

/** The id of a shown control's item, or the control's index. */
type ControlKey = string | number;

/** The side menu. The host decides which entries it lists, and when it opens and closes. */
export class Backstage extends IConfigurable implements BackstageLike {
  static readonly ClassId = 'Backstage';

  private readonly m_cache: BackstageItemCache;
  private readonly m_tabsContainer = new VerticalScrollView();
  /** The shown controls, by ascending position. */
  private m_items: BackstageItemControl[] = [];
  private m_activeTab: BackstageTabControl | null = null;
  private m_state = BackstageState.Closed;
  /**
   * The ids in the host's latest list. They tell a host's missing item from a script's question
   * about an unknown entry.
   */
  private m_listedIds = new Set<string>();
  /**
   * The first flag admits one update at a time. The second notes that Update() was called
   * meanwhile, so the list in hand may be outdated and has to be asked for again.
   */
  private m_itemsUpdateInProgress = false;
  private m_itemsUpdateInterrupted = false;
  /** The ids of entries removed during an update, whose list may still name them. */
  private readonly m_removedDuringUpdate = new Set<string | undefined>();
  private readonly m_updatedCallbacks: (() => void)[] = [];
  private readonly m_backstageOpenedCallbacks: (() => void)[] = [];

  constructor(createInfo: IConfigurableCreateInfo, options?: BackstageOptions | null) {
    super(createInfo, options);
    this.m_cache = new BackstageItemCache({
      Fetch: (id, callback) => this._FetchItem(id, callback),
      Create: (data) => this._CreateItem(data),
    });
    this.SetWidth(LayoutScheme.Current.BackstageWidth);
    this.SetBackgroundColor(ColorScheme.Current.BackstageBackground);
    this.m_tabsContainer.SetPlatformTargetId('Backstage_TabsContainer');
    alignEdges(this.m_tabsContainer, this);
    this.AddView(this.m_tabsContainer);
    this._TrackItemEvents();
    // The listeners are in place before the first Update(), so a change announced while that
    // update runs is not missed.
    this.Lifetime.Listen(this, 'itemsListChanged', (change) => this._OnItemsListChanged(change));
    this.Lifetime.Listen(this, 'open', () => this._StartOpening());
    this.Lifetime.Listen(this, 'close', () => this._StartClosing());
    this.SetPlatformTargetId('Backstage');
    // Comes before Update(), so that items supplied with the options are already stored when the
    // list is applied.
    this._Initialize(options);
    this.Update();
    getManager()._OnBackstageInitialized(this);
  }

  override OnDestroy(): void {
    this.m_cache.Clear();
    this.m_items = [];
    this.m_activeTab = null;
    super.OnDestroy();
  }

  // Opening and closing

  /** False while the drawer is still moving. */
  IsOpen(): boolean {
    return this.m_state === BackstageState.Opened;
  }

  /** Calls back once, as soon as the drawer is open. */
  Open(onOpened?: (() => void) | null): void {
    // This only asks. The state changes when the host's 'open' message reaches _StartOpening(), so
    // a callback given before the slide has ended is queued.
    this.Request('open', null, null, null, true);
    if (this.IsOpen()) onOpened?.();
    else if (onOpened) this.m_backstageOpenedCallbacks.push(onOpened);
  }

  Close(): void {
    this.Request('close');
  }

  _OnOpened(): void {
    // Set first, because the check passed to noteClosableView() and any Open() made from a
    // callback rely on IsOpen().
    this.m_state = BackstageState.Opened;
    // The menu lies over any drawer or popped-up panel, so it closes before them.
    noteClosableView(
      this.m_tabsContainer,
      () => this.Close(),
      () => this.IsOpen(),
    );
    this.m_tabsContainer.FlashScrollIndicators();
    getManager().BroadcastMessage(ConfigurableUiEvent.BackstageOpened, [this]);
    // splice(0) empties the queue before the first call, so each callback runs for one opening
    // only.
    for (const callback of this.m_backstageOpenedCallbacks.splice(0)) callback();
  }

  /** The user can shut the native drawer directly, so the host is told. */
  _OnClosed(): void {
    // With the state already Closed, a 'close' message sent in answer to the request below ends at
    // the guard in _StartClosing() instead of hiding the drawer again.
    this.m_state = BackstageState.Closed;
    getManager().BroadcastMessage(ConfigurableUiEvent.BackstageClosed, [this]);
    this.Close();
  }

  IsOpenOrOpening(): boolean {
    return this.IsOpen() || this.m_state === BackstageState.Opening;
  }

  private _StartOpening(): void {
    // Closing is let through, so the drawer can be opened again while it is still sliding shut.
    if (this.IsOpenOrOpening()) return;
    this.m_state = BackstageState.Opening;
    getManager().BroadcastMessage(ConfigurableUiEvent.BackstageOpening, [this]);
    this.Show();
  }

  private _StartClosing(): void {
    if (!this.IsOpenOrOpening()) return;
    this.m_state = BackstageState.Closing;
    this.Hide();
  }

  // Items

  /** Calls back with the item, at once if it is cached, or with null if the host has none. */
  GetItem(id: string, callback: ItemCallback): void {
    this.m_cache.Get(id, callback);
  }

  /** Opens a tab's frontstage without closing the drawer, or runs a command. Does nothing for a hidden entry. */
  ActivateItem(id: string): void {
    this.GetItem(id, (item) => {
      VaAssert(item, `Invalid itemId specified for ActivateItem ('${id}')`);
      // A hidden entry has an item but no control, so the call ends here quietly. An id without an
      // item trips the assertion above.
      if (item) this._GetItemControl(id)?._OnActivated(EventSource.Unknown);
    });
  }

  _SetActiveTab(tab: BackstageTabControl): void {
    // Only replaces the reference. The former tab is not told, which is what _DeactivateTab() is
    // for.
    this.m_activeTab = tab;
  }

  _DeactivateTab(): void {
    this.m_activeTab?._OnDeactivated();
    this.m_activeTab = null;
  }

  _Initialize(options?: BackstageOptions | null): void {
    for (const data of options?.items ?? []) this.m_cache.Store(data);
  }

  protected _TrackItemEvents(): void {
    this.Lifetime.Listen(this, 'itemChanged', (data) => {
      // The truth test is needed because typeof null is 'object' as well.
      if (data && typeof data === 'object') this.m_cache.Refresh(data);
    });
  }

  protected _CreateItem(data: BackstageItemData): BackstageItem | null {
    if (data.type === 'Tab') return new BackstageTab(this, data);
    if (data.type === 'Command') return new BackstageCommand(this, data);
    LOGI('Unknown item type');
    reportHostMistake(`The menu's entry "${data.id}" has to be of the type "Tab" or "Command"`);
    return null;
  }

  protected _CreateItemControl(item: BackstageItem): BackstageItemControl | null {
    if (item instanceof BackstageTab) return new BackstageTabControl(this, item);
    if (item instanceof BackstageCommand) return new BackstageCommandControl(this, item);
    LOGI('Unknown item type');
    return null;
  }

  private _FetchItem(id: string, callback: (data: BackstageItemData | null) => void): void {
    const onReply = (reply: unknown) => {
      // A null reply becomes an empty object, and a missing "item" becomes null, so the callback
      // gets either data or null but not undefined.
      const { item = null } = (reply ?? {}) as BackstageItemReply;
      // Scripts may also ask for entries that a host doesn't have.
      if (!item && this.m_listedIds.has(id)) reportHostMistake(`The reply to "getItem" has no "item" for "${id}"`);
      callback(item);
    };
    // A refusal has to call back too. _ApplyList() waits for one answer per entry, and without it
    // the update would stay in progress and block later ones.
    const onRefused = () => callback(null);
    this.Request('getItem', { id }, this.Lifetime.Bind(onReply), this.Lifetime.Bind(onRefused));
  }

  // Following the host's list

  /** Brings the controls in line with the host's list. Calls during an update are coalesced into one more. */
  Update(callback?: (() => void) | null): void {
    // Queued before the check below, so a caller that interrupts an update is called back after
    // the repeat, which takes its change into account.
    if (callback) this.m_updatedCallbacks.push(callback);
    if (this.m_itemsUpdateInProgress) {
      // A flag and not a counter: four calls in a row lead to two list requests, the first and one
      // repeat.
      this.m_itemsUpdateInterrupted = true;
      return;
    }
    this.m_itemsUpdateInProgress = true;
    // The list requested now is newer than those removals, so an id that it names again may be
    // shown.
    this.m_removedDuringUpdate.clear();
    const onReply = (list: unknown) => this._ApplyList((list ?? {}) as BackstageList);
    const onRefused = () => {
      LOGW('The host refused to list the backstage items');
      this._CompleteUpdate(null);
    };
    this.Request('getItemsList', null, this.Lifetime.Bind(onReply), this.Lifetime.Bind(onRefused));
  }

  protected _OnItemsListChanged(change?: ItemsListChange | null): void {
    if (change?.action === 'removed') {
      this._RemoveItem(change.itemId);
      // Matters if an update is running, since Update() below then only sets the flag and the set
      // survives until that run ends. Otherwise Update() clears it straight away.
      this.m_removedDuringUpdate.add(change.itemId);
    }
    // Other changes keep the cached items, so only this one has them all fetched again.
    if (change?.action === 'fullUpdate') this.m_cache.InvalidateAll();
    this.Update();
  }

  private _ApplyList(list: BackstageList): void {
    // An empty reply counts as an empty menu. Only a reply that has members but no "items" is
    // reported.
    if (!list.items && Object.keys(list).length > 0) reportHostMistake('The reply to "getItemsList" has no "items"');
    const entries = recordsIn(list.items, 'id');
    // Has to be set before the items are requested, because _FetchItem() consults it when a reply
    // lacks its item.
    this.m_listedIds = new Set(entries.map(({ id }) => id));
    // Starts at the full number because cached items call back at once, within the loop. Counting
    // up as requests go out could reach the end after the first entry.
    let remaining = entries.length;
    // With no entries there is no callback to finish the update, so it is finished here.
    if (remaining === 0) {
      this._ClearItems();
      this._CompleteUpdate(list);
    }
    for (const [position, entry] of entries.entries()) {
      this.GetItem(entry.id, (item) => {
        // Items may arrive in any order, so the position comes from the list and not from the
        // arrival. A null item leaves an existing control as it is.
        if (item && !this.m_removedDuringUpdate.has(entry.id)) this._ApplyEntry(entry, item, position);
        if (--remaining === 0) this._CompleteUpdate(list);
      });
    }
  }

  private _ApplyEntry({ isVisible, isEnabled }: BackstageListEntry, item: BackstageItem, position: number): void {
    const control = this._GetItemControl(item.id);
    // A control that is already shown is reused, which preserves its place. An entry without
    // isEnabled counts as disabled.
    if (isVisible) (control ?? this._ShowItem(item, position))?.SetEnabled(!!isEnabled);
    else if (control) this._RemoveItem(control);
  }

  private _ShowItem(item: BackstageItem, position: number): BackstageItemControl | null {
    const control = this._CreateItemControl(item);
    if (!control) return null;
    control.SetPosition(position);
    // Keeps m_items ascending. If A at 0 and C at 2 are shown, B at 1 finds C and goes in before
    // it. An entry that finds none is appended.
    const next = this.m_items.find((shown) => shown.GetPosition() > position);
    return next ? this._InsertItem(control, next) : this._AddItem(control);
  }

  /** Without a list, the separators stay as they are. */
  private _CompleteUpdate(list: BackstageList | null): void {
    const isInterrupted = this.m_itemsUpdateInterrupted;
    // Both flags must be reset before the repeat, or Update() would take itself for an
    // interruption and return without a request.
    this.m_itemsUpdateInProgress = false;
    this.m_itemsUpdateInterrupted = false;
    // Separators and callbacks are left to the repeat, whose list is the current one. The
    // callbacks stay queued until then.
    if (isInterrupted) {
      this.Update();
      return;
    }
    if (list) this._PlaceSeparators(Array.isArray(list.separators) ? list.separators : []);
    for (const callback of this.m_updatedCallbacks.splice(0)) callback();
  }

  /** Each separator goes under the nearest shown entry before its position. */
  private _PlaceSeparators(positions: number[]): void {
    // Clears all of them first, so those of the previous list don't remain beside the new ones.
    for (const control of this.m_items) control._RemoveSeparator();
    for (const position of positions) {
      // Positions count hidden entries too. If A at 0 and C at 2 are shown, a separator at 2 goes
      // under A, while one at 0 finds nothing before it and is dropped.
      const before = this.m_items.filter((shown) => shown.GetPosition() < position);
      before.at(-1)?._AddSeparator();
    }
    // A separator moves the edge from which the next control hangs, so the whole column is aligned
    // again.
    for (const control of this.m_items) this._AlignItem(control);
  }

  // The list of controls

  _GetItemControl(key?: ControlKey | null): BackstageItemControl | null {
    // A number is an index among the shown controls, not a position in the host's list. With only
    // B and C shown, 0 gives B although its position is 1. A missing key matches nothing and gives
    // null.
    const control = typeof key === 'number' ? this.m_items[key] : this.m_items.find((c) => c.GetItem().id === key);
    return control ?? null;
  }

  protected _AddItem(control: BackstageItemControl): BackstageItemControl {
    this.m_items.push(control);
    this._OnItemAdded(control);
    return control;
  }

  /**
   * Puts the control directly before another shown one. If that one is missing or not shown, it
   * returns null and leaves both the array and the scroll view unchanged.
   */
  public _InsertItem(
    control: BackstageItemControl,
    insertBefore?: BackstageItemControl | null,
  ): BackstageItemControl | null {
    if (!insertBefore) {
      LOGI('Parameter insertBefore is not specified');
      return null;
    }
    const index = this.m_items.indexOf(insertBefore);
    if (index < 0) {
      LOGI('The specified positioning item is not found in the list of items');
      return null;
    }
    // The array changes first, because _AlignItem() finds the neighbours by index.
    this.m_items.splice(index, 0, control);
    this._OnItemAdded(control);
    return control;
  }

  protected _RemoveItem(target?: BackstageItemControl | ControlKey | null): void {
    // null has the type 'object' too, so it passes through as the control and is caught by the
    // check below.
    const control = typeof target === 'object' ? target : this._GetItemControl(target);
    const index = control ? this.m_items.indexOf(control) : -1;
    if (!control || index < 0) {
      LOGI(control ? 'No item with such index' : 'Invalid argument specified for _RemoveItem');
      return;
    }
    // Done while the tab is still in the menu, so that m_activeTab doesn't go on pointing to a
    // removed control.
    if (control === this.m_activeTab) this._DeactivateTab();
    // Hiding an entry comes through here as well, so its cached item is invalidated along with its
    // control.
    this.m_cache.Invalidate(control.GetItem().id);
    this.m_tabsContainer.RemoveView(control);
    this.m_items.splice(index, 1);
    this._OnItemRemoved(index);
  }

  protected _ClearItems(): void {
    this._DeactivateTab();
    // Works on a copy because _RemoveItem() shortens m_items during the loop. Going from the end
    // means that no removed control has a successor to align again.
    for (const control of [...this.m_items].reverse()) this._RemoveItem(control);
  }

  /** Hangs the control from the one before it, and the next one from it. */
  protected _AlignItem(control: BackstageItemControl): void {
    const index = this.m_items.indexOf(control);
    // For the first control this reads index -1, which gives undefined and leads to the alignment
    // with the container's top.
    const previous = this.m_items[index - 1];
    if (previous) {
      control.LeftTopCorner().Align(previous.LeftBottomCornerAdjusted());
    } else {
      control.AlignLeftToLeft(this.m_tabsContainer);
      control.AlignTopToTop(this.m_tabsContainer, shared.s_context?.GetApplicationStatusBarHeightIos());
    }
    this.m_items[index + 1]?.LeftTopCorner().Align(control.LeftBottomCornerAdjusted(), 0, false, 0);
    control.AlignRightToRight(this.m_tabsContainer);
  }

  protected _OnItemAdded(control: BackstageItemControl): void {
    this._AlignItem(control);
    this.m_tabsContainer.AddView(control);
  }

  protected _OnItemRemoved(index: number): void {
    // The array has already closed the gap, so the successor now has the removed control's index.
    // When B leaves A, B and C, index 1 is C, which then hangs from A. After the last control
    // there is none.
    const successor = this.m_items[index];
    if (successor) this._AlignItem(successor);
  }

  override _Describe(): ViewDescription {
    // The role comes after the spread, so it replaces any role from the base description.
    return { ...super._Describe(), role: 'navigation' };
  }
}
