/*
 * Wraps a native button of the host, either with a title or with a picture for each state. The
 * view type given to the constructor picks the native class and decides whether a title view is
 * created. Enabled and selected are flags kept here and then pushed to the native view, while
 * images and listeners go straight to static functions of the host. Each of these native calls
 * first looks up the enclosing platform target and is dropped when there is none. The title draws
 * on the same native view as the button, which dictates the order of destruction.
 */
import type { ViewContext } from '../../core/contexts/ViewContext';
import { Cursor } from '../../core/enums';
import { VaAssert } from '../../core/log';
import { getClass } from '../../core/platform/PlatformInterface';
import { TextView } from '../../text/TextView';
import type { ThemeListName } from '../../theming/themes/themeState';
import { Control } from '../../views/Control';
import type { View } from '../../views/View';
import type { ViewDescription } from '../../views/ViewDescription';

const NATIVE_VIEW = 'android.view.View';
/**
 * Four strings, one for each entry of StateImages; the signature and the argument list in
 * _CallNativeUi must change together.
 */
const IMAGE_NAMES = 'java.lang.String, java.lang.String, java.lang.String, java.lang.String';

/**
 * Both class handles are looked up once, when the module loads, and shared by all instances.
 */
const nativeUi = getClass('com.vantrel.android.pyx.JavaScriptUi');
const nativeView = getClass(NATIVE_VIEW);

/** The images of a native button for each state. */
type StateImages = [normal?: string, highlighted?: string, disabled?: string, selected?: string];

/** Deprecated, use `Button`: the host's own native button, with a title or with an image. */
export class ButtonControl extends Control {
  static override readonly ViewType: number = 11;
  static readonly ImageButtonViewType: number = 19;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiButtonView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiButtonView$PortableUiButtonViewProxy';
  private static readonly ImageButtonPlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiImageButtonView';
  public static readonly ImageButtonPlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiImageButtonView$PortableUiImageButtonViewProxy';
  static override readonly ThemeList: ThemeListName = 's_buttonControlThemes';

  private m_enabled: boolean;
  m_selected: boolean;
  /** The title. It has no native view of its own and uses the button's. */
  private m_contentView: TextView | null;
  private m_containerView: View | null;
  private m_backgroundView: View | null;

  /**
   * Start values are set here and not in field initialisers. This has to run before the
   * constructor creates the title, or it would reset m_contentView to null and the title would be
   * lost.
   */
  override _InitFields(): void {
    super._InitFields();
    this.m_enabled = true;
    this.m_selected = false;
    this.m_contentView = null;
    this.m_containerView = null;
    this.m_backgroundView = null;
    this.m_tooltip = null;
  }

  constructor(
    viewType: number = ButtonControl.ViewType,
    platformTarget: View | null = null,
    platformViewClass = ButtonControl.ComputePlatformViewClass(viewType),
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    // The condition is constant, so the message is raised for each instance, whichever view type
    // it has.
    VaAssert(false, 'DEPRECATED: ButtonControl. Consider using Button instead.');
    if (viewType === ButtonControl.ViewType) {
      // Passing this button as the platform target makes the title write to the button's native
      // view. The parent is assigned directly, without AddView, so _OnDestroy has to destroy the
      // title explicitly.
      this.m_contentView = new TextView(TextView.ViewType, this);
      this.m_contentView.m_parent = this;
    }
    this.SetCursor(Cursor.Pointer);
  }

  /**
   * Type 19 gives the image class and any other value gives the text class. Note that the
   * constructor creates a title for type 11 alone, so a third type would get the text class
   * without a title.
   */
  public static ComputePlatformViewClass(viewType: number): string {
    return viewType === ButtonControl.ImageButtonViewType
      ? ButtonControl.ImageButtonPlatformViewClass
      : ButtonControl.PlatformViewClass;
  }

  // Hooks, called before the host is notified

  protected OnEnable(): void {}
  OnDisable(): void {}
  public OnSelect(): void {}
  protected OnDeselect(): void {}

  /**
   * The order is the same in all four state methods: flag, hook, native call. A hook therefore
   * reads the new value from this object while the native view still has the old one. Nothing
   * checks for a real change, so a repeated call runs the hook and the native call again.
   */
  Enable(): void {
    this.m_enabled = true;
    this.OnEnable();
    this._CallNativeView('setEnabled', true);
  }

  Disable(): void {
    this.m_enabled = false;
    this.OnDisable();
    this._CallNativeView('setEnabled', false);
  }

  /** Returns the state set by `Enable` and `Disable`; `SetEnabled` does not affect it. */
  override IsEnabled(): boolean {
    return this.m_enabled;
  }

  /**
   * Selection is independent of the enabled flag: a disabled button can be selected, and disabling
   * a selected one leaves it selected.
   */
  Select(): void {
    this.m_selected = true;
    this.OnSelect();
    this._CallNativeView('setSelected', true);
  }

  Deselect(): void {
    this.m_selected = false;
    this.OnDeselect();
    this._CallNativeView('setSelected', false);
  }

  IsSelected(): boolean {
    return this.m_selected;
  }

  private _CallNativeView(method: 'setEnabled' | 'setSelected', value: boolean): void {
    // Without a target the flag in this object has still changed; just the native call is left
    // out.
    const target = this._GetEnclosingPlatformTarget();
    if (target) nativeView.GetFunction(method, 'boolean').Call(target, value);
  }

  /** An image button has no title. */
  SetTitle(title: string): void {
    this.m_contentView?.SetText(title);
  }

  /**
   * An image button gives undefined here but null from GetTextView, so callers should not compare
   * both with the same value.
   */
  GetTitle(): string | undefined {
    return this.m_contentView?.GetText();
  }

  GetTextView(): TextView | null {
    return this.m_contentView;
  }

  /** The images that an image button shows in its states; a text button has none. */
  SetIconImages(...images: StateImages): void {
    if (this.m_platformTargetType !== ButtonControl.ImageButtonViewType) return;
    this._CallNativeUi('setImageViewStateListImageDrawable', images);
  }

  /**
   * There is no check of the view type as in SetIconImages, so text buttons accept background
   * images too.
   */
  SetBackgroundImages(...images: StateImages): void {
    this._CallNativeUi('setViewStateListBackgroundDrawable', images);
  }

  private _CallNativeUi(
    method: 'setImageViewStateListImageDrawable' | 'setViewStateListBackgroundDrawable',
    [normal, highlighted, disabled, selected]: StateImages,
  ): void {
    const target = this._GetEnclosingPlatformTarget();
    if (!target) return;
    // Missing or empty names become null, because the host signature takes all four strings. For
    // example, ('ok.png', undefined, 'cancel.png', 'info.png') is sent as 'ok.png', null,
    // 'cancel.png', 'info.png'. The order is normal, highlighted, disabled, selected.
    nativeUi
      .GetStaticFunction(method, `${NATIVE_VIEW}, ${IMAGE_NAMES}`)
      .Call(target, normal || null, highlighted || null, disabled || null, selected || null);
  }

  /** The native button listens for clicks itself. */
  override RegisterPlatformTargetPressGestureListener(): void {
    this._Listen('setViewOnClickListener');
  }

  override RegisterPlatformTargetLongPressGestureListener(): void {
    this._Listen('setViewLongClickListener');
  }

  private _Listen(method: 'setViewOnClickListener' | 'setViewLongClickListener'): void {
    // The listener is attached to the target that exists at this moment; with no target the
    // request is not stored.
    const target = this._GetEnclosingPlatformTarget();
    if (target) nativeUi.GetStaticFunction(method, NATIVE_VIEW).Call(target);
  }

  /** Only a desktop host swaps the images when the pointer goes down and up. */
  public _SetImagePathsWpf(_isPointerDown: boolean): void {}

  /** Destroys the helper views first, while the native button that the title uses still exists. */
  override _OnDestroy(): void {
    for (const companion of [this.m_containerView, this.m_contentView, this.m_backgroundView]) companion?._OnDestroy();
    this.m_containerView = null;
    // With the title cleared, a later SetTitle does nothing and GetTitle returns undefined, so
    // neither reaches a destroyed view.
    this.m_contentView = null;
    this.m_backgroundView = null;
    super._OnDestroy();
  }

  override _Describe(): ViewDescription {
    // The base description is spread first so that the role and the disabled flag set here
    // override it. The flag follows Enable and Disable, as IsEnabled does.
    return { ...super._Describe(), role: 'button', isDisabled: !this.m_enabled };
  }
}
