import type { UiContext } from '../../pyxclientfx/core/contexts/UiContext';
import { freeEdges } from '../../pyxclientfx/views/helpers/edges';
import type { View } from '../../pyxclientfx/views/View';
import { LayoutScheme } from '../core/LayoutScheme';
import { uiContext } from '../core/uiContext';
import { DeviceIsPhone, GetDeviceScreenHeight, GetDeviceScreenWidth } from '../helpers/device';

/** Fits the project chooser into the part of its container that the keyboard leaves free. */
export class DialogSizer {
  /** The last change of the available height that the Android host reported; 0 once it has been applied. */
  private heightChangeAndroid = 0;
  keyboardHeightIos = 0;
  private readonly maxDialogHeightLandscape = LayoutScheme.current.Dialog.MaxDialogHeightLandscape;
  private readonly maxDialogHeightPortrait = LayoutScheme.current.Dialog.MaxDialogHeightPortrait;

  constructor(
    private readonly m_dialog: View,
    private readonly m_container: View,
  ) {}

  /** Calls back when the keyboard changes the room, for as long as the dialog exists. */
  WatchKeyboard(onChange: () => void, onHidden: () => void): void {
    const context = uiContext();
    const lifetime = this.m_dialog.Lifetime;
    this._WatchAndroidScreen(context, onChange);
    if (!context.IsIosPlatform()) return;
    lifetime.Listen(context, 'EKS', (_width, height) => {
      this.keyboardHeightIos = height;
      onChange();
    });
    lifetime.Listen(context, 'EKH', () => {
      this.keyboardHeightIos = 0;
      onChange();
      onHidden();
    });
  }

  GetMaxHeight(): number {
    return GetDeviceScreenWidth() > GetDeviceScreenHeight()
      ? this.maxDialogHeightLandscape
      : this.maxDialogHeightPortrait;
  }

  /** On a phone the dialog reaches the top of the screen, so its toolbar also covers the status bar of iOS. */
  GetToolbarHeight(): number {
    const covered = DeviceIsPhone() ? uiContext().GetApplicationStatusBarHeightIos() : 0;
    return LayoutScheme.current.ToolbarSize + covered;
  }

  /** Sizes the dialog and centres it, also after the user has dragged it aside. */
  Fit(): void {
    const { Width, PaddingSmall } = LayoutScheme.current.Dialog;
    const containerWidth = this.m_container.GetWidth();
    const width = DeviceIsPhone() ? containerWidth : Math.min(Width, containerWidth || Width);
    const topInset = DeviceIsPhone() ? 0 : PaddingSmall;
    const room = this.m_container.GetHeight() - this.keyboardHeightIos + this.heightChangeAndroid / 2;
    this.heightChangeAndroid = 0;
    const maxHeight = this.GetMaxHeight();
    const isTight = room < maxHeight;
    freeEdges(this.m_dialog);
    this.m_dialog.HorizontalAxisCenterline().Align(this.m_container.HorizontalAxisCenterline());
    this.m_dialog.AlignTopToTop(this.m_container, isTight ? topInset : (room - maxHeight) / 2);
    this.m_dialog.SetDimensions(width, isTight ? Math.max(0, room - topInset) : maxHeight);
  }

  /** The hook is a single slot. The earlier handler returns to it, unless someone else has taken it since. */
  private _WatchAndroidScreen(context: UiContext, onChange: () => void): void {
    const previous = context.OnAvailableScreenSizeChangeAndroid;
    const handler = this.m_dialog.Lifetime.Bind((_widthChange: number, heightChange: number) => {
      this.heightChangeAndroid = heightChange;
      onChange();
    });
    context.OnAvailableScreenSizeChangeAndroid = handler;
    this.m_dialog.Lifetime.Add(() => {
      if (context.OnAvailableScreenSizeChangeAndroid === handler) context.OnAvailableScreenSizeChangeAndroid = previous;
    });
  }
}
