import { Borders, type HorizontalAlignment, type VerticalAlignment } from '../../core/enums';
import { ConfigurableUiEvent, ZoneState } from '../enums';
import { getItemManager } from '../items/itemManager';
import type { ConfigurableUiWidgetControl } from './ConfigurableUiWidgetControl';
import { joinScreenRoom } from './joinScreenRoom';
import { makePopupClosable } from './makePopupClosable';
import { TabbedMergedWidgetStack } from './TabbedMergedWidgetStack';
import type { StackZone } from './TabbedStack';
import { TabbedWidgetHandle } from './TabbedWidgetHandle';
import type { AbstractTabLayoutController } from './tabs/AbstractTabLayoutController';
import { ZoneMarginHelper } from './tabs/ZoneMarginHelper';
import { WidgetStack } from './WidgetStack';

/**
 * The stack of a zone, with a tab for each widget. While the zone is minimized only the tabs show. As a member of a
 * merged stack it uses that stack's tab layout.
 */
export class TabbedWidgetStack extends WidgetStack {
  m_handle: TabbedWidgetHandle;
  private m_currentLayoutController: AbstractTabLayoutController;
  private m_defaultLayoutController: AbstractTabLayoutController;

  constructor(owner: StackZone, layoutController: AbstractTabLayoutController) {
    super(owner);
    this.m_currentLayoutController = layoutController;
    this.m_defaultLayoutController = layoutController;
    this.m_handle = new TabbedWidgetHandle(this);
    layoutController.AlignHandle(this, this.m_handle);
    this.AddView(this.m_handle);
    joinScreenRoom(this, this.m_handle);

    const manager = getItemManager();
    this.Lifetime.Listen(manager, ConfigurableUiEvent.ZoneUnmerged, (zone) => this._OnZoneUnmerged(zone));
    this.Lifetime.Listen(manager, ConfigurableUiEvent.ZoneSettingsOpened, (widget) =>
      this._OnZonesSettingsOpened(widget),
    );
    this.Lifetime.Listen(manager, ConfigurableUiEvent.ZoneSettingsClosed, (widget) =>
      this._OnZonesSettingsClosed(widget),
    );
  }

  override OnSetParent(): void {
    super.OnSetParent();
    const parent = this.GetParent();
    const mergedStack = parent instanceof TabbedMergedWidgetStack ? parent : null;
    this.m_currentLayoutController = mergedStack?.GetTabLayoutController() ?? this.m_defaultLayoutController;
    this.m_currentLayoutController.AlignHandle(this, this.m_handle);
    if (mergedStack) this._FillMergedStack();
  }

  /** Fills the merged stack, which places the visible widget, so that the widget is not clipped to this zone. */
  _FillMergedStack(): void {
    this.UnsetWidth();
    this.UnsetHeight();
    this.SetXTranslation(0);
    this.SetYTranslation(0);
    this.m_currentLayoutController.UnsetAlignment(this);
  }

  _GetTabHandle(): TabbedWidgetHandle {
    return this.m_handle;
  }

  SetTabLength(length: number): void {
    this.m_handle.SetTabLength(length);
  }

  private _RefreshTabs(): void {
    this.m_handle.RefreshTabs(this.m_currentLayoutController);
  }

  // The state of the zone

  override _OnZoneStateChanged(zone: StackZone, x: number | null, y: number | null): boolean {
    const state = zone.GetCurrentState();
    if (state === ZoneState.Off) this._ShowNothing();
    else if (state === ZoneState.Minimized) this._ShowTabs(zone);
    // An open merged zone has one widget to show, and places that itself.
    else if (!zone.IsMerged()) this._ShowWidget(x, y);
    return false;
  }

  private _ShowNothing(): void {
    this.m_handle.Hide();
    this.m_activeWidget?.Hide();
  }

  private _ShowTabs(zone: StackZone): void {
    // Neither a popup nor the member of an open merged zone lies in its own zone.
    if (zone.GetPreviousState() === ZoneState.Popup || zone.IsMerged()) {
      this.m_currentLayoutController.AlignStack(this);
    }
    this._RefreshTabs();
    this.m_currentLayoutController.UpdateHandleMargin(this, this.m_handle);
    this.m_activeWidget?.Hide();
    this.m_handle.Show();
  }

  /** An empty stack is positioned too, for widgets that are added later. */
  private _ShowWidget(x: number | null, y: number | null): void {
    this.m_currentLayoutController.AlignStack(this, x, y);
    this._RefreshTabs();
    this.m_currentLayoutController.UpdateHandleMargin(this, this.m_handle);
    this.m_handle.Show();
    makePopupClosable(this);
    // A popup lies over other zones, also if its first widget arrives only after it has opened.
    if (this.m_owner.GetCurrentState() === ZoneState.Popup) this.BringToFront();
    const widget = this.m_activeWidget;
    if (!widget) return;
    this.m_currentLayoutController.AlignWidget(this, widget);
    widget.Show();
    this.BringToFront();
  }

  /** Returns the stack to its own zone, which has inherited the merged zone's state. */
  private _OnZoneUnmerged(zone: StackZone): boolean {
    if (zone !== this.m_owner || zone.GetCurrentState() === ZoneState.Popup) return false;
    this.UpdateAlignment();
    this._OnZoneStateChanged(zone, null, null);
    return false;
  }

  // The settings of the zone cover the active widget, and leave no room for tabs

  private _OnZonesSettingsOpened(widget: ConfigurableUiWidgetControl): boolean {
    if (widget !== this.m_activeWidget) return false;
    this.m_currentLayoutController.FormatSelectedWidget(widget);
    this.m_handle.Hide();
    return false;
  }

  private _OnZonesSettingsClosed(widget: ConfigurableUiWidgetControl): boolean {
    if (widget !== this.m_activeWidget) return false;
    this.m_currentLayoutController.FormatSelectedWidget(widget);
    // A merged stack has the tabs of its members.
    if (this.m_owner.IsMerged()) return false;
    this._RefreshTabs();
    this.m_handle.Show();
    return false;
  }

  // Widgets

  override _OnAddWidget(_widget: ConfigurableUiWidgetControl): void {
    this._RefreshTabs();
  }
  override _OnRemoveWidget(_widget: ConfigurableUiWidgetControl): void {
    this._RefreshTabs();
  }
  override _OnSelectWidget(widget: ConfigurableUiWidgetControl | null): void {
    if (!widget) return;
    this._RefreshTabs();
    this.m_currentLayoutController.AlignWidget(this, widget);
    // The previous widget may have hidden the tabs while it showed the zone settings.
    if (this._ShowsWidgets()) this.m_handle.Show();
    else widget.Hide();
  }

  private _ShowsWidgets(): boolean {
    const state = this.m_owner.GetCurrentState();
    return state !== ZoneState.Off && state !== ZoneState.Minimized;
  }

  // Position and size. A popup keeps its position; values set meanwhile apply afterwards.

  public UpdateAlignment(): void {
    if (this.m_owner.GetCurrentState() !== ZoneState.Popup) this.m_currentLayoutController.AlignStack(this);
  }
  SetSideInset(inset: number): void {
    if (this.m_owner.GetCurrentState() !== ZoneState.Popup) this.m_currentLayoutController._SetInnerInset(this, inset);
  }
  private UpdateOffset(): void {
    if (this.m_owner.GetCurrentState() !== ZoneState.Popup) this.m_currentLayoutController.UpdateStackAdjustment(this);
  }

  override SetVerticalAlignment(alignment: VerticalAlignment, adjustment = 0): void {
    const isSameSide = alignment === this.m_verticalAlignment;
    if (isSameSide && adjustment === this.m_verticalOffset) return;
    super.SetVerticalAlignment(alignment, adjustment);
    if (isSameSide) this.UpdateOffset();
    else this.UpdateAlignment();
  }
  override SetHorizontalAlignment(alignment: HorizontalAlignment, adjustment = 0): void {
    const isSameSide = alignment === this.m_horizontalAlignment;
    if (isSameSide && adjustment === this.m_horizontalOffset) return;
    super.SetHorizontalAlignment(alignment, adjustment);
    if (isSameSide) this.UpdateOffset();
    else this.UpdateAlignment();
  }

  /** Returns the width of the widget plus its tabs, but at least that of the tabs; when minimized, only the tabs'. */
  override GetRequestedWidth(state: ZoneState): number {
    const margins = ZoneMarginHelper.GetMargin(this.m_owner, Borders.Left | Borders.Right);
    if (state === ZoneState.Minimized) return this.m_handle.GetWidth() + margins;
    const tabs = this.m_currentLayoutController.GetContentWidthAdjustment(this.IsActiveWidgetFreeform());
    const least = this.m_handle.GetLeastWidth(this.m_currentLayoutController);
    return Math.max(super.GetRequestedWidth(state) + tabs, least) + margins;
  }
  override GetRequestedHeight(state: ZoneState): number {
    const margins = ZoneMarginHelper.GetMargin(this.m_owner, Borders.Top | Borders.Bottom);
    if (state === ZoneState.Minimized) return this.m_handle.GetHeight() + margins;
    const tabs = this.m_currentLayoutController.GetContentHeightAdjustment(this.IsActiveWidgetFreeform());
    const least = this.m_handle.GetLeastHeight(this.m_currentLayoutController);
    return Math.max(super.GetRequestedHeight(state) + tabs, least) + margins;
  }
}
