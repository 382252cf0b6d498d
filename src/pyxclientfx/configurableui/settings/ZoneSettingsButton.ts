import { IrregularButton } from '../../controls/buttons/IrregularButton';
import type { PackedColor } from '../../core/colors';
import { ButtonState, Corners, Cursor } from '../../core/enums';
import { ImageView } from '../../images/ImageView';
import type { Path } from '../../images/paths/Path';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { View } from '../../views/View';
import type { ViewDescription } from '../../views/ViewDescription';
import { zoneStrings } from '../strings';
import { gadgetIcons } from './gadgetIcons';

/** The rotation of the background for each corner; the image is drawn for the top right one. */
const ROTATIONS = new Map<Corners, number>([
  [Corners.TopRight, 0],
  [Corners.BottomRight, 90],
  [Corners.BottomLeft, 180],
  [Corners.TopLeft, 270],
]);

/** A triangle in a corner of a widget's card, by default the one that opens the settings of its zone. */
export class ZoneSettingsButton extends IrregularButton {
  private m_widgetCorner: Corners;
  m_background: ImageView | null;
  private m_iconPath: Path;

  override _InitFields(): void {
    super._InitFields();
    this.m_background = null;
  }

  constructor(widgetCorner: Corners, iconPath: Path = new PlatformResourcePath(gadgetIcons().Settings)) {
    const layout = LayoutScheme.Current;
    super(layout.ZoneSettingsIconShadowXOffset, layout.ZoneSettingsIconShadowYOffset);
    this.m_widgetCorner = widgetCorner;
    this.m_iconPath = iconPath;
    this.SetDimensions(layout.ZoneSettingsButtonSize, layout.ZoneSettingsButtonSize);
    this.SetCornerRadius(layout.WidgetCornerRadius, widgetCorner);
    this.OnApplyStyle((state) => this._OnApplyButtonStyle(state));
  }

  public get WidgetCorner(): Corners {
    return this.m_widgetCorner;
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), name: zoneStrings.Texts.TITLE_ZoneSettings };
  }

  /** Shows a framework image behind the icon. */
  public SetBackgroundImage(resource: string): void {
    this.m_background ??= this._AddBackground();
    this.m_background.SetPath(new PlatformResourcePath(resource));
  }

  private _AddBackground(): ImageView {
    const background = new ImageView();
    const { ZoneSettingsButtonSize } = LayoutScheme.Current;
    background.SetDimensions(ZoneSettingsButtonSize, ZoneSettingsButtonSize);
    background.SetRotation(ROTATIONS.get(this.m_widgetCorner) ?? 0);
    background.SetDisablePointerEvents();
    background.Midpoint().Align(this.Midpoint());
    return this.AddView(background)!;
  }

  /** The hit area is the triangle whose right angle is in the widget's corner, including its long side. */
  override IsPointerInButton(x: number, y: number): boolean {
    const side = this.GetWidth();
    switch (this.m_widgetCorner) {
      case Corners.TopLeft:
        return y <= side - x;
      case Corners.TopRight:
        return y <= x;
      case Corners.BottomLeft:
        return y >= x;
      case Corners.BottomRight:
        return y >= side - x;
      default:
        return false;
    }
  }

  /** Selects the corner of a view that matches this button's corner of the widget. */
  private GetCornerForAlign(view: View): View {
    switch (this.m_widgetCorner) {
      case Corners.TopLeft:
        return view.LeftTopCorner();
      case Corners.BottomLeft:
        return view.LeftBottomCorner();
      case Corners.BottomRight:
        return view.RightBottomCorner();
      default:
        return view.RightTopCorner();
    }
  }

  /** Puts the button into its corner of a view. */
  AlignCornerToCorner(
    view: View,
    horizontalInset?: number,
    calculateHorizontalInset?: boolean,
    verticalInset?: number,
    calculateVerticalInset?: boolean,
  ): void {
    const corner = this.GetCornerForAlign(view);
    this.GetCornerForAlign(this).Align(
      corner,
      horizontalInset,
      calculateHorizontalInset,
      verticalInset,
      calculateVerticalInset,
    );
  }

  /** The icon sits in the tip of the triangle. */
  override _Align(): void {
    if (!this.m_iconView) return;
    const margin = LayoutScheme.Current.ZoneSettingsIconMargin;
    const corner = this.GetCornerForAlign(this);
    this.GetCornerForAlign(this.m_iconView).Align(corner, margin, false, margin);
  }

  /** Replaces the style of other buttons: a disabled one is not dimmed. */
  private _OnApplyButtonStyle(state: ButtonState): false {
    const icons = gadgetIcons();
    const colors = ColorScheme.Current;
    if (state === ButtonState.Focused) return false;
    if (state === ButtonState.Pressed) {
      this._Restyle(Cursor.Pointer, icons.BackgroundPress, colors.ZoneSettingsPressIconColor);
    } else if (state === ButtonState.MouseOver) {
      this._Restyle(Cursor.Pointer, icons.BackgroundNormal, colors.ZoneSettingsHoverIconColor);
    } else {
      const { ZoneSettingsIconColor, ZoneSettingsIconShadow } = colors;
      this._Restyle(Cursor.Default, icons.BackgroundNormal, ZoneSettingsIconColor, ZoneSettingsIconShadow);
    }
    return false;
  }

  /** The background comes first: a new icon and its shadow go above what is there. */
  private _Restyle(cursor: Cursor, background: string, color: PackedColor, shadow = ColorScheme.Transparent): void {
    this.SetCursor(cursor);
    this.SetBackgroundImage(background);
    this.SetIcon(this.m_iconPath, color, shadow, LayoutScheme.Current.ZoneSettingsIconSize);
  }
}
