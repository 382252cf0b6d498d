import type { PackedColor } from '../core/colors';
import { defaultContainer } from '../core/contexts/defaultContainer';
import { Borders, Corners } from '../core/enums';
import type { TextView } from '../text/TextView';
import { ColorScheme } from '../theming/ColorScheme';
import { LayoutScheme } from '../theming/LayoutScheme';
import { ContainerView } from '../views/ContainerView';
import { alignEdges } from '../views/helpers/edges';
import { fitInsideParent } from '../views/helpers/keepInsideParent';
import type { View } from '../views/View';
import { CloseButton } from './CloseButton';
import { DraggableDialogTitleContainer } from './DraggableDialogTitleContainer';
import { PopupContainerView } from './PopupContainerView';
import { ResizeControl } from './ResizeControl';
import { addTitle, addTitleButtons, placeTitleBar } from './titleBar';

const BORDER_WIDTH = 1;
/** The room that a resizable dialog leaves beside its content. */
const RESIZABLE_CONTENT_OFFSET = 7;

/**
 * The frame of the dialogs that the scripts draw: a title bar by which the user moves the dialog, a close button, a grip
 * that resizes it, and one content view.
 */
export class DialogContainerView extends PopupContainerView {
  private m_resizable: boolean;
  private m_movable: boolean;
  private m_titleBar: ContainerView;
  private m_label: TextView;
  m_topRightButton: View;
  public m_minimizeButton: View | null;
  m_contentView: View | null;
  declare m_resizeControl: ResizeControl | null;
  /** Moves the dialog for a title bar that was built fixed. */
  private m_mover: DraggableDialogTitleContainer | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_contentView = null;
    this.m_mover = null;
  }

  /** A custom top-right button replaces the close button, and must dismiss the dialog itself. */
  constructor(
    title?: string | null,
    barHeight?: number | null,
    fontSize?: number | null,
    topRightButton?: View | null,
    minimizeButton: View | null = null,
    isResizable = true,
    isMovable = true,
  ) {
    super();
    const height = barHeight ?? LayoutScheme.Current.DialogTitleHeight;
    this.m_resizable = isResizable;
    this.m_movable = isMovable;
    if (isResizable) this.AddResizeControl();

    this.m_titleBar = isMovable ? new DraggableDialogTitleContainer() : new ContainerView();
    placeTitleBar(this.m_titleBar, this, height);
    this.m_label = addTitle(this.m_titleBar, title, height, fontSize ?? LayoutScheme.Current.DialogTitleFontSize);
    this.m_topRightButton = topRightButton ?? new CloseButton(() => this.Dismiss());
    this.m_minimizeButton = minimizeButton;
    addTitleButtons(this.m_titleBar, this.m_label, this.m_topRightButton, minimizeButton);
    this.AddView(this.m_titleBar);
    this.SetBackgroundColor(ColorScheme.Current.DialogBackgroundColor);
    this.SetCornerRadius(LayoutScheme.Current.CornerRadius, Corners.All);
  }

  SetTitle(title: string): void {
    this.m_label.SetText(title);
  }

  GetTitleBar(): ContainerView {
    return this.m_titleBar;
  }

  // Resizing

  GetResizeControl(): ResizeControl | null {
    return this.m_resizeControl;
  }

  public IsResizable(): boolean {
    return this.m_resizable;
  }

  /** Shows the grip, which is made when it is first needed, or hides it. */
  SetResizable(isResizable: boolean): void {
    if (isResizable === this.m_resizable) return;
    this.m_resizable = isResizable;
    if (!isResizable) this.m_resizeControl?.Hide();
    else if (this.m_resizeControl) this.m_resizeControl.Show();
    else this.AddResizeControl();
  }

  private AddResizeControl(): void {
    this.m_resizeControl = new ResizeControl();
    this.m_resizeControl.RightBottomCorner().Align(this.RightBottomCorner());
    this.AddView(this.m_resizeControl);
  }

  /**
   * Limits how narrow the user can make the dialog. Returns false and changes nothing if there is no grip or the width
   * is not positive.
   */
  SetMinimumWidth(width: number): boolean {
    return this.m_resizeControl?.SetMinimumWidth(width) ?? false;
  }
  SetMinimumHeight(height: number): boolean {
    return this.m_resizeControl?.SetMinimumHeight(height) ?? false;
  }

  // Moving

  public IsMovable(): boolean {
    return this.m_movable;
  }

  /** Enables or disables moving the dialog by its title bar. */
  SetMovable(isMovable: boolean): void {
    if (isMovable === this.m_movable) return;
    this.m_movable = isMovable;
    const isDraggableBar = this.m_titleBar instanceof DraggableDialogTitleContainer;
    if (isMovable === isDraggableBar) delete (this.m_titleBar as Partial<View>).OnPointerDown;
    else this.m_titleBar.OnPointerDown = isDraggableBar ? () => false : this._MoveByFixedBar();
  }

  /** Presses on the bar start a drag of the mover behind it, which then gets the pointer through the dialog. */
  private _MoveByFixedBar(): View['OnPointerDown'] {
    if (!this.m_mover) {
      this.m_mover = new DraggableDialogTitleContainer();
      alignEdges(this.m_mover, this.m_titleBar);
      this.AddView(this.m_mover);
      this.m_mover.SendToBack();
    }
    const mover = this.m_mover;
    this.m_titleBar.OnPointerCancel = () => mover.IsDragging() && mover.OnPointerCancel();
    return (x, y, pointerId, isTouch) => mover.OnPointerDown(x, y, pointerId, isTouch);
  }

  // Content

  /** Fills the dialog below its title. The former content is destroyed. A dialog without a size takes the content's. */
  SetContentView(contentView: View): void {
    if (this.m_contentView) this.RemoveView(this.m_contentView);
    const radius = LayoutScheme.Current.CornerRadius;
    const offset = this.m_resizable ? RESIZABLE_CONTENT_OFFSET : radius;
    this.SetBorderWidth(BORDER_WIDTH, Borders.All);
    this.SetBorderColor(ColorScheme.Current.DefaultControlBorder);
    this._TakeSizeOf(contentView, offset);

    contentView.SetCornerRadius(radius, Corners.Bottom);
    contentView.LeftTopCorner().Align(this.m_titleBar.LeftBottomCorner(), offset, false, 0, false);
    contentView.RightBottomCorner().Align(this.RightBottomCorner(), offset, false, offset, false);
    this._LetGripThrough(contentView);
    this.m_contentView = contentView;
    this.AddView(contentView);
  }

  /** The content lies above the grip, which still gets the presses that nothing in the content takes. */
  private _LetGripThrough(contentView: View): void {
    const isResizing = () => this.m_resizeControl?.IsDragging() ?? false;
    contentView.OnPointerDown = (x, y, pointerId, isTouch) => {
      const grip = this.m_resizeControl;
      if (!grip?.IsVisible()) return true;
      const gripX = x + contentView.GetXPosition() - grip.GetXPosition();
      const gripY = y + contentView.GetYPosition() - grip.GetYPosition();
      return gripX < 0 || gripY < 0 || grip.OnPointerDown(gripX, gripY, pointerId, isTouch);
    };
    // During a drag, the grip gets the pointer through the dialog.
    contentView.OnPointerMove = () => !isResizing();
    contentView.OnPointerUp = () => !isResizing();
    contentView.OnPointerCancel = () => isResizing() && this.m_resizeControl!.OnPointerCancel();
  }

  private _TakeSizeOf(contentView: View, offset: number): void {
    if (!this.IsHeightFixed() && contentView.IsHeightFixed()) {
      this.SetHeight(contentView.GetHeight() + 2 * BORDER_WIDTH + offset);
      if (this.m_resizable) contentView.UnsetHeight();
    }
    if (!this.IsWidthFixed() && contentView.IsWidthFixed()) {
      this.SetWidth(contentView.GetWidth() + 2 * BORDER_WIDTH);
      if (this.m_resizable) contentView.UnsetWidth();
    }
  }

  // Showing

  /** Shows the dialog in the middle of a container, or at a distance from its top. */
  ShowCentered(
    container?: ContainerView | null,
    topInset?: number | null,
    isModal?: boolean,
    backingColor?: PackedColor | null,
  ): void {
    const target = container ?? defaultContainer();
    if (!target) return;
    this.PrepareForPresentation(target, isModal, backingColor);
    this._PlaceAcross(target);
    this._PlaceDown(target, topInset ?? null);
    target.AddView(this);
    fitInsideParent(this, (width, height) => this.SetDimensions(width, height));
  }

  ShowAsNonModalCentered(container?: ContainerView | null): void {
    this.ShowCentered(container, null, false, null);
  }

  /** A press beside the dialog dismisses it. */
  ShowAsModalCentered(container?: ContainerView | null): void {
    this.ShowCentered(container, null, true, ColorScheme.Current.DialogPresentationBackingColor);
  }

  private _PlaceAcross(container: ContainerView): void {
    if (this.IsWidthFixed()) {
      this.HorizontalAxisCenterline().Align(container.HorizontalAxisCenterline());
      return;
    }
    const { DialogHorizontalInset: inset, DialogInsetCalculated: isPercentage } = LayoutScheme.Current;
    this.AlignLeftToLeft(container, inset, isPercentage);
    this.AlignRightToRight(container, inset, isPercentage);
  }

  private _PlaceDown(container: ContainerView, topInset: number | null): void {
    if (!this.IsHeightFixed()) {
      const { DialogVerticalInset: inset, DialogInsetCalculated: isPercentage } = LayoutScheme.Current;
      this.AlignTopToTop(container, inset, isPercentage);
      this.AlignBottomToBottom(container, inset, isPercentage);
    } else if (topInset === null) {
      this.VerticalAxisCenterline().Align(container.VerticalAxisCenterline());
    } else {
      this.AlignTopToTop(container, topInset);
    }
  }
}
