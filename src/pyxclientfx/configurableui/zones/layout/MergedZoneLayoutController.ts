import { HorizontalAlignment, VerticalAlignment } from '../../../core/enums';
import { ZoneState } from '../../enums';
import { ZoneHelper } from '../../grid/ZoneHelper';
import type { LaidOutMergedZone } from './LaidOutZone';
import { ZoneLayoutController } from './ZoneLayoutController';

/**
 * A merged zone during one layout pass. It borrows along its own line only. While it is minimized each member shows its
 * own tabs in its own cell, so the members' stacks are laid out instead of the merged one.
 */
export class MergedZoneLayoutController extends ZoneLayoutController<LaidOutMergedZone> {
  /** Taken from a member: the merged zone itself may not have been laid out yet. */
  override _GetMaxZoneWidth(): number {
    return this.m_zone.GetChildZones()[0].GetWidth() * this.m_zone.GetColumnSpan();
  }
  override _GetMaxZoneHeight(): number {
    const heights = this.m_zone.GetChildZones().map((member) => member.GetHeight());
    return this.m_zone.IsVertical() ? sum(heights, (height) => height) : Math.min(...heights);
  }

  override NeedsXOverflow(): boolean {
    return !this.m_zone.IsVertical() && super.NeedsXOverflow();
  }
  override NeedsYOverflow(): boolean {
    return this.m_zone.IsVertical() && super.NeedsYOverflow();
  }

  /** Along its line only the free half of a member in the centre can be lent: the others are at the far ends. */
  override GetReservedHeight(): number {
    if (this.m_state !== ZoneState.Minimized || !this.m_zone.IsVertical()) return super.GetReservedHeight();
    return sum(this.m_zone.GetChildZones(), (member) => {
      if (!ZoneHelper.IsInCenterRow(member)) return member.GetHeight();
      const tabs = member.GetContent()?.GetRequestedHeight(ZoneState.Minimized) ?? 0;
      return (tabs + member.GetHeight()) / 2;
    });
  }
  override GetReservedWidth(): number {
    if (this.m_state !== ZoneState.Minimized || this.m_zone.IsVertical()) return super.GetReservedWidth();
    return sum(this.m_zone.GetChildZones(), (member) => {
      if (!ZoneHelper.IsInCenterColumn(member)) return member.GetWidth();
      const tabs = member.GetContent()?.GetRequestedWidth(ZoneState.Minimized) ?? 0;
      return (tabs + member.GetWidth()) / 2;
    });
  }

  override FinalizeDimensions(): void {
    if (this.m_state !== ZoneState.Minimized) {
      super.FinalizeDimensions();
      return;
    }
    for (const member of this.m_zone.GetChildZones()) {
      const content = member.GetContent();
      if (content) this.SetMinimizedDimensions(content);
    }
  }

  override FinalizeAlignment(): void {
    if (this.m_state === ZoneState.Minimized) this._AlignMembers();
    else this._AlignMergedStack();
  }

  private _AlignMembers(): void {
    for (const member of this.m_zone.GetChildZones()) {
      const content = member.GetContent();
      if (!content) continue;
      this.SetZoneHorizontalAlignment(member, content);
      this.SetZoneVerticalAlignment(member, content);
    }
  }

  private _AlignMergedStack(): void {
    if (this.m_zone.GetColumnSpan() === 3) this.m_content.SetHorizontalAlignment(HorizontalAlignment.Center);
    else this.SetZoneHorizontalAlignment(this.m_zone, this.m_content);
    if (this.m_zone.GetRowSpan() === 3) this.m_content.SetVerticalAlignment(VerticalAlignment.Top);
    else this.SetZoneVerticalAlignment(this.m_zone, this.m_content);
  }
}

function sum<T>(items: readonly T[], measure: (item: T) => number): number {
  return items.reduce((total, item) => total + measure(item), 0);
}
