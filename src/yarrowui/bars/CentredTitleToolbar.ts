import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import { isView } from '../../pyxclientfx/views/helpers/stackViews';
import { View } from '../../pyxclientfx/views/View';
import { type ToolbarArguments, ToolbarBase, type ToolbarItems, type ToolbarLook } from './ToolbarBase';

/** Long enough for the host to lay out the bar and its items first. */
const PLACEMENT_DELAY_MS = 0.1;
const ROOM_BESIDE_TITLE = 20;
/** A title that is still too long at this share of its text size is cut off. */
const SMALLEST_TITLE = 0.7;

interface RefreshableDialog extends View {
  contentView?: { Refresh?(): void };
}

/**
 * A toolbar whose title is centred on the bar and no wider than the span between its rows. Where it would reach under
 * the longer row, it is centred between the rows instead, in smaller letters if there is little room. A dragged dialog
 * stays inside the active frontstage.
 */
export class CentredTitleToolbar extends ToolbarBase {
  /** The item lists that the title's placement measures. */
  lItems?: ToolbarItems | null;
  rItems?: ToolbarItems | null;
  /** An empty view between the two rows, through which the host reports that the room for the title has changed. */
  private readonly m_freeSpan: View;
  private readonly m_titleSize = this.titleLabel.GetTextSize();
  private m_placedFor = '';
  private m_cancelPlacement: Release | null = null;

  constructor(look: ToolbarLook, ...args: ToolbarArguments) {
    super(look, ...args);
    [, this.lItems, this.rItems] = args;
    this.m_freeSpan = new View();
    this.m_freeSpan.OnLayoutChanged = () => this._OnFreeSpanChanged();
    this.m_freeSpan.RequestLayoutChangedCallback();
    this.AddView(this.m_freeSpan);
    this._FollowRows();
  }

  override SetLeftItems(leftItems?: ToolbarItems | null, leftInset?: number): void {
    super.SetLeftItems(leftItems, leftInset);
    this.lItems = leftItems;
    this._FollowRows();
  }

  override SetRightItems(rightItems?: ToolbarItems | null, rightInset?: number): void {
    super.SetRightItems(rightItems, rightInset);
    this.rItems = rightItems;
    this._FollowRows();
  }

  override SetTitle(title?: string | null): void {
    super.SetTitle(title);
    this.AdjustTitleAlignment();
  }

  DisableTitleTextSelection(): void {
    this.titleLabel.DisableTextSelection();
  }

  /** Hides the title, and places it again once the host has laid out the bar. */
  private ReAdjustTitleAlignment(): void {
    this.titleLabel.Hide();
    this.m_cancelPlacement?.();
    this.m_cancelPlacement = this.Lifetime.Delay(PLACEMENT_DELAY_MS, () => {
      this.m_cancelPlacement = null;
      this.AdjustTitleAlignment();
    });
  }

  /** Places and shows the title. A bar that has no width yet does so when it gets one. */
  private AdjustTitleAlignment(): void {
    this.m_placedFor = this._DescribeRoom();
    if (this.GetWidth() <= 0) return;
    const title = this.titleLabel;
    const width = this._GetFreeWidth() - ROOM_BESIDE_TITLE;
    title.SetWidth(width > 0 ? width : title.GetWidth());
    // A measured width or a bound right edge would take precedence over the width just set.
    title.UnsetGetWidthFromPlatformTarget();
    title._UnsetRightDependency();
    const centre = this._FitTitle(width) ? this : this.m_freeSpan;
    title.HorizontalAxisCenterline().Align(centre.HorizontalAxisCenterline());
    this._OnTitlePlaced(width > 0);
    title.Show();
  }

  /** Chooses the title's text size and paddings, and returns whether the title fits in the middle of the bar. */
  private _FitTitle(room: number): boolean {
    const title = this.titleLabel;
    const width = title.MeasureText(title.GetText(), this.m_titleSize);
    const isTight = width + this._PadTitle(true) > room;
    if (isTight) this._PadTitle(false);
    const scale = isTight && room > 0 ? Math.max(SMALLEST_TITLE, Math.min(1, room / width)) : 1;
    title.SetTextSize(Math.floor(this.m_titleSize * scale));
    return width * scale <= this.GetWidth() - 2 * Math.max(...this._GetRowWidths()) - ROOM_BESIDE_TITLE;
  }

  /** Sets the title's paddings, and returns their width. */
  protected _PadTitle(_hasRoom: boolean): number {
    return 0;
  }

  protected override _GetDragBounds(): View {
    return getManager().Frontstage()?.GetViewContext()?.GetContainerView() ?? super._GetDragBounds();
  }

  protected override _OnDragged(): void {
    const dialog: RefreshableDialog | null = this.GetParent();
    dialog?.contentView?.Refresh?.();
  }

  /** `hasRoom` is false when the rows leave no span for the title. */
  protected _OnTitlePlaced(_hasRoom: boolean): void {}

  /** The width between the rows. A single row counts on both sides, so that the title does not reach into it. */
  private _GetFreeWidth(): number {
    const [left, right] = this._GetRowWidths();
    return this.GetWidth() - left - right;
  }

  private _GetRowWidths(): [left: number, right: number] {
    const [left, right] = this._GetInnermostItems();
    const leftRow = left && left.GetRightPosition() - this.GetLeftPosition();
    const rightRow = right && this.GetRightPosition() - right.GetLeftPosition();
    return [leftRow ?? rightRow ?? 0, rightRow ?? leftRow ?? 0];
  }

  private _GetInnermostItems(): [left: View | undefined, right: View | undefined] {
    return [this.lItems?.filter(isView).at(-1), this.rItems?.find(isView)];
  }

  private _FollowRows(): void {
    const [left, right] = this._GetInnermostItems();
    if (left) this.m_freeSpan.AlignLeftToRight(left);
    else this.m_freeSpan.AlignLeftToLeft(this);
    if (right) this.m_freeSpan.AlignRightToLeft(right);
    else this.m_freeSpan.AlignRightToRight(this);
    this.ReAdjustTitleAlignment();
  }

  /** A drag also moves the span, but leaves the room as it is. */
  private _OnFreeSpanChanged(): void {
    if (!this.m_cancelPlacement && this._DescribeRoom() !== this.m_placedFor) this.AdjustTitleAlignment();
  }

  private _DescribeRoom(): string {
    return `${Math.round(this.GetWidth())} ${Math.round(this._GetFreeWidth())}`;
  }
}
