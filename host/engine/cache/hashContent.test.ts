/*
 * Checks that the hash depends on each slice and its place, that small files get a plain SHA-256
 * hash, and that the slices join up without gaps.
 */
import { expect, test } from 'vitest';
import { crc32 } from '../thumbnails/png';
import { hashContent, slicesOf } from './hashContent';
import { sha256 } from './sha256';

/**
 * At 5,000,000 bytes this makes three slices of at most 2,097,152. Without `i >> 20` the values
 * would repeat every 256 bytes, and swapping the first two slices would change nothing.
 */
const large = Uint8Array.from({ length: 5_000_000 }, (_, i) => i * 7 + (i >> 20));

test('the hash of a large file counts every byte and the order, and leaves the page its turns', async () => {
  let turns = 0;
  const timer = setInterval(() => turns++);
  const hash = await hashContent(large);
  clearInterval(timer);
  expect(turns).toBeGreaterThan(0);
  const [start, middle, end] = [large.slice(0, 2 ** 21), large.slice(2 ** 21, 2 ** 22), large.slice(2 ** 22)];
  const changed = [
    large.slice().fill(0, -1),
    large.slice(0, -1),
    new Uint8Array(await new Blob([middle, start, end]).arrayBuffer()),
  ];
  const hashes = [hash, ...(await Promise.all(changed.map(hashContent)))];
  expect(new Set(hashes).size).toBe(4);
  expect(await hashContent(large.slice())).toBe(hash);
});

test('a small file has its SHA-256 hash', async () => {
  for (const length of [0, 10])
    expect(await hashContent(large.slice(0, length))).toBe(await sha256(large.slice(0, length)));
});

test('slices have the checksum of the whole', async () => {
  let crc = 0;
  for await (const slice of slicesOf(large)) crc = crc32(slice, crc);
  expect(crc).toBe(crc32(large));
});
