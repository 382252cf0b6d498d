import { getManager } from '../configurableui/getManager';
import { PyxViewportControl } from './PyxViewportControl';

/** Returns null if the frontstage on top has no active content, or another kind of it. */
export function findActiveViewport(): PyxViewportControl | null {
  const content = getManager().Frontstage()?.GetActiveContent();
  return content instanceof PyxViewportControl ? content : null;
}
