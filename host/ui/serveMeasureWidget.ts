import { MeasureTool } from '../engine/measure/MeasureTool';
import type { ConfiguredUi } from './ConfiguredUi';

/** Brings a list of measurements that opens up to date: it is built anew after a visit to another page. */
export function serveMeasureWidget(ui: ConfiguredUi): void {
  const { host } = ui;
  ui.onControlOpening('MeasureInfoWidget', ({ options }) => {
    host.clock.schedule(0, () => {
      const tool = host.viewing.tools.activeTool;
      if (tool instanceof MeasureTool) tool.reportAll();
      else host.send('Yarrow.Tool.Measure.Cleanup', {});
    });
    return options;
  });
}
