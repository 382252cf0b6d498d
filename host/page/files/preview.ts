import type { Host } from '../../createHost';
import { baseName } from '../../engine/cache/packagedModels';
import { element, showNotice } from '../modalDialog';
import { pageTexts } from '../strings';
import './files.css';

const VIDEO_NAME = /\.(mp4|mov|webm)$/i;

/** Shows one of the host's files when the scripts ask for a preview, and offers to save it. */
export function servePreviews(host: Host): void {
  host.bridge.onUi('Tessivane.Message.PreviewFile', ({ path }) => {
    const name = baseName(path);
    const file = host.pictures.find('absolute', path);
    if (typeof file === 'number') {
      showNotice(name, [element('p', { textContent: pageTexts.fileIsGone })], pageTexts.ok);
      return;
    }
    const dialog = showNotice(name, [viewerFor(file.url, name)], pageTexts.close);
    dialog.classList.add('preview');
    dialog
      .querySelector('footer')!
      .prepend(element('a', { href: file.url, download: name, textContent: pageTexts.saveACopy }));
  });
}

/** Documents come out of model files, so nothing in them may run. */
function viewerFor(url: string, name: string): HTMLElement {
  if (VIDEO_NAME.test(name)) return element('video', { src: url, controls: true });
  if (!url.startsWith('data:') || url.startsWith('data:image/')) return element('img', { src: url, alt: name });
  if (!url.startsWith('data:text/')) return element('p', { textContent: pageTexts.noPreview });
  const frame = element('iframe', { title: name });
  frame.setAttribute('sandbox', '');
  frame.src = url;
  return frame;
}
