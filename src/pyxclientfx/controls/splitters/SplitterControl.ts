import type { PackedColor } from '../../core/colors';
import { isDesktopDevice } from '../../core/contexts/isDesktopDevice';
import { Cursor } from '../../core/enums';
import { IconView } from '../../images/IconView';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { ColorScheme } from '../../theming/ColorScheme';
import { DraggableControl } from '../../views/dragging/DraggableControl';
import type { ViewDescription } from '../../views/ViewDescription';
import { SplitterOrientation } from './SplitterOrientation';

/** The bar between two areas that the user drags to give one more room. */
export class SplitterControl extends DraggableControl {
  static override readonly ViewType: number = 35;
  private static readonly DefaultMobileSize = 16;
  private static readonly DefaultDesktopSize = 6;

  m_orientation: SplitterOrientation;
  private m_backColor: PackedColor;

  constructor(orientation: SplitterOrientation) {
    super();
    this.m_orientation = orientation;
    this.m_backColor = ColorScheme.Current.SplitterDefaultColor;
    this.SetCursor(Cursor.Pointer);
    this.SetSize(SplitterControl.GetDefaultSize());
    this.SetBackgroundColor(this.m_backColor);
  }

  /** The thickness that suits the device: fingers need more than a mouse. */
  static GetDefaultSize(): number {
    return isDesktopDevice() ? SplitterControl.DefaultDesktopSize : SplitterControl.DefaultMobileSize;
  }

  /** Adds a grip icon in the middle of the bar; it is as thick as the icon, whatever the line width. */
  SetDrawMiddleLine(_lineWidth: number, lineColor: PackedColor, iconSize: number): void {
    const grip = new IconView();
    grip.SetDimensions(iconSize, iconSize);
    grip.SetIconColor(lineColor);
    grip.Midpoint().Align(this.Midpoint());
    grip.SetPath(new PlatformResourcePath(this.IsVertical() ? 'splitter_vertical.png' : 'splitter_horizontal.png'));
    grip.SetDisablePointerEvents();
    this.AddView(grip);
  }

  /** Sets the thickness of the bar. */
  SetSize(size: number): void {
    if (this.IsVertical()) this.SetWidth(size);
    else this.SetHeight(size);
  }

  public IsHorizontal(): boolean {
    return this.m_orientation === SplitterOrientation.Horizontal;
  }
  override IsVertical(): boolean {
    return this.m_orientation === SplitterOrientation.Vertical;
  }

  override OnPointerEnter(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    super.OnPointerEnter(x, y, pointerId, isTouch);
    this._ShowSizeCursor();
    return false;
  }

  override OnPointerLeave(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    super.OnPointerLeave(x, y, pointerId, isTouch);
    this.SetCursor(Cursor.Pointer);
    return false;
  }

  /** Starts the drag. The pointer down reaches the parent too. */
  override OnPointerDown(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    super.OnPointerDown(x, y, pointerId, isTouch);
    if (isTouch) this._ShowSizeCursor();
    return false;
  }

  private _ShowSizeCursor(): void {
    this.SetCursor(this.IsVertical() ? Cursor.SizeWE : Cursor.SizeNS);
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'separator' };
  }
}
