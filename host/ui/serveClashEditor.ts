import { JOB_DEFAULTS_TOOL } from '../engine/clash/jobDefaults';
import type { ConfiguredUi } from './ConfiguredUi';

/** Ends the job editor's own tool when the review opens again, or its settings would follow the user to the model. */
export function serveClashEditor(ui: ConfiguredUi): void {
  const { tools } = ui.host.viewing;
  ui.onControlOpening('ClashJobsWidget', ({ options }) => {
    if (tools.active?.id === JOB_DEFAULTS_TOOL) tools.stop();
    return options;
  });
}
