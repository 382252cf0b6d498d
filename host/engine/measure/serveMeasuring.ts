import type { Engine } from '../Engine';
import { DistanceTool } from './DistanceTool';
import { LocationTool } from './LocationTool';
import { type MeasureHost, MeasureTool } from './MeasureTool';

/** Registers the measure tools, and passes the changes from their settings strips on to them. */
export function serveMeasuring(host: MeasureHost & { readonly engine: Engine }): void {
  const { tools } = host.viewing;
  tools.register('Tools', 'MeasureLocationTool', () => new LocationTool(host));
  tools.register('Tools', 'MeasureDistanceTool', () => new DistanceTool(host));
  // The framework's right-press toolbar knows the tool by this name.
  tools.register('PyxClientFxTools', 'MeasureBetweenPoints', () => ({
    run: () => host.bridge.clock.schedule(0, () => tools.start('Tools', 'MeasureDistanceTool')),
  }));

  host.bridge.onWork('Tessivane.Tool.Settings.Change', (change) => {
    const tool = tools.activeTool;
    if (change.setting === 'clearLocationMeasurements' && tool instanceof LocationTool) tool.clear();
    else if (change.setting === 'clearCumulativeDistance' && tool instanceof DistanceTool) tool.clear();
    else if (change.setting === 'showXYZDistance' && tool instanceof DistanceTool) tool.showAxes(change.value === 1);
    else throw new Error(`The tool "${change.tool}" is not active`);
  });
  keepResults(host);
}

/** Leaves measurements in the picture until another measure tool starts or the model closes. */
function keepResults({ engine, viewing }: MeasureHost & { readonly engine: Engine }): void {
  const { tools, viewports } = viewing;
  /** The tool that made them, which may have ended. */
  let latest: MeasureTool | null = null;
  const replaceWith = (tool: MeasureTool | null) => {
    latest?.erase();
    latest = tool;
  };
  tools.started.subscribe(() => {
    const { activeTool } = tools;
    if (activeTool instanceof MeasureTool && activeTool !== latest) replaceWith(activeTool);
  });
  // A view that opens now, as after a visit to another page, has no lines yet.
  viewports.activeViewChanged.subscribe(() => latest?.redraw());
  const showAgain = () => {
    latest?.redraw();
    if (latest === tools.activeTool) latest?.reportAll();
  };
  engine.onOpen(() => {
    viewing.requireScene().preferencesChanged.subscribe(showAgain);
    return () => replaceWith(null);
  });
}
