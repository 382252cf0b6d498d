/*
 * Packs RGB pixels into a minimal PNG: a signature, then a header, one compressed data chunk and
 * an empty end chunk. Rows are filtered before compression, and `chunk` adds length and checksum.
 */
import { joinBytes } from '../model/modelFile';

const SIGNATURE = Uint8Array.of(0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a);
const EIGHT_BIT_RGB = [8, 2, 0, 0, 0];
/** The row filter that stores each byte as its difference from the pixel on its left. */
const SUBTRACT_LEFT = 1;

/**
 * The checksum's effect for each possible byte, worked out once so that `crc32` needs one lookup
 * per byte.
 */
const CRC_TABLE = Uint32Array.from({ length: 256 }, (_, value) => {
  for (let bit = 0; bit < 8; bit++) value = value & 1 ? 0xedb88320 ^ (value >>> 1) : value >>> 1;
  return value;
});

/**
 * Passing an earlier result continues it: `crc32(b, crc32(a))` equals the checksum of a followed
 * by b.
 */
export function crc32(bytes: Uint8Array, ofBytesBefore = 0): number {
  let crc = ~ofBytesBefore;
  for (let i = 0; i < bytes.length; i++) crc = CRC_TABLE[(crc ^ bytes[i]) & 0xff] ^ (crc >>> 8);
  return ~crc >>> 0;
}

/** Encodes a square of RGB pixels as a PNG file. */
export async function encodePng(pixels: Uint8ClampedArray, size: number): Promise<Uint8Array> {
  const stride = size * 3;
  const rows = new Uint8Array(size * (stride + 1));
  for (let row = 0, from = 0, to = 0; row < size; row++) {
    rows[to++] = SUBTRACT_LEFT;
    // A row's first pixel has no left neighbour and is stored as it is. Differences wrap modulo
    // 256: 10 after 250 is stored as 16.
    for (let i = 0; i < stride; i++, from++) rows[to++] = pixels[from] - (i < 3 ? 0 : pixels[from - 3]);
  }
  const compressed = new Blob([rows]).stream().pipeThrough(new CompressionStream('deflate'));
  return joinBytes([
    SIGNATURE,
    chunk('IHDR', joinBytes([bigEndian(size), bigEndian(size), Uint8Array.from(EIGHT_BIT_RGB)])),
    chunk('IDAT', new Uint8Array(await new Response(compressed).arrayBuffer())),
    chunk('IEND', new Uint8Array()),
  ]);
}

/**
 * The length counts the data alone, but the checksum also covers the type.
 */
function chunk(type: string, data: Uint8Array): Uint8Array {
  const body = joinBytes([new TextEncoder().encode(type), data]);
  return joinBytes([bigEndian(data.length), body, bigEndian(crc32(body))]);
}

function bigEndian(value: number): Uint8Array {
  return Uint8Array.of(value >>> 24, value >>> 16, value >>> 8, value);
}
