import type { ConfigurableUiWidgetControl } from '../widgets/ConfigurableUiWidgetControl';

/**
 * Remembers which widgets the zones of a closed stage showed. When the stage opens again, its widgets may have been
 * rebuilt, and each zone would show its first one.
 */
export class ActiveWidgets {
  private readonly m_idsByStage = new Map<string, string[]>();

  Remember(stageId: string, widgets: Map<string, ConfigurableUiWidgetControl>): void {
    const active = [...widgets].filter(([, widget]) => widget.GetZone()?.GetWidgetStack()?.IsWidgetActive(widget));
    this.m_idsByStage.set(
      stageId,
      active.map(([id]) => id),
    );
  }

  /** Widgets that are not open this time change nothing. */
  Restore(stageId: string, widgets: Map<string, ConfigurableUiWidgetControl>): void {
    for (const id of this.m_idsByStage.get(stageId) ?? []) {
      const widget = widgets.get(id);
      const stack = widget?.GetZone()?.GetWidgetStack();
      if (widget && stack?.ContainsWidget(widget)) stack.ChangeActiveWidget(widget);
    }
  }
}
