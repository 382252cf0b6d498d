import type { PackedColor } from '../../core/colors';
import { ButtonState, Cursor } from '../../core/enums';
import { fetchTextFor } from '../../core/facade/fetchTextFor';
import { isPressKey } from '../../core/input/isPressKey';
import type { KeyEvent } from '../../core/input/KeyEvent';
import { LOGW, VaAssert } from '../../core/log';
import type { FileInfo } from '../../images/FileView';
import { IconView } from '../../images/IconView';
import { ImageView } from '../../images/ImageView';
import type { Path } from '../../images/paths/Path';
import { TextView } from '../../text/TextView';
import type { ThemeListName } from '../../theming/themes/themeState';
import { ContainerView } from '../../views/ContainerView';
import { layOutSoon } from '../../views/helpers/layOutSoon';
import type { ViewDescription } from '../../views/ViewDescription';

/** Styles a button for a state. Return true to have the default style applied afterwards. */
type ApplyStyleHandler = (this: Button, state: ButtonState) => boolean | undefined;
export type PressedHandler = (button: Button, isTouch: boolean) => void;

type PressDispatcher = (this: Button, button: Button, isTouch: boolean) => void;

const CONTENT_INSET = 8;
const GAP_BETWEEN_CONTENT_AND_LABEL = 4;
const DISABLED_OPACITY = 0.4;

/**
 * The framework's button: a label, an icon or a picture, or a label with either. It restyles itself with each change of
 * its states and reports a press when the pointer, Enter or Space is released on it.
 */
export class Button extends ContainerView {
  static override readonly ThemeList: ThemeListName = 's_buttonThemes';

  /** All state bits that are set; `GetCurrentState` returns the one that is shown. */
  m_state: ButtonState;
  private m_onApplyStyleHandler: ((state: ButtonState) => boolean | undefined) | null;
  m_onPressedHandler: PressedHandler | null;
  private m_onSecondaryPressedHandler: ((button: Button) => void) | null;
  private m_onLongPressedHandler: PressedHandler | null;
  /** Where the pointer went down, in the coordinates of the view context. */
  private m_pointerDownCoords: { x: number; y: number } | null;
  private m_pointerMoveTolerance: number;
  private m_checkPointerMoveTolerance: boolean;
  private m_consumePointerEvents: boolean;
  private m_longPressed: boolean;
  private m_allowReleaseOutsideBounds: boolean;
  m_labelView: TextView | null;
  m_iconView: IconView | null;
  m_imageView: ImageView | null;
  m_useContentViewWidth: boolean;
  m_useContentViewHeight: boolean;

  override _InitFields(): void {
    super._InitFields();
    this.m_state = ButtonState.Normal;
    this.m_onApplyStyleHandler = null;
    this.m_onPressedHandler = null;
    this.m_onSecondaryPressedHandler = null;
    this.m_onLongPressedHandler = null;
    this.m_pointerDownCoords = null;
    this.m_pointerMoveTolerance = 16;
    this.m_checkPointerMoveTolerance = true;
    this.m_consumePointerEvents = true;
    this.m_longPressed = false;
    this.m_allowReleaseOutsideBounds = false;
    this.m_labelView = null;
    this.m_iconView = null;
    this.m_imageView = null;
    this.m_useContentViewWidth = false;
    this.m_useContentViewHeight = false;
  }

  constructor() {
    super();
    this.SetBackgroundColor(0x00000000);
    this.SetCursor(Cursor.Pointer);
    this.UpdateStyle();
    this.SetFocusable(true);
  }

  // Callbacks

  /** Replaces the previous handler. The keys that press a button call it too; a disabled button doesn't. */
  OnPressed(handler?: PressedHandler | null): void {
    this.m_onPressedHandler = handler ?? null;
  }

  /** Replaces the previous handler. It is called for a press with the secondary mouse button on a desktop. */
  OnSecondaryPressed(handler?: ((button: Button) => void) | null): void {
    this.m_onSecondaryPressedHandler = handler ?? null;
  }

  /** Replaces the previous handler. */
  OnLongPressed(handler?: PressedHandler | null): void {
    this.RegisterPlatformTargetLongPressGestureListener();
    this.m_onLongPressedHandler = handler ?? null;
  }

  /** Replaces the previous handler. It styles the button at once, and on each state change. */
  OnApplyStyle(handler?: ApplyStyleHandler | null): void {
    this.m_onApplyStyleHandler = handler?.bind(this) ?? null;
    this.UpdateStyle();
  }

  override OnDestroy(): void {
    super.OnDestroy();
    this.m_onApplyStyleHandler = null;
    this.m_onPressedHandler = null;
    this.m_onSecondaryPressedHandler = null;
  }

  // States

  /** Styles the button for its present state again, after something else that the style reads has changed. */
  UpdateStyle(): void {
    if (!this.__destroyed) this._CallApplyStyleHandler(this.GetCurrentState());
  }

  private _CallApplyStyleHandler(state: ButtonState): void {
    if (!this.m_onApplyStyleHandler || this.m_onApplyStyleHandler(state)) this._OnApplyStyle(state);
  }

  /** Applies the default style. The first call happens during construction. */
  _OnApplyStyle(state: ButtonState): void {
    const isDisabled = state === ButtonState.Disabled;
    this.SetCursor(isDisabled ? Cursor.Default : Cursor.Pointer);
    this.SetOpacity(isDisabled ? DISABLED_OPACITY : 1);
  }

  /** Returns the state that is shown: the first one in the priority list that is set. */
  GetCurrentState(): ButtonState {
    return this._GetButtonStatesPriorityList().find((state) => this._HasState(state)) ?? ButtonState.Normal;
  }

  _GetButtonStatesPriorityList(): ButtonState[] {
    const { Disabled, Pressed, Focused, MouseOver, Active, Normal } = ButtonState;
    return [Disabled, Pressed, Focused, MouseOver, Active, Normal];
  }

  override SetEnabled(enabled: boolean): void {
    if (enabled) this._RemoveState(ButtonState.Disabled);
    else this._AddState(ButtonState.Disabled);
  }

  override IsEnabled(): boolean {
    return !this._HasState(ButtonState.Disabled);
  }

  /** Marks the button as the chosen one. It can still be pressed. */
  SetActive(active: boolean): void {
    if (active) this._AddState(ButtonState.Active);
    else this._RemoveState(ButtonState.Active);
  }

  IsActive(): boolean {
    return this._HasState(ButtonState.Active);
  }

  IsPressed(): boolean {
    return this._HasState(ButtonState.Pressed);
  }

  /** Whether all bits of a state are set; true for `Normal`, which has none. */
  _HasState(state: ButtonState): boolean {
    return (this.m_state & state) === state;
  }

  _AddState(state: ButtonState, dontUpdate = false): void {
    if (this.m_state & state) return;
    this.m_state |= state;
    if (!dontUpdate) this.UpdateStyle();
  }

  _RemoveState(state: ButtonState, dontUpdate = false): void {
    if (!(this.m_state & state)) return;
    this.m_state &= ~state;
    if (!dontUpdate) this.UpdateStyle();
  }

  /** @deprecated Use `SetActive` and `SetEnabled`. */
  SetState(state: ButtonState, dontUpdate = false): void {
    warnOfDeprecated('SetState');
    this.m_state = state;
    if (!dontUpdate) this.UpdateStyle();
  }

  /** @deprecated Use `SetActive` and `SetEnabled`. */
  public AddState(state: ButtonState, dontUpdate = false): void {
    warnOfDeprecated('AddState');
    this._AddState(state, dontUpdate);
  }

  /** @deprecated Use `SetActive` and `SetEnabled`. */
  public RemoveState(state: ButtonState, dontUpdate = false): void {
    warnOfDeprecated('RemoveState');
    this._RemoveState(state, dontUpdate);
  }

  /** @deprecated Use `SetActive` and `SetEnabled`. */
  public ToggleState(state: ButtonState, dontUpdate = false): void {
    warnOfDeprecated('ToggleState');
    if (this._HasState(state)) this._RemoveState(state, dontUpdate);
    else this._AddState(state, dontUpdate);
  }

  // Pointer and keys

  /** Whether the button consumes pointer events, as it does by default. */
  SetConsumePointerEvents(consume: boolean): void {
    this.m_consumePointerEvents = consume;
  }

  /** Whether a press is ignored when the pointer moved too far between down and up. */
  SetCheckPointerMoveTolerance(check: boolean): void {
    this.m_checkPointerMoveTolerance = check;
  }

  /** Whether a press also counts if the pointer is released beside the button, within the tolerance for moves. */
  SetAllowPressReleaseOutsideBounds(allow: boolean): void {
    this.m_allowReleaseOutsideBounds = allow;
  }

  override OnPointerDown(x: number, y: number, _pointerId: number, _isTouch: boolean): boolean {
    return this._HandlePointerDown(x, y);
  }

  override OnPointerUp(x: number, y: number, _pointerId: number, isTouch: boolean): boolean {
    return this._HandlePointerUp(x, y, isTouch, this._OnPressed);
  }

  override OnSecondaryMouseButtonDownWpf(x: number, y: number): boolean {
    return this._HandlePointerDown(x, y);
  }

  override OnSecondaryMouseButtonUpWpf(x: number, y: number): boolean {
    return this._HandlePointerUp(x, y, false, this._OnSecondaryPressed);
  }

  protected _HandlePointerDown(x: number, y: number): boolean {
    this.m_longPressed = false;
    this.m_pointerDownCoords = { x: x + this.GetXPosition(), y: y + this.GetYPosition() };
    this._AddState(ButtonState.Pressed);
    return this.m_consumePointerEvents;
  }

  protected _HandlePointerUp(x: number, y: number, isTouch: boolean, dispatchPress: PressDispatcher): boolean {
    this._RemoveState(ButtonState.Pressed);
    if (this._IsPress(x, y)) dispatchPress.call(this, this, isTouch);
    this.m_pointerDownCoords = null;
    return this.m_consumePointerEvents;
  }

  /** Whether releasing the pointer at this point of the button completes a press. */
  private _IsPress(x: number, y: number): boolean {
    if (this.m_longPressed || !this.IsEnabled() || !this.m_pointerDownCoords) return false;
    if (!this.m_allowReleaseOutsideBounds && !this._IsWithinBounds(x, y)) return false;
    if (!this.m_checkPointerMoveTolerance) return true;
    const dx = x + this.GetXPosition() - this.m_pointerDownCoords.x;
    const dy = y + this.GetYPosition() - this.m_pointerDownCoords.y;
    return Math.hypot(dx, dy) < this.m_pointerMoveTolerance;
  }

  _IsWithinBounds(x: number, y: number): boolean {
    return x >= 0 && y >= 0 && x <= this.GetWidth() && y <= this.GetHeight();
  }

  override OnPointerCancel(..._event: unknown[]): boolean {
    this._RemoveState(ButtonState.Pressed);
    this.m_pointerDownCoords = null;
    return this.m_consumePointerEvents;
  }

  override OnPointerEnter(..._event: unknown[]): boolean {
    this._AddState(ButtonState.MouseOver);
    return this.m_consumePointerEvents;
  }

  /** Leaving the button cancels the press, even if the pointer comes back. */
  override OnPointerLeave(..._event: unknown[]): boolean {
    this._RemoveState(ButtonState.MouseOver);
    this.m_pointerDownCoords = null;
    return this.m_consumePointerEvents;
  }

  /** The release after a long press does not count as a press. */
  override OnLongPressGesture(): boolean {
    this.m_longPressed = true;
    if (this.IsEnabled()) this._OnLongPressed(this, this.WasLastPointerDownFromTouch());
    return false;
  }

  override OnKeyDown(event: KeyEvent): boolean {
    if (!isPressKey(event)) return super.OnKeyDown(event);
    this._AddState(ButtonState.Pressed);
    return true;
  }

  override OnKeyUp(event: KeyEvent): boolean {
    if (!isPressKey(event) || !this.IsPressed()) return super.OnKeyUp(event);
    this._RemoveState(ButtonState.Pressed);
    this._OnPressed(this, false);
    return true;
  }

  override OnFocusChanged(focused: boolean): boolean {
    if (focused) {
      this._AddState(ButtonState.Focused);
      return true;
    }
    this._RemoveState(ButtonState.Focused);
    if (!this._IsPointerDown()) this._RemoveState(ButtonState.Pressed);
    return true;
  }

  _OnPressed(button: Button, isTouch: boolean): void {
    if (this.GetCurrentState() !== ButtonState.Disabled) this.m_onPressedHandler?.(button, isTouch);
  }

  protected _OnSecondaryPressed(button: Button, _isTouch: boolean): void {
    this.m_onSecondaryPressedHandler?.(button);
  }

  protected _OnLongPressed(button: Button, isTouch: boolean): void {
    this.m_onLongPressedHandler?.(button, isTouch);
  }

  // Label, icon and picture

  SetLabel(text?: string | null): void {
    if (!this.m_labelView) this._CreateLabel();
    this.m_labelView?.SetText(text ?? '');
    if (this.m_useContentViewWidth || this.m_useContentViewHeight) this.m_labelView?.RequestSystemViewLayout();
  }

  _CreateLabel(): void {
    const label = new TextView();
    this.m_labelView = label;
    label.SetIsMultiline(false);
    label.SetDisablePointerEvents();
    this._Align();
    label.OnLayoutChanged = (left, top, width, height) => this._OnContentViewLayoutChanged(left, top, width, height);
    label.RequestLayoutChangedCallback();
    if (this.m_useContentViewWidth) label.GetWidthFromPlatformTarget();
    if (this.m_useContentViewHeight) label.GetHeightFromPlatformTarget();
    this.AddView(label);
  }

  /** Takes the label from the host's string table, then calls back. */
  SetLocalizedLabel(stringId: string, nameSpace: string, callback?: (() => void) | null): void {
    fetchTextFor(this, nameSpace, stringId, (text) => {
      this.SetLabel(text);
      callback?.();
    });
  }

  /** Null until a label is set. */
  GetLabelView(): TextView | null {
    return this.m_labelView;
  }

  /** Sets or clears the icon, replacing any picture. The height defaults to the width. */
  SetIcon(path: Path | string | null, color?: PackedColor, width?: number, height = width): void {
    this.m_imageView = this._RemoveContent(this.m_imageView);
    if (typeof path === 'string') this._SetIconFromText(path, color, width, height);
    else this._SetIconFromPath(path, color, width, height);
    this.m_iconView?.SetDisablePointerEvents();
  }

  private _SetIconFromPath(path: Path | null, color?: PackedColor, width?: number, height?: number): void {
    const isNew = !this.m_iconView;
    const icon = this.m_iconView ?? new IconView();
    // Store the icon before loading it: the host may report the load synchronously.
    this.m_iconView = icon;
    if (isNew) icon.OnPathSetSuccess = (fileInfo) => this._OnContentViewPathSetSuccess(fileInfo);
    icon.SetIconColor(color);
    icon.SetPath(path);
    if (width) icon.SetDimensions(width, height ?? width);
    if (isNew) this._AddContent(icon);
  }

  private _SetIconFromText(path: string, color?: PackedColor, width?: number, height?: number): void {
    VaAssert(false, "PathObject instead of 'string' should be passed to Button.SetIcon.");
    if (this.m_iconView) {
      this.m_iconView.SetIcon(path, color, width, height);
      return;
    }
    this.m_iconView = new IconView(path, color, width, height);
    this._AddContent(this.m_iconView);
  }

  private _AddContent(content: IconView | ImageView): void {
    this._Align();
    this.AddView(content);
  }

  /** Null unless an icon was set last. */
  GetIconView(): IconView | null {
    return this.m_iconView;
  }

  /** Shows a picture, replacing any icon. Only the first call sets the size; later pictures keep it. */
  SetImage(path: Path | string, width?: number, height = width): void {
    this.m_iconView = this._RemoveContent(this.m_iconView);
    const isNew = !this.m_imageView;
    const image = this.m_imageView ?? new ImageView();
    this.m_imageView = image;
    if (isNew) image.OnPathSetSuccess = (fileInfo) => this._OnContentViewPathSetSuccess(fileInfo);
    if (typeof path === 'string') {
      VaAssert(false, "PathObject instead of 'string' should be passed to Button.SetImage.");
      image.SetImagePathAbsolute(path);
    } else {
      image.SetPath(path);
    }
    if (isNew) {
      if (width) image.SetWidth(width);
      if (height) image.SetHeight(height);
      this._AddContent(image);
    }
    image.SetDisablePointerEvents();
  }

  /** Null unless a picture was set last. */
  GetImageView(): ImageView | null {
    return this.m_imageView;
  }

  private _RemoveContent(content: IconView | ImageView | null): null {
    if (content) this.RemoveView(content);
    return null;
  }

  // Layout

  /** Places label, icon and picture. It runs before each of them is added, not when they change. */
  _Align(): void {
    const content = this.m_iconView ?? this.m_imageView;
    const label = this.m_labelView;
    if (content && label) this._AlignContentAndLabel(content, label);
    else if (content) content.Midpoint().Align(this.Midpoint());
    else if (label) this._AlignLabel(label);
  }

  /** Puts the icon or picture at the left; the label fills the rest. */
  _AlignContentAndLabel(content: IconView | ImageView, label: TextView): void {
    content.SetLeftOffset(0, false);
    content.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), CONTENT_INSET);
    // A label that was centred while it was the only content still has those offsets.
    label.SetLeftOffset(0, false);
    label.SetTopOffset(0, false);
    label.AlignLeftToRight(content, GAP_BETWEEN_CONTENT_AND_LABEL);
    label.AlignTopToTop(this);
    label.AlignRightToRight(this);
    label.AlignBottomToBottom(this);
  }

  _AlignLabel(label: TextView): void {
    if (this.m_useContentViewWidth) label.GetWidthFromPlatformTarget();
    if (this.m_useContentViewHeight) label.GetHeightFromPlatformTarget();
  }

  /** The button takes its width from its label, icon or picture. */
  override GetWidthFromPlatformTarget(): void {
    this.m_labelView?.GetWidthFromPlatformTarget();
    this.m_useContentViewWidth = true;
  }

  override UnsetGetWidthFromPlatformTarget(): void {
    this.m_labelView?.UnsetGetWidthFromPlatformTarget();
    this.m_useContentViewWidth = false;
  }

  override GetHeightFromPlatformTarget(): void {
    this.m_labelView?.GetHeightFromPlatformTarget();
    this.m_useContentViewHeight = true;
  }

  public GetUseContentViewWidth(): boolean {
    return this.m_useContentViewWidth;
  }

  public GetUseContentViewHeight(): boolean {
    return this.m_useContentViewHeight;
  }

  /**
   * Sizes the button to the measured label plus any icon or picture beside it. The host lays the button out again after
   * this report, not during it.
   */
  protected _OnContentViewLayoutChanged(left: number, _top: number, labelWidth: number, labelHeight: number): void {
    const content = this.m_iconView ?? this.m_imageView;
    const width = content ? left - this.GetLeftPosition() + labelWidth : labelWidth;
    const height = content ? Math.max(labelHeight, content.GetHeight()) : labelHeight;
    const adoptsWidth = this.m_useContentViewWidth && width !== this.m_width;
    const adoptsHeight = this.m_useContentViewHeight && height !== this.m_height;
    if (adoptsWidth) this.SetWidth(width);
    if (adoptsHeight) this.SetHeight(height);
    if (content && this.m_useContentViewHeight) this._CentreLabel((height - labelHeight) / 2);
    if (adoptsWidth || adoptsHeight) layOutSoon(this);
  }

  /** A label as tall as its text is top-aligned; the inset centres it vertically beside a taller icon. */
  private _CentreLabel(topInset: number): void {
    if (this.m_labelView?.GetTopInset() !== topInset) this.m_labelView?.SetTopInset(topInset);
  }

  /** Gives the icon or picture its natural size, and the button with it, unless a label needs room too. */
  protected _OnContentViewPathSetSuccess({ width, height }: FileInfo): void {
    if (!this.m_useContentViewWidth && !this.m_useContentViewHeight) return;
    const content = this.m_iconView ?? this.m_imageView;
    const label = this.m_labelView;
    if (this.m_useContentViewWidth && width !== undefined && width !== this.m_width) {
      content?.SetWidth(width);
      if (!label) this.SetWidth(width);
    }
    if (this.m_useContentViewHeight && height !== undefined && height !== this.m_height) {
      content?.SetHeight(height);
      if (!label) this.SetHeight(height);
    }
    if (!label) return;
    this._OnContentViewLayoutChanged(
      label.GetLeftPosition(),
      label.GetTopPosition(),
      label.GetWidth(),
      label.GetHeight(),
    );
  }

  // Tooltip

  /** A blank text removes the tooltip; null or undefined changes nothing. */
  override SetTooltip(text?: string | null): void {
    if (text != null) super.SetTooltip(text);
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'button', isCurrent: this.IsActive() };
  }
}

function warnOfDeprecated(operation: string): void {
  LOGW(`Button.${operation} is now deprecated. Consider using SetActive and SetEnabled.`);
}
