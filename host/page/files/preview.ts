import type { Host } from '../../createHost';
import { baseName } from '../../engine/cache/packagedModels';
import { element, showNotice } from '../modalDialog';
import { pageTexts } from '../strings';
import { createPhoto, isPhoto } from './loadPicture';
import './files.css';

const VIDEO_NAME = /\.(mp4|mov|webm)$/i;

/** Shows one of the host's files when the scripts ask for a preview, and offers to save it. */
export function servePreviews(host: Host): void {
  host.bridge.onUi('Tessivane.Message.PreviewFile', ({ path }) => {
    const name = baseName(path);
    const file = host.pictures.find('absolute', path);
    const url = typeof file === 'number' ? host.files.readStored(path) : file.url;
    Promise.resolve(url ?? Promise.reject()).then(
      (url) => showPreview(name, url),
      () => showNotice(name, [element('p', { textContent: pageTexts.fileIsGone })], pageTexts.ok),
    );
  });
}

function showPreview(name: string, url: string): void {
  const dialog = showNotice(name, [viewerFor(url, name)], pageTexts.close);
  dialog.classList.add('preview');
  dialog
    .querySelector('footer')!
    .prepend(element('a', { href: url, download: name, textContent: pageTexts.saveACopy }));
}

/** Documents come out of model files, so nothing in them may run. */
function viewerFor(url: string, name: string): HTMLElement {
  if (VIDEO_NAME.test(name)) return element('video', { src: url, controls: true });
  if (!url.startsWith('data:') || url.startsWith('data:image/')) return pictureFrame(url, name);
  if (!url.startsWith('data:text/')) return element('p', { textContent: pageTexts.noPreview });
  const frame = element('iframe', { title: name });
  frame.setAttribute('sandbox', '');
  frame.src = url;
  return frame;
}

/** A press enlarges the picture around the pointer, and the next one fits it into the window again. */
function pictureFrame(src: string, name: string): HTMLElement {
  const image = isPhoto(src) ? createPhoto(src, name) : element('img', { src, alt: name });
  // Drawings often have no size of their own, and would be shown as small as an icon.
  if (src.startsWith('data:image/svg')) image.classList.add('drawing');
  const frame = element('div', { className: 'picture', tabIndex: 0, role: 'button' });
  frame.append(image);
  frame.onclick = ({ offsetX, offsetY, detail }) => {
    const isByPointer = detail > 0;
    const [x, y] = isByPointer ? [offsetX / image.clientWidth, offsetY / image.clientHeight] : [1 / 2, 1 / 2];
    frame.classList.toggle('enlarged');
    frame.scrollTo(x * image.clientWidth - frame.clientWidth / 2, y * image.clientHeight - frame.clientHeight / 2);
  };
  frame.onkeydown = (event) => {
    if (event.key !== 'Enter' && event.key !== ' ') return;
    event.preventDefault();
    frame.click();
  };
  return frame;
}
