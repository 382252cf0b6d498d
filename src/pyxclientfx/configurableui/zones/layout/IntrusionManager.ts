import { ZoneHelper } from '../../grid/ZoneHelper';
import type { IntrusionRequest } from './IntrusionRequest';
import type { ZoneLayoutController } from './ZoneLayoutController';
import { ZoneSplit } from './ZoneSplit';

/** The requests to borrow room from one zone, in arrival order. */
export class IntrusionManager {
  private m_requests: IntrusionRequest[] = [];

  AddIntrusionRequest(request: IntrusionRequest): void {
    this.m_requests.push(request);
  }

  Reset(): void {
    this.m_requests = [];
  }

  /** Grants a single request, or splits the room between two. With a free centre, a zone never gets more than two. */
  ResolveConflicts(host: ZoneLayoutController): void {
    if (!host.AllowsIntrusion()) return;
    const [first, second] = this.m_requests;
    const split = second ? getSplit(host) : ZoneSplit.None;
    first?.GrantIntrusion(host, split);
    second?.GrantIntrusion(host, split);
  }
}

function getSplit(host: ZoneLayoutController): ZoneSplit {
  if (ZoneHelper.IsCornerZone(host.GetZone())) return ZoneSplit.Diagonal;
  return ZoneHelper.IsInCenterRow(host.GetZone()) ? ZoneSplit.Vertical : ZoneSplit.Horizontal;
}
