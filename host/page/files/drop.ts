import { element, showNotice } from '../modalDialog';
import { pageTexts } from '../strings';
import { FILES_OVER_FRAME } from '../web/SandboxedPage';
import './drop.css';

/** Lets the user drop files anywhere on the page, except while a message is open. */
export function serveDrop(open: (files: readonly File[]) => void): void {
  // It covers the whole page while the user drags, because frames would keep the events to themselves.
  const target = element('div', { id: 'drop-target', textContent: pageTexts.dropToOpen, hidden: true });
  document.body.append(target);
  const isDroppable = () => !document.querySelector('dialog[open]');

  const showTarget = () => {
    target.hidden = !isDroppable();
  };

  window.addEventListener('dragenter', (event) => {
    if (hasFiles(event)) showTarget();
  });
  window.addEventListener(FILES_OVER_FRAME, showTarget);
  // While the user drags, there are no pointer events: one means that the drag has ended elsewhere.
  for (const type of ['dragleave', 'pointermove', 'pointerdown']) {
    target.addEventListener(type, () => {
      target.hidden = true;
    });
  }
  window.addEventListener('dragover', (event) => {
    if (!hasFiles(event)) return;
    // Otherwise the browser would leave the app to show the file.
    event.preventDefault();
    event.dataTransfer!.dropEffect = isDroppable() ? 'copy' : 'none';
  });
  window.addEventListener('drop', (event) => {
    if (!hasFiles(event)) return;
    event.preventDefault();
    target.hidden = true;
    const { files, items } = event.dataTransfer!;
    const hasFolder = [...items].some((item) => item.webkitGetAsEntry()?.isDirectory);
    if (hasFolder) {
      const reason = element('p', { textContent: pageTexts.foldersCannotBeOpened });
      showNotice(pageTexts.cannotOpenFile, [reason], pageTexts.ok);
    } else if (files.length > 0) open([...files]);
  });
}

function hasFiles({ dataTransfer }: DragEvent): boolean {
  return dataTransfer?.types.includes('Files') === true;
}
