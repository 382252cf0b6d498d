import { ConfigurableUiEvent, ExternalPanelEdge, StageType } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import {
  ConfigurableUiExternalPanelControl,
  type ExternalPanelOptions,
} from '../../pyxclientfx/configurableui/items/ConfigurableUiExternalPanelControl';
import type { IConfigurableCreateInfo } from '../../pyxclientfx/configurableui/items/IConfigurable';
import { areaOf, screenRoom } from '../../pyxclientfx/configurableui/room/ScreenRoom';
import type { Claim } from '../../pyxclientfx/configurableui/room/shareRoom';
import { LEAST_GRID } from '../../pyxclientfx/configurableui/zones/ConfigurableUiZonesContainer';
import { LOGE } from '../../pyxclientfx/core/log';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { screenContainer, uiContext } from '../core/uiContext';
import { DeviceIsPhone } from '../helpers/device';
import { DrawerLayoutController, type IDrawerLayoutController, placeOutside } from './DrawerLayoutController';
import { DrawerPosition } from './edges';
import { PyxClientFxUiDrawer } from './PyxClientFxUiDrawer';
import { stopClipping } from './tab/DrawerTab';
import { TabSize } from './tab/tabLook';

type PlatformName = 'wpf' | 'ios' | 'android' | 'uwp';

interface DrawerPaneRecord {
  /** The id under which the pane's class was registered; an unknown id skips the record. */
  classId: string;
  /** The platform target id by which other features find the pane. */
  id?: string;
  enabled?: boolean;
  /** All platforms when absent. */
  enabledPlatforms?: PlatformName[];
}

interface DrawerControlOptions extends ExternalPanelOptions {
  drawerPlatformTargetId?: string;
  /** The drawer still shows when `initialDrawers` creates a pane that has content. */
  initiallyHidden?: boolean;
  initiallyClosed?: boolean;
  selectorPaneDisabled?: boolean;
  minSize?: number;
  maxSize?: number;
  initialWidth?: number;
  /** The pane that is created last is the one shown. */
  initialDrawers?: DrawerPaneRecord[];
  /** The id of another drawer control of the stage, at whose drawer this one ends. Phones ignore it. */
  alignWithDrawerId?: string;
}

const POSITIONS = new Map<ExternalPanelEdge | undefined, DrawerPosition>([
  [ExternalPanelEdge.Left, DrawerPosition.left],
  [ExternalPanelEdge.Right, DrawerPosition.right],
  [ExternalPanelEdge.Top, DrawerPosition.top],
  [ExternalPanelEdge.Bottom, DrawerPosition.bottom],
]);

/** The external panel that gives a frontstage an edge drawer. The whole control slides with the drawer. */
export class PyxClientFxUiDrawerControl extends ConfigurableUiExternalPanelControl {
  /** Null once the control is destroyed. */
  drawer: PyxClientFxUiDrawer | null;
  private readonly m_alignWithDrawerId?: string;
  private m_alignedDrawer?: PyxClientFxUiDrawer;
  /** Holds the tab of the open drawer. It lies just above this control: over the widgets, but under later dialogs. */
  private readonly m_openTabLayer = this.Lifetime.Own(new ContainerView());

  constructor(createInfo: IConfigurableCreateInfo, options: DrawerControlOptions) {
    super(createInfo, options);
    const edge = this.GetEdge();
    const controller = this.GetLayoutControllerFromExternalPanelEdge(edge);
    this.drawer = new PyxClientFxUiDrawer(this.GetPositionFromExternalPanelEdge(edge), this, controller);
    applyOptions(this.drawer, options);
    if (options.initialDrawers) addPanes(this.drawer, createInfo, options);
    this.m_alignWithDrawerId = options.alignWithDrawerId;
    stopClipping(this);
    this._ShareScreen();
    // A stage without a panel on this edge keeps this one on the screen, but not the tab by which it is closed.
    let reopensWith: unknown;
    this.Lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageClosed, (stage, replacing) => {
      if (stage !== this.CurrentStage || !this.drawer?.IsDrawerOpen()) return;
      // A temporary stage leads back to this one, which is then as it was.
      reopensWith = replacing?.Type === StageType.Temporary ? stage : null;
      this.drawer.Close();
    });
    this.Lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageOpened, (stage) => {
      if (stage !== this.CurrentStage) return;
      if (stage === reopensWith) this.drawer?.Open();
      reopensWith = null;
      // The zones were out of reach when the stage closed the drawer.
      this._OnDrawerMoved();
    });
  }

  override OnAttached(): void {
    const parent = this.GetParent();
    if (!this.drawer) return;
    if (parent) placeOutside(this, parent, this.drawer.m_position);
    if (parent instanceof ContainerView) this.m_openTabLayer.FitInView(parent);
    this.m_openTabLayer.BringToFront();
    this.drawer.m_outOfDrawingBoundsControlsContainer?.PlaceIn(this.CurrentStage?.GetZones(), this.m_openTabLayer);
    // An open drawer fills a phone's screen, which would leave no room for the other one.
    if (DeviceIsPhone()) return;
    // Not in the constructor: the stage may not be the active one yet.
    const other = this.m_alignWithDrawerId && this.CurrentStage?.GetControl(this.m_alignWithDrawerId);
    if (other instanceof PyxClientFxUiDrawerControl) this.AlignWith(other);
  }

  override BringToFront(): void {
    super.BringToFront();
    this.m_openTabLayer.BringToFront();
  }

  override OnDestroy(): void {
    super.OnDestroy();
    this.drawer = null;
  }

  override _Open(): void {
    this.drawer?.Open();
  }

  override _Close(): void {
    this.drawer?.Close();
  }

  /** Makes a bottom or right drawer end where the other control's drawer begins. */
  public AlignWith({ drawer: other }: PyxClientFxUiDrawerControl): void {
    const { drawer } = this;
    if (!drawer || !other) return;
    this.m_alignedDrawer = other;
    if (drawer.m_position === DrawerPosition.bottom) drawer.AlignRightToLeft(other);
    else if (drawer.m_position === DrawerPosition.right) drawer.AlignBottomToTop(other);
    else if (drawer.m_position === DrawerPosition.left) LOGE('Alignment of Left Drawer is not supported');
    else LOGE('Alignment of Top Drawer is not supported');
  }

  private GetPositionFromExternalPanelEdge(edge?: ExternalPanelEdge): DrawerPosition {
    return POSITIONS.get(edge) ?? DrawerPosition.bottom;
  }

  private GetLayoutControllerFromExternalPanelEdge(edge?: ExternalPanelEdge): IDrawerLayoutController | null {
    const position = POSITIONS.get(edge);
    return position === undefined ? null : new DrawerLayoutController(this, position, () => this._OnDrawerMoved());
  }

  private _OnDrawerMoved(): void {
    const right = this.CurrentStage?.GetZones()?.GetRightExternalPanel();
    if (right instanceof PyxClientFxUiDrawerControl) right._PlaceRightDrawer();
    screenRoom.Rearrange();
  }

  /**
   * A right drawer ends above the zones' footer. Where the zones would have no room beside it, it is only as high as its
   * pane needs, and they end above it.
   */
  private _PlaceRightDrawer(): void {
    const { drawer } = this;
    const zones = this.CurrentStage?.GetZones();
    if (!zones || !drawer) return;
    const width = screenContainer().GetWidth();
    const below = this.m_alignedDrawer;
    const tabBelow = below?._GetTabParts().some((tab) => areaOf(tab).right > width - drawer.GetWidth());
    const openBelow = tabBelow ? TabSize.capLargeSize : 0;
    const footer = below?.IsDrawerOpen() ? openBelow : zones.GetBottomInset();
    if (!DeviceIsPhone()) drawer.SetBottomInset(footer);
    const height = screenContainer().GetHeight() - footer;
    const needed = drawer._GetNeededHeight();
    if (needed === null || width - drawer.GetWidth() - TabSize.capLargeSize >= LEAST_GRID.width) {
      drawer.UnsetHeight();
      drawer.UnsetTopOffset();
      return;
    }
    const shown = Math.min(needed, height);
    drawer.SetHeight(shown);
    // On a tablet, the drawer is bound to what lies below it.
    if (DeviceIsPhone()) drawer.SetTopOffset(height - shown);
  }

  /** The tab hides where there is no room for it. */
  private _ShareScreen(): void {
    const tab = this.drawer?.m_outOfDrawingBoundsControlsContainer;
    const isOpen = () => this.drawer?.IsDrawerOpen() === true;
    if (!tab) return;
    screenRoom.Join(tab, {
      get role() {
        return isOpen() ? 'drawer' : 'drawerTab';
      },
      GetClaims: () => (isOpen() ? this._GetOpenClaims() : this._GetClosedClaims()),
      TakePlaces: ([place]) => {
        if (!isOpen()) tab.MoveWhileClosed(place);
      },
    });
  }

  private _IsShown(): boolean {
    return this.drawer?.m_visible === true && this.GetParent()?.IsVisible() === true;
  }

  private _GetOpenClaims(): Claim[] {
    const { drawer } = this;
    if (!drawer || !this._IsShown()) return [];
    const isTab = drawer.m_position === DrawerPosition.bottom;
    return [{ places: [areaOf(drawer)] }, ...drawer._GetTabParts().map((part) => ({ places: [areaOf(part)], isTab }))];
  }

  /** The tab of a closed drawer lies above the footer. At the right edge, it moves out of the way of the widgets' tabs. */
  private _GetClosedClaims(): Claim[] {
    const buttons = this._IsShown() && this.drawer?.m_outOfDrawingBoundsControlsContainer?.GetUsualArea();
    if (!buttons) return [];
    const end = areaOf(this.CurrentStage?.GetZones() ?? screenContainer()).bottom;
    const atEnd = { ...buttons, top: end - (buttons.bottom - buttons.top), bottom: end };
    const usual = buttons.bottom > end ? atEnd : buttons;
    if (this.drawer?.m_position !== DrawerPosition.right) return [{ places: [usual], hides: true }];
    return [{ places: [usual, atEnd], moves: ['top', 'left'], hides: true }];
  }
}

function applyOptions(drawer: PyxClientFxUiDrawer, options: DrawerControlOptions): void {
  if (options.drawerPlatformTargetId) drawer.SetPlatformTargetId(options.drawerPlatformTargetId);
  if (options.selectorPaneDisabled) drawer.DisableSelectorPane();
  if (options.initiallyHidden) drawer.Hide();
  if (options.initiallyClosed) drawer.Close();
  if (options.minSize || options.maxSize) drawer.SetMinMaxSizes(options.minSize, options.maxSize);
  if (options.initialWidth) drawer.SetWidth(options.initialWidth);
}

function addPanes(
  drawer: PyxClientFxUiDrawer,
  createInfo: IConfigurableCreateInfo,
  options: DrawerControlOptions,
): void {
  for (const { classId, id, enabled, enabledPlatforms } of options.initialDrawers ?? []) {
    const Pane = PyxClientFxUiDrawer.m_registeredPanes.get(classId);
    if (!Pane || enabled === false || enabledPlatforms?.includes(getPlatformName()) === false) continue;
    const pane = new Pane(createInfo, null, options);
    if (id) pane.SetPlatformTargetId(id);
    drawer.AddDrawerItem(pane);
  }
  drawer.ShowIfNotEmpty();
}

function getPlatformName(): PlatformName {
  if (uiContext().IsWpfPlatform()) return 'wpf';
  if (uiContext().IsIosPlatform()) return 'ios';
  return uiContext().IsUniversalWindowsPlatform() ? 'uwp' : 'android';
}
