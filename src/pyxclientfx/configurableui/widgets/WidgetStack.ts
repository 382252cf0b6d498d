import type { HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import { VaAssert } from '../../core/log';
import { removeFirst } from '../../core/registrations';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { setShown } from '../../views/helpers/setShown';
import { ViewLayoutFeature as Feature } from '../../views/view/flags';
import { ConfigurableUiEvent, ZoneState } from '../enums';
import { getItemManager } from '../items/itemManager';
import type { ConfigurableUiWidgetControl } from './ConfigurableUiWidgetControl';
import type { StackZone } from './TabbedStack';

/**
 * Is notified of a stack's events before the stack handles them. Returning true stops an event from reaching later
 * listeners and the stack.
 */
export interface StackEventListener {
  OnSelectWidget(widget: ConfigurableUiWidgetControl | null): boolean;
  OnAddWidget(widget: ConfigurableUiWidgetControl): boolean;
  OnRemoveWidget(widget: ConfigurableUiWidgetControl): boolean;
}

/** While merged zones are open, the merged stack decides where the stacks of its members lie. */
const MERGED_LOCK =
  Feature.SetFixedWidth |
  Feature.SetFixedHeight |
  Feature.SetLeftEdgeAlignment |
  Feature.SetTopEdgeAlignment |
  Feature.SetRightEdgeAlignment |
  Feature.SetBottomEdgeAlignment;

/** The open widgets of a zone, one of which is active and visible. Widgets add and remove themselves. */
export class WidgetStack extends ContainerView {
  m_owner: StackZone;
  /** Widgets with a priority come first, highest first; the others follow in the order in which they were added. */
  m_widgets: ConfigurableUiWidgetControl[];
  private m_hiddenWidgets: ConfigurableUiWidgetControl[];
  m_activeWidget: ConfigurableUiWidgetControl | null;
  private m_eventListeners: StackEventListener[];
  m_horizontalAlignment: HorizontalAlignment | null;
  m_verticalAlignment: VerticalAlignment | null;
  m_horizontalOffset: number;
  m_verticalOffset: number;
  private m_contentWidth: number;
  private m_contentHeight: number;

  override _InitFields(): void {
    super._InitFields();
    this.m_widgets = [];
    this.m_hiddenWidgets = [];
    this.m_activeWidget = null;
    this.m_eventListeners = [];
    this.m_horizontalAlignment = null;
    this.m_verticalAlignment = null;
    this.m_horizontalOffset = 0;
    this.m_verticalOffset = 0;
    this.m_contentWidth = 0;
    this.m_contentHeight = 0;
  }

  constructor(owner: StackZone) {
    super();
    this.m_owner = owner;
    this.SetPlatformTargetId(`${owner.GetPlatformTargetId()}_WidgetStack`);
  }

  GetZone(): StackZone {
    return this.m_owner;
  }

  // Listeners

  AddStackEventListener(listener: StackEventListener): void {
    this.m_eventListeners.push(listener);
  }
  RemoveStackEventListener(listener: StackEventListener): void {
    removeFirst(this.m_eventListeners, listener);
  }

  OnSelectWidget(widget: ConfigurableUiWidgetControl | null): void {
    if (!this._IsHandled((listener) => listener.OnSelectWidget(widget))) this._OnSelectWidget(widget);
  }
  OnAddWidget(widget: ConfigurableUiWidgetControl): void {
    if (!this._IsHandled((listener) => listener.OnAddWidget(widget))) this._OnAddWidget(widget);
  }
  OnRemoveWidget(widget: ConfigurableUiWidgetControl): void {
    if (!this._IsHandled((listener) => listener.OnRemoveWidget(widget))) this._OnRemoveWidget(widget);
  }
  private _IsHandled(tell: (listener: StackEventListener) => boolean): boolean {
    return [...this.m_eventListeners].some((listener) => tell(listener) === true);
  }

  /** Called when the active widget changes, also to none. */
  _OnSelectWidget(_widget: ConfigurableUiWidgetControl | null): void {}
  _OnAddWidget(_widget: ConfigurableUiWidgetControl): void {}
  _OnRemoveWidget(_widget: ConfigurableUiWidgetControl): void {}
  /** Called after the zone's state has changed. The position applies to popups only. */
  _OnZoneStateChanged(_zone: StackZone, _x: number | null, _y: number | null): boolean {
    return false;
  }

  // Adding and removing widgets

  /** Adds a widget at the place of its priority, and makes it the active one if wanted. */
  AddWidget(widget: ConfigurableUiWidgetControl, autoSelect = true): void {
    if (this.ContainsWidget(widget)) {
      // The widget may have been active on another stage meanwhile.
      if (!this.IsWidgetActive(widget)) widget.Hide();
      return;
    }
    removeFirst(this.m_hiddenWidgets, widget);
    this.InsertWidgetAtIndex(widget, this._FindPlace(widget.GetPriority()), autoSelect);
  }

  private _FindPlace(priority: number | null): number {
    if (priority === null) return this.m_widgets.length;
    const place = this.m_widgets.findIndex((other) => (other.GetPriority() ?? Number.NEGATIVE_INFINITY) < priority);
    return place < 0 ? this.m_widgets.length : place;
  }

  public InsertWidgetAtIndex(widget: ConfigurableUiWidgetControl, index: number, autoSelect = true): void {
    this.m_widgets.splice(index, 0, widget);
    this.AddView(widget);
    widget.Hide();
    this.OnAddWidget(widget);
    if (autoSelect) this.ChangeActiveWidget(widget);
  }

  /** Removes a widget permanently, and destroys it if it is still a child of the stack. */
  RemoveWidget(widget: ConfigurableUiWidgetControl, autoReplace = true): void {
    removeFirst(this.m_hiddenWidgets, widget);
    this._RemoveWidget(widget, autoReplace, true);
  }

  /** Moves a widget from the open widgets to the hidden ones. */
  HideWidget(widget: ConfigurableUiWidgetControl, autoReplace = true): void {
    if (!this.m_hiddenWidgets.includes(widget)) this.m_hiddenWidgets.push(widget);
    this._RemoveWidget(widget, autoReplace, false);
  }

  /**
   * When the active widget is removed, the one now at its index becomes active, unless the caller wants no replacement.
   */
  protected _RemoveWidget(widget: ConfigurableUiWidgetControl, autoReplace: boolean, destroysView: boolean): void {
    const activeIndex = this.m_activeWidget ? this.m_widgets.indexOf(this.m_activeWidget) : -1;
    const index = this.m_widgets.indexOf(widget);
    removeFirst(this.m_widgets, widget);
    this.OnRemoveWidget(widget);
    if (destroysView) this.RemoveView(widget);
    if (index < 0) return;
    if (autoReplace) {
      const next = activeIndex > index ? activeIndex - 1 : Math.min(activeIndex, this.m_widgets.length - 1);
      this.ChangeActiveWidget(this.m_widgets[next] ?? null);
    } else if (index === activeIndex) {
      this.ChangeActiveWidget(null);
    }
  }

  /** Makes one widget of the stack the visible one, or none. Returns whether that changed anything. */
  ChangeActiveWidget(widget: ConfigurableUiWidgetControl | null, force = false): boolean {
    if (widget && !this.ContainsWidget(widget)) return false;
    if (widget === this.m_activeWidget && !force) return false;
    this.m_activeWidget = widget;
    for (const member of [...this.m_widgets]) {
      setShown(member, member === widget);
    }
    this.OnSelectWidget(widget);
    getItemManager().BroadcastMessage(ConfigurableUiEvent.StackActiveWidgetChanged, [this, widget]);
    return true;
  }

  // Contents. An unmerged stack has one section.

  GetSectionCount(): number {
    return 1;
  }
  /** Hidden widgets don't count. */
  GetWidgetCount(section: number): number {
    VaAssert(section === 0, 'The stack has one section');
    return this.m_widgets.length;
  }
  /** Hidden widgets don't count. */
  GetWidgetAtIndex(section: number, index: number): ConfigurableUiWidgetControl | null {
    VaAssert(section === 0, 'The stack has one section');
    return this.m_widgets[index] ?? null;
  }
  /** Hidden widgets don't count. */
  IsEmpty(): boolean {
    return this.m_widgets.length === 0;
  }
  HasHiddenWidgets(): boolean {
    return this.m_hiddenWidgets.length > 0;
  }
  /** Hidden widgets don't count. */
  ContainsWidget(widget: ConfigurableUiWidgetControl): boolean {
    return this.m_widgets.includes(widget);
  }
  GetActiveWidget(): ConfigurableUiWidgetControl | null {
    return this.m_activeWidget;
  }
  IsWidgetActive(widget: ConfigurableUiWidgetControl): boolean {
    return this.m_activeWidget === widget;
  }
  IsActiveWidgetFreeform(): boolean {
    return this.m_activeWidget?.IsFreeform() ?? false;
  }

  // Size and position, which the zone layout reads and sets

  /** Returns the width that the active widget wants; the zone settings need the size of a card. */
  GetRequestedWidth(state: ZoneState): number {
    const widget = this.m_activeWidget;
    if (!widget) return 0;
    const minimum = widget.IsZoneSettingsOpen() ? LayoutScheme.Current.WidgetCardWidth : 0;
    return Math.max(minimum, widget.GetRequestedWidth(state));
  }
  GetRequestedHeight(state: ZoneState): number {
    const widget = this.m_activeWidget;
    if (!widget) return 0;
    const minimum = widget.IsZoneSettingsOpen() ? LayoutScheme.Current.WidgetCardHeight : 0;
    return Math.max(minimum, widget.GetRequestedHeight(state));
  }

  SetHorizontalAlignment(alignment: HorizontalAlignment, offset = 0): void {
    this.m_horizontalAlignment = alignment;
    this.m_horizontalOffset = offset;
  }
  SetVerticalAlignment(alignment: VerticalAlignment, offset = 0): void {
    this.m_verticalAlignment = alignment;
    this.m_verticalOffset = offset;
  }
  GetHorizontalAlignment(): HorizontalAlignment | null {
    return this.m_horizontalAlignment;
  }
  GetVerticalAlignment(): VerticalAlignment | null {
    return this.m_verticalAlignment;
  }
  GetHorizontalAdjustment(): number {
    return this.m_horizontalOffset;
  }
  GetVerticalAdjustment(): number {
    return this.m_verticalOffset;
  }

  /** In a merged zone that is open the size is only remembered. */
  SetContentHeight(height: number): number {
    this.m_contentHeight = height;
    if (this.IsLayoutFeatureDisabled(Feature.SetFixedHeight)) this.UnsetHeight();
    else this.SetHeight(height);
    return height;
  }
  SetContentWidth(width: number): number {
    this.m_contentWidth = width;
    if (this.IsLayoutFeatureDisabled(Feature.SetFixedWidth)) this.UnsetWidth();
    else this.SetWidth(width);
    return width;
  }
  /** Sets the size that an open merged zone has only remembered. */
  ApplyLastContentDimensions(): void {
    this.SetDimensions(this.m_contentWidth, this.m_contentHeight);
  }

  override GetLayoutLock(): number {
    // The base view calls this during construction, before the owner is set.
    const isHeld = this.m_owner?.IsMerged() && this.m_owner.GetCurrentState() === ZoneState.Open;
    return isHeld ? MERGED_LOCK : super.GetLayoutLock();
  }
}
