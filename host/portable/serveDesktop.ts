import type {} from '../../src/app/startup/messages';
import type { Host } from '../createHost';

/** Answers what the scripts ask a Windows host only. */
export function serveDesktop(host: Host): void {
  // The package lists no scripts beside the app's own.
  host.onWork('Tessivane.Query.GetJsonFromFile', ({ FileName }) => ({ data: host.files.readJson(FileName) }));
}
