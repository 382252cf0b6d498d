import { ConfigurableUiEvent, WidgetState, ZoneState } from '../configurableui/enums';
import { getManager } from '../configurableui/getManager';
import { ZoneHelper } from '../configurableui/grid/ZoneHelper';
import type { IConfigurableCreateInfo } from '../configurableui/items/IConfigurable';
import { areaOf, moveTo, screenRoom, wantsToShow } from '../configurableui/room/ScreenRoom';
import type { Claim } from '../configurableui/room/shareRoom';
import { ConfigurableUiWidgetControl, type WidgetOptions } from '../configurableui/widgets/ConfigurableUiWidgetControl';
import type { ZoneStateChangeEventArgs } from '../configurableui/widgets/ZoneStateChangeEventArgs';
import type { Button } from '../controls/buttons/Button';
import { Corners } from '../core/enums';
import type { Lifetime } from '../core/lifetime/Lifetime';
import { LOGI, VaAssert } from '../core/log';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { uiContext } from '../core/shared';
import { ColorScheme } from '../theming/ColorScheme';
import { LayoutScheme } from '../theming/LayoutScheme';
import { PlatformColors } from '../theming/PlatformColors';
import { freeEdges } from '../views/helpers/edges';
import { VerticalScrollView } from '../views/scrolling/VerticalScrollView';
import type { View } from '../views/View';
import { createHandle } from './createHandle';
import { ICON_SIZE, Icons } from './Icons';
import type { ToolEnded, ToolStarted } from './messages';
import { CORNER_RADIUS, ToolSettingsTitleBar } from './ToolSettingsTitleBar';

interface ToolSettingsOptions extends WidgetOptions {
  ShowTitleBar?: boolean;
  ShowHandle?: boolean;
}

/** How far the floating widget has been dragged from the centre of the stage. */
interface FloatingStateInfo {
  PositionX: number;
  PositionY: number;
}

const FLOATING_WIDTH = 300;
/** Leaves the title bar of a floating widget clear of a status bar. */
const LOWEST_VISIBLE_HEIGHT = 64;
const HANDLE_GAP = 8;

/** The area that holds a tool's view group. It consumes pointer events, so that only the title bar drags the widget. */
class SettingsArea extends VerticalScrollView {
  OnHeightSet(_height: number): void {}

  override SetHeight(height: number): void {
    super.SetHeight(height);
    this.OnHeightSet(height);
  }
  override OnPointerDown(): boolean {
    return true;
  }
  override OnPointerMove(): boolean {
    return true;
  }
  override OnPointerUp(): boolean {
    return true;
  }
}

/** Shows the settings of the active tool, pinned in its zone or floating, and switches itself off while it is empty. */
export class ToolSettingsWidget extends ConfigurableUiWidgetControl {
  m_titleBar: ToolSettingsTitleBar | null = null;
  m_settingsContainer: SettingsArea;
  m_handle: Button | null = null;
  private m_loadedSettingsViewgroupName: string | null = null;
  private readonly m_showTitleBar: boolean;
  private readonly m_showHandle: boolean;
  private readonly m_floatingStateInfo: FloatingStateInfo = { PositionX: 0, PositionY: 0 };
  private m_toolListeners: Lifetime | null = null;
  /** Set while the widget is off only because it has nothing to show. */
  private m_shouldReopen = false;

  constructor(info: IConfigurableCreateInfo, options: ToolSettingsOptions) {
    super(info, options);
    this.m_showTitleBar = !!options.ShowTitleBar;
    this.m_showHandle = !!options.ShowHandle;
    this.SetupListeners();
  }

  private SetupListeners(): void {
    this.m_toolListeners = this.Lifetime.CreateChild();
    this.m_toolListeners.Listen(this, 'ToolStarted', (tool) => this._OnToolStarted(tool));
    this.m_toolListeners.Listen(this, 'ToolEnded', (tool) => this._OnToolEnded(tool));
  }

  public DestroyListeners(): void {
    this.m_toolListeners?.End();
  }

  override _Initialize(): void {
    super._Initialize();
    if (this.m_showTitleBar) this._AddTitleBar();
    this._AddSettingsArea();
    if (this.m_showHandle) this._AddHandle();
    PlatformViewProxy.SetClipChildren(this, false);
    // The zone's stack lays its widget out after `OnZoneStateChange`, and would pull a floating one back.
    this.Lifetime.Listen(getManager(), ConfigurableUiEvent.ZoneStateChanged, () => this._KeepFloating());
    this.Lifetime.Listen(uiContext(), 'CSC', () => this._KeepFloating());
    this.RequestLayoutChangedCallback();
    screenRoom.Join(this, {
      role: 'toolSettings',
      GetClaims: () => this._GetClaims(),
      TakePlaces: ([place]) => moveTo(this, place),
    });
    this.Init(false);
  }

  override GetRequestedWidth(_state: ZoneState): number {
    return LayoutScheme.Current.WidgetCardWidth;
  }

  override GetRequestedHeight(_state: ZoneState): number {
    return LayoutScheme.Current.WidgetCardHeight;
  }

  // The tool cycle

  private _OnToolStarted({ PyxToolId: tool, ToolSettingsLayout: layout, ...group }: ToolStarted): void {
    const title = layout?.toolSettings ? ` Title='${layout.toolSettings.title}'` : '';
    LOGI(`Started tool Id='${tool.Namespace}:${tool.Id}'${title} - Showing tool settings`);
    const area = this.m_settingsContainer;
    const former = area.GetLoadedViewGroup();
    area.LoadViewGroupFromFile(group.SettingsViewgroupFilePath, group.SettingsViewgroupName, layout);
    this._ReportUnknownViewGroup(group.SettingsViewgroupName);
    // If the new view group cannot be loaded, the former tool's settings must not stay under the new title.
    if (former && area.GetLoadedViewGroup() === former) this.Init(true);
    this.m_loadedSettingsViewgroupName = group.SettingsViewgroupName;
    if (layout?.toolSettings) this.m_titleBar?.SetTitle(layout.toolSettings.title);
    else this.m_titleBar?.SetLocalizedTitle(tool.Namespace, tool.Id);
  }

  private _OnToolEnded({ PyxToolId: tool }: ToolEnded): void {
    LOGI(`Ended tool '${tool.Namespace}:${tool.Id}' - Hiding tool settings`);
    this.Init(true);
  }

  /** Resets the title and, with `cleanup`, empties the settings area, which switches the widget off. */
  Init(cleanup: boolean): void {
    this.m_titleBar?.ResetTitle();
    if (!cleanup) return;
    this.m_settingsContainer.UnloadLoadedViewGroup();
    this.m_settingsContainer.RemoveAllViews();
    this.m_settingsContainer.SetHeight(0);
    this.m_loadedSettingsViewgroupName = null;
  }

  private _OnSettingsHeightSet(height: number): void {
    if (height === 0) {
      this.m_shouldReopen = true;
      this.ChangeWidgetState(WidgetState.Off);
    } else {
      this._ReopenWithSettings();
    }
    this._KeepFloating();
    screenRoom.Rearrange();
  }

  private _ReopenWithSettings(): void {
    const isOff = this.GetCurrentState() === WidgetState.Off;
    if (!this.m_shouldReopen || !isOff || this.m_settingsContainer.GetHeight() === 0) return;
    this.m_shouldReopen = false;
    // Until the host has switched the widget off, the state to return to is still the current one.
    const { Current, Previous } = this.m_state;
    const former = Current === WidgetState.Off ? Previous : Current;
    this.ChangeWidgetState(former === WidgetState.Off ? WidgetState.Open : former);
  }

  // Pinned and floating

  override OnLayoutChanged(): void {
    screenRoom.Rearrange();
  }

  /** In a zone at the bottom, the settings may lie at its lower end instead of the upper one, and move from there. */
  private _GetClaims(): Claim[] {
    const zone = this.GetZone();
    const height = this._GetNeededHeight();
    const isPinned = this._GetZoneState() === ZoneState.Open && this.GetCurrentState() === WidgetState.Open;
    if (!zone?.IsVisible() || !isPinned || height === 0 || !wantsToShow(this)) return [];
    const { left, top, right, bottom } = areaOf(this);
    const atTop = { left, top, right, bottom: top + height };
    if (!ZoneHelper.IsInBottomRow(zone)) return [{ places: [atTop] }];
    // In a low window, the zone's margins would push the settings out of it.
    const end = Math.max(height, Math.min(bottom, areaOf(zone).bottom));
    const atBottom = { left, top: end - height, right, bottom: end };
    const places = height > this.GetHeight() ? [atBottom] : [atTop, atBottom];
    return [{ places, moves: ['top', 'right'] }];
  }

  private _GetNeededHeight(): number {
    return (this.m_titleBar?.GetHeight() ?? 0) + this.m_settingsContainer.GetHeight();
  }

  override OnZoneStateChange(args: ZoneStateChangeEventArgs): void {
    const state = args.GetNewState();
    VaAssert(state !== ZoneState.Floating, `The state '${state}' is not supported by ToolSettingsWidget`);
    if (state === ZoneState.Open) this.SetupOpenState();
    if (state === ZoneState.Popup) this.SetupFloatingState(args.GetFullScreenContainer());
    super.OnZoneStateChange(args);
  }

  override OnWidgetStateChange(): void {
    // The host may switch the widget off only after the next tool has started.
    this._ReopenWithSettings();
    this._KeepFloating();
  }

  private UnsetDependencies(): void {
    freeEdges(this);
    this.SetTopInset(0);
    this.SetTopOffset(0);
    this.SetLeftInset(0);
    this.SetLeftOffset(0);
    this.UnsetWidth();
  }

  public SetupOpenState(): void {
    this.m_titleBar?.SetFloating(false);
    if (this.IsDragOnPointerEventSet()) {
      this.UnsetDragOnPointerEvent();
      this.SetXTranslation(0);
      this.SetYTranslation(0);
      this.UnsetWidth();
      this.UnsetHeight();
    }
    const area = this.m_settingsContainer;
    area._UnsetLeftDependency();
    area._UnsetRightDependency();
    if (area.IsWidthFixed()) {
      area.VerticalAxisCenterline().Align(this.VerticalAxisCenterline());
    } else {
      area.AlignLeftToLeft(this);
      area.AlignRightToRight(this);
    }
  }

  private SetupFloatingState(container: View | null): void {
    if (!container) return;
    this.m_titleBar?.SetFloating(true);
    this.UnsetDependencies();
    this.Midpoint().Align(container.Midpoint());
    this.SetWidth(FLOATING_WIDTH);
    this.SetHeight(this._GetNeededHeight());
    this.SetDragOnPointerEvent(false, false);
    this._RestorePosition(container);
  }

  /** The container may have shrunk since the drag, and the title bar must stay within reach. */
  private _RestorePosition(container: View): void {
    const { PositionX, PositionY } = this.m_floatingStateInfo;
    const reachX = container.GetWidth() / 2;
    const centredTop = (container.GetHeight() - this.GetHeight()) / 2;
    const lowestTop = container.GetHeight() - LOWEST_VISIBLE_HEIGHT;
    this.SetXTranslation(Math.max(-reachX, Math.min(PositionX, reachX)));
    this.SetYTranslation(Math.max(-centredTop, Math.min(PositionY, lowestTop - centredTop)));
  }

  override _ApplyDraggingBehavior(x: number, y: number, eventCode: string): void {
    super._ApplyDraggingBehavior(x, y, eventCode);
    if (!this.IsDragOnPointerEventSet()) return;
    this.m_floatingStateInfo.PositionX = this.GetXTranslation();
    this.m_floatingStateInfo.PositionY = this.GetYTranslation();
  }

  private _KeepFloating(): void {
    if (this._GetZoneState() !== ZoneState.Popup || this.GetCurrentState() !== WidgetState.Open) return;
    this.SetupFloatingState(this.CurrentStage?.GetViewContext()?.GetContainerView() ?? null);
  }

  /** Places the handle under the settings, or at the top of a minimized zone. */
  private SetupHandle(handleButton: Button, zoneState: ZoneState): void {
    const handle = this.m_handle;
    const zone = this.GetZone();
    if (!handle || !zone) return;
    if (zoneState === ZoneState.Off) {
      handle.Hide();
      return;
    }
    if (!handle.GetParent()) zone.AddView(handle);
    const isMinimized = zoneState === ZoneState.Minimized;
    handleButton.SetIcon(isMinimized ? Icons.Down : Icons.Up, PlatformColors.Text.Dark._88, ICON_SIZE);
    const anchor = isMinimized ? zone.TopEdgeMidpoint() : this.m_settingsContainer.BottomEdgeMidpoint();
    handle.TopEdgeMidpoint().Align(anchor, 0, false, HANDLE_GAP);
    handle.Show();
  }

  private _GetZoneState(): ZoneState {
    return this.GetZone()?.GetCurrentState() ?? ZoneState.Off;
  }

  /** Asks for a state of the zone, or for Open if the zone is in that state already. */
  private _ToggleZoneState(state: ZoneState): void {
    this.GetZone()?.ChangeZoneState(this._GetZoneState() === state ? ZoneState.Open : state);
  }

  // Construction

  private _AddTitleBar(): void {
    const titleBar = new ToolSettingsTitleBar();
    titleBar.LeftTopCorner().Align(this.LeftTopCorner());
    titleBar.AlignRightToRight(this);
    // Bubbling would subtract the widget's translation from each position, and the drag would fall behind.
    for (const hook of ['OnPointerDown', 'OnPointerMove', 'OnPointerUp'] as const) {
      titleBar[hook] = (x, y, pointerId, isTouch) => {
        this[`_${hook}`](x, y, pointerId, true, isTouch);
        return true;
      };
    }
    titleBar.m_popupButton.OnPressed(() => this._ToggleZoneState(ZoneState.Popup));
    titleBar.m_minimizeButton.OnPressed(() => this.GetZone()?.ChangeZoneState(ZoneState.Minimized));
    this.m_titleBar = this.AddView(titleBar);
  }

  private _AddSettingsArea(): void {
    const area = new SettingsArea();
    if (this.m_titleBar) area.AlignTopToBottom(this.m_titleBar);
    else area.AlignTopToTop(this);
    area.SetHeight(0);
    area.SetBackgroundColor(ColorScheme.Current.ToolSettingsBackground);
    area.SetCornerRadius(CORNER_RADIUS, Corners.Bottom);
    area.OnHeightSet = (height) => this._OnSettingsHeightSet(height);
    this.m_settingsContainer = area;
    this.AddView(area);
    this.AlignBottomToBottom(area);
  }

  private _AddHandle(): void {
    const { button, view } = createHandle(() => this._ToggleZoneState(ZoneState.Minimized));
    this.m_handle = this.Lifetime.Own(view);
    this.Lifetime.Listen(this, 'widget_state_changed', () => {
      this.SetupHandle(button, this._GetZoneState());
      return true;
    });
    this.SetupHandle(button, this._GetZoneState());
  }
}
