import type { ToolInfo } from '../engine/tools/Tools';
import type { ConfiguredUi } from './ConfiguredUi';
import type { WidgetConfiguration, ZoneLocation } from './configuration';

export interface ToolSettingsConfiguration extends WidgetConfiguration {
  classId: 'ToolSettings';
  /** Replaces `position` if the screen is narrower than this when the stage opens. */
  narrow?: { maxScreenWidth: number; position: ZoneLocation };
}

const WIDGET_CLASS = 'ToolSettings';
const NO_TOOL = { Namespace: '', Id: '' };

/** Tells the tool settings widgets of the open stages when a tool with settings starts and ends. */
export function serveToolSettings(ui: ConfiguredUi): void {
  const { clock, screen, viewing } = ui.host;
  const widgets = new Set<string>();
  const openWidgets = () => [...widgets].filter((uniqueId) => ui.isControlOpen(uniqueId));

  const notifyStarted = (widget: string, tool: ToolInfo | null) => {
    if (!tool?.settingsViewGroup) return;
    ui.notify(widget, 'ToolStarted', {
      PyxToolId: idOf(tool),
      SettingsViewgroupName: tool.settingsViewGroup,
      ToolSettingsLayout: tool.settingsLayout,
    });
  };

  viewing.tools.started.subscribe((tool) => {
    for (const widget of openWidgets()) notifyStarted(widget, tool);
  });
  viewing.tools.ended.subscribe((tool) => {
    if (!tool.settingsViewGroup) return;
    for (const widget of openWidgets()) ui.notify(widget, 'ToolEnded', { PyxToolId: idOf(tool) });
  });

  // A widget that opens has missed what happened before. It follows the tools only after its first "ToolEnded".
  ui.onControlOpening(WIDGET_CLASS, ({ uniqueId, options }) => {
    widgets.delete(uniqueId);
    clock.schedule(0, () => {
      if (!ui.isControlOpen(uniqueId)) return;
      widgets.add(uniqueId);
      ui.notify(uniqueId, 'ToolEnded', { PyxToolId: NO_TOOL });
      notifyStarted(uniqueId, viewing.tools.active);
    });
    const { narrow, ...widgetOptions } = options as ToolSettingsConfiguration;
    return narrow && screen.width < narrow.maxScreenWidth
      ? { ...widgetOptions, position: narrow.position }
      : widgetOptions;
  });
}

function idOf({ ns, id }: ToolInfo) {
  return { Namespace: ns, Id: id };
}
