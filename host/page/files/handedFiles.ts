import { callScripts } from '../../bridge/scripts';
import type { Host } from '../../createHost';
import { pageTexts } from '../strings';
import { serveDrop } from './drop';
import { importWithProgress } from './importWithProgress';

const STARTUP_FILE = 'Tessivane.Task.OpenStartupFile';

/** The installed app's queue of the files that the user opens with it. Not all browsers have one. */
interface LaunchQueue {
  setConsumer(consumer: (launch: { files?: readonly FileSystemFileHandle[] }) => void): void;
}

/**
 * Opens the files that the user drops onto the page or opens with the installed app, and the sample that the address
 * names, as in "?open=Process Plant".
 */
export function serveHandedFiles(host: Host): void {
  const sample = new URLSearchParams(location.search).get('open');
  if (sample) host.stores.setState(STARTUP_FILE, `/samples/${sample}.kelvra`);
  const open = openerFor(host);
  serveDrop(open);
  const { launchQueue } = window as { launchQueue?: LaunchQueue };
  launchQueue?.setConsumer(async ({ files = [] }) => {
    if (files.length > 0) open(await Promise.all(files.map((file) => file.getFile())));
  });
}

/** Only a signed-in user can open files of their own. Until then, the last ones wait. */
function openerFor(host: Host): (files: readonly File[]) => void {
  let waiting: readonly File[] = [];
  let lastImport = Promise.resolve();
  const show = (path: string) => {
    host.stores.setState(STARTUP_FILE, path);
    host.send('Tessivane.Message.OpenStartupFile', {});
  };
  const read = (files: readonly File[]) => {
    lastImport = lastImport.then(() => importWithProgress(host, files, show));
  };
  host.cloud.session.onChange((isSignedIn) => {
    if (!isSignedIn || waiting.length === 0) return;
    read(waiting);
    waiting = [];
  });
  return async (files) => {
    // The start-up restores the last sign-in.
    await host.cloud.session.restored;
    const title = files.map(({ name }) => name).join(', ');
    if (!host.cloud.session.user) {
      waiting = files;
      host.dialogs.notify(title, pageTexts.signInToOpen);
    } else if (callScripts('__hasPyxClientFxJsUnsavedInput')) {
      host.dialogs.confirm(title, pageTexts.openDespiteInput, () => read(files));
    } else read(files);
  };
}
