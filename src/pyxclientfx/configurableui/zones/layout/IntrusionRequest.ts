import type { Direction } from '../../../core/enums';
import { AdjacentZoneHelper } from '../../grid/AdjacentZoneHelper';
import type { ZoneCell } from '../../grid/ZoneCell';
import { DirectionHelper } from './DirectionHelper';
import type { ZoneLayoutController } from './ZoneLayoutController';
import { ZoneSplit } from './ZoneSplit';

/** A request by one zone, the intruder, to borrow room from its neighbour in a direction, the host. */
export class IntrusionRequest {
  constructor(
    private readonly m_intruder: ZoneLayoutController,
    private readonly m_direction: Direction,
  ) {}

  GetHostZone(): ZoneCell | null {
    return AdjacentZoneHelper.GetAdjacentZone(this.m_intruder.GetZone(), this.m_direction);
  }

  /** Gives the intruder all the room that the host can spare. Its widgets use only as much as they asked for. */
  GrantIntrusion(host: ZoneLayoutController, split: ZoneSplit): void {
    // A column that ends above a drawer's tab lends no width: the intruder would cover that tab.
    const isCut = host.GetZone().GetHeight() < this.m_intruder.GetZone().GetHeight() - 1;
    if (isCut && !DirectionHelper.IsVertical(this.m_direction)) return;
    const room = host.GetAvailableIntrusion(this.m_direction, split, this._GetBreadth(split));
    if (room > 0) this.m_intruder.AddOverflow(this.m_direction, Math.floor(room));
  }

  /** Returns the intruder's size across its direction, which determines its share of a diagonal split. */
  private _GetBreadth(split: ZoneSplit): number {
    if (split !== ZoneSplit.Diagonal) return 0;
    return DirectionHelper.IsVertical(this.m_direction)
      ? this.m_intruder.GetCurrentWidth()
      : this.m_intruder.GetCurrentHeight();
  }
}
