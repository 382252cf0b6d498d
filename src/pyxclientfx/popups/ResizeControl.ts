import { isDesktopDevice } from '../core/contexts/isDesktopDevice';
import { Cursor } from '../core/enums';
import { IconView } from '../images/IconView';
import { PlatformResourcePath } from '../images/paths/PlatformResourcePath';
import { ColorScheme } from '../theming/ColorScheme';
import type { View } from '../views/View';
import { type DragProtocol, PopupDragControl } from './PopupDragControl';

const PROTOCOL: DragProtocol = {
  controlName: 'ResizeControl',
  cursor: Cursor.SizeNWSE,
  prepare: 'PrepareForResize',
  cleanUp: 'CleanupAfterResize',
};

/** The grip in the right bottom corner of a dialog: the corner follows it. */
export class ResizeControl extends PopupDragControl {
  static override readonly ViewType: number = 39;
  private static readonly DefaultMobileSize = 28;
  private static readonly DefaultDesktopSize = 14;

  /** The parent's size when the resize began. */
  private m_initialWidth: number;
  private m_initialHeight: number;
  /** The parent's minimum size; 0 or less means no minimum. */
  private m_minWidth: number;
  private m_minHeight: number;

  override _InitFields(): void {
    super._InitFields();
    this.m_initialWidth = 40;
    this.m_initialHeight = 40;
    this.m_minWidth = 0;
    this.m_minHeight = 0;
  }

  constructor() {
    super();
    this.SetCursor(Cursor.Pointer);
    const size = ResizeControl.GetDefaultSize();
    this.SetDimensions(size + 2, size + 2);
    this.SetBackgroundColor(ColorScheme.Transparent);
    this._AddIcon(size);
  }

  /** The side length of the grip's icon for this device. */
  static GetDefaultSize(): number {
    return isDesktopDevice() ? ResizeControl.DefaultDesktopSize : ResizeControl.DefaultMobileSize;
  }

  /** Returns false and changes nothing when the width is not positive. */
  SetMinimumWidth(width: number): boolean {
    if (!(width > 0)) return false;
    this.m_minWidth = width;
    return true;
  }
  SetMinimumHeight(height: number): boolean {
    if (!(height > 0)) return false;
    this.m_minHeight = height;
    return true;
  }

  /** 0 or less means no minimum. */
  public SetMinWidth(width: number): void {
    this.m_minWidth = width;
  }
  public SetMinHeight(height: number): void {
    this.m_minHeight = height;
  }

  override _GetProtocol(): DragProtocol {
    return PROTOCOL;
  }

  override _ReadParent(parent: View): void {
    this.m_initialWidth = parent.GetWidth();
    this.m_initialHeight = parent.GetHeight();
  }

  /** Without a minimum the parent still keeps the size of the grip, so that the user can make it larger again. */
  override OnDragging(_x: number, _y: number, deltaX: number, deltaY: number): boolean {
    if (!this.m_parent) return false;
    const minWidth = this.m_minWidth > 0 ? this.m_minWidth : this.GetWidth();
    const minHeight = this.m_minHeight > 0 ? this.m_minHeight : this.GetHeight();
    this.m_parent.SetWidth(Math.max(minWidth, this.m_initialWidth + deltaX));
    this.m_parent.SetHeight(Math.max(minHeight, this.m_initialHeight + deltaY));
    return true;
  }

  private _AddIcon(size: number): void {
    const icon = new IconView();
    icon.SetDimensions(size, size);
    icon.SetIconColor(ColorScheme.Current.ForegroundColor);
    icon.AlignTopToTop(this);
    icon.AlignLeftToLeft(this);
    icon.SetPath(new PlatformResourcePath('resize.png'));
    icon.SetDisablePointerEvents();
    this.AddView(icon);
  }
}
