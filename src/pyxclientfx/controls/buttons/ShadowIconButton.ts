import type { PackedColor } from '../../core/colors';
import { IconView } from '../../images/IconView';
import type { Path } from '../../images/paths/Path';
import { Button } from './Button';

/** A button whose icon casts a shadow: a slightly offset copy in another colour. */
export class ShadowIconButton extends Button {
  m_shadowIcon: IconView | null;
  private m_shadowXOffset: number;
  private m_shadowYOffset: number;

  override _InitFields(): void {
    super._InitFields();
    this.m_shadowIcon = null;
    this.m_shadowXOffset = 0;
    this.m_shadowYOffset = 0;
  }

  constructor(shadowXOffset: number, shadowYOffset: number) {
    super();
    this.m_shadowXOffset = shadowXOffset;
    this.m_shadowYOffset = shadowYOffset;
  }

  /** Unlike in `Button.SetIcon`, the shadow's colour comes before the size. */
  override SetIcon(
    path: Path,
    iconColor?: PackedColor,
    shadowColor?: PackedColor,
    width?: number,
    height = width,
  ): void {
    super.SetIcon(path, iconColor, width, height);
    if (this.m_shadowIcon) this.RemoveView(this.m_shadowIcon);
    const icon = this.m_iconView!;
    const shadow = new IconView();
    shadow.SetPath(path);
    if (width) shadow.SetDimensions(width, height ?? width);
    shadow.LeftTopCorner().Align(icon.LeftTopCorner(), this.m_shadowXOffset, false, this.m_shadowYOffset);
    shadow.SetIconColor(shadowColor);
    this.m_shadowIcon = shadow;
    this.AddView(shadow);
    icon.BringToFront();
  }

  /** Sets the opacity of the icon and its shadow, not of the button. */
  SetIconOpacity(opacity: number): void {
    if (!this.m_iconView) return;
    this.m_iconView.SetOpacity(opacity);
    this.m_shadowIcon?.SetOpacity(opacity);
  }
}
