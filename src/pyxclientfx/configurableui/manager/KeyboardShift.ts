import { defaultContainer } from '../../core/contexts/defaultContainer';
import { shared, uiContext } from '../../core/shared';
import { View } from '../../views/View';

/** The room kept free between the focused view and the keyboard. */
const GAP = 10;
/** How long a UI that has shrunk takes to lay itself out again and to scroll the focused view into sight. */
const LAYOUT_TIME_MS = 100;

/** Moves the whole UI up while the soft keyboard would cover the view that has the focus. */
export class KeyboardShift {
  private m_androidHeightChange = 0;
  private m_iosKeyboardHeight = 0;
  private m_offset = 0;

  SetupVirtualKeyboardListeners(): void {
    this.m_offset = 0;
    const context = uiContext();
    if (context.IsIosPlatform()) this._FollowIosKeyboard();
    else if (context.IsAndroidPlatform()) this._FollowAndroidScreen();
  }

  private _FollowIosKeyboard(): void {
    const context = uiContext();
    context.RegisterShowKeyboardIosMessageListener((_width: number, height: number) => this._SetIosKeyboard(height));
    context.RegisterHideKeyboardIosMessageListener(() => this._SetIosKeyboard(0));
  }

  private _SetIosKeyboard(height: number): void {
    this.m_iosKeyboardHeight = height;
    this._UpdateLater();
  }

  /** A keyboard takes room from the UI, but leaves the screen as it is. Otherwise the window has been resized. */
  private _FollowAndroidScreen(): void {
    const context = uiContext();
    let screenHeight = context.GetDeviceScreenHeight();
    context.OnAvailableScreenSizeChangeAndroid = (widthChange, heightChange) => {
      const formerHeight = screenHeight;
      screenHeight = context.GetDeviceScreenHeight();
      const isKeyboard = widthChange === 0 && screenHeight - formerHeight !== heightChange;
      this.m_androidHeightChange = isKeyboard ? heightChange : 0;
      this._UpdateLater();
    };
  }

  private _UpdateLater(): void {
    shared.s_context?.RequestDelayedCallback(() => this.OnKeyboardChanged(), 0);
  }

  OnKeyboardChanged(): void {
    const keyboardHeight = this._TakeKeyboardHeight();
    if (keyboardHeight > 0) this._Uncover(uiContext().GetDeviceScreenHeight() - keyboardHeight);
    else if (this.m_offset !== 0) this._Shift(0);
  }

  /** A reported change of the screen is used once. */
  private _TakeKeyboardHeight(): number {
    if (this.m_iosKeyboardHeight > 0) return this.m_iosKeyboardHeight;
    const height = Math.max(0, -this.m_androidHeightChange);
    this.m_androidHeightChange = 0;
    return height;
  }

  private _Uncover(available: number): void {
    const rootHeight = () => defaultContainer()?.GetHeight() ?? 0;
    // Some hosts shrink the UI to the room above the keyboard. Only what is still covered after that needs a shift.
    const hasShrunk = rootHeight() > 0 && rootHeight() <= available;
    if (hasShrunk) uiContext().RequestDelayedCallback(() => this._ShiftTo(rootHeight()), LAYOUT_TIME_MS);
    else this._ShiftTo(available);
  }

  private _ShiftTo(available: number): void {
    const focused = View.GetFocusedView();
    const bottom = focused ? this._GetBottomOnScreen(focused) : 0;
    if (bottom > available) this._Shift(available - bottom - GAP);
  }

  /** Returns the view's bottom edge without the current shift, which moves the root as well. */
  private _GetBottomOnScreen(view: View): number {
    const rootTop = defaultContainer()?.GetTopPositionRelativeToScreen() ?? 0;
    return view.GetTopPositionRelativeToScreen() - rootTop + view.GetHeight();
  }

  private _Shift(offset: number): void {
    this.m_offset = offset;
    defaultContainer()?.SetYTranslation(offset);
  }
}
