import type { Host } from '../../createHost';
import type { Picture } from '../../platform/Picture';
import { element } from '../modalDialog';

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
  redlining.encode = async ({ name, picture }) => ({
    name: `${name}.jpg`,
    url: toJpeg([await loadImage(picture.url)]).url,
  });
}

export async function loadImage(src: string): Promise<HTMLImageElement> {
  const image = element('img', { src });
  await image.decode();
  return image;
}

/** Draws the layers over each other, at the size of the first. */
export function toJpeg(layers: (ImageBitmap | HTMLImageElement | HTMLCanvasElement)[], background = '#fff'): Picture {
  const [first] = layers;
  const scale = Math.min(1, LARGEST_SIDE / Math.max(first.width, first.height));
  const size = { width: Math.ceil(first.width * scale), height: Math.ceil(first.height * scale) };
  const canvas = element('canvas', size);
  const context = canvas.getContext('2d')!;
  context.fillStyle = background;
  context.fillRect(0, 0, size.width, size.height);
  for (const layer of layers) context.drawImage(layer, 0, 0, size.width, size.height);
  return { url: canvas.toDataURL('image/jpeg', QUALITY), ...size };
}
