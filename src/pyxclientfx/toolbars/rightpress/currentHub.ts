import { getManager } from '../../configurableui/getManager';
import type { HubOverlay } from '../../configurableui/hub/HubOverlay';

/** The hub of the active stage, if that uses one. Stages share their controls, so it may hold the hub of another. */
export function currentHub(): HubOverlay | null {
  const stage = getManager().Frontstage();
  return stage?.IsHubEnabled ? stage.GetHubControl() : null;
}
