import type { ConfigurableUiWidgetControl } from '../widgets/ConfigurableUiWidgetControl';

interface ClosedStage {
  /** The widgets that were open, in front or behind others. */
  open: Set<string>;
  inFront: string[];
}

const stackOf = (widget?: ConfigurableUiWidgetControl) => widget?.GetZone()?.GetWidgetStack();

/**
 * Remembers which widgets the zones of a closed stage showed. When the stage opens again, its widgets may have been
 * rebuilt, and each zone would show its first one.
 */
export class ActiveWidgets {
  private readonly m_closedStages = new Map<string, ClosedStage>();

  Remember(stageId: string, widgets: Map<string, ConfigurableUiWidgetControl>): void {
    const open = [...widgets].filter(([, widget]) => stackOf(widget)?.ContainsWidget(widget));
    const inFront = open.filter(([, widget]) => stackOf(widget)?.IsWidgetActive(widget));
    this.m_closedStages.set(stageId, { open: new Set(open.map(([id]) => id)), inFront: inFront.map(([id]) => id) });
  }

  /** Widgets that are not open this time change nothing. One that has opened meanwhile may come to the front. */
  Restore(stageId: string, widgets: Map<string, ConfigurableUiWidgetControl>): void {
    const closed = this.m_closedStages.get(stageId);
    if (!closed) return;
    const opened = [...widgets].filter(([id]) => !closed.open.has(id)).map(([, widget]) => widget);
    for (const id of closed.inFront) {
      const widget = widgets.get(id);
      const stack = stackOf(widget);
      if (!widget || !stack?.ContainsWidget(widget)) continue;
      const isOvertaken = opened.some((other) => stack.IsWidgetActive(other) && other.ShouldAutoActivate());
      if (!isOvertaken) stack.ChangeActiveWidget(widget);
    }
  }
}
