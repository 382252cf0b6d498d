/*
 * Lays out and colours a button made of an icon and an optional label. `_Align` decides the
 * arrangement: the icon alone in the middle, or the icon with the label on one side. It drops the
 * previous arrangement before it makes a new one. Colours and sizes come from the current schemes
 * at the moment they are applied.
 */
import { Button } from '../controls/buttons/Button';
import { ButtonState, HorizontalAlignment, IconLabelPosition, VerticalAlignment } from '../core/enums';
import type { Path } from '../images/paths/Path';
import type { TextView } from '../text/TextView';
import { ColorScheme } from '../theming/ColorScheme';
import { LayoutScheme } from '../theming/LayoutScheme';
import { freeEdges } from '../views/helpers/edges';
import { setShown } from '../views/helpers/setShown';
import type { View } from '../views/View';

/**
 * Holds the names of colours, not the colours, so that each change of state looks them up in the
 * scheme that is current then. Five states share three colours.
 */
const BACKGROUNDS = new Map<ButtonState, `StatusBarButtonBackgroundColor_${'Normal' | 'Pressed' | 'Active'}`>([
  [ButtonState.Normal, 'StatusBarButtonBackgroundColor_Normal'],
  [ButtonState.Disabled, 'StatusBarButtonBackgroundColor_Normal'],
  [ButtonState.MouseOver, 'StatusBarButtonBackgroundColor_Pressed'],
  [ButtonState.Pressed, 'StatusBarButtonBackgroundColor_Pressed'],
  [ButtonState.Active, 'StatusBarButtonBackgroundColor_Active'],
]);

/** The button of status fields: an icon in the bar's size and colours, with an optional label beside it. */
export class StatusBarButtonControl extends Button {
  private m_labelPosition: IconLabelPosition;
  /**
   * As this starts as false, a label that has been set takes no part in the layout until
   * `ShowLabel(true)`.
   */
  m_labelVisible = false;

  constructor(labelPosition?: IconLabelPosition | null) {
    super();
    this.m_labelPosition = labelPosition ?? IconLabelPosition.Right;
  }

  ShowLabel(show: boolean): void {
    setShown(this.m_labelView, show);
    // Must be set before `_Align`, which reads it to choose the arrangement.
    this.m_labelVisible = show;
    this._Align();
  }

  /**
   * The label is styled after the base class has dealt with the text. Without a label view, the
   * styling is skipped.
   */
  override SetLabel(label?: string | null): void {
    super.SetLabel(label);
    this.m_labelView?.SetTextColor(ColorScheme.Current.StatusBarButtonForegroundColor);
    this.m_labelView?.SetTextVerticalAlignment(VerticalAlignment.Middle);
  }

  /** A missing or empty path keeps the former icon. */
  SetButtonIcon(path?: Path | null): void {
    if (!path?.GetPath()) return;
    this.SetIcon(path, ColorScheme.Current.StatusBarButtonForegroundColor, LayoutScheme.Current.StatusBarIconSize);
  }

  /** The width that the icon and a label on its right need. */
  MeasureWithLabel(): number {
    const { MediumMargin, SmallMargin, StatusBarIconSize } = LayoutScheme.Current;
    const label = this.m_labelView;
    const labelWidth = label?.MeasureText(label.GetText(), label.GetTextSize()) ?? 0;
    // One medium margin lies before the icon and one between icon and label, as in
    // `_PutLabelRight`; the small one is left at the end. With margins of 8 and 4, an icon of 24
    // and a text of 40.2, the sum of 84.2 becomes 85, so that rounding never cuts the text.
    return Math.ceil(2 * MediumMargin + StatusBarIconSize + labelWidth + SmallMargin);
  }

  /**
   * Frees icon and label from their former edges and offsets. Otherwise an icon that was centred
   * would keep that tie when a label joins it.
   */
  private UnsetLayoutDependencies(): void {
    for (const view of [this.m_iconView ?? this.m_imageView, this.m_labelView]) {
      if (!view) continue;
      freeEdges(view);
      view.SetTopInset(0);
      view.SetTopOffset(0);
      view.SetLeftInset(0);
      view.SetLeftOffset(0);
    }
  }

  override _Align(): void {
    const icon = this.m_iconView ?? this.m_imageView;
    const label = this.m_labelView;
    // Without an icon there is nothing to arrange. The label is only asked for its own size in the
    // directions in which the button follows its content.
    if (!icon) {
      if (this.m_useContentViewWidth) label?.GetWidthFromPlatformTarget();
      if (this.m_useContentViewHeight) label?.GetHeightFromPlatformTarget();
      return;
    }
    this.UnsetLayoutDependencies();
    if (!label || !this.m_labelVisible) icon.Midpoint().Align(this.Midpoint());
    else if (this.m_labelPosition === IconLabelPosition.Right) this._PutLabelRight(icon, label);
    else this._PutLabelLeft(icon, label);
  }

  private _PutLabelRight(icon: View, label: TextView): void {
    const { MediumMargin } = LayoutScheme.Current;
    icon.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), MediumMargin);
    label.LeftEdgeMidpoint().Align(icon.RightEdgeMidpoint(), MediumMargin);
    // The label fills the rest of the button, so its text is aligned left to stay beside the icon.
    label.RightEdge().Align(this.RightEdge());
    label.SetTextAlignment(HorizontalAlignment.Left);
  }

  /**
   * Mirrors the other arrangement, but without margins: the label starts at the button's edge and
   * the icon follows it directly.
   */
  private _PutLabelLeft(icon: View, label: TextView): void {
    label.SetTextAlignment(HorizontalAlignment.Right);
    label.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    icon.LeftEdgeMidpoint().Align(label.RightEdgeMidpoint());
  }

  /** A focused button keeps its background. */
  override _OnApplyStyle(state: ButtonState): void {
    super._OnApplyStyle(state);
    const background = BACKGROUNDS.get(state);
    if (background) this.SetBackgroundColor(ColorScheme.Current[background]);
  }
}
