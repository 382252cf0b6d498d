import type { PackedColor } from '../core/colors';
import { isDesktopDevice } from '../core/contexts/isDesktopDevice';
import { CheckBoxState, type FontStyle, type FontWeight, VerticalAlignment } from '../core/enums';
import { isPressKey } from '../core/input/isPressKey';
import type { KeyEvent } from '../core/input/KeyEvent';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { IconView } from '../images/IconView';
import { PlatformResourcePath } from '../images/paths/PlatformResourcePath';
import { TextView } from '../text/TextView';
import { ColorScheme, type ColorVariant } from '../theming/ColorScheme';
import { ContainerView } from '../views/ContainerView';
import type { View } from '../views/View';
import type { ViewDescription } from '../views/ViewDescription';

export interface CheckBoxColorScheme {
  IconForegroundColor: PackedColor;
  LabelForegroundColor: PackedColor;
  /** The icon's colour while the check box is disabled. */
  DisabledForegroundColor: PackedColor;
}

export interface CheckBoxLayoutScheme {
  /** The height of the label. */
  Height: number;
  LabelTextSize: number;
  /** The side length of the icon and of the check box itself. */
  IconViewDimension: number;
}

type StateChangedHandler = (newState: CheckBoxState, oldState: CheckBoxState) => void;

const LABEL_INSET = 4;

const IMAGES = new Map<CheckBoxState, string>([
  [CheckBoxState.On, 'checkbox_on.png'],
  [CheckBoxState.Off, 'checkbox_off.png'],
  [CheckBoxState.Partial, 'checkbox_partial.png'],
]);

const lightColors = checkBoxColors(ColorScheme.Light);
const darkColors = checkBoxColors(ColorScheme.Dark);
const mobileLayout: CheckBoxLayoutScheme = { Height: 44, LabelTextSize: 16, IconViewDimension: 24 };
const desktopLayout: CheckBoxLayoutScheme = { Height: 20, LabelTextSize: 12, IconViewDimension: 16 };

function checkBoxColors(scheme: ColorVariant): CheckBoxColorScheme {
  return {
    IconForegroundColor: scheme.CheckBoxIconForegroundColor,
    LabelForegroundColor: scheme.CheckBoxLabelForegroundColor,
    DisabledForegroundColor: scheme.CheckBoxDisabledForegroundColor,
  };
}

/**
 * A check box that is on, off or indeterminate. The view covers only the square; the label lies outside it, to the
 * right.
 */
export class CheckBoxControl extends ContainerView {
  static override readonly ViewType: number = 34;

  private m_colorScheme: CheckBoxColorScheme;
  private m_layoutScheme: CheckBoxLayoutScheme;
  m_iconView: IconView;
  private m_checkedState: CheckBoxState;
  private m_onPressedHandler: (() => void) | null;
  private m_onStateChangedHandler: StateChangedHandler | null;
  private m_labelString: string;
  m_labelTextView: TextView;

  override _InitFields(): void {
    super._InitFields();
    this.m_checkedState = CheckBoxState.Off;
    this.m_onPressedHandler = null;
    this.m_onStateChangedHandler = null;
    this.m_labelString = '';
  }

  constructor(colorScheme?: CheckBoxColorScheme | null, layoutScheme?: CheckBoxLayoutScheme | null) {
    super();
    this.SetColorScheme(colorScheme);
    this.SetLayoutScheme(layoutScheme);
    this.SetupContent();
    this.ConfigureContent();
  }

  // The built-in schemes, each shared by all check boxes that use it

  public static GetDefaultLightColorScheme(): CheckBoxColorScheme {
    return lightColors;
  }
  public static GetDefaultDarkColorScheme(): CheckBoxColorScheme {
    return darkColors;
  }
  public static GetDefaultMobileLayoutScheme(): CheckBoxLayoutScheme {
    return mobileLayout;
  }
  public static GetDefaultDesktopLayoutScheme(): CheckBoxLayoutScheme {
    return desktopLayout;
  }

  // State

  GetCheckedState(): CheckBoxState {
    return this.m_checkedState;
  }

  /** Calls the state-changed handler, even when the state is unchanged. */
  SetCheckedState(state: CheckBoxState): void {
    const oldState = this.m_checkedState;
    this._ShowState(state);
    this.m_checkedState = state;
    this.m_onStateChangedHandler?.(state, oldState);
  }

  private _ShowState(state: CheckBoxState): void {
    const image = IMAGES.get(state);
    if (image) this.m_iconView.SetPath(new PlatformResourcePath(image));
  }

  /** The handler receives the new and the old state. It replaces the previous handler. */
  OnStateChanged(handler?: StateChangedHandler | null): void {
    this.m_onStateChangedHandler = handler ?? null;
  }

  /** Called after a press changed the state. It replaces the previous handler. */
  OnPressed(handler?: (() => void) | null): void {
    this.m_onPressedHandler = handler ?? null;
  }

  /** Called on each press. Return true to handle the press and leave the state unchanged. */
  OnCheckBoxPressed(): boolean {
    return false;
  }

  override OnPressGesture(): boolean {
    return !this.IsWpfPlatform() && this._OnCheckBoxPressed();
  }

  /** Desktop hosts send no gestures, so the press is detected here. */
  override OnPointerUp(..._event: unknown[]): boolean {
    return this.IsWpfPlatform() && this._OnCheckBoxPressed();
  }

  override OnKeyDown(event: KeyEvent): boolean {
    if (!isPressKey(event)) return super.OnKeyDown(event);
    return event.IsRepeat || this._OnCheckBoxPressed();
  }

  _OnCheckBoxPressed(): true {
    if (!this.IsEnabled() || this.OnCheckBoxPressed()) return true;
    this.SetCheckedState(this.m_checkedState === CheckBoxState.On ? CheckBoxState.Off : CheckBoxState.On);
    this.m_onPressedHandler?.();
    return true;
  }

  // Label

  SetLabel(label?: string | null): void {
    this.m_labelString = label ?? '';
    this.ConfigureContent();
  }
  GetLabel(): string {
    return this.m_labelString;
  }
  /** Makes a press on a separate label count as a press on the box. */
  TakePressesOf(label: View): void {
    label.SetForceEnablePointerEvents();
    label.RegisterPlatformTargetPressGestureListener();
    label.OnPressGesture = () => this.OnPressGesture();
    label.OnPointerUp = () => this.OnPointerUp();
    // Without a role of its own, the label still names the box.
    label._Describe = () => ({});
  }

  SetLabelStyle(style: FontStyle): void {
    this.m_labelTextView.SetTextStyle(style);
  }
  public SetLabelWeight(weight: FontWeight): void {
    this.m_labelTextView.SetTextWeight(weight);
  }

  // Appearance

  /** The new colours are applied when the label or the enabled state next changes. */
  public SetColorScheme(colorScheme?: CheckBoxColorScheme | null): void {
    this.m_colorScheme = colorScheme ?? lightColors;
  }
  public GetColorScheme(): CheckBoxColorScheme {
    return this.m_colorScheme;
  }

  /** Defaults to the scheme for the device type. Existing views keep their size. */
  public SetLayoutScheme(layoutScheme?: CheckBoxLayoutScheme | null): void {
    this.m_layoutScheme = layoutScheme ?? (isDesktopDevice() ? desktopLayout : mobileLayout);
  }
  GetLayoutScheme(): CheckBoxLayoutScheme {
    return this.m_layoutScheme;
  }

  SetupContent(): void {
    const { IconViewDimension } = this.m_layoutScheme;
    this.SetDimensions(IconViewDimension, IconViewDimension);
    this.RegisterPlatformTargetPressGestureListener();
    this.SetFocusable(true);
    // The label lies outside the square.
    PlatformViewProxy.SetClipChildren(this, false);
    this._AddIcon();
    this._AddLabel();
  }

  private _AddIcon(): void {
    const { IconViewDimension } = this.m_layoutScheme;
    this.m_iconView = new IconView();
    this.m_iconView.SetDimensions(IconViewDimension, IconViewDimension);
    this.m_iconView.Midpoint().Align(this.Midpoint());
    this.AddView(this.m_iconView);
    this._ShowState(this.m_checkedState);
  }

  private _AddLabel(): void {
    const { Height, LabelTextSize } = this.m_layoutScheme;
    this.m_labelTextView = new TextView();
    this.m_labelTextView.SetHeight(Height);
    this.m_labelTextView.SetTextSize(LabelTextSize);
    this.m_labelTextView.SetDisablePointerEvents();
    this.m_labelTextView.SetTextVerticalAlignment(VerticalAlignment.Middle);
    this.m_labelTextView.GetWidthFromPlatformTarget();
    this.AddView(this.m_labelTextView);
  }

  /** Updates the colours and the label. */
  private ConfigureContent(): void {
    const { IconForegroundColor, LabelForegroundColor, DisabledForegroundColor } = this.m_colorScheme;
    this.m_iconView.SetIconColor(this.IsEnabled() ? IconForegroundColor : DisabledForegroundColor);
    this.m_iconView.Show();
    this.m_labelTextView.SetTextColor(LabelForegroundColor);
    if (!this.m_labelString) {
      this.m_labelTextView.Hide();
      return;
    }
    this.m_labelTextView.SetText(this.m_labelString);
    this.m_labelTextView.LeftEdgeMidpoint().Align(this.m_iconView.RightEdgeMidpoint(), LABEL_INSET);
    this.m_labelTextView.Show();
  }

  override _RefreshStyle(): void {
    this.ConfigureContent();
  }

  override OnDestroy(): void {
    super.OnDestroy();
    this.m_onPressedHandler = null;
  }

  override _Describe(): ViewDescription {
    const isChecked =
      this.m_checkedState === CheckBoxState.Partial ? 'mixed' : this.m_checkedState === CheckBoxState.On;
    return { ...super._Describe(), role: 'checkbox', isChecked };
  }
}
