import type {} from '../../src/app/startup/messages';
import type {} from '../../src/yarrowui/walk/messages';
import type { Host } from '../createHost';
import type { ConfiguredUi } from '../ui/ConfiguredUi';

/** The walk's controls are built half a second after their pane has opened. */
const WALK_DELAY_MS = 600;

/** Serves what the scripts leave to a Windows host, and do by themselves elsewhere. */
export function serveDesktop(host: Host, ui: ConfiguredUi): void {
  host.stores.setState('IsDesktopHost', true);
  // The package lists no scripts beside the app's own.
  host.onWork('Tessivane.Query.GetJsonFromFile', ({ FileName }) => ({ data: host.files.readJson(FileName) }));
  // A walk begins when the host says so.
  ui.onControlOpening('YarrowUiWalkControlPane', ({ uniqueId, options }) => {
    host.clock.schedule(WALK_DELAY_MS, () => {
      if (ui.isControlOpen(uniqueId)) host.send('Yarrow.Message.WalkMode', {});
    });
    return options;
  });
}
