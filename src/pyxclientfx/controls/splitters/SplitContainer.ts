import { ContainerView } from '../../views/ContainerView';
import { freeFrame } from '../../views/helpers/edges';
import type { View } from '../../views/View';
import { SplitterControl } from './SplitterControl';
import { SplitterOrientation } from './SplitterOrientation';

/** Two panes that share an area, and between them a splitter when the user may move the division. */
export class SplitContainer extends ContainerView {
  /** The left or upper pane. */
  m_contentA: View;
  m_contentB: View;
  m_orientation: SplitterOrientation;
  /** Where the splitter's far edge lies, as a fraction of the container's size: pane A and the splitter share it. */
  m_splitPercentage: number;
  private m_splitter: SplitterControl | null;

  /** The panes are added once the container itself has a parent. */
  constructor(
    contentA: View,
    contentB: View,
    orientation: SplitterOrientation,
    splitPercentage: number,
    isResizable: boolean,
  ) {
    super();
    this.m_contentA = contentA;
    this.m_contentB = contentB;
    this.m_orientation = orientation;
    this.m_splitPercentage = splitPercentage;
    this.m_splitter = isResizable ? this._CreateSplitter() : null;
    this.RequestLayoutChangedCallback();
    this.SetupContent();
  }

  /** The splitter, or null when the division is fixed. */
  GetSplitter(): SplitterControl | null {
    return this.m_splitter;
  }

  /** Binds the panes and the splitter to one another; only pane A's size along the axis is left to `UpdateDimensions`. */
  SetupContent(): void {
    const { m_contentA: first, m_contentB: second, m_splitter: splitter } = this;
    freeFrame(first);
    freeFrame(second);

    first.LeftTopCorner().Align(this.LeftTopCorner());
    this._BindCrossEdge(first);
    if (splitter) {
      splitter.LeftTopCorner().Align(this._FarCorner(first));
      this._BindCrossEdge(splitter);
      this.AddView(splitter);
    }
    second.LeftTopCorner().Align(this._FarCorner(splitter ?? first));
    second.AlignRightToRight(this);
    second.AlignBottomToBottom(this);
  }

  override OnSetParent(): void {
    for (const pane of [this.m_contentA, this.m_contentB]) {
      pane.ChangeParent(this);
      pane.Show();
    }
  }

  /** Sizes pane A by its share of the container. */
  private UpdateDimensions(): void {
    if (!this.m_parent) return;
    const size = Math.round(this._SizeOf(this) * this.m_splitPercentage - this._SplitterSize());
    if (this._IsVertical()) this.m_contentA.SetWidth(Math.max(0, size));
    else this.m_contentA.SetHeight(Math.max(0, size));
  }

  /** Moves the division with the splitter. */
  private OnSplitterDrag(_x: number, _y: number, delta: number, _pointerId: number, _isTouch: boolean): boolean {
    const size = this._SizeOf(this);
    if (delta === 0 || size === 0) return true;
    this.m_splitPercentage = Math.min(1, Math.max(0, (this._DivisionPosition() + delta) / size));
    this.UpdateDimensions();
    return true;
  }

  /** During a drag the splitter alone sizes pane A. */
  override OnLayoutChanged(_left: number, _top: number, _width: number, _height: number): void {
    if (!this.m_splitter || (!this.m_splitter.IsDragging() && this.IsVisible())) this.UpdateDimensions();
  }

  /** The panes are not resized while the container is hidden, so they catch up here. */
  override _OnShow(): void {
    super._OnShow();
    this.UpdateDimensions();
  }

  /** The splitter drag ends when the pointer leaves the container. */
  override OnPointerLeave(_x: number, _y: number, _pointerId: number, _isTouch: boolean): boolean {
    if (this.m_splitter?.IsDragging()) this.m_splitter.CancelDrag(true);
    return false;
  }

  private _CreateSplitter(): SplitterControl {
    const splitter = new SplitterControl(this.m_orientation);
    splitter.OnDragging = (...step) => this.OnSplitterDrag(...step);
    splitter.SetShouldCaptureMouseWpf(true);
    return splitter;
  }

  private _IsVertical(): boolean {
    return this.m_orientation === SplitterOrientation.Vertical;
  }

  private _SizeOf(view: View): number {
    return this._IsVertical() ? view.GetWidth() : view.GetHeight();
  }

  private _SplitterSize(): number {
    return this.m_splitter ? this._SizeOf(this.m_splitter) : 0;
  }

  /** Returns the position of the splitter's far edge. Pane A's size is rounded, which would distort small steps. */
  private _DivisionPosition(): number {
    const shown = this._SizeOf(this.m_contentA) + this._SplitterSize();
    const exact = this._SizeOf(this) * this.m_splitPercentage;
    return Math.abs(exact - shown) < 1 ? exact : shown;
  }

  private _FarCorner(view: View): View {
    return this._IsVertical() ? view.RightTopCorner() : view.LeftBottomCorner();
  }

  private _BindCrossEdge(view: View): void {
    if (this._IsVertical()) view.AlignBottomToBottom(this);
    else view.AlignRightToRight(this);
  }
}
