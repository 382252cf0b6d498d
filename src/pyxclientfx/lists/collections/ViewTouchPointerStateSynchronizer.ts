import { VaAssert } from '../../core/log';
import type { View } from '../../views/View';

/**
 * Tracks one finger on a scroll view. When the touch turns into scrolling, `Synchronize` cancels the press on the view
 * where it began.
 */
export class ViewTouchPointerStateSynchronizer {
  private m_scrollView: View;
  private m_pointerId: number;
  private m_initialXPosition: number;
  private m_initialYPosition: number;
  /** The position of the initial target within the scroll view. */
  private m_xOffset: number;
  private m_yOffset: number;
  private m_initialTarget: View | null;
  private m_isInitialized: boolean;
  private m_synchronized: boolean;
  private m_isSynchronizationInProgress: boolean;

  constructor(scrollView: View) {
    VaAssert(scrollView, 'A scroll view is required.');
    this.m_scrollView = scrollView;
    this.Invalidate();
  }

  /** Records which pointer went down, and where in the scroll view. */
  Initialize(x: number, y: number, pointerId: number): void {
    this.m_initialXPosition = x;
    this.m_initialYPosition = y;
    this.m_pointerId = pointerId;
    this.m_isInitialized = true;
  }

  IsInitialized(): boolean {
    return this.m_isInitialized;
  }

  public GetPointerId(): number {
    return this.m_pointerId;
  }

  /** Finds the deepest pressed view below a parent, which is the parent itself when no child of it is pressed. */
  private ResolveInitialTarget(parent: View): void {
    const pressed = parent.m_views.find((view) => view._IsPointerDown());
    if (!pressed) {
      this.m_initialTarget = parent;
      return;
    }
    this.m_xOffset += pressed.GetXOffsetFromParent();
    this.m_yOffset += pressed.GetYOffsetFromParent();
    this.ResolveInitialTarget(pressed);
  }

  /** Cancels the press, at the given position or else where it began. */
  Synchronize(cancellationX?: number, cancellationY?: number): void {
    const target = this._GetInitialTarget();
    const x = (cancellationX || this.m_initialXPosition) - this.m_xOffset;
    const y = (cancellationY || this.m_initialYPosition) - this.m_yOffset;
    this.m_isSynchronizationInProgress = true;
    try {
      target._OnPointerCancel(x, y, this.m_pointerId, false, true);
    } finally {
      this.m_isSynchronizationInProgress = false;
    }
    this.m_synchronized = true;
  }

  IsSynchronized(): boolean {
    return this.m_synchronized;
  }

  /** True while the cancel event bubbles up through the views. */
  IsSynchronizationInProgress(): boolean {
    return this.m_isSynchronizationInProgress;
  }

  /** Whether a point of the scroll view lies in the initial target, its edges included. */
  IsPointInInitialTarget(x: number, y: number): boolean {
    const target = this._GetInitialTarget();
    const localX = x - this.m_xOffset;
    const localY = y - this.m_yOffset;
    return localX >= 0 && localX <= target.GetWidth() && localY >= 0 && localY <= target.GetHeight();
  }

  Invalidate(): void {
    this.m_pointerId = 0;
    this.m_initialXPosition = 0;
    this.m_initialYPosition = 0;
    this.m_xOffset = 0;
    this.m_yOffset = 0;
    this.m_initialTarget = null;
    this.m_isInitialized = false;
    this.m_synchronized = false;
    this.m_isSynchronizationInProgress = false;
  }

  private _GetInitialTarget(): View {
    if (!this.m_initialTarget) this.ResolveInitialTarget(this.m_scrollView);
    return this.m_initialTarget!;
  }
}
