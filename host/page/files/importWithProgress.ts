import type { Host } from '../../createHost';
import { element, removeDialog, showModalDialog, showNotice } from '../modalDialog';
import { pageTexts } from '../strings';
import './files.css';

/**
 * Stores files that the user has chosen as one model, and passes on its path. The user can cancel that, and is told why
 * it fails.
 */
export async function importWithProgress(
  host: Host,
  files: readonly File[],
  onStored: (path: string) => void,
): Promise<void> {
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
    if (!importing.signal.aborted) onStored(path);
  } catch (error) {
    // With several files, the message says which one it is about.
    const { message } = error as Error;
    const reason = element('p', { textContent: files.length > 1 ? message : `${names}\n\n${message}` });
    if (!importing.signal.aborted) showNotice(pageTexts.cannotOpenFile, [reason], pageTexts.ok);
  } finally {
    removeDialog(dialog);
  }
}
