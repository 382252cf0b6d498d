/*
 * Creates the `Clashes` object that the job, hilite and rule handlers share, registers the
 * handlers of the clash screens, and returns that object to the caller.
 */
import { Clashes } from './Clashes';
import type { ClashHost } from './ClashHost';
import { serveJobDefaults } from './jobDefaults';
import { serveRules } from './rules/serveRules';
import { JobRun } from './runs/JobRun';
import { serveHilites } from './serveHilites';
import { serveJobEditor } from './serveJobEditor';
import { serveJobs } from './serveJobs';

/** Serves the clash screens. */
export function serveClashes(host: ClashHost): Clashes {
  const clashes = new Clashes(host);
  serveJobs(host, clashes);
  serveJobEditor(host);
  serveJobDefaults(host);
  serveHilites(host, clashes);
  serveRules(host, clashes);
  host.bridge.onWork('ClashDetection.Message.ProcessClashJob', async ({ jobId }) => {
    // Only the job lookup and the construction happen inside `use`. Processing starts after it has
    // returned.
    const run = await clashes.use(
      (workspace) => new JobRun(host, clashes, workspace, workspace.store.require('Job', jobId)),
    );
    return run.process();
  });
  return clashes;
}
