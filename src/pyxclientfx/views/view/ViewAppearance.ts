import { type PackedColor, packColor, toSigned } from '../../core/colors';
import { Borders, Corners } from '../../core/enums';
import { VaAssert } from '../../core/log';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import type { Gradient } from '../../theming/Gradient';
import type { View } from '../View';
import { hasBits, IsSetFlag, VIRTUAL_TYPE } from './flags';
import { ViewAlignment } from './ViewAlignment';

/** How a view looks: background, border, corners, opacity, rotation, cursor, and its enabled state. */
export class ViewAppearance extends ViewAlignment {
  /** One packed colour, or red, green, blue and an optional alpha. */
  SetBackgroundColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    this.m_backgroundColor = packColor(redOrPacked, green, blue, alpha);
    this._MarkSet(IsSetFlag.BackgroundColor);
    this._SendBackgroundColor();
  }

  /** 0 if none was set, which is also a transparent black. `IsBackgroundColorSet` tells them apart. */
  GetBackgroundColor(): PackedColor {
    return this.m_backgroundColor;
  }

  _SendBackgroundColor(): void {
    PlatformViewProxy.SetBackgroundColor(this, toSigned(this.m_backgroundColor));
    this._OnBackgroundSet();
  }

  SetBackgroundGradient(this: View, gradient: Gradient): void {
    gradient._ApplyBackground(this);
  }

  /** A new native background receives pointer events but has no corners or border, so these are applied again. */
  _OnBackgroundSet(): void {
    this.m_letsPointersThrough = false;
    if (this.m_cornerRadius !== 0) this._SetPlatformCornerRadius();
    if (this.m_borderWidth !== 0) this._SetPlatformBorder();
  }

  /** Rounds the given corners, and makes the others square. */
  SetCornerRadius(radius: number, corners: Corners = Corners.All): void {
    this.m_cornerRadius = radius;
    this.m_cornerRadiusMask = corners;
    this._SetPlatformCornerRadius();
  }
  GetCornerRadius(): number {
    return this.m_cornerRadius;
  }
  GetCornerRadiusMask(): Corners {
    return this.m_cornerRadiusMask;
  }

  /** Draws the border on the given sides, and removes it from the others. */
  SetBorderWidth(width: number, borders: Borders = Borders.All): void {
    this.m_borderWidth = width;
    this.m_borderWidthMask = borders;
    this._SetPlatformBorderWidth();
  }
  GetBorderWidth(): number {
    return this.m_borderWidth;
  }

  SetBorderColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    this.m_borderColor = packColor(redOrPacked, green, blue, alpha);
    this._MarkSet(IsSetFlag.BorderColor);
    this._SetPlatformBorderColor();
  }
  GetBorderColor(): PackedColor {
    return this.m_borderColor;
  }
  public IsBorderColorSet(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.BorderColor);
  }

  public _SetPlatformBorderWidth(): void {
    this._SetPlatformBorder();
  }
  public _SetPlatformBorderColor(): void {
    this._SetPlatformBorder();
  }
  private _SetPlatformBorder(): void {
    PlatformViewProxy.SetBorder(this, this.m_borderWidth, toSigned(this.m_borderColor), this.m_borderWidthMask);
  }
  private _SetPlatformCornerRadius(): void {
    PlatformViewProxy.SetCornerRadius(this, this.m_cornerRadius, this.m_cornerRadiusMask);
  }

  /** Sets the view's own opacity, 0 to 1. The native view gets it multiplied by that of its virtual ancestors. */
  SetOpacity(opacity: number): void {
    this.m_opacity = Math.min(1, Math.max(0, opacity));
    PlatformViewProxy.SetOpacity(this, this._ComputeOpacity(this.m_opacity));
  }

  /** Virtual ancestors have no native view of their own that could be translucent. */
  private _ComputeOpacity(opacity: number): number {
    for (let ancestor = this.m_parent; ancestor; ancestor = ancestor.m_parent) {
      if (ancestor._IsVirtual()) opacity *= ancestor.m_opacity;
    }
    return opacity;
  }

  /** Whether this is a `VirtualView`, which has no native view and leaves its children to the nearest real ancestor. */
  _IsVirtual(): boolean {
    return this.m_platformTargetType === VIRTUAL_TYPE;
  }

  /** Turns the drawn view clockwise about its anchor point, by degrees. The layout stays as it is. */
  SetRotation(angle: number): void {
    PlatformViewProxy.SetRotation(this, angle);
  }
  SetRotationAnchorPoint(x: number, y: number): void {
    PlatformViewProxy.SetAnchorPoint(this, x, y);
  }

  SetGlowEffect(_radius: number, ..._color: number[]): void {
    VaAssert(false, 'SetGlowEffect: Not implemented.');
  }

  /** Does nothing on this host. */
  SetClipToBounds(_clips = true): void {}

  /** Takes one of `Cursor`. With the default, the view shows its parent's cursor. */
  SetCursor(cursor: number): void {
    this.m_cursor = cursor;
  }
  GetCursor(): number {
    return this.m_cursor;
  }

  /** Controls ignore presses while disabled. A plain view only reports the state, which its children don't share. */
  SetEnabled(enabled: boolean): void {
    if (enabled === this.m_isEnabled) return;
    this.m_isEnabled = enabled;
    this._RefreshStyle();
  }
  IsEnabled(): boolean {
    return this.m_isEnabled;
  }

  /** Called when the enabled state changed. */
  _RefreshStyle(): void {}

  /** Has an effect on desktop hosts only. */
  SetStyleFromWindowResourcesWpf(_style: string): void {}
  /** Has an effect on desktop hosts only. */
  SetStyleFromApplicationResourcesWpf(_style: string): void {}
  /** Has an effect on desktop hosts only. */
  IsTabStop(_value?: boolean): void {}
  /** Has an effect on desktop hosts only. */
  SetTabIndex(_index: number): void {}
  /** Has an effect on desktop hosts only. */
  SetTabNavigation(_mode: number): void {}
  /** Has an effect on desktop hosts only. */
  SetDirectionalNavigation(_mode: number): void {}

  /** For scripts outside the bundle. Within it, ask `uiContext()`. */
  IsAndroidPlatform(): boolean {
    return true;
  }
  /** For scripts outside the bundle. Within it, ask `uiContext()`. */
  IsIosPlatform(): boolean {
    return false;
  }
  /** For scripts outside the bundle. Within it, ask `uiContext()`. */
  IsWpfPlatform(): boolean {
    return false;
  }
}
