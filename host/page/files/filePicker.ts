import type { Host } from '../../createHost';
import { prepareToImport, stopPreparing } from '../../engine/packaging/runPackaging';
import { element, showModalDialog, showNotice } from '../modalDialog';
import { pageTexts } from '../strings';
import './files.css';

/** Lets the user choose a model from their own disk when the scripts ask for one. Several IFC files are one model. */
export function serveFilePicker(host: Host): void {
  // Phones grey out files whose extension they don't know, so the choice is restricted only where there is a mouse.
  const accept = matchMedia('(pointer: fine)').matches ? '.ifc,.kelvra' : '';
  const input = element('input', { type: 'file', accept, multiple: true });
  input.addEventListener('change', () => {
    const files = [...(input.files ?? [])];
    input.value = '';
    if (files.length > 0) importWithProgress(host, files);
  });
  host.bridge.onUi('Tessivane.Message.SelectProject', () => {
    prepareToImport();
    input.click();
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

async function importWithProgress(host: Host, files: File[]): Promise<void> {
  const importing = new AbortController();
  const cancel = () => importing.abort();
  const names = files.map(({ name }) => name).join('\n');
  const bar = element('progress', { ariaLabel: pageTexts.progress });
  const dialog = showModalDialog({
    title: pageTexts.readingTheModel,
    body: [element('p', { textContent: names }), bar],
    buttons: [{ text: pageTexts.cancel, onPress: cancel }],
    onEscape: cancel,
  });
  const onProgress = (share: number) => {
    bar.value = share;
  };
  try {
    const chosen = files.map((file) => ({ name: file.name, content: file }));
    const path = await host.models.importFiles(chosen, { onProgress, signal: importing.signal });
    if (!importing.signal.aborted) host.send('Tessivane.Message.ProjectSelected', path);
  } catch (error) {
    // With several files, the message says which one it is about.
    const { message } = error as Error;
    const reason = element('p', { textContent: files.length > 1 ? message : `${names}\n\n${message}` });
    if (!importing.signal.aborted) showNotice(pageTexts.cannotOpenFile, [reason], pageTexts.ok);
  } finally {
    dialog.remove();
  }
}
