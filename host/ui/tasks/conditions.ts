/*
 * Evaluates the conditions that set whether task items are active, enabled or visible, and signals
 * when to test them again. The listener isn't told which condition changed.
 */
import type { Host } from '../../createHost';
import type { Condition } from './configuration';

export function holds(condition: Condition, { viewing, stores }: Host): boolean {
  if (condition === 'hasSelection') return !!viewing.scene?.selection.elements.size;
  if (condition === 'isPerspective') return !!viewing.viewports.activeView?.camera.isPerspective;
  // The two string conditions must be handled before this line, because `in` throws on a
  // primitive.
  if ('toolId' in condition) return viewing.tools.active?.id === condition.toolId;
  // Only a strict `true` counts: an unset or merely truthy state does not hold.
  return stores.abstractState[condition.state] === true;
}

/** Calls the listener whenever a condition may have changed. */
export function watchConditions({ viewing, stores }: Host, listener: () => void): void {
  viewing.tools.started.subscribe(listener);
  viewing.tools.ended.subscribe(listener);
  viewing.viewports.activeCameraChanged.subscribe(listener);
  viewing.selectionChanged.subscribe(listener);
  stores.onStateChange(listener);
}
