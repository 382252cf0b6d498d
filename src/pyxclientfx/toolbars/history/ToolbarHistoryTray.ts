import { areaOf, screenRoom, wantsToShow } from '../../configurableui/room/ScreenRoom';
import { Button } from '../../controls/buttons/Button';
import type { ViewContext } from '../../core/contexts/ViewContext';
import { ButtonState, Corners } from '../../core/enums';
import type { PointerArguments } from '../../core/input/listenerCodes';
import type { Release } from '../../core/lifetime/Lifetime';
import { shared } from '../../core/shared';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformColors } from '../../theming/PlatformColors';
import { ContainerView } from '../../views/ContainerView';
import { View } from '../../views/View';
import { PressLatch } from '../PressLatch';
import { screenOf } from '../screen';
import { TrayCallout } from './TrayCallout';
import { TrayDragGesture } from './TrayDragGesture';

const HOLD_TO_EXPAND_DELAY = 500;
const NO_BUTTON = -1;

/**
 * The buttons of a group's most recently started items, beside the group's button. Collapsed, it shows the newest one.
 * Holding that button or dragging from it expands the tray, and a release starts the item under the pointer.
 */
export class ToolbarHistoryTray extends ContainerView {
  m_isExpanded = false;
  /** The expanded length, including the part that lies under the group button. */
  private m_length = 0;
  m_isPointerDown = false;
  /** Whether a press may expand the tray. */
  private m_expandReady = false;
  /** A touch belongs to the view on which it began, so this view takes it and hands it from button to button. */
  m_touchOverlay: View | null = null;
  m_calloutView: TrayCallout | null = null;
  private m_currentButtonIndex = NO_BUTTON;
  private m_hoveredButton: Button | null = null;
  private m_cancelExpand: Release | null = null;
  private readonly m_overlayPress = new PressLatch();
  private readonly m_dragGesture: TrayDragGesture;

  constructor(
    readonly m_historyButtons: readonly View[],
    private readonly m_isHorizontal = true,
    private readonly m_toRightOrDown = true,
  ) {
    super();
    const { ButtonSize, CornerRadius } = LayoutScheme.Current.Toolbar;
    this.m_dragGesture = new TrayDragGesture({ isHorizontal: m_isHorizontal, toRightOrDown: m_toRightOrDown });
    this.SetBackgroundColor(PlatformColors.Background._5);
    this.SetDimensions(ButtonSize, ButtonSize);
    this.SetCornerRadius(CornerRadius, this._GetFarCorners());
    this.LayoutItems();
    this.SetClipToBounds();
    this._ShareScreen();
    if (shared.s_context?.IsWpfPlatform()) return;
    this.m_touchOverlay = this.Lifetime.Own(this._CreateTouchOverlay());
    this.m_calloutView = this.Lifetime.Own(new TrayCallout());
    this.m_calloutView.SetPlatformTargetId(`${this.GetPlatformTargetId()}_CalloutView`);
  }

  /** Collapsed, the tray leaves other controls free. The user expands it over them only for a moment. */
  private _ShareScreen(): void {
    const [newest] = this.m_historyButtons;
    screenRoom.Join(this, {
      role: 'tools',
      GetClaims: () => (wantsToShow(this) ? [{ places: [areaOf(newest)], hides: true }] : []),
    });
    this.RequestLayoutChangedCallback();
  }

  override OnLayoutChanged(): void {
    screenRoom.Rearrange();
  }

  override OnSetParent(): void {
    for (const view of [this.m_touchOverlay, this.m_calloutView]) {
      if (!view) continue;
      screenOf(this)?.AddView(view);
      view.BringToFront();
    }
    // The overlay of a hidden toolbar would take presses that are meant for whatever shows there.
    if (!this.IsVisible()) this.m_touchOverlay?.Hide();
  }

  /** A frontstage that is covered lends its controls to another screen. Left there, the overlay would cover the menu. */
  override _SetViewContext(context: ViewContext | null): void {
    super._SetViewContext(context);
    const screen = screenOf(this);
    for (const view of [this.m_touchOverlay, this.m_calloutView]) {
      if (screen && view?.GetParent() && view.GetParent() !== screen) view.ChangeParent(screen);
    }
  }

  override _OnHide(): void {
    super._OnHide();
    this.m_touchOverlay?.Hide();
  }

  override _OnShow(): void {
    super._OnShow();
    this.m_touchOverlay?.Show();
  }

  private LayoutItems(): void {
    const { CornerRadius } = LayoutScheme.Current.Toolbar;
    const buttons = this.m_historyButtons;
    this.m_length = CornerRadius;
    for (const [index, button] of buttons.entries()) {
      this._PlaceButton(button, buttons[index - 1]);
      const isEnd = index === 0 || index === buttons.length - 1;
      button.SetCornerRadius(CornerRadius, isEnd ? this._GetFarCorners() : Corners.None);
      this._ListenToButton(button);
      if (index > 0) this._ExpandWhileFocused(button);
      this.AddView(button);
      this.m_length += this._LengthOf(button);
    }
    this.m_expandReady = buttons.length > 1;
    this._SetExpanded(false);
  }

  Expand(): void {
    if (this.m_isExpanded) return;
    this._SetExpanded(true);
    this.m_expandReady = false;
  }

  Collapse(): void {
    if (this.m_isExpanded) this._SetExpanded(false);
    this.m_expandReady = true;
    this.m_dragGesture.Reset();
  }

  // Pointers on the tray

  override OnPointerLeave(): boolean {
    if (!this.m_isPointerDown && this.m_isExpanded) this.Collapse();
    return true;
  }

  override OnPointerUp(): boolean {
    this._EndPress();
    this.Collapse();
    return true;
  }

  // Pointers on a button

  private OnButtonPointerDown(button: View, x: number, y: number): boolean {
    this._MatchFirstButton(button);
    if (button === this.m_historyButtons[0] && this.m_expandReady) this.m_dragGesture.Begin(x, y);
    this.m_isPointerDown = true;
    if (!this.m_isExpanded && this.m_expandReady) {
      this.m_cancelExpand?.();
      this.m_cancelExpand = this.Lifetime.Delay(HOLD_TO_EXPAND_DELAY, () => this.Expand());
    }
    if (button.IsEnabled()) this.m_calloutView?.ShowAbove(button);
    return true;
  }

  /** The tray outlives the release when the item fails to start, so the press has to end here. */
  private OnButtonPointerUp(button: View): boolean {
    this._MatchFirstButton(button);
    this._EndPress();
    return true;
  }

  /** A held mouse presses each button that it enters. */
  private OnButtonPointerEnter(button: View, ...event: PointerArguments): boolean {
    if (this.m_isPointerDown) button._OnPointerDown(...event);
    return true;
  }

  protected OnButtonPointerLeave(_button: View): boolean {
    return true;
  }

  private OnButtonPointerMove(button: View, x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    if (!this.m_isPointerDown) return true;
    if (this.m_expandReady && this.m_dragGesture.IsReady) {
      if (this.m_dragGesture.Follow(x, y)) this.Expand();
    } else if (!this.IsWithinBounds(x, y, button)) {
      this.m_calloutView?.Withdraw();
      button._OnPointerCancel(x, y, pointerId, false, isTouch);
    }
    return true;
  }

  private OnButtonPointerCancel(button: View): boolean {
    this.m_expandReady = false;
    this.m_currentButtonIndex = NO_BUTTON;
    this._MatchFirstButton(button);
    this.m_cancelExpand?.();
    return false;
  }

  // Pointers on the touch overlay

  private OnOverlayPointerDown(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    this._Hover(null);
    if (this.m_overlayPress.AcceptDown()) this._PressButtonAt(x, y, pointerId, isTouch);
    return true;
  }

  private OnOverlayPointerMove(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    if (!this.m_isPointerDown) {
      if (!isTouch) this._Hover(this.m_historyButtons[this.GetOverlayButtonIndex(x, y)]);
      return true;
    }
    const button = this._GetCurrentButton();
    if (button) button._OnPointerMove(...this._ToButton(button, x, y), pointerId, false, isTouch);
    else if (this.IsWithinBounds(x, y, this.m_touchOverlay!)) this._PressButtonAt(x, y, pointerId, isTouch);
    return true;
  }

  private OnOverlayPointerUp(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    if (!this.m_overlayPress.AcceptUp()) return true;
    const button = this._GetCurrentButton();
    if (!button) return this.OnPointerUp();
    const { ButtonSize } = LayoutScheme.Current.Toolbar;
    if (this.m_isHorizontal) button._OnPointerUp(x % ButtonSize, y, pointerId, false, isTouch);
    else button._OnPointerUp(x, y % ButtonSize, pointerId, false, isTouch);
    return true;
  }

  private _OnOverlayPointerCancel(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    this.m_overlayPress.Reset();
    this._GetCurrentButton()?._OnPointerCancel(x, y, pointerId, false, isTouch);
    return this.OnPointerUp();
  }

  private IsWithinBounds(x: number, y: number, view: View): boolean {
    return x >= 0 && y >= 0 && x <= view.GetWidth() && y <= view.GetHeight();
  }

  /** The button at a point of the overlay, counted from the group button. The far edge belongs to the last one shown. */
  GetOverlayButtonIndex(x: number, y: number): number {
    const position = this.m_isHorizontal ? x : y;
    const distance = this.m_toRightOrDown ? position : this._LengthOf(this.m_touchOverlay!) - position;
    const lastShown = this.m_isExpanded ? this.m_historyButtons.length - 1 : 0;
    return Math.max(0, Math.min(lastShown, Math.floor(distance / LayoutScheme.Current.Toolbar.ButtonSize)));
  }

  private _GetCurrentButton(): View | undefined {
    return this.m_historyButtons[this.m_currentButtonIndex];
  }

  private _PressButtonAt(x: number, y: number, pointerId: number, isTouch: boolean): void {
    this.m_currentButtonIndex = this.GetOverlayButtonIndex(x, y);
    const button = this.m_historyButtons[this.m_currentButtonIndex];
    button._OnPointerDown(...this._ToButton(button, x, y), pointerId, false, isTouch);
  }

  /** Converts a point of the overlay to the coordinates of a button. */
  private _ToButton(button: View, x: number, y: number): [x: number, y: number] {
    const overlay = this.m_touchOverlay!;
    return [
      x + overlay.GetLeftPosition() - button.GetLeftPosition(),
      y + overlay.GetTopPosition() - button.GetTopPosition(),
    ];
  }

  /** The overlay hides the mouse from the buttons, so it passes on the hover look and shows their tooltips. */
  private _Hover(view: View | null): void {
    const button = view instanceof Button ? view : null;
    if (button === this.m_hoveredButton) return;
    this.m_hoveredButton?._RemoveState(ButtonState.MouseOver);
    button?._AddState(ButtonState.MouseOver);
    this.m_hoveredButton = button;
    this.m_touchOverlay?.SetTooltip(button?.m_tooltip ?? '');
  }

  private _EndPress(): void {
    this.m_isPointerDown = false;
    this.m_calloutView?.Withdraw();
  }

  /** The part of the tray that shows at the group button's corners takes the colour of the button next to it. */
  private _MatchFirstButton(button: View): void {
    if (button === this.m_historyButtons[0]) this.SetBackgroundColor(button.GetBackgroundColor());
  }

  // Construction and geometry

  /** The buttons are the tray's children, so the listeners are dropped when the tray destroys them. */
  private _ListenToButton(button: View): void {
    if (button instanceof Button) button.SetCheckPointerMoveTolerance(false);
    button.RegisterPointerDownMessageListener((_view, x, y) => this.OnButtonPointerDown(button, x, y));
    button.RegisterPointerUpMessageListener(() => this.OnButtonPointerUp(button));
    button.RegisterPointerEnterMessageListener((...event: PointerArguments) =>
      this.OnButtonPointerEnter(button, ...event),
    );
    button.RegisterPointerLeaveMessageListener(() => this.OnButtonPointerLeave(button));
    button.RegisterPointerCancelMessageListener(() => this.OnButtonPointerCancel(button));
    button.OnPointerMove = (...event) => this.OnButtonPointerMove(button, ...event);
  }

  /** Keyboard users would otherwise focus a button that the collapsed tray cuts off. */
  private _ExpandWhileFocused(button: View): void {
    const restyle = button.OnFocusChanged.bind(button);
    button.OnFocusChanged = (isFocused) => {
      if (isFocused) this.Expand();
      else if (!this.m_isPointerDown) this.Collapse();
      return restyle(isFocused);
    };
  }

  private _CreateTouchOverlay(): View {
    const overlay = new View();
    const [first] = this.m_historyButtons;
    const [leftTop, rightBottom] = this.m_toRightOrDown ? [first, this] : [this, first];
    overlay.SetPlatformTargetId(`${this.GetPlatformTargetId()}_TouchOverlay`);
    overlay.LeftTopCorner().Align(leftTop.LeftTopCorner());
    overlay.RightBottomCorner().Align(rightBottom.RightBottomCorner());
    overlay.SetCornerRadius(this.GetCornerRadius(), this.GetCornerRadiusMask());
    overlay.SetForceEnablePointerEvents();
    overlay.OnPointerDown = (...event) => this.OnOverlayPointerDown(...event);
    overlay.OnPointerMove = (...event) => this.OnOverlayPointerMove(...event);
    overlay.OnPointerUp = (...event) => this.OnOverlayPointerUp(...event);
    overlay.OnPointerCancel = (...event) => this._OnOverlayPointerCancel(...event);
    // A mouse only ever hovers over the overlay, never over the tray beneath it.
    overlay.OnPointerLeave = () => {
      this._Hover(null);
      return this.OnPointerLeave();
    };
    return overlay;
  }

  /** The first button starts where the tray comes out from under the group button. */
  private _PlaceButton(button: View, previous?: View): void {
    const inset = previous ? 0 : LayoutScheme.Current.Toolbar.CornerRadius;
    if (this.m_isHorizontal && this.m_toRightOrDown) {
      button.LeftEdgeMidpoint().Align(previous?.RightEdgeMidpoint() ?? this.LeftEdgeMidpoint(), inset);
    } else if (this.m_isHorizontal) {
      button.RightEdgeMidpoint().Align(previous?.LeftEdgeMidpoint() ?? this.RightEdgeMidpoint(), inset);
    } else if (this.m_toRightOrDown) {
      button.TopEdgeMidpoint().Align(previous?.BottomEdgeMidpoint() ?? this.TopEdgeMidpoint(), 0, false, inset);
    } else {
      button.BottomEdgeMidpoint().Align(previous?.TopEdgeMidpoint() ?? this.BottomEdgeMidpoint(), 0, false, inset);
    }
  }

  private _SetExpanded(isExpanded: boolean): void {
    const { CornerRadius } = LayoutScheme.Current.Toolbar;
    const [first, second] = this.m_historyButtons;
    this.m_isExpanded = isExpanded;
    if (second) first.SetCornerRadius(CornerRadius, isExpanded ? Corners.None : this._GetFarCorners());
    const length = isExpanded ? this.m_length : this._LengthOf(first) + CornerRadius;
    if (this.m_isHorizontal) this.SetWidth(length);
    else this.SetHeight(length);
  }

  private _LengthOf(view: View): number {
    return this.m_isHorizontal ? view.GetWidth() : view.GetHeight();
  }

  /** The corners that face away from the group button. */
  private _GetFarCorners(): Corners {
    if (this.m_isHorizontal) return this.m_toRightOrDown ? Corners.Right : Corners.Left;
    return this.m_toRightOrDown ? Corners.Bottom : Corners.Top;
  }
}
