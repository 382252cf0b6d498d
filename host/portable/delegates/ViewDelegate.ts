import type { NativeView } from '../../views/NativeView';
import { LayoutDelegate } from './LayoutDelegate';

/** By the scripts' numbers of the orientations. */
const GRADIENT_ORIENTATIONS = [
  ...['LEFT_RIGHT', 'TL_BR', 'TOP_BOTTOM', 'TR_LB'],
  ...['RIGHT_LEFT', 'BR_LT', 'BOTTOM_TOP', 'BL_TR'],
];

/** The delegate of any region: its place among the others, its looks and its input. Colours are 0xRRGGBBAA numbers. */
export class ViewDelegate<Native extends NativeView = NativeView> extends LayoutDelegate<Native> {
  IsAndroidPlatform(): boolean {
    return false;
  }
  IsIosPlatform(): boolean {
    return this.region.owner.platform === 'ios';
  }
  IsWpfPlatform(): boolean {
    return this.region.owner.platform === 'windows';
  }

  // Place

  AppendToParent(parent: ViewDelegate): void {
    parent.native.addChild(this.native);
  }

  RemoveFromParent(parent: ViewDelegate): void {
    parent.native.removeChild(this.native);
  }

  BringToFront(): void {
    this.native.View_BringToFront();
  }

  SendToBack(): void {
    this.native.View_SendToBack();
  }

  SetXTranslation(translation: number): void {
    this.native.View_SetXTranslation(translation);
  }

  SetYTranslation(translation: number): void {
    this.native.View_SetYTranslation(translation);
  }

  SetRotationAngle(angle: number): void {
    this.native.View_SetRotation(angle);
  }

  /** On iOS, the view also moves: its anchor point comes to where its centre was. */
  SetRotationAnchorPoint(x: number, y: number): void {
    const { native } = this;
    const { density } = native.host.screen;
    native.View_SetAnchorPoint(x * density, y * density);
    if (!this.IsIosPlatform()) return;
    native.View_SetXTranslation((0.5 - x) * native.frame.width);
    native.View_SetYTranslation((0.5 - y) * native.frame.height);
  }

  SetPlatformTargetId(id: string): void {
    this.native.View_SetId(id);
  }

  // Looks

  Hide(): void {
    this.native.View_Hide();
  }

  Show(): void {
    this.native.View_Show();
  }

  SetBackgroundColor(color: number): void {
    this.native.View_SetBackgroundColor(color);
  }

  SetBackgroundLinearGradient(orientation: number, colors: readonly number[]): void {
    this.native.View_SetBackgroundGradientLinear(GRADIENT_ORIENTATIONS[orientation], colors.join());
  }

  SetBorderThickness(size: number, sides: number): void {
    this.native.View_SetBorder(size, this.native.border.color, sides);
    this.region.borderChanged(size);
  }

  SetBorderColor(color: number): void {
    const { size, sides } = this.native.border;
    this.native.View_SetBorder(size, color, sides);
  }

  SetCornerRadius(radius: number, corners: number): void {
    this.native.View_SetCornerRadius(radius, corners);
  }

  SetOpacity(opacity: number): void {
    this.native.View_SetOpacity(opacity);
  }

  SetClipToBounds(): void {
    this.native.View_SetClipChildren(true);
  }

  // Input

  DisablePointerEvents(): void {
    this.native.View_SetDisableTouches(true);
  }

  EnablePointerEvents(): void {
    this.native.View_SetDisableTouches(false);
  }

  /** Only a region with a background takes pointers. */
  EnablePointerEventPassThrough(): void {
    this.native.View_UnsetBackground();
  }

  /** An addition of this host. */
  DispatchPointerEvents(follower: ViewDelegate): void {
    this.native.View_DispatchPointerEvents(follower.native);
  }

  SetFocusable(isFocusable: boolean): void {
    this.native.View_SetFocusable(isFocusable);
  }

  IsFocusable(): boolean {
    return this.native.isFocusable;
  }

  SetFocus(): boolean {
    return this.native.View_SetFocus();
  }

  // This host asks the scripts for a view's tooltip and cursor when the mouse is over it, keeps a pressed pointer on its
  // view, and finds the next view for the Tab and arrow keys by itself. It has neither glow, shapes nor window styles.

  SetToolTip(): void {}
  SetCursor(): void {}
  CaptureMouseWpf(): void {}
  ReleaseMouseWpf(): void {}
  SetIsTabStop(): void {}
  SetTabIndex(): void {}
  SetTabKeyNavigationMode(): void {}
  SetDirectionalKeyNavigationMode(): void {}
  SetGlowEffect(): void {}
  SetRegionShape(): void {}
  SetStyleFromWindowResourcesWpf(): void {}
  SetStyleFromApplicationResourcesWpf(): void {}
}
