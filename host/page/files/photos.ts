import type { Host } from '../../createHost';
import type { Picture } from '../../platform/Picture';
import { drawLayers, loadPicture } from './loadPicture';

/** The longer side of an attached picture, in pixels. A camera's full size would soon fill the storage. */
const LARGEST_SIDE = 2048;
const QUALITY = 0.9;

/** Gives the redlining its photos from the user's files and from the camera, and stores its results as JPEG files. */
export function servePhotos({ formMedia, redlining }: Host): void {
  redlining.pickPhoto = async (source) => {
    const [photo] = await formMedia.pick(source, true);
    if (!photo) return null;
    return { name: photo.name.replace(/\.\w+$/, ''), picture: toJpeg([await createImageBitmap(photo.content)]) };
  };
  redlining.encode = async ({ name, picture, sketch }) => ({
    name: `${name}.jpg`,
    url: toJpeg([await loadPicture(picture.url), await loadPicture(sketch.url)]).url,
  });
}

/** Draws the layers over each other, at the size of the first. */
export function toJpeg(layers: Parameters<typeof drawLayers>[0], background = '#fff'): Picture {
  const canvas = drawLayers(layers, LARGEST_SIDE, background);
  return { url: canvas.toDataURL('image/jpeg', QUALITY), width: canvas.width, height: canvas.height };
}
