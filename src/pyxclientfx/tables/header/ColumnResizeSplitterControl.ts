import { SplitterControl } from '../../controls/splitters/SplitterControl';
import { SplitterOrientation } from '../../controls/splitters/SplitterOrientation';
import type { PackedColor } from '../../core/colors';
import { ColorScheme } from '../../theming/ColorScheme';
import type { View } from '../../views/View';
import { addDragIndicator } from './addDragIndicator';
import type { ColumnResizeHost } from './hosts';

const LINE_WIDTH = 2;

/** The bar after a header cell. A drag resizes that column: at once, or on release if it is delayed. */
export class ColumnResizeSplitterControl extends SplitterControl {
  /** How near the pointer may come to the column's left edge. */
  private m_minPosition = 30;
  /** The line that follows the pointer during a delayed resize. */
  private m_dynamicsView: View | null = null;

  constructor(
    private readonly m_columnResizeHost: ColumnResizeHost,
    readonly m_displayIndex: number,
    private readonly m_delayed = false,
    private readonly m_dynamicsColor: PackedColor = ColorScheme.Current.TableResizeDynamicsColor,
  ) {
    super(SplitterOrientation.Vertical);
    // A release left of the header row must end the drag too.
    this.SetMinValue(Number.NEGATIVE_INFINITY);
  }

  override OnPointerDown(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    super.OnPointerDown(x, y, pointerId, isTouch);
    if (!this.m_delayed) return false;
    this._RemoveLine();
    this.m_dynamicsView = addDragIndicator(
      this,
      this.m_columnResizeHost.GetHostView(),
      LINE_WIDTH,
      this.m_dynamicsColor,
    );
    return false;
  }

  override OnDragging(x: number, _y: number, distance: number): boolean {
    if (distance === 0) return false;
    if (!this.m_delayed) return this._Resize(x, distance);
    this.m_dynamicsView?.SetLeftOffset(Math.max(x, this.m_minPosition) + LINE_WIDTH);
    this.m_dynamicsView?.SetHeight(this.m_columnResizeHost.GetHostViewHeight());
    this.m_dynamicsView?.Show();
    return true;
  }

  override OnDragCompleted(x: number, _y: number, distance: number): boolean {
    this._RemoveLine();
    return this.m_delayed && distance !== 0 && this._Resize(x, distance);
  }

  override OnDragCancelled(): boolean {
    this._RemoveLine();
    return false;
  }

  /** Returns false if the pointer is too near to the column's left edge. */
  private _Resize(x: number, distance: number): boolean {
    const host = this.m_columnResizeHost;
    const left = host.GetColumnLeftPosition(this.m_displayIndex);
    if (left !== undefined && x < left + this.m_minPosition) return false;
    const width = host.GetColumnWidth(this.m_displayIndex);
    if (width !== undefined) host.SetColumnWidth(this.m_displayIndex, width + distance);
    return true;
  }

  private _RemoveLine(): void {
    this.m_dynamicsView?._RemoveFromParent();
    this.m_dynamicsView = null;
  }
}
