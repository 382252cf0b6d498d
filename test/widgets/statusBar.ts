/*
 * Serves a configured interface whose `model` stage can be opened again and again, each time with
 * a different status bar. The stage object is shared: `open` replaces its widget list, then opens
 * the stage and returns the control with the new id.
 */
import { layouts } from '../../host/assets/ui/layouts';
import { viewport } from '../../host/assets/ui/parts';
import type { Host } from '../../host/createHost';
import { ConfiguredUi } from '../../host/ui/ConfiguredUi';
import type { StageConfiguration, WidgetConfiguration } from '../../host/ui/configuration';
import { serveStatusBars } from '../../host/ui/statusBars';
import type { StatusBarWidget } from '../../src/pyxclientfx/statusbar/StatusBarWidget';
import { openStageOf } from './zonedStage';

interface StatusBarStage {
  ui: ConfiguredUi;
  /** Opens a stage with a viewport and a new footer bar that has these options. */
  open(options: Partial<WidgetConfiguration>): Promise<StatusBarWidget>;
}

export function serveStatusBarStage(host: Host): StatusBarStage {
  const stage: StageConfiguration = {
    id: 'model',
    activeContent: 'viewport',
    contents: [viewport('viewport', 0)],
    zones: [{ location: 'bottomCenter', defaultState: 'open' }],
  };
  const ui = new ConfiguredUi(host, {
    layouts,
    stages: [{ id: 'empty' }, stage, { id: 'modelManager' }, { id: 'cover', type: 'temporary' }],
  });
  serveStatusBars(ui);
  ui.start();
  let barCount = 0;
  return {
    ui,
    async open(options) {
      // The host remembers the state of a widget by its id.
      const id = `bar${barCount++}`;
      // Moves to a stage without widgets first, so that `model` is entered afresh with its new
      // list instead of being already open.
      await openStageOf(host, ui, 'empty');
      // `options` can override the class, position and state, but not the id, which comes last:
      // the first call gives `bar0`, the second `bar1`.
      stage.widgets = [{ classId: 'StatusBar', position: 'bottomCenter', defaultState: 'footer', ...options, id }];
      return (await openStageOf(host, ui, 'model')).GetControl(id) as StatusBarWidget;
    },
  };
}
