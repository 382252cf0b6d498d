/** How the data URL of a photo begins. */
const PHOTO = /^data:(image\/(?:jpeg|png|webp));base64,/;
const LONGEST_PREFIX = 30;
const LONGEST_THUMBNAIL = 100_000;

export type LoadedPicture = ImageBitmap | HTMLImageElement;

/**
 * Loads a picture, to be drawn on a canvas. The browser keeps whatever image elements have loaded, and the text of a data
 * URL until the page is reloaded. So photos are loaded as bitmaps, which it releases.
 */
export async function loadPicture(url: string): Promise<LoadedPicture> {
  if (isPhoto(url)) return createImageBitmap(readPhoto(url));
  const image = new Image();
  image.src = url;
  await image.decode();
  return image;
}

/** Thumbnails are too small to count. */
export function isPhoto(url: string): boolean {
  return url.length > LONGEST_THUMBNAIL && PHOTO.test(url.slice(0, LONGEST_PREFIX));
}

/** Returns an element that shows a picture once it has been loaded. */
export function createPhoto(url: string, name: string): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width: 0, height: 0, role: 'img', ariaLabel: name });
  void loadPicture(url).then((picture) => {
    Object.assign(canvas, { width: picture.width, height: picture.height });
    canvas.getContext('2d')?.drawImage(picture, 0, 0);
    release(picture);
  });
  return canvas;
}

function readPhoto(url: string): Blob {
  const [prefix, type] = PHOTO.exec(url.slice(0, LONGEST_PREFIX))!;
  const text = atob(url.slice(prefix.length));
  const content = new Uint8Array(text.length);
  for (let i = 0; i < text.length; i++) content[i] = text.charCodeAt(i);
  return new Blob([content], { type });
}

/** A photo's bitmap takes 12 MB, which the browser frees late by itself. */
function release(layer: LoadedPicture | HTMLCanvasElement): void {
  if (layer instanceof ImageBitmap) layer.close();
}

/**
 * Draws the layers over each other, at the size of the first, or smaller if one of its sides would be too long. It
 * releases bitmaps, so they can't be drawn again.
 */
export function drawLayers(layers: (LoadedPicture | HTMLCanvasElement)[], longestSide = Infinity, background = '') {
  const [first] = layers;
  const scale = Math.min(1, longestSide / Math.max(first.width, first.height));
  const canvas = document.createElement('canvas');
  canvas.width = Math.ceil(first.width * scale);
  canvas.height = Math.ceil(first.height * scale);
  const context = canvas.getContext('2d')!;
  context.fillStyle = background;
  if (background) context.fillRect(0, 0, canvas.width, canvas.height);
  for (const layer of layers) {
    context.drawImage(layer, 0, 0, canvas.width, canvas.height);
    release(layer);
  }
  return canvas;
}
