import type { IConfigurableCreateInfo } from '../../pyxclientfx/configurableui/items/IConfigurable';
import { IStageConfigurable } from '../../pyxclientfx/configurableui/items/IStageConfigurable';
import { LOGI } from '../../pyxclientfx/core/log';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { noteClosableView } from '../../pyxclientfx/views/helpers/closableViews';
import { alignEdges } from '../../pyxclientfx/views/helpers/edges';
import { View } from '../../pyxclientfx/views/View';
import { screenContainer, uiContext } from '../core/uiContext';
import { DeviceIsPhone, DismissKeyboard, GetDeviceScreenHeight, GetDeviceScreenWidth } from '../helpers/device';
import type { DrawerItem } from './DrawerItem';
import { DrawerLayoutController, type IDrawerLayoutController, placeOutside } from './DrawerLayoutController';
import { DrawerPosition, EDGES, getSizeAcross } from './edges';
import { PyxClientFxUiPages } from './PyxClientFxUiPages';
import { DrawerTab, stopClipping } from './tab/DrawerTab';
import { getCapInset, getTabSettings, TabSize } from './tab/tabLook';

const DEFAULT_MIN_SIZE = 300;
const DEFAULT_MAX_SIZE = 600;
/** On a phone a drawer opens to the height of the screen less this. */
const PHONE_MARGIN = 2;
/** The room that a fully stretched drawer leaves for the content. */
const CONTENT_ROOM = 150;
/** A released drawer that is revealed less than this closes; one that is revealed more opens. */
const SNAP_THRESHOLD = TabSize.capLargeSize;
/** On a narrower screen the buttons of a closed bottom drawer would lie under the widgets' tabs in the middle. */
const NARROWEST_FOR_BUTTONS = 520;

/** A drawer control calls it with its own create information and its whole option record. */
type DrawerPaneConstructor = new (createInfo: IConfigurableCreateInfo, container: null, options: object) => DrawerItem;

/**
 * A panel that comes in from an edge and shows one of its panes. Its tab stays on the edge: dragging the tab opens,
 * closes and stretches the drawer, and tapping an icon shows that pane. Nothing is animated.
 */
export class PyxClientFxUiDrawer extends PyxClientFxUiPages<DrawerItem> {
  static readonly position = DrawerPosition;
  private static readonly edgeInset = TabSize.edgeInset;
  static readonly buttonSize = TabSize.buttonSize;
  private static readonly handleIconSize = TabSize.handleIconSize;
  static readonly capLargeSize = TabSize.capLargeSize;
  static readonly capSmallSize = TabSize.capSmallSize;
  static readonly itemSpacing = TabSize.itemSpacing;
  static readonly m_registeredPanes = new Map<string, DrawerPaneConstructor>();

  m_position: DrawerPosition = DrawerPosition.bottom;
  private m_minSize = getDefaultMinSize();
  private m_maxSize = DEFAULT_MAX_SIZE;
  /** The tab. It exists once the drawer is attached, is not a child of the drawer, and is destroyed with it. */
  m_outOfDrawingBoundsControlsContainer?: DrawerTab;

  /** Whether removing the last pane closes and hides the drawer. */
  public m_autoCloseAndHideOnEmpty = true;

  private m_hasDefaultMinSize = true;
  private m_layoutController?: IDrawerLayoutController;
  /** Where the last drag wanted the drawer, before the limits were applied. */
  private m_openSize = 0;
  private m_drawerStretching = true;
  private m_showTabWhenClosed = !DeviceIsPhone();
  /** A caller's decision holds on narrow screens too. */
  private m_hasCallerDecided = false;
  private m_preserveDrawerSize = false;
  private m_disableSelectorPane = false;

  /** Attaches at once when both a position and a container are given. Without a controller it moves itself. */
  constructor(
    position?: DrawerPosition | null,
    container?: ContainerView | null,
    layoutController?: IDrawerLayoutController | null,
  ) {
    super();
    this.m_layoutController = layoutController ?? undefined;
    if (position != null && container) this._Attach(position, container);
    this.Lifetime.Listen(uiContext().GetDefaultViewContext(), 'VLC', (_left, _top, width, height) =>
      this._OnWindowResized(width, height),
    );
    stopClipping(this);
  }

  public static get capInset(): number {
    return getCapInset();
  }

  /** The images and sizes of the tab, by the name of the edge. */
  static get settings() {
    return Object.fromEntries(Object.values(EDGES).map((edge) => [edge.name, getTabSettings(edge)]));
  }

  /** Lets the options of drawer controls name a pane class. A later registration replaces an earlier one. */
  static RegisterDrawerPane(classId: string, constructor: DrawerPaneConstructor): void {
    PyxClientFxUiDrawer.m_registeredPanes.set(classId, constructor);
  }

  /** Call it once. The drawer starts closed. A size that is missing or 0 keeps its default. */
  public AttachToBottomEdge(container: ContainerView, minSize?: number, maxSize?: number): void {
    this._Attach(DrawerPosition.bottom, container, minSize, maxSize);
  }

  /** Call it once. The drawer starts closed. A size that is missing or 0 keeps its default. */
  public AttachToTopEdge(container: ContainerView, minSize?: number, maxSize?: number): void {
    this._Attach(DrawerPosition.top, container, minSize, maxSize);
  }

  /** Call it once. The drawer starts closed. A size that is missing or 0 keeps its default. */
  public AttachToRightEdge(container: ContainerView, minSize?: number, maxSize?: number): void {
    this._Attach(DrawerPosition.right, container, minSize, maxSize);
  }

  // Panes

  /** Panes with a priority come first, in ascending order; the others follow in the order of adding. */
  AddDrawerItem(view: DrawerItem, autoSelect = true): this {
    alignEdges(view, this);
    const priority = view.m_drawerPriority;
    const comesLater = ({ m_drawerPriority: other }: DrawerItem) =>
      priority !== undefined && (other === undefined || other > priority);
    const index = this.m_items.findIndex(comesLater);
    this.InsertItemAtIndex(view, index < 0 ? this.m_items.length : index, autoSelect);
    this._SetupSelectorPane();
    return this;
  }

  /** The index becomes the pane's priority. */
  public InsertDrawerItemAtIndex(view: DrawerItem, index: number, autoSelect = true): this {
    view.m_drawerPriority = index;
    return this.AddDrawerItem(view, autoSelect);
  }

  /** Destroys the pane. Removing the last one closes and hides the drawer, by default. */
  RemoveDrawerItem(view: DrawerItem): this {
    if (!this.ContainsItem(view)) return this;
    this.RemoveItem(view, true);
    this._SetupSelectorPane();
    if (this.m_items.length === 0 && this.m_autoCloseAndHideOnEmpty) this.Close().Hide();
    return this;
  }

  /** Doesn't open the drawer. */
  public SelectDrawerItem(view: DrawerItem): void {
    if (this.SelectItem(view)) this._SetupSelectorPane();
  }

  public SelectDrawerItemAtIndex(index: number): void {
    if (this.SelectItemAtIndex(index)) this._SetupSelectorPane();
  }

  IsDrawerItemSelected(item: DrawerItem): boolean {
    return item === this._selectedItem;
  }

  // Opening and closing

  /** Calls `OnOpen` even if the drawer is open already. */
  Open(): this {
    if (this.m_preserveDrawerSize) this._OpenTo(this.m_openSize);
    else if (this._Inset < this._MinSize) this._OpenTo(this._MinSize);
    this._SetupSelectorPane();
    if (DeviceIsPhone()) this.BringToFront();
    noteClosableView(
      this,
      () => {
        const focused = View.GetFocusedView();
        this.Close();
        if (focused?._IsWithin(this)) this._Tab?.m_handle.SetFocus();
      },
      () => this.IsDrawerOpen(),
    );
    this.OnOpen();
    return this;
  }

  /** Like `Open`, but also over the panels that have opened since the stage did. Not for use while a dialog is shown. */
  OpenInFront(): this {
    const parent = this.GetParent();
    if (parent instanceof IStageConfigurable) parent.BringToFront();
    return this.Open();
  }

  /** Calls `OnClose` even if the drawer is closed already. */
  Close(): this {
    for (const item of [...this.m_items]) item.WillCloseDrawer?.();
    this._Place(this._MinSize, 0);
    this._SetupSelectorPane();
    if (DeviceIsPhone() && this.m_position === DrawerPosition.top) DismissKeyboard();
    this.OnClose();
    return this;
  }

  /** True as soon as a part of the drawer shows. */
  IsDrawerOpen(): boolean {
    return this._Inset > 0;
  }

  OnOpen(): void {}
  OnClose(): void {}

  // Visibility

  /** Does not open the drawer. */
  override Show(): void {
    super.Show();
    this._Tab?.Show();
  }

  /** Does not close the drawer. */
  override Hide(): void {
    super.Hide();
    this._Tab?.Hide();
  }

  /** Shows the drawer if a pane has content; an empty container does not count. */
  ShowIfNotEmpty(): void {
    if (this.m_items.some((item) => !(item instanceof ContainerView) || item.GetViews().length > 0)) this.Show();
  }

  /** Takes effect when the tab is next rebuilt, and cannot be undone. */
  DisableSelectorPane(): void {
    this.m_disableSelectorPane = true;
  }

  /** Also on phones and narrow screens, where the tab's icons are hidden by default. */
  public ShowTabWhenClosed(): void {
    this._SetShowTabWhenClosed(true);
  }

  public HideTabWhenClosed(): void {
    this._SetShowTabWhenClosed(false);
  }

  ShowHandle(): void {
    this._Tab?.SetHandleVisible(true);
  }

  public HideHandle(): void {
    this._Tab?.SetHandleVisible(false);
  }

  // Size

  /** Keeps to the limits. Below its minimum size, the drawer slides out. */
  ChangeSizeBy(amount: number): void {
    this._SetConstrainedDrawerInset(this._Size + amount);
  }

  /** A missing or zero value keeps the current limit. A stretched drawer shrinks to the minimum. */
  SetMinMaxSizes(minSize?: number | null, maxSize?: number | null): this {
    this._SetLimits(minSize, maxSize);
    if (this._Inset > this._MinSize) this._OpenTo(this._MinSize);
    this._SetupSelectorPane();
    return this;
  }

  /** Lets the drawer cover all but a strip of the screen. Each change of the window's size does the same. */
  public SetDrawerMaxSizeFromViewportSize(): void {
    this._SetMaxSizeFrom(GetDeviceScreenWidth(), GetDeviceScreenHeight());
  }

  /** Makes `Open` restore the size of the last drag. */
  SetPreserveDrawerSize(preserve: boolean): void {
    this.m_preserveDrawerSize = preserve;
  }

  /** Lets the user drag the drawer beyond its minimum size, as by default. */
  public EnableDrawerStetching(): void {
    this.m_drawerStretching = true;
  }

  DisableDrawerStetching(): void {
    this.m_drawerStretching = false;
  }

  // Called by the tab

  _DragBy(distance: number): void {
    this.m_openSize = this._Inset + distance;
    this._SetConstrainedDrawerInset(this.m_openSize);
  }

  _Snap(): void {
    if (this._Inset < SNAP_THRESHOLD) this.Close();
    else if (this._Inset > SNAP_THRESHOLD) this.OpenInFront();
    else this._SetupSelectorPane();
  }

  _OnHandlePressed(): void {
    LOGI(`${this.IsDrawerOpen() ? 'Close' : 'Open'} from m_handle.OnPressGesture`);
    if (this.IsDrawerOpen()) this.Close();
    else this.OpenInFront();
  }

  _OnItemPressed(item: DrawerItem, hasClosedDrawer: boolean): void {
    LOGI('itemSelector.OnPressGesture');
    if (!this.IsDrawerOpen() && !hasClosedDrawer) {
      LOGI('Open from itemSelector.OnPressGesture');
      this.OpenInFront();
    }
    this.SelectDrawerItem(item);
    item.OnDrawerItemSelected?.();
  }

  /** Returns the height that the selected pane asks for, or null if it takes all there is. */
  _GetNeededHeight(): number | null {
    return this._selectedItem?.GetNeededHeight?.() ?? null;
  }

  _GetTabParts(): View[] {
    return this._Tab?._GetPressedParts() ?? [];
  }

  private get _Tab(): DrawerTab | undefined {
    return this.m_outOfDrawingBoundsControlsContainer;
  }

  private get _Size(): number {
    return this.m_layoutController?.GetSize() ?? 0;
  }

  private get _Inset(): number {
    return this.m_layoutController?.GetInset() ?? 0;
  }

  /** The limits in force: an open drawer always leaves room on the screen for the tab that closes it. */
  private get _MinSize(): number {
    return this._FitToScreen(this.m_minSize);
  }

  private get _MaxSize(): number {
    return this._FitToScreen(Math.max(this.m_minSize, this.m_maxSize));
  }

  private _FitToScreen(size: number): number {
    const edge = EDGES[this.m_position];
    const statusBarHeight = edge.isHorizontal ? uiContext().GetApplicationStatusBarHeightIos() : 0;
    const room = getSizeAcross(edge, screenContainer()) - statusBarHeight - TabSize.capLargeSize;
    return room > 0 ? Math.min(size, room) : size;
  }

  private _Attach(position: DrawerPosition, container: ContainerView, minSize?: number, maxSize?: number): void {
    if (this._Tab) return;
    this.m_position = position;
    this._SetLimits(minSize, maxSize);
    if (!this.m_layoutController) {
      this.m_layoutController = new DrawerLayoutController(this, position);
      placeOutside(this, container, position);
    }
    this.m_outOfDrawingBoundsControlsContainer = this.Lifetime.Own(new DrawerTab(this, EDGES[position]));
    this._Place(this._MinSize, 0);
    // A control that has no stage yet places the tab when it is attached.
    this.m_outOfDrawingBoundsControlsContainer.PlaceIn(
      container instanceof IStageConfigurable ? container.CurrentStage?.GetZones() : container,
    );
    container.AddView(this);
  }

  private _SetupSelectorPane(): void {
    const isOpen = this.IsDrawerOpen();
    if (this.m_disableSelectorPane) {
      LOGI('The selector pane of the drawer is disabled');
      this._Tab?.ShowHandleAlone();
    } else if (isOpen || this._ShowsTabWhenClosed) {
      this._Tab?.ShowItems(this.m_items, this._selectedItem, isOpen);
    } else {
      this._Tab?.HideItems();
    }
    this._Tab?.Restack();
  }

  private get _ShowsTabWhenClosed(): boolean {
    const hasRoom = this.m_position !== DrawerPosition.bottom || screenContainer().GetWidth() >= NARROWEST_FOR_BUTTONS;
    return this.m_showTabWhenClosed && (hasRoom || this.m_hasCallerDecided);
  }

  private _SetShowTabWhenClosed(show: boolean): void {
    const isChange = show !== this._ShowsTabWhenClosed;
    this.m_showTabWhenClosed = show;
    this.m_hasCallerDecided = true;
    if (isChange) this._SetupSelectorPane();
  }

  /** Up to its minimum size the drawer slides in; beyond that it stretches. */
  private _SetConstrainedDrawerInset(target: number): void {
    if (target <= this._MinSize) this._Place(this._MinSize, Math.max(0, target));
    else if (this.m_drawerStretching) this._OpenTo(target);
  }

  /** Reveals the whole drawer, at the nearest size within the limits. */
  private _OpenTo(wantedSize: number): void {
    const size = Math.min(Math.max(wantedSize, this._MinSize), this._MaxSize);
    this._Place(size, size);
  }

  private _Place(size: number, inset: number): void {
    this.m_layoutController?.SetSize(size);
    this.m_layoutController?.SetInset(inset);
    this._Tab?.UpdateHandleIcon(inset > 0);
  }

  private _SetLimits(minSize?: number | null, maxSize?: number | null): void {
    if (minSize) this.m_hasDefaultMinSize = false;
    this.m_minSize = minSize || this.m_minSize;
    this.m_maxSize = maxSize || this.m_maxSize;
  }

  private _SetMaxSizeFrom(width: number, height: number): void {
    this.m_maxSize = (EDGES[this.m_position].isHorizontal ? height : width) - CONTENT_ROOM;
  }

  private _OnWindowResized(width: number, height: number): void {
    // A phone may have been turned.
    if (this.m_hasDefaultMinSize) this.m_minSize = getDefaultMinSize();
    this._SetMaxSizeFrom(width, height);
    if (!this.IsDrawerOpen()) {
      this._SetupSelectorPane();
      return;
    }
    if (this._Inset >= this._Size) this._OpenTo(this._Size);
    this.RequestSystemViewLayout();
  }
}

function getDefaultMinSize(): number {
  return DeviceIsPhone() ? GetDeviceScreenHeight() - PHONE_MARGIN : DEFAULT_MIN_SIZE;
}
