import type { Picture } from './Picture';

/** How many bytes are passed to one call as its arguments. */
const CHUNK_SIZE = 0x4000;
const PNG_SIGNATURE = '137,80,78,71,13,10,26,10';
const PNG_WIDTH_OFFSET = 16;
/** A larger picture of a view would only cost memory. */
const LONGEST_SIDE = 4096;

export function dataUrl(mediaType: string, content: Uint8Array): string {
  let text = '';
  for (let i = 0; i < content.length; i += CHUNK_SIZE)
    text += String.fromCharCode(...content.subarray(i, i + CHUNK_SIZE));
  return `data:${mediaType};base64,${btoa(text)}`;
}

/** Whether something is a PNG file, as far as its header tells, and of a reasonable size. */
export function isPng(file: unknown): file is Uint8Array {
  if (!ArrayBuffer.isView(file) || file.byteLength < PNG_WIDTH_OFFSET + 8) return false;
  const png = file as Uint8Array;
  if (String(png.subarray(0, 8)) !== PNG_SIGNATURE) return false;
  const { width, height } = sizeOf(png);
  return Math.min(width, height) > 0 && Math.max(width, height) <= LONGEST_SIDE;
}

export function pngPicture(png: Uint8Array): Picture {
  return { url: dataUrl('image/png', png), ...sizeOf(png) };
}

function sizeOf(png: Uint8Array): Pick<Picture, 'width' | 'height'> {
  const header = new DataView(png.buffer, png.byteOffset + PNG_WIDTH_OFFSET);
  return { width: header.getUint32(0), height: header.getUint32(4) };
}
