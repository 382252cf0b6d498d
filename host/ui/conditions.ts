import type { Host } from '../createHost';

/** Something about the app that decides whether an item is active, enabled or visible. */
export type Condition =
  | 'hasSelection'
  /** An element is selected, or something that only the other of two compared versions has. */
  | 'hasAnySelection'
  | 'hasHidden'
  | 'hasIsolation'
  | 'isPerspective'
  | 'isVirtualMouseOn'
  /** A view of the open model is shown, or will be again when its frontstage returns. */
  | 'hasView'
  /** The tool of this id is active, under whichever namespace it was started. */
  | { toolId: string }
  /** This key of the abstract UI state is true. */
  | { state: string }
  | { not: Condition };

export function holds(condition: Condition, host: Host): boolean {
  const { viewing, stores } = host;
  if (condition === 'hasSelection') return !!viewing.scene?.selection.elements.size;
  if (condition === 'hasAnySelection') return !!viewing.scene?.selection.count;
  if (condition === 'hasHidden') return !!viewing.scene?.display.hidden.size;
  if (condition === 'hasIsolation') return !!viewing.scene?.display.isolated;
  if (condition === 'isPerspective') return !!viewing.viewports.activeView?.camera.isPerspective;
  if (condition === 'isVirtualMouseOn') return viewing.virtualMouse.isOn;
  if (condition === 'hasView') return viewing.viewports.hasView;
  if ('not' in condition) return !holds(condition.not, host);
  if ('toolId' in condition) return viewing.tools.active?.id === condition.toolId;
  return stores.abstractState[condition.state] === true;
}

/**
 * Calls the listener after a condition may have changed, once for a burst of changes such as one tool ending and the
 * next starting. Returns a function that schedules such a call.
 */
export function watchConditions({ viewing, stores, engine, clock }: Host, onChanged: () => void): () => void {
  let isQueued = false;
  const listener = () => {
    if (isQueued) return;
    isQueued = true;
    clock.schedule(0, () => {
      isQueued = false;
      onChanged();
    });
  };
  engine.onOpen(() => {
    viewing.scene?.display.stepped.subscribe(listener);
    return listener;
  });
  viewing.viewports.activeViewChanged.subscribe(listener);
  viewing.tools.started.subscribe(listener);
  viewing.tools.ended.subscribe(listener);
  viewing.viewports.activeCameraChanged.subscribe(listener);
  viewing.selectionChanged.subscribe(listener);
  viewing.virtualMouse.toggled.subscribe(listener);
  stores.onStateChange(listener);
  return listener;
}
