import { sha256 } from './sha256';

const SLICE_BYTES = 2 ** 21;

/**
 * Returns a hash of a file as hexadecimal text. That of a large file is made from the SHA-256 hashes of its slices,
 * because the browser would block the page while it copies the whole file to hash it.
 */
export async function hashContent(content: Blob | Uint8Array<ArrayBuffer>): Promise<string> {
  const hashes: string[] = [];
  for await (const slice of slicesOf(content)) hashes.push(await sha256(slice));
  return hashes.length === 1 ? hashes[0] : sha256(new TextEncoder().encode(hashes.join()));
}

/** Between two slices, the page gets a turn. Only one slice of a file is in memory at a time. */
export async function* slicesOf(content: Blob | Uint8Array<ArrayBuffer>): AsyncGenerator<Uint8Array<ArrayBuffer>> {
  const isFile = content instanceof Blob;
  for (let start = 0; start < (isFile ? content.size : content.length); start += SLICE_BYTES) {
    if (start > 0) await new Promise((resolve) => setTimeout(resolve));
    const end = start + SLICE_BYTES;
    yield isFile ? new Uint8Array(await content.slice(start, end).arrayBuffer()) : content.subarray(start, end);
  }
}
