import { ZoneHelper } from '../ZoneHelper';
import type { IntrusionRequest } from './IntrusionRequest';
import type { ZoneLayoutController } from './ZoneLayoutController';
import { ZoneSplit } from './ZoneSplit';

/** The requests for the room of one zone, in the order in which they came. */
export class IntrusionManager {
  private m_requests: IntrusionRequest[] = [];

  AddIntrusionRequest(request: IntrusionRequest): void {
    this.m_requests.push(request);
  }

  Reset(): void {
    this.m_requests = [];
  }

  /** Grants one request alone, or shares the room between two. More never meet at one zone beside a free centre. */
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
