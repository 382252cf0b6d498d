import { areaOf } from '../../../pyxclientfx/configurableui/room/ScreenRoom';
import type { Area } from '../../../pyxclientfx/configurableui/room/shareRoom';
import { Cursor } from '../../../pyxclientfx/core/enums';
import { PlatformViewProxy } from '../../../pyxclientfx/core/platform/PlatformViewProxy';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { View } from '../../../pyxclientfx/views/View';
import { ColorScheme } from '../../core/ColorScheme';
import { uiContext } from '../../core/uiContext';
import { DeviceIsPhone } from '../../helpers/device';
import { pressByKeyboard } from '../../helpers/pressByKeyboard';
import { CreateResourceIconView } from '../../helpers/views';
import type { DrawerItem } from '../DrawerItem';
import { centreAlong, type Edge, setSizeAcross, tie } from '../edges';
import { drawerStrings } from '../strings';
import { PyxClientFxUiDrawerButton } from './PyxClientFxUiDrawerButton';
import { type ItemPressAction, SelectorPane, tintOnHover } from './SelectorPane';
import { type DraggedDrawer, TabDrag } from './TabDrag';
import { getCapInset, getTabSettings, type TabSettings, TabSize } from './tabLook';

const LINE_WIDTH = 1;
const HANDLE_SQUARE_SIZE = 24;
const BOTTOM_HANDLE_GAP = 8;
/** On phones the tab of a bottom drawer sits this much further left. */
const PHONE_EDGE_INSET_OFFSET = 20;
const PHONE_SHADE_COLOR = 0x000000d8;

/** What a tab needs of its drawer. */
interface TabOwner extends ContainerView, DraggedDrawer {
  _OnHandlePressed(): void;
  _OnItemPressed: ItemPressAction;
}

/**
 * The tab of a drawer: a handle, and the panes' buttons between two end caps. It lies outside the drawer's rectangle,
 * where Android neither draws children nor gives them touches, so this container belongs to a view that covers the
 * content. Only the parts that lie on the drawer are children of the drawer.
 */
export class DrawerTab extends ContainerView {
  readonly m_handle = new PyxClientFxUiDrawerButton();
  private readonly m_handleBackground = new View();
  readonly m_selectorPane: SelectorPane;

  private readonly m_settings: TabSettings;
  private readonly m_startCap: View;
  private readonly m_endCap: View;
  /** What shows whenever the tab does. */
  private readonly m_parts: View[];
  /** The lines beside the tab: along the screen's edge while closed, along the drawer's border while open. */
  private readonly m_closedLines: View[];
  private readonly m_openLines: View[];
  private readonly m_shade?: View;
  private m_closedParent?: ContainerView | null;
  private m_openParent?: ContainerView | null;
  private m_closedShift = { x: 0, y: 0 };
  private m_hasClosedLines = false;

  constructor(
    private readonly m_drawer: TabOwner,
    private readonly m_edge: Edge,
  ) {
    super();
    const drag = new TabDrag(m_drawer, m_edge);
    this.m_settings = getTabSettings(m_edge);
    this.m_selectorPane = new SelectorPane(m_edge, drag, (...press) => m_drawer._OnItemPressed(...press));
    if (m_edge.name === 'bottom' && DeviceIsPhone()) this.m_shade = this._AddShade();
    this.m_startCap = this._AddCap(this.m_settings.startCapImage);
    this.m_endCap = this._AddCap(this.m_settings.endCapImage);
    const background = this._AddSelectorBackground();
    this._AddSelectorPane();
    this.m_parts = [this.m_startCap, this.m_endCap, background, this.m_selectorPane, this._AddOutline(background)];
    this.m_closedLines = this._AddLines(this, m_edge.outer, 0);
    this.m_openLines = this._AddLines(m_drawer, m_edge.inner, -LINE_WIDTH);
    this._ShowClosedLines(false);

    for (const part of [this.m_handle, this.m_startCap, this.m_selectorPane, this.m_endCap]) drag.AddPart(part);
    this._AddHandle();
    for (const view of [this.m_handle, this.m_selectorPane]) {
      view.SetCursor(m_edge.isHorizontal ? Cursor.SizeNS : Cursor.SizeWE);
    }
    for (const view of [this, this.m_selectorPane]) stopClipping(view);
  }

  /** The parts that take presses and show now. */
  _GetPressedParts(): View[] {
    return [this.m_handle, this.m_selectorPane].filter((part) => part.m_visible);
  }

  /** Sets the containers that hold the tab while the drawer is closed and while it is open. */
  PlaceIn(closedParent?: ContainerView | null, openParent = closedParent): void {
    this.m_closedParent = closedParent;
    this.m_openParent = openParent;
    this.Restack();
  }

  /** A closed drawer's tab lies behind the widgets. An open one's lies over them, or it could not be closed again. */
  Restack(): void {
    const isOpen = this.m_drawer.IsDrawerOpen();
    this.ChangeParent(isOpen ? this.m_openParent : this.m_closedParent);
    if (isOpen) this.BringToFront();
    else this.SendToBack();
    this.SetXTranslation(isOpen ? 0 : this.m_closedShift.x);
    this.SetYTranslation(isOpen ? 0 : this.m_closedShift.y);
  }

  /** Returns where the buttons lie beside the drawer, unless the tab moves. */
  GetUsualArea(): Area | null {
    const areas = this._GetPressedParts().map(areaOf);
    if (areas.length === 0) return null;
    const [x, y] = [this.GetXTranslation(), this.GetYTranslation()];
    return {
      left: Math.min(...areas.map(({ left }) => left)) - x,
      top: Math.min(...areas.map(({ top }) => top)) - y,
      right: Math.max(...areas.map(({ right }) => right)) - x,
      bottom: Math.max(...areas.map(({ bottom }) => bottom)) - y,
    };
  }

  /** Moves the buttons of the closed drawer to another place. They return there whenever the drawer closes. */
  MoveWhileClosed({ left, top }: Area): void {
    const usual = this.GetUsualArea();
    if (!usual) return;
    this.m_closedShift = { x: left - usual.left, y: top - usual.top };
    this.SetXTranslation(this.m_closedShift.x);
    this.SetYTranslation(this.m_closedShift.y);
    this._ShowClosedLines(this.m_hasClosedLines);
  }

  /** Without effect while the tab has left its side of the screen: the lines would cross the model. */
  private _ShowClosedLines(hasClosedLines: boolean): void {
    this.m_hasClosedLines = hasClosedLines;
    const isAtEdge = this.m_edge.isHorizontal || this.m_closedShift.x === 0;
    setVisible(this.m_closedLines, hasClosedLines && isAtEdge);
  }

  ShowItems(items: readonly DrawerItem[], selected: DrawerItem | null, isOpen: boolean): void {
    this.m_selectorPane.ShowItems(items, selected);
    setVisible(this.m_parts, true);
    setVisible(this.m_openLines, isOpen);
    if (this.m_shade) setVisible([this.m_shade], isOpen);
    this._ShowClosedLines(!isOpen);
    // Panes that were added since would cover them.
    for (const line of this.m_openLines) line.BringToFront();
  }

  /** Hides everything but the handle. */
  HideItems(): void {
    this.m_selectorPane.ShowItems([], null);
    setVisible([...this.m_parts, ...this.m_openLines], false);
    this._ShowClosedLines(false);
    this.m_shade?.Hide();
  }

  /** For a drawer that never shows its buttons: the handle of a top drawer then hangs in the middle. */
  ShowHandleAlone(): void {
    this.HideItems();
    if (this.m_edge.name !== 'top') return;
    this.m_handle._UnsetRightDependency();
    this.m_handle.Midpoint().Align(this.m_selectorPane.Midpoint());
  }

  SetHandleVisible(isVisible: boolean): void {
    setVisible([this.m_handle, this.m_handleBackground], isVisible);
  }

  UpdateHandleIcon(isOpen: boolean): void {
    const icon = isOpen ? this.m_settings.handleOpenedImage : this.m_settings.handleClosedImage;
    if (icon === this.m_handle.iconPath) return;
    const size = TabSize.handleIconSize;
    this.m_handle.SetIconPath(icon, ColorScheme.current.DrawerUnselectedIcon, size, size);
    this.m_handle.SetTooltip(drawerStrings.Texts[isOpen ? 'TOOLTIP_CloseDrawer' : 'TOOLTIP_OpenDrawer']);
  }

  private _AddCap(image: string): View {
    const { capWidth, capHeight } = this.m_settings;
    const cap = CreateResourceIconView(image, ColorScheme.current.DrawerSelectorBackground, capWidth, capHeight);
    tie(cap, this.m_edge.outer, this.m_drawer, this.m_edge.inner);
    this.AddView(cap);
    return cap;
  }

  private _AddSelectorBackground(): View {
    const { horizontalCapInset: x, verticalCapInset: y } = this.m_settings;
    const background = new View();
    background.SetBackgroundColor(ColorScheme.current.DrawerSelectorBackground);
    background.LeftTopCorner().Align(this.m_selectorPane.LeftTopCorner(), x, false, y, false);
    background.RightBottomCorner().Align(this.m_selectorPane.RightBottomCorner(), x, false, y, false);
    this.AddView(background);
    return background;
  }

  /** The tab of a bottom drawer starts near the left; the others are centred. */
  private _AddSelectorPane(): void {
    const { name, start, end, inner, outer } = this.m_edge;
    const pane = this.m_selectorPane;
    const overlap = -getCapInset();
    tie(pane, outer, this.m_drawer, inner);
    if (name === 'bottom') {
      const inset = TabSize.edgeInset - (DeviceIsPhone() ? PHONE_EDGE_INSET_OFFSET : 0);
      tie(this.m_startCap, start, this.m_drawer, start, inset);
      tie(pane, start, this.m_startCap, end, overlap);
    } else {
      centreAlong(this.m_edge, pane, this.m_drawer);
      tie(this.m_startCap, end, pane, start, overlap);
    }
    tie(this.m_endCap, start, pane, end, overlap);
    this.AddView(pane);
  }

  private _AddOutline(background: View): View {
    const { start, end, inner } = this.m_edge;
    const line = this._AddLine(this);
    tie(line, start, background);
    tie(line, end, background);
    tie(line, inner, background, inner, -LINE_WIDTH);
    return line;
  }

  /** Adds the lines before and after the tab; their given side lies on the drawer's inner border. */
  private _AddLines(parent: ContainerView, side: Edge['inner'], capInset: number): View[] {
    const { start, end, inner } = this.m_edge;
    const lines = [this._AddLine(parent), this._AddLine(parent)];
    const [before, after] = lines;
    for (const line of lines) tie(line, side, this.m_drawer, inner);
    tie(before, start, this.m_drawer);
    tie(before, end, this.m_startCap, start, capInset);
    tie(after, start, this.m_endCap, end, capInset);
    tie(after, end, this.m_drawer);
    return lines;
  }

  private _AddLine(parent: ContainerView): View {
    const line = new View();
    line.SetBackgroundColor(ColorScheme.current.DrawerHandleEdge);
    line.SetDisablePointerEvents();
    setSizeAcross(this.m_edge, line, LINE_WIDTH);
    parent.AddView(line);
    return line;
  }

  /** Darkens the strip beside the tab, where an open drawer leaves only the edge of other controls in view. */
  private _AddShade(): View {
    const shade = new View();
    shade.Configure({ background: PHONE_SHADE_COLOR, height: TabSize.capLargeSize });
    shade.SetForceEnablePointerEvents();
    shade.AlignLeftToLeft(this.m_drawer);
    shade.AlignRightToRight(this.m_drawer);
    shade.AlignBottomToTop(this.m_drawer);
    shade.Hide();
    this.AddView(shade);
    return shade;
  }

  private _AddHandle(): void {
    const { name, start, end, inner } = this.m_edge;
    const colors = ColorScheme.current;
    const handle = this.m_handle;
    handle.SetPlatformTargetId('Btn_Handle');
    tie(handle, end, this.m_selectorPane, start, name === 'bottom' && !DeviceIsPhone() ? BOTTOM_HANDLE_GAP : 0);
    tie(handle, inner, this.m_selectorPane);
    handle.RegisterPlatformTargetPressGestureListener();
    handle.OnPressGesture = () => this.m_drawer._OnHandlePressed();
    pressByKeyboard(handle, () => {
      this.m_drawer._OnHandlePressed();
      // The tab has moved to another parent.
      handle.SetFocus();
    });
    tintOnHover(handle, colors.DrawerUnselectedIcon);

    this.m_handleBackground.Configure({
      background: colors.DrawerHandleBackground,
      width: HANDLE_SQUARE_SIZE,
      height: HANDLE_SQUARE_SIZE,
      corner: { radius: 3 },
      border: { width: LINE_WIDTH, color: colors.DrawerHandleBackgroundBorder },
    });
    this.m_handleBackground.Midpoint().Align(handle.Midpoint());
    this.AddView(this.m_handleBackground);
    this.AddView(handle);
  }
}

function setVisible(views: readonly View[], isVisible: boolean): void {
  for (const view of views) {
    setShown(view, isVisible);
  }
}

/** Android clips children by default; the other hosts do not. */
export function stopClipping(view: View): void {
  if (uiContext().IsAndroidPlatform()) PlatformViewProxy.SetClipChildren(view, false);
}
