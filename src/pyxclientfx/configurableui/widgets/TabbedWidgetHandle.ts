import { reportHostMistake } from '../../core/bridge/hostMistakes';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { ZoneState } from '../enums';
import { ZoneHelper } from '../grid/ZoneHelper';
import type { ConfigurableUiWidgetControl } from './ConfigurableUiWidgetControl';
import type { TabbedStack } from './TabbedStack';
import type { AbstractTabLayoutController } from './tabs/AbstractTabLayoutController';
import { WidgetTabButton } from './WidgetTabButton';
import { WidgetTabState } from './WidgetTabState';

/** The tabs of a stack, one for each widget. */
export class TabbedWidgetHandle extends ContainerView {
  private m_widgetStack: TabbedStack;
  /** What the tabs were last created with; null until then. */
  private m_layoutController: AbstractTabLayoutController | null = null;
  private m_tabLength = LayoutScheme.Current.WidgetTabHeight;

  constructor(stack: TabbedStack) {
    super();
    this.m_widgetStack = stack;
    this.SetPlatformTargetId(`${stack.GetPlatformTargetId()}_TabHandle`);
    // On a small screen there may not be room for all tabs: the last ones then reach beyond the stack.
    PlatformViewProxy.SetClipChildren(stack, false);
  }

  GetTabLength(): number {
    return this.m_tabLength;
  }
  /** Keeps the tabs, so that a press or the focus stays on them while the window changes its size. */
  SetTabLength(length: number): void {
    if (length === this.m_tabLength) return;
    this.m_tabLength = length;
    if (!this.m_layoutController || this.m_views.length === 0) return;
    for (const tab of this.m_views as WidgetTabButton[]) {
      this.m_layoutController.FormatTab(tab, this.IsFreeform(), length);
    }
    this.m_layoutController.SetHandleDimensions(this, this.m_views.length, this._GetSections().length);
  }

  /** A single widget that draws its own card needs no tab, and the settings of a zone cover the whole stack. */
  private ShouldHideTabs(): boolean {
    if (this._IsMinimized()) return false;
    const active = this.m_widgetStack.GetActiveWidget();
    const count = this._GetSections().flat().length;
    if (count < 1 || !active) return true;
    return (count === 1 && active.IsFreeform()) || active.IsZoneSettingsOpen();
  }

  /** Recreates the tabs. */
  RefreshTabs(layoutController: AbstractTabLayoutController): void {
    this.m_layoutController = layoutController;
    this.RemoveAllViews();
    if (this.ShouldHideTabs()) return;
    const sections = this._GetSections();
    let previous: WidgetTabButton | null = null;
    for (const [section, widgets] of sections.entries()) {
      for (const widget of widgets) {
        const tab = this._CreateTab(section, widget);
        layoutController.FormatTab(tab, this.IsFreeform(), this.m_tabLength);
        layoutController.AlignTab(this, tab, previous);
        this.AddView(tab);
        previous = tab;
      }
    }
    layoutController.SetHandleDimensions(this, this.m_views.length, sections.length);
  }

  /** Returns the stack width that fits all tabs, even if they have not been created yet. */
  GetLeastWidth(layoutController: AbstractTabLayoutController): number {
    // Tabs beside the widget run from top to bottom.
    return layoutController.GetContentWidthAdjustment(false) > 0 ? 0 : this._GetLength(layoutController);
  }
  GetLeastHeight(layoutController: AbstractTabLayoutController): number {
    return layoutController.GetContentHeightAdjustment(false) > 0 ? 0 : this._GetLength(layoutController);
  }
  private _GetLength(layoutController: AbstractTabLayoutController): number {
    if (this.ShouldHideTabs()) return 0;
    const sections = this._GetSections();
    return layoutController.GetTabsLength(sections.flat().length, sections.length, this.m_tabLength);
  }

  private _CreateTab(section: number, widget: ConfigurableUiWidgetControl): WidgetTabButton {
    if (!widget.GetIconPath() || !widget.GetToolTip()) {
      reportHostMistake(
        `The widget "${widget.GetConfigurableUiControlId()}" needs an "iconPath" and a "toolTip" for its tab`,
      );
    }
    const tab = new WidgetTabButton(section, widget.GetIconPath(), widget.GetToolTip());
    tab.SetTabState(this._GetTabState(widget));
    tab.SetPlatformTargetId(`${this.GetPlatformTargetId()}_Tab_${widget.GetConfigurableUiControlId()}`);
    this._AddTabPointerHandlers(tab, widget);
    return tab;
  }

  private _GetTabState(widget: ConfigurableUiWidgetControl): WidgetTabState {
    if (this._IsMinimized()) return WidgetTabState.Minimized;
    return widget === this.m_widgetStack.GetActiveWidget() ? WidgetTabState.Active : WidgetTabState.Inactive;
  }

  private _GetSections(): ConfigurableUiWidgetControl[][] {
    const stack = this.m_widgetStack;
    return Array.from({ length: stack.GetSectionCount() }, (_, section) =>
      Array.from({ length: stack.GetWidgetCount(section) ?? 0 }, (_, index) => stack.GetWidgetAtIndex(section, index)!),
    );
  }

  private _IsMinimized(): boolean {
    return this.m_widgetStack.GetZone().GetCurrentState() === ZoneState.Minimized;
  }

  /** Whether the active widget draws its own card. */
  IsFreeform(): boolean {
    return this.m_widgetStack.IsActiveWidgetFreeform();
  }

  // Tab gestures. Only the host changes a zone's state, so these send requests.

  private _AddTabPointerHandlers(tab: WidgetTabButton, widget: ConfigurableUiWidgetControl): void {
    tab.OnPressed(() => this._OnTabPress(widget));
    tab.RegisterSystemViewLeftToRightSwipeGestureListener();
    tab.RegisterSystemViewRightToLeftSwipeGestureListener();
    tab.OnRightToLeftSwipeGesture = () => this._OnTabSwipeLeft(widget);
    tab.OnLeftToRightSwipeGesture = () => this._OnTabSwipeRight(widget);
  }

  /** Zones at the sides open with a swipe towards the middle, and minimize with one towards their screen edge. */
  private _OnTabSwipeLeft(widget: ConfigurableUiWidgetControl): void {
    const zone = widget.GetZone();
    if (!zone) return;
    const state = zone.GetCurrentState();
    if (state === ZoneState.Minimized && ZoneHelper.IsInRightColumn(zone)) zone.ChangeZoneState(ZoneState.Open);
    else if (state === ZoneState.Open && ZoneHelper.IsInLeftColumn(zone)) zone.ChangeZoneState(ZoneState.Minimized);
  }
  private _OnTabSwipeRight(widget: ConfigurableUiWidgetControl): void {
    const zone = widget.GetZone();
    if (!zone) return;
    const state = zone.GetCurrentState();
    if (state === ZoneState.Minimized && ZoneHelper.IsInLeftColumn(zone)) zone.ChangeZoneState(ZoneState.Open);
    else if (state === ZoneState.Open && ZoneHelper.IsInRightColumn(zone)) zone.ChangeZoneState(ZoneState.Minimized);
  }

  /** The active widget's tab opens or minimizes the zone; any other tab brings its widget to the front. */
  private _OnTabPress(widget: ConfigurableUiWidgetControl): void {
    const zone = widget.GetZone();
    if (this._IsMinimized()) {
      zone?.GetWidgetStack()?.ChangeActiveWidget(widget);
      zone?.ChangeZoneState(ZoneState.Open);
    } else if (widget === this.m_widgetStack.GetActiveWidget()) {
      zone?.ChangeZoneState(ZoneState.Minimized);
      return;
    } else {
      this.m_widgetStack.ChangeActiveWidget(widget);
    }
    widget.OnTabSelected();
  }
}
