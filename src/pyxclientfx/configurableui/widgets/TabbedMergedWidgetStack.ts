import { Borders, type HorizontalAlignment, type VerticalAlignment } from '../../core/enums';
import { alignEdges } from '../../views/helpers/edges';
import { ConfigurableUiEvent, ZoneState } from '../enums';
import { getItemManager } from '../items/itemManager';
import type { ConfigurableUiWidgetControl } from './ConfigurableUiWidgetControl';
import { joinScreenRoom } from './joinScreenRoom';
import { MergedWidgetStack } from './MergedWidgetStack';
import { makePopupClosable } from './makePopupClosable';
import type { StackZone, TabbedStack } from './TabbedStack';
import { TabbedWidgetHandle } from './TabbedWidgetHandle';
import type { AbstractTabLayoutController } from './tabs/AbstractTabLayoutController';
import { ZoneMarginHelper } from './tabs/ZoneMarginHelper';

/**
 * The stack of a merged zone, with the tabs of all members in one line. While the zone is minimized each member shows its
 * own tabs in its own cell.
 */
export class TabbedMergedWidgetStack extends MergedWidgetStack implements TabbedStack {
  private m_layoutController: AbstractTabLayoutController;
  m_handle: TabbedWidgetHandle;

  constructor(owner: StackZone, layoutController: AbstractTabLayoutController) {
    super(owner);
    this.m_layoutController = layoutController;
    this.m_handle = new TabbedWidgetHandle(this);
    layoutController.AlignHandle(this, this.m_handle);
    layoutController.UpdateHandleMargin(this, this.m_handle);
    this.AddView(this.m_handle);
    joinScreenRoom(this, this.m_handle);

    this.Lifetime.Listen(getItemManager(), ConfigurableUiEvent.ZoneSettingsOpened, (widget) =>
      this._OnZonesSettingsOpened(widget),
    );
    this.Lifetime.Listen(getItemManager(), ConfigurableUiEvent.ZoneSettingsClosed, (widget) =>
      this._OnZonesSettingsClosed(widget),
    );
  }

  /** The members lay their tabs out in the same way. */
  GetTabLayoutController(): AbstractTabLayoutController {
    return this.m_layoutController;
  }

  SetTabLength(length: number): void {
    for (const stack of [this, ...this.m_stacks]) stack.m_handle.SetTabLength(length);
  }

  private _ShowTabs(): void {
    this.m_handle.RefreshTabs(this.m_layoutController);
    this.m_handle.Show();
    this.m_handle.BringToFront();
  }

  // The state of the merged zone

  private _ShowsWidgets(): boolean {
    const state = this.m_owner.GetCurrentState();
    return state !== ZoneState.Off && state !== ZoneState.Minimized;
  }

  override _OnZoneStateChanged(_zone: StackZone, x: number | null, y: number | null): boolean {
    if (this._ShowsWidgets()) this._ShowActiveWidget(x, y);
    else this._LeaveToSections();
    return false;
  }

  private _ShowActiveWidget(x: number | null, y: number | null): void {
    this.m_layoutController.AlignStack(this, x, y);
    for (const stack of this.m_stacks) {
      stack._FillMergedStack();
      stack._GetTabHandle().Hide();
      if (stack === this.m_activeStack) stack.GetActiveWidget()?.Show();
      else stack.GetActiveWidget()?.Hide();
      stack.SendToBack();
    }
    this.m_layoutController.UpdateHandleMargin(this, this.m_handle);
    this._AlignActiveWidget();
    this._ShowTabs();
    makePopupClosable(this);
    this.BringToFront();
  }

  private _AlignActiveWidget(): void {
    const widget = this.GetActiveWidget();
    if (widget) this.m_layoutController.AlignWidget(this, widget);
  }

  /** The sections are then placed in their own zones but clipped by this stack, so it must cover them all. */
  private _LeaveToSections(): void {
    this.m_handle.Hide();
    this.m_layoutController.UnsetAlignment(this);
    this.UnsetWidth();
    this.UnsetHeight();
    alignEdges(this, this.m_owner);
    for (const stack of this.m_stacks) stack._OnZoneStateChanged(stack.GetZone(), null, null);
  }

  // The settings of the zone cover the active widget, and leave no room for tabs

  private _OnZonesSettingsOpened(widget: ConfigurableUiWidgetControl): boolean {
    if (widget !== this.GetActiveWidget()) return false;
    this.m_layoutController.FormatSelectedWidget(widget);
    this.m_handle.Hide();
    return false;
  }

  private _OnZonesSettingsClosed(widget: ConfigurableUiWidgetControl): boolean {
    if (widget !== this.GetActiveWidget() || !this._ShowsWidgets()) return false;
    this.m_layoutController.FormatSelectedWidget(widget);
    this._ShowTabs();
    return false;
  }

  // Events from the sections

  override OnSelectWidget(widget: ConfigurableUiWidgetControl | null): boolean {
    super.OnSelectWidget(widget);
    if (!widget) return false;
    if (this._ShowsWidgets()) {
      this._AlignActiveWidget();
      this._ShowTabs();
    } else {
      widget.Hide();
    }
    return true;
  }

  override OnAddWidget(widget: ConfigurableUiWidgetControl): boolean {
    super.OnAddWidget(widget);
    if (this._ShowsWidgets()) this._ShowTabs();
    return false;
  }

  override OnRemoveWidget(_widget: ConfigurableUiWidgetControl): boolean {
    if (this._ShowsWidgets()) this._ShowTabs();
    return false;
  }

  // Size and position. A popup keeps its position; values set meanwhile apply afterwards.

  override SetHorizontalAlignment(alignment: HorizontalAlignment, adjustment = 0): void {
    const isSameSide = alignment === this.GetHorizontalAlignment();
    if (isSameSide && adjustment === this.GetHorizontalAdjustment()) return;
    super.SetHorizontalAlignment(alignment, adjustment);
    this._Realign(isSameSide);
  }
  SetSideInset(inset: number): void {
    if (this.m_owner.GetCurrentState() !== ZoneState.Popup) this.m_layoutController._SetInnerInset(this, inset);
  }
  override SetVerticalAlignment(alignment: VerticalAlignment, adjustment = 0): void {
    const isSameSide = alignment === this.GetVerticalAlignment();
    if (isSameSide && adjustment === this.GetVerticalAdjustment()) return;
    super.SetVerticalAlignment(alignment, adjustment);
    this._Realign(isSameSide);
  }
  private _Realign(isSameSide: boolean): void {
    if (this.m_owner.GetCurrentState() === ZoneState.Popup) return;
    if (isSameSide) this.m_layoutController.UpdateStackAdjustment(this);
    else this.m_layoutController.AlignStack(this);
  }

  /**
   * Returns the width of the active widget, but at least that of the tabs, since the tabs of all members are often
   * longer than one widget. When minimized, each member requests the room for its own tabs.
   */
  override GetRequestedWidth(state: ZoneState): number {
    if (state === ZoneState.Minimized) return maximum(this.m_stacks.map((stack) => stack.GetRequestedWidth(state)));
    const margins = ZoneMarginHelper.GetMargin(this.m_owner, Borders.Left | Borders.Right);
    return Math.max(super.GetRequestedWidth(state), this.m_handle.GetLeastWidth(this.m_layoutController) + margins);
  }
  override GetRequestedHeight(state: ZoneState): number {
    if (state === ZoneState.Minimized) return maximum(this.m_stacks.map((stack) => stack.GetRequestedHeight(state)));
    const margins = ZoneMarginHelper.GetMargin(this.m_owner, Borders.Top | Borders.Bottom);
    return Math.max(super.GetRequestedHeight(state), this.m_handle.GetLeastHeight(this.m_layoutController) + margins);
  }
}

function maximum(lengths: number[]): number {
  return Math.max(0, ...lengths);
}
