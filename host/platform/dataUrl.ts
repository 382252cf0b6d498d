import type { Picture } from './Pictures';

/** How many bytes are passed to one call as its arguments. */
const CHUNK_SIZE = 0x4000;
const PNG_WIDTH_OFFSET = 16;

export function dataUrl(mediaType: string, content: Uint8Array): string {
  let text = '';
  for (let i = 0; i < content.length; i += CHUNK_SIZE)
    text += String.fromCharCode(...content.subarray(i, i + CHUNK_SIZE));
  return `data:${mediaType};base64,${btoa(text)}`;
}

export function pngPicture(png: Uint8Array): Picture {
  const header = new DataView(png.buffer, png.byteOffset + PNG_WIDTH_OFFSET);
  return { url: dataUrl('image/png', png), width: header.getUint32(0), height: header.getUint32(4) };
}
