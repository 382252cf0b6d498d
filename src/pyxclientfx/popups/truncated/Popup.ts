import { defaultContainer } from '../../core/contexts/defaultContainer';
import { VerticalAlignment } from '../../core/enums';
import { ContainerView } from '../../views/ContainerView';
import { View } from '../../views/View';

const POINTER_WIDTH = 24;
const POINTER_HEIGHT = 12;
/** The room that the box leaves at the container's sides where it can. */
const HORIZONTAL_PADDING = 30;
/** The offset between the centres of the rotated square and its clipping view, so that only one corner shows. */
const SQUARE_OFFSET = Math.ceil((Math.SQRT2 * POINTER_WIDTH - POINTER_HEIGHT) / 2);

/** A bordered box beside a point, with a pointer that touches the point. Its owner adds it to the default container. */
export class Popup extends ContainerView {
  private m_preferredAlignment: VerticalAlignment;
  private m_isInitializing: boolean;
  m_contentContainer: ContainerView;
  /** The clipping view through which one corner of the square shows. */
  m_popupTriangleContainer: ContainerView;
  m_popupTriangle: View;

  override _InitFields(): void {
    super._InitFields();
    this.m_preferredAlignment = VerticalAlignment.Top;
    this.m_isInitializing = true;
  }

  constructor() {
    super();
    this.SetForceEnablePointerEvents();
    this.m_contentContainer = new ContainerView();
    this.m_contentContainer.SetClipToBounds();
    this.AddView(this.m_contentContainer);
    this.m_popupTriangleContainer = new ContainerView();
    this.m_popupTriangleContainer.SetClipToBounds();
    this.m_popupTriangleContainer.SetDimensions(POINTER_WIDTH, POINTER_HEIGHT);
    this.AddView(this.m_popupTriangleContainer);
    this.m_popupTriangle = new View();
    this.m_popupTriangle.SetDimensions(POINTER_WIDTH, POINTER_WIDTH);
    this.m_popupTriangleContainer.AddView(this.m_popupTriangle);
    this.m_isInitializing = false;
  }

  GetPopupHorizontalPadding(): number {
    return HORIZONTAL_PADDING;
  }

  /** Colours the box and its pointer; the popup itself stays transparent. */
  override SetBackgroundColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    if (this.m_isInitializing) {
      super.SetBackgroundColor(redOrPacked, green, blue, alpha);
      return;
    }
    this.m_popupTriangle.SetBackgroundColor(redOrPacked, green, blue, alpha);
    this.m_contentContainer.SetBackgroundColor(redOrPacked, green, blue, alpha);
  }

  override SetBorderColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    this.m_popupTriangle.SetBorderColor(redOrPacked, green, blue, alpha);
    this.m_contentContainer.SetBorderColor(redOrPacked, green, blue, alpha);
  }

  override SetBorderWidth(width: number): void {
    this.m_popupTriangle.SetBorderWidth(width);
    this.m_contentContainer.SetBorderWidth(width);
  }

  override SetCornerRadius(radius: number): void {
    this.m_contentContainer.SetCornerRadius(radius);
  }

  /** Whether the box goes above or below the point when both have room. */
  SetPreferredVerticalAlignment(alignment: VerticalAlignment): void {
    this.m_preferredAlignment = alignment;
  }

  SetContent(view: View): void {
    this.m_contentContainer.AddView(view);
  }

  GetContent(): View | null {
    return this.m_contentContainer.GetViews()[0] ?? null;
  }

  /** Puts the pointer's tip on a point of the container, and a box of the given size above or below it. */
  SetPosition(
    originX: number,
    originY: number,
    boxWidth: number,
    boxHeight: number,
    container: ContainerView = defaultContainer()!,
  ): void {
    this.m_contentContainer.SetDimensions(boxWidth, boxHeight);
    const containerWidth = container.GetWidth();
    const containerHeight = container.GetHeight();
    const overlap = this.m_contentContainer.GetBorderWidth();
    const height = boxHeight + POINTER_HEIGHT - overlap;
    const y = Math.max(0, Math.min(originY, containerHeight));
    if (this._IsAbove(y, height, containerHeight)) this._PlaceAbove(y, overlap);
    else this._PlaceBelow(y, overlap);

    const pointerLeft = this.GetTriangleContainerLeftPosition(originX, containerWidth);
    this.m_popupTriangleContainer.SetLeftPosition(pointerLeft);
    this.m_popupTriangle.SetLeftPosition(pointerLeft);
    this.m_popupTriangle.SetRotation(45);
    this.m_contentContainer.SetLeftPosition(
      this.GetContentContainerLeftPosition(pointerLeft, boxWidth, containerWidth),
    );
  }

  private _IsAbove(y: number, height: number, containerHeight: number): boolean {
    return this.m_preferredAlignment === VerticalAlignment.Bottom ? y + height > containerHeight : y - height >= 0;
  }

  private _PlaceAbove(y: number, overlap: number): void {
    const box = this.m_contentContainer;
    const top = y - POINTER_HEIGHT;
    this.m_popupTriangleContainer.SetTopPosition(top);
    this.m_popupTriangle.SetTopPosition(Math.floor(top + POINTER_HEIGHT / 2 - POINTER_WIDTH / 2 - SQUARE_OFFSET));
    box._UnsetTopDependency();
    box.SetTopInset(0);
    box.BottomEdge().Align(this.m_popupTriangleContainer.TopEdge(), null, false, -overlap);
  }

  private _PlaceBelow(y: number, overlap: number): void {
    const box = this.m_contentContainer;
    this.m_popupTriangleContainer.SetTopPosition(y);
    this.m_popupTriangle.SetTopPosition(Math.ceil(y + POINTER_HEIGHT / 2 - POINTER_WIDTH / 2 + SQUARE_OFFSET));
    box._UnsetBottomDependency();
    box.SetBottomInset(0);
    box.TopEdge().Align(this.m_popupTriangleContainer.BottomEdge(), null, false, -overlap);
  }

  /** The pointer is centred on the point, but stays clear of the box's rounded corners near the container's sides. */
  private GetTriangleContainerLeftPosition(originX: number, containerWidth: number): number {
    const radius = this.m_contentContainer.GetCornerRadius();
    const left = Math.floor(originX - POINTER_WIDTH / 2);
    if (left < radius) return radius;
    return Math.min(left, containerWidth - radius - POINTER_WIDTH);
  }

  /**
   * The box is centred on its pointer. It shifts when it would be too close to a side of the container, but never off
   * the pointer. If it is then too close to the other side, it is centred in the container.
   */
  private GetContentContainerLeftPosition(pointerLeft: number, boxWidth: number, containerWidth: number): number {
    const radius = this.m_contentContainer.GetCornerRadius();
    const centred = Math.max(0, Math.floor((containerWidth - boxWidth) / 2));
    const rightLimit = containerWidth - HORIZONTAL_PADDING;

    let left = Math.floor(pointerLeft + POINTER_WIDTH / 2 - boxWidth / 2);
    if (left < HORIZONTAL_PADDING) {
      left = Math.min(pointerLeft - radius, HORIZONTAL_PADDING);
      const isAtPointer = left < HORIZONTAL_PADDING;
      if (isAtPointer && left + boxWidth > rightLimit && left > containerWidth - left - boxWidth) return centred;
    }
    if (left + boxWidth <= rightLimit) return left;

    const right = Math.max(pointerLeft + POINTER_WIDTH + radius, rightLimit);
    return containerWidth - right > right - boxWidth ? centred : right - boxWidth;
  }
}
