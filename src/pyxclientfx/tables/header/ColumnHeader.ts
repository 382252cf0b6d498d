/*
 * Turns pointer input on a header cell into sorting or moving its column, and leaves both actions
 * to hosts that may be null. Once a drag passes the threshold, a shadow follows the pointer and a
 * marker shows the proposed place. The release removes both and reports the new index if it
 * differs. Two flags shared by the pointer, drag and press callbacks tell a sorting press from a
 * reordering drag. Long presses and secondary button events go on to the parent.
 */
import type { PackedColor } from '../../core/colors';
import { ColorScheme } from '../../theming/ColorScheme';
import { DraggableControl } from '../../views/dragging/DraggableControl';
import type { View } from '../../views/View';
import type { ViewDescription } from '../../views/ViewDescription';
import { addDragIndicator } from './addDragIndicator';
import type { ColumnReorderHost, ColumnSortHost } from './hosts';

/** How far the pointer must move before a press becomes a drag. */
const DRAG_THRESHOLD = 5;
const MARKER_WIDTH = 4;
const MARKER_HEIGHT_FACTOR = 1.5;

/** The header cell of a column. A press sorts by the column, and a drag moves it. */
export class ColumnHeader extends DraggableControl {
  /**
   * Set when the pointer goes down and used up by the next press gesture.
   */
  private m_gotPointerDown = false;
  private m_reordering = false;
  private m_headerShadowView: View | null = null;
  /** Marks the place where the column would land. */
  private m_proposedColumnView: View | null = null;
  /** The pointer's position when the shadow appeared. */
  private m_dynamicOffset = 0;
  /**
   * Equal to m_displayIndex as long as no move is proposed.
   */
  private m_proposedIndex: number;

  constructor(
    private readonly m_columnSortHost: ColumnSortHost | null,
    private readonly m_columnReorderHost: ColumnReorderHost | null,
    private readonly m_columnIndex: number,
    readonly m_displayIndex: number,
    private readonly m_headerShadowColor: PackedColor = ColorScheme.Current.TableResizeDynamicsColor,
  ) {
    super();
    this.m_proposedIndex = m_displayIndex;
    // A release left of the header row must end the drag too.
    this.SetMinValue(Number.NEGATIVE_INFINITY);
    if (m_columnReorderHost) this.SetForceEnablePointerEvents();
    if (m_columnSortHost) this.RegisterPlatformTargetPressGestureListener();
  }

  override OnPressGesture(): boolean {
    // Must be worked out before the two flags are reset below. A press sorts only if the pointer
    // went down on this header and no reordering is under way.
    const isSort = this.m_gotPointerDown && !this.m_reordering;
    this.m_reordering = false;
    this.m_gotPointerDown = false;
    if (isSort) this.m_columnSortHost?.SortColumn(this.m_columnIndex, true, true);
    return true;
  }

  public IsHorizontal(): boolean {
    return false;
  }
  override IsVertical(): boolean {
    return true;
  }

  override OnPointerDown(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    super.OnPointerDown(x, y, pointerId, isTouch);
    this.m_gotPointerDown = true;
    // Clears away indicators that an earlier drag may have left, so the new one starts with its
    // own.
    this.RemoveChildViews();
    return false;
  }

  /** Never accepts a move, so the distance is always measured from the start. */
  override OnDragging(x: number, _y: number, distance: number): boolean {
    const host = this.m_columnReorderHost;
    if (!host || distance === 0) return false;
    // Once set, the flag holds for the rest of the drag, even if the pointer comes back. With a
    // start at 100, a pointer at 105 isn't far enough, but 106 is.
    this.m_reordering ||= Math.abs(x - this.GetStartValue()) > DRAG_THRESHOLD;
    if (!this.m_reordering) return false;
    this._MoveShadow(host, x);
    this.m_proposedIndex = host.GetProposedReorderColumn(this.m_displayIndex, x, this.GetStartValue());
    this._MoveMarker(host);
    return false;
  }

  override OnDragCompleted(): boolean {
    // Has to be read first, because _EndReordering sets the index back to the column's own.
    const proposedIndex = this.m_proposedIndex;
    this._EndReordering();
    // A drag that stayed within the threshold or came back to its own place leaves the index
    // unchanged, so the host isn't called.
    if (proposedIndex !== this.m_displayIndex)
      this.m_columnReorderHost?.ReorderColumn(this.m_displayIndex, proposedIndex);
    return false;
  }

  override OnDragCancelled(): boolean {
    this._EndReordering();
    return true;
  }

  /** Removes the shadow and the marker. */
  private RemoveChildViews(): void {
    this.m_headerShadowView?._RemoveFromParent();
    this.m_proposedColumnView?._RemoveFromParent();
    this.m_headerShadowView = null;
    this.m_proposedColumnView = null;
  }

  override OnLongPressGesture(): boolean {
    this.GetParent()?.OnLongPressGesture();
    return false;
  }

  override OnSecondaryMouseButtonDownWpf(x: number, y: number, button: number): boolean {
    const parent = this.GetParent();
    if (!parent) this._OnSecondaryMouseButtonUpWpf();
    return parent?.OnSecondaryMouseButtonDownWpf(...this._ToHeaderRow(x, y), button) ?? false;
  }

  protected _OnSecondaryMouseButtonUpWpf(): void {}

  override OnSecondaryMouseButtonUpWpf(x: number, y: number, button: number): boolean {
    return this.GetParent()?.OnSecondaryMouseButtonUpWpf(...this._ToHeaderRow(x, y), button) ?? false;
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'columnheader' };
  }

  /**
   * Converts a point from this cell's coordinates to its parent's. In a cell that starts at 200,
   * an x of 10 becomes 210.
   */
  private _ToHeaderRow(x: number, y: number): [x: number, y: number] {
    return [x + this.GetXOffsetFromParent(), y + this.GetYOffsetFromParent()];
  }

  private _MoveShadow(host: ColumnReorderHost, x: number): void {
    if (!this.m_headerShadowView) {
      this.m_headerShadowView = addDragIndicator(this, host.GetHostView(), this.GetWidth(), this.m_headerShadowColor);
      this.m_headerShadowView.SetHeight(this.GetHeight());
      // This x becomes the zero point, so the shadow first appears exactly over the cell. For a
      // cell at 200 and a first x of 106, moving on to 120 puts the shadow at 214.
      this.m_dynamicOffset = x;
    }
    this.m_headerShadowView.SetLeftOffset(this.GetXOffsetFromParent() + x - this.m_dynamicOffset);
    this.m_headerShadowView.Show();
  }

  private _MoveMarker(host: ColumnReorderHost): void {
    const index = this.m_proposedIndex;
    // Over its own place the column wouldn't move, so the marker is only hidden and can be shown
    // again later in the drag.
    if (index === this.m_displayIndex) {
      this.m_proposedColumnView?.Hide();
      return;
    }
    const color = ColorScheme.Current.ForegroundColor;
    this.m_proposedColumnView ??= addDragIndicator(this, host.GetHostView(), MARKER_WIDTH, color);
    // A column moved left lands before its target, and one moved right lands after it. From index
    // 3, a proposed 1 marks the left edge of column 1, and a proposed 5 the right edge of column
    // 5.
    const edge = index < this.m_displayIndex ? host.GetColumnLeftPosition(index) : host.GetColumnRightPosition(index);
    this.m_proposedColumnView.SetHeight(this.GetHeight() * MARKER_HEIGHT_FACTOR);
    this.m_proposedColumnView.SetLeftOffset(edge);
    this.m_proposedColumnView.Show();
  }

  /**
   * Runs after a completed and a cancelled drag alike, and brings the state back to no proposed
   * move.
   */
  private _EndReordering(): void {
    this.RemoveChildViews();
    this.m_reordering = false;
    this.m_proposedIndex = this.m_displayIndex;
  }
}
