import { sprintf } from 'sprintf-js';
import type { Host } from '../../createHost';
import type { MediaSource, PickedMedia } from '../../services/media/FormMedia';
import { actForUser } from '../input/actForUser';
import { element } from '../modalDialog';
import { pageTexts } from '../strings';
import { captureWithCamera } from './camera';

/** Twice the size at which lists show a thumbnail, for dense screens. */
const THUMBNAIL = { width: 256, height: 192 };

const ACCEPTED = { gallery: 'image/*', files: 'image/*,video/*', photo: 'image/*', video: 'video/*' };

/** Lets forms take photos and videos from the user's files and from the camera. */
export function serveMediaPicker(host: Host): void {
  host.formMedia.pick = async (source, isSingle) => {
    // Phones and tablets open their own camera app for a file input. Other browsers would only show files.
    const isChosen = source === 'gallery' || source === 'files';
    const usesFileInput = isChosen || matchMedia('(pointer: coarse)').matches;
    const files = await (usesFileInput ? chooseFiles(source, isChosen && !isSingle) : captureWithCamera(source));
    return Promise.all(files.map(withThumbnail));
  };
}

function chooseFiles(source: MediaSource, multiple: boolean): Promise<File[]> {
  const input = element('input', { type: 'file', accept: ACCEPTED[source], multiple });
  if (source === 'photo' || source === 'video') input.setAttribute('capture', 'environment');
  return new Promise((resolve) => {
    for (const event of ['change', 'cancel']) input.addEventListener(event, () => resolve([...(input.files ?? [])]));
    actForUser(() => input.click());
  });
}

/** Throws if the file is neither a picture nor a video that the browser can show. */
async function withThumbnail(file: File): Promise<PickedMedia> {
  const url = URL.createObjectURL(file);
  try {
    const frame = await (file.type.startsWith('video/') ? readFirstFrame(url) : createImageBitmap(file));
    return { name: file.name, content: file, thumbnail: drawThumbnail(frame) };
  } catch (cause) {
    throw new Error(sprintf(pageTexts.noPhotoOrVideo, file.name), { cause });
  } finally {
    URL.revokeObjectURL(url);
  }
}

async function readFirstFrame(url: string): Promise<ImageBitmap> {
  const video = element('video', { src: url, muted: true, playsInline: true });
  // Phones load no frame of a video until it plays.
  await video.play();
  video.pause();
  return createImageBitmap(video);
}

function drawThumbnail(frame: ImageBitmap): string {
  const scale = Math.min(1, THUMBNAIL.width / frame.width, THUMBNAIL.height / frame.height);
  const canvas = element('canvas', { width: Math.ceil(frame.width * scale), height: Math.ceil(frame.height * scale) });
  canvas.getContext('2d')?.drawImage(frame, 0, 0, canvas.width, canvas.height);
  frame.close();
  return canvas.toDataURL('image/webp');
}
