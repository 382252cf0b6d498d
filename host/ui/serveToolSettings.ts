import type { ToolInfo } from '../engine/tools/Tools';
import type { ConfiguredUi } from './ConfiguredUi';
import type { WidgetConfiguration, ZoneLocation } from './configuration';

export interface ToolSettingsConfiguration extends WidgetConfiguration {
  classId: 'ToolSettings';
  /** A widget cannot change its zone, so a stage lists one for each range of widths that its zones may share. */
  zoneWidths?: { from?: number; below?: number };
}

interface Widget {
  uniqueId: string;
  position: ZoneLocation;
  zoneWidths: NonNullable<ToolSettingsConfiguration['zoneWidths']>;
  /** Whether the widget is told about tools. */
  isInUse: boolean;
}

const WIDGET_CLASS = 'ToolSettings';
const NO_TOOL = { Namespace: '', Id: '' };

/** Tells the tool settings widgets of the open stages, if these have room for them, when a tool starts and ends. */
export function serveToolSettings(ui: ConfiguredUi): void {
  const { zonesRoom } = ui;
  const { clock, viewing } = ui.host;
  const widgets = new Map<string, Widget>();
  const openWidgets = () => [...widgets.values()].filter(({ uniqueId }) => ui.isControlOpen(uniqueId));
  const widgetsInUse = () => openWidgets().filter(({ isInUse }) => isInUse);
  const suitsRoom = ({ zoneWidths: { from = 0, below = Number.POSITIVE_INFINITY } }: Widget) =>
    zonesRoom.width >= from && zonesRoom.width < below;

  const notifyStarted = ({ uniqueId }: Widget, tool: ToolInfo | null) => {
    if (!tool?.settingsViewGroup) return;
    ui.notify(uniqueId, 'ToolStarted', {
      PyxToolId: idOf(tool),
      SettingsViewgroupName: tool.settingsViewGroup,
      ToolSettingsLayout: tool.settingsLayout,
    });
  };

  // A widget switches itself off with "ToolEnded", and follows the tools only after the first one.
  const reset = (widget: Widget) => {
    widget.isInUse = suitsRoom(widget);
    ui.notify(widget.uniqueId, 'ToolEnded', { PyxToolId: NO_TOOL });
    if (widget.isInUse) notifyStarted(widget, viewing.tools.active);
  };

  viewing.tools.started.subscribe((tool) => {
    for (const widget of widgetsInUse()) notifyStarted(widget, tool);
  });
  viewing.tools.ended.subscribe((tool) => {
    if (!tool.settingsViewGroup) return;
    for (const { uniqueId } of widgetsInUse()) ui.notify(uniqueId, 'ToolEnded', { PyxToolId: idOf(tool) });
  });
  revealSettingsOfTools(ui, widgetsInUse);
  zonesRoom.widthChanged.subscribe(() => {
    for (const widget of openWidgets()) if (widget.isInUse !== suitsRoom(widget)) reset(widget);
  });

  // A widget that opens has missed what happened before.
  ui.onControlOpening(WIDGET_CLASS, ({ uniqueId, options }) => {
    const { zoneWidths = {}, ...widgetOptions } = options as ToolSettingsConfiguration;
    const widget = { uniqueId, position: widgetOptions.position, zoneWidths, isInUse: false };
    widgets.set(uniqueId, widget);
    clock.schedule(0, () => {
      if (ui.isControlOpen(uniqueId)) reset(widget);
    });
    return widgetOptions;
  });
}

function revealSettingsOfTools(ui: ConfiguredUi, widgetsInUse: () => Widget[]): void {
  const { tools } = ui.host.viewing;
  let undos: (() => void)[] = [];
  tools.started.subscribe(({ isOneShot }) => {
    if (isOneShot || !tools.activeTool?.opensSettings) return;
    undos = widgetsInUse().map(({ uniqueId, position }) => ui.revealZone(uniqueId, position));
  });
  tools.ended.subscribe(({ isOneShot }) => {
    if (!isOneShot) for (const undo of undos.splice(0)) undo();
  });
}

function idOf({ ns, id }: ToolInfo) {
  return { Namespace: ns, Id: id };
}
