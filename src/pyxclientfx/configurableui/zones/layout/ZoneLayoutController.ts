import { Direction, HorizontalAlignment, VerticalAlignment } from '../../../core/enums';
import { LayoutScheme } from '../../../theming/LayoutScheme';
import { ZoneState } from '../../enums';
import { AdjacentZoneHelper } from '../../grid/AdjacentZoneHelper';
import { ZoneHelper } from '../../grid/ZoneHelper';
import { DirectionHelper } from './DirectionHelper';
import { findPopupArea } from './findPopupArea';
import { IntrusionRequest } from './IntrusionRequest';
import type { LaidOutZone, ZoneContent } from './LaidOutZone';
import { ZoneSplit } from './ZoneSplit';

interface PopupPlace {
  left: number;
  top: number;
}

/** The places that popups were asked for and given, so that they return when the screen grows back. */
const popupPlaces = new WeakMap<ZoneContent, { wanted: PopupPlace; given: PopupPlace }>();

/** A popup is at most this many widget cards wide and high. */
const POPUP_CARDS = 2;

/**
 * One zone during one layout pass. An open zone whose widget asks for more than the cell has borrows room from its
 * neighbours, along one axis only; a zone that is not open lends what it does not need itself.
 */
export class ZoneLayoutController<Zone extends LaidOutZone = LaidOutZone> {
  protected readonly m_state: ZoneState;
  /** The room of the cells that the zone covers. */
  protected readonly m_maxWidth: number;
  protected readonly m_maxHeight: number;
  protected readonly m_requestedWidth: number;
  protected readonly m_requestedHeight: number;
  /** The room granted so far. */
  protected m_actualWidth: number;
  protected m_actualHeight: number;
  /** The directions in which the zone has borrowed. */
  private m_overflowDirections: Direction;
  /** The height that the tabs of a neighbour take from this zone. */
  private m_coveredHeight = 0;
  private m_sideInset = 0;

  constructor(
    protected readonly m_zone: Zone,
    protected readonly m_content: ZoneContent,
  ) {
    this.m_state = m_zone.GetCurrentState();
    this.m_maxWidth = this._GetMaxZoneWidth();
    this.m_maxHeight = this._GetMaxZoneHeight();
    this.m_requestedHeight = m_content.GetRequestedHeight(this.m_state);
    this.m_requestedWidth = m_content.GetRequestedWidth(this.m_state);
    this.ResetOverflow();
  }

  GetZone(): LaidOutZone {
    return this.m_zone;
  }
  _GetMaxZoneWidth(): number {
    return this.m_zone.GetWidth();
  }
  _GetMaxZoneHeight(): number {
    return this.m_zone.GetHeight();
  }
  GetCurrentWidth(): number {
    return this.m_actualWidth;
  }
  GetCurrentHeight(): number {
    return this.m_actualHeight;
  }

  // Borrowing

  protected IsOverflowing(direction: Direction): boolean {
    return (this.m_overflowDirections & direction) === direction;
  }
  NeedsXOverflow(): boolean {
    return this.m_state === ZoneState.Open && this.GetRequestedXOverflow() > 0;
  }
  NeedsYOverflow(): boolean {
    return this.m_state === ZoneState.Open && this.GetRequestedYOverflow() > 0;
  }
  NeedsOverflow(): boolean {
    return this.NeedsXOverflow() || this.NeedsYOverflow();
  }

  protected GetRequestedXOverflow(): number {
    return this.m_requestedWidth - this.m_actualWidth;
  }
  protected GetRequestedYOverflow(): number {
    return this.m_requestedHeight - this.m_actualHeight;
  }

  /** Creates a request to each neighbour on the axes where room is lacking. The content in the centre lends none. */
  CreateIntrusionRequests(): IntrusionRequest[] {
    const directions: Direction[] = [];
    if (this.NeedsYOverflow()) directions.push(Direction.Up, Direction.Down);
    if (this.NeedsXOverflow()) directions.push(Direction.Left, Direction.Right);
    return directions
      .map((direction) => new IntrusionRequest(this, direction))
      .filter((request) => {
        const host = request.GetHostZone();
        return host && !ZoneHelper.IsCenterCenterZone(host);
      });
  }

  /** Gives back all borrowed room. */
  protected ResetOverflow(): void {
    this.m_overflowDirections = Direction.None;
    this.m_actualHeight = Math.min(this.m_maxHeight, this.m_requestedHeight);
    this.m_actualWidth = Math.min(this.m_maxWidth, this.m_requestedWidth);
  }

  AddOverflow(direction: Direction, amount: number): void {
    if (DirectionHelper.IsVertical(direction)) this.AddYOverflow(direction, amount);
    else this.AddXOverflow(direction, amount);
  }

  /** Room on one axis replaces room borrowed on the other, unless more is wanted on that one. */
  protected AddXOverflow(direction: Direction, amount: number): void {
    if (this.IsOverflowing(Direction.Up) || this.IsOverflowing(Direction.Down)) {
      if (this.m_requestedWidth < this.m_requestedHeight) return;
      this.ResetOverflow();
    }
    this.m_actualWidth += amount;
    this.m_overflowDirections |= direction;
  }
  protected AddYOverflow(direction: Direction, amount: number): void {
    if (this.IsOverflowing(Direction.Left) || this.IsOverflowing(Direction.Right)) {
      if (this.m_requestedHeight < this.m_requestedWidth) return;
      this.ResetOverflow();
    }
    this.m_actualHeight += amount;
    this.m_overflowDirections |= direction;
  }

  // Lending

  AllowsIntrusion(): boolean {
    return this.m_state !== ZoneState.Open;
  }

  /** Returns the height that a minimized zone keeps for its tabs; in the centre row they are centred in the cell. */
  GetReservedHeight(): number {
    if (this.m_state !== ZoneState.Minimized) return 0;
    return ZoneHelper.IsInCenterRow(this.m_zone) ? (this.m_actualHeight + this.m_maxHeight) / 2 : this.m_actualHeight;
  }
  GetReservedWidth(): number {
    if (this.m_state !== ZoneState.Minimized) return 0;
    return ZoneHelper.IsInCenterColumn(this.m_zone) ? (this.m_actualWidth + this.m_maxWidth) / 2 : this.m_actualWidth;
  }

  /** The tabs of a minimized zone may be longer than its cell. This zone does not lend the height that they cover. */
  KeepClearOfTabs(neighbour: ZoneLayoutController): void {
    if (neighbour === this || neighbour.m_state !== ZoneState.Minimized) return;
    this.m_coveredHeight += Math.max(0, neighbour.GetRequestedYOverflow());
  }

  /** Returns the room for an intruder that grows in a direction. Its breadth matters when it shares a corner. */
  GetAvailableIntrusion(direction: Direction, split: ZoneSplit, breadth: number): number {
    return DirectionHelper.IsVertical(direction)
      ? this.GetAvailableYIntrusion(split, breadth)
      : this.GetAvailableXIntrusion(split, breadth);
  }
  protected GetAvailableYIntrusion(split: ZoneSplit, intruderWidth: number): number {
    const free = this.m_maxHeight - this.GetReservedHeight() - this.m_coveredHeight;
    if (split === ZoneSplit.Vertical) return Math.min(this.m_maxHeight / 2, free);
    if (split === ZoneSplit.Diagonal) {
      return Math.min(besideDiagonal(this.m_maxHeight, this.m_maxWidth, intruderWidth), free);
    }
    return split === ZoneSplit.None ? free : 0;
  }
  protected GetAvailableXIntrusion(split: ZoneSplit, intruderHeight: number): number {
    const free = this.m_maxWidth - this.GetReservedWidth();
    if (split === ZoneSplit.Horizontal) return Math.min(this.m_maxWidth / 2, free);
    if (split === ZoneSplit.Diagonal) {
      return Math.min(besideDiagonal(this.m_maxWidth, this.m_maxHeight, intruderHeight), free);
    }
    return split === ZoneSplit.None ? free : 0;
  }

  /** In a low column, the one open panel has the whole height, beside the tabs of the closed ones. */
  LieBeside(neighbours: readonly ZoneLayoutController[], columnHeight: number): void {
    // The stack has only half a margin where it usually meets the next one.
    const height = columnHeight - LayoutScheme.Current.ZoneMargin / 2;
    this.m_actualHeight = Math.min(height, this.m_requestedHeight);
    this.m_actualWidth = Math.min(this.m_maxWidth, this.m_requestedWidth);
    this.m_sideInset = Math.max(...neighbours.map((neighbour) => neighbour.m_requestedWidth));
  }

  GetState(): ZoneState {
    return this.m_state;
  }

  // Applying the result

  /** A stack that asks for a negative size keeps the one it has. */
  FinalizeLayout(): void {
    if (this.m_actualWidth >= 0 && this.m_actualHeight >= 0) this.FinalizeDimensions();
    this.FinalizeAlignment();
    this.m_content.SetSideInset?.(this.m_sideInset);
    this.AdjustPopupPosition();
  }

  FinalizeDimensions(): void {
    switch (this.m_state) {
      case ZoneState.Popup: {
        const { WidgetCardWidth, WidgetCardHeight } = LayoutScheme.Current;
        const { left, top, right, bottom } = findPopupArea(this.m_zone.GetContainer());
        this._SetContentSize(
          Math.min(POPUP_CARDS * WidgetCardWidth, right - left),
          Math.min(POPUP_CARDS * WidgetCardHeight, bottom - top),
        );
        break;
      }
      case ZoneState.Minimized:
        this.SetMinimizedDimensions(this.m_content);
        break;
      case ZoneState.Open:
        this._SetContentSize(this.m_actualWidth, this.m_actualHeight);
        break;
    }
  }

  private _SetContentSize(maxWidth: number, maxHeight: number): void {
    this.m_content.SetContentHeight(Math.round(Math.min(this.m_requestedHeight, maxHeight)));
    this.m_content.SetContentWidth(Math.round(Math.min(this.m_requestedWidth, maxWidth)));
  }

  SetMinimizedDimensions(content: ZoneContent): void {
    const height = Math.min(content.GetRequestedHeight(ZoneState.Minimized), this.m_actualHeight);
    const width = Math.min(content.GetRequestedWidth(ZoneState.Minimized), this.m_actualWidth);
    content.SetContentHeight(Math.round(height));
    content.SetContentWidth(Math.round(width));
  }

  FinalizeAlignment(): void {
    this.SetZoneHorizontalAlignment(this.m_zone, this.m_content);
    this.SetZoneVerticalAlignment(this.m_zone, this.m_content);
  }

  /** At the sides the widgets keep to the screen's edge; between them they grow to where room was borrowed. */
  SetZoneHorizontalAlignment(zone: LaidOutZone, content: ZoneContent): void {
    const growsLeft = this.IsOverflowing(Direction.Left);
    const growsRight = this.IsOverflowing(Direction.Right);
    if (ZoneHelper.IsInLeftColumn(zone)) content.SetHorizontalAlignment(HorizontalAlignment.Left);
    else if (ZoneHelper.IsInRightColumn(zone)) content.SetHorizontalAlignment(HorizontalAlignment.Right);
    else if (growsLeft && !growsRight) content.SetHorizontalAlignment(HorizontalAlignment.Right);
    else if (growsRight && !growsLeft) content.SetHorizontalAlignment(HorizontalAlignment.Left);
    else content.SetHorizontalAlignment(HorizontalAlignment.Center, growsLeft ? getHorizontalOffset(zone) : 0);
  }
  SetZoneVerticalAlignment(zone: LaidOutZone, content: ZoneContent): void {
    const growsUp = this.IsOverflowing(Direction.Up);
    const growsDown = this.IsOverflowing(Direction.Down);
    if (ZoneHelper.IsInTopRow(zone)) content.SetVerticalAlignment(VerticalAlignment.Top);
    else if (ZoneHelper.IsInBottomRow(zone)) content.SetVerticalAlignment(VerticalAlignment.Bottom);
    else if (growsUp && !growsDown) content.SetVerticalAlignment(VerticalAlignment.Bottom);
    else if (growsDown && !growsUp) content.SetVerticalAlignment(VerticalAlignment.Top);
    else content.SetVerticalAlignment(VerticalAlignment.Middle, growsUp ? getVerticalOffset(zone) : 0);
  }

  /** Keeps a popup above the footer and below the status bar of iOS. Its insets give the position of its centre. */
  protected AdjustPopupPosition(): void {
    const screen = this.m_content.GetParent();
    if (this.m_state !== ZoneState.Popup || !screen || !isAroundPoint(this.m_content)) return;
    const [halfWidth, halfHeight] = [this.m_content.GetWidth() / 2, this.m_content.GetHeight() / 2];
    const [currentLeft, currentTop] = [this.m_content.GetLeftInset(), this.m_content.GetTopInset()];
    const place = popupPlaces.get(this.m_content);
    const isWhereGiven = place?.given.left === currentLeft && place.given.top === currentTop;
    const wanted = isWhereGiven ? place.wanted : { left: currentLeft, top: currentTop };
    const { left, top, right, bottom } = findPopupArea(this.m_zone.GetContainer());
    const newLeft = Math.min(Math.max(wanted.left, left + halfWidth), right - halfWidth);
    const newTop = Math.max(Math.min(wanted.top, bottom - halfHeight), top + halfHeight);
    if (newLeft !== currentLeft) this.m_content.SetLeftInset(newLeft, false);
    if (newTop !== currentTop) this.m_content.SetTopInset(newTop, false);
    popupPlaces.set(this.m_content, { wanted, given: { left: newLeft, top: newTop } });
  }
}

/** A popup without a position stays in its own cell. */
function isAroundPoint(content: ZoneContent): boolean {
  return content.GetLeftOffset() !== 0 && content.GetTopOffset() !== 0;
}

/** How far an intruder of some breadth can come into a cell before it meets the diagonal. */
function besideDiagonal(length: number, cellBreadth: number, breadth: number): number {
  return breadth < cellBreadth ? length - (breadth * length) / cellBreadth : 0;
}

/** Widgets that grow to both sides are centred between the tabs that minimized neighbours keep there. */
function getHorizontalOffset(zone: LaidOutZone): number {
  const left = getTabs(AdjacentZoneHelper.GetZoneToLeft(zone))?.GetRequestedWidth(ZoneState.Minimized) ?? 0;
  const right = getTabs(AdjacentZoneHelper.GetZoneToRight(zone))?.GetRequestedWidth(ZoneState.Minimized) ?? 0;
  return Math.round((left - right) / 2);
}

function getVerticalOffset(zone: LaidOutZone): number {
  const above = getTabs(AdjacentZoneHelper.GetZoneAbove(zone))?.GetRequestedHeight(ZoneState.Minimized) ?? 0;
  const below = getTabs(AdjacentZoneHelper.GetZoneBelow(zone))?.GetRequestedHeight(ZoneState.Minimized) ?? 0;
  return Math.round((above - below) / 2);
}

/** The stack of a minimized neighbour. */
function getTabs(neighbour: object | null): ZoneContent | null {
  const zone = neighbour as LaidOutZone | null;
  return zone?.GetCurrentState() === ZoneState.Minimized ? zone.GetContent() : null;
}
