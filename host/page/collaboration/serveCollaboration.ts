import type { Host } from '../../createHost';
import { actForUser } from '../input/actForUser';
import { element } from '../modalDialog';

/** The browser has begun to read a download by then. */
const DOWNLOAD_START_MS = 60_000;

/** Gives the collaboration service what only a page has: the user's attention, a file picker and downloads. */
export function serveCollaboration({ bridge, collaboration }: Host): void {
  const followVisibility = () => collaboration.setAttention(document.hidden ? 'hidden' : 'shown');
  const listenToVisibility = () => {
    document.addEventListener('visibilitychange', followVisibility);
    followVisibility();
  };
  listenToVisibility();
  window.addEventListener('pageshow', listenToVisibility);
  window.addEventListener('pagehide', () => {
    // A closing page can still report that it is hidden, which must not bring it online again.
    document.removeEventListener('visibilitychange', followVisibility);
    collaboration.setAttention('closing');
  });

  const input = element('input', { type: 'file' });
  input.addEventListener('change', () => {
    const [file] = input.files ?? [];
    input.value = '';
    if (file) collaboration.files.choose(file);
  });
  bridge.onUi('Tessivane.Message.SelectFile', () => actForUser(() => input.click()));
  collaboration.files.save = download;
}

/** The sender's media type is dropped, so that the browser saves the file and never shows it as a page of this site. */
function download(name: string, content: Blob): void {
  const href = URL.createObjectURL(new Blob([content], { type: 'application/octet-stream' }));
  element('a', { href, download: name }).click();
  setTimeout(() => URL.revokeObjectURL(href), DOWNLOAD_START_MS);
}
