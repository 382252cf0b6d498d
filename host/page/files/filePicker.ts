import type { Host } from '../../createHost';
import { prepareToImport, stopPreparing } from '../../engine/packaging/runPackaging';
import { actForUser } from '../input/actForUser';
import { element } from '../modalDialog';
import { importWithProgress } from './importWithProgress';

/** Lets the user choose a model from their own disk when the scripts ask for one. Several IFC files are one model. */
export function serveFilePicker(host: Host): void {
  // Phones grey out files whose extension they don't know, so the choice is restricted only where there is a mouse.
  const accept = matchMedia('(pointer: fine)').matches ? '.ifc,.kelvra' : '';
  const input = element('input', { type: 'file', accept, multiple: true });
  input.addEventListener('change', () => {
    const files = [...(input.files ?? [])];
    input.value = '';
    if (files.length > 0)
      importWithProgress(host, files, (path) => host.send('Tessivane.Message.ProjectSelected', path));
  });
  host.bridge.onUi('Tessivane.Message.SelectProject', () => {
    prepareToImport();
    actForUser(() => input.click());
  });
  // The scripts offer a picker only on desktop hosts, unless they are told of it. They ask before they show
  // the page with the button "Computer", and again for the chat about an open model.
  host.stores.provideState('Tessivane.State.HasFilePicker', () => {
    if (!host.engine.model) prepareToImport();
    return true;
  });
  // On phones, the open model needs the memory.
  host.engine.onOpen(stopPreparing);
}
