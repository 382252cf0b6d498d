/*
 * Checks `sha256` against Node's own hash, with and without `crypto.subtle`.
 */
import { createHash } from 'node:crypto';
import { afterEach, expect, test, vi } from 'vitest';
import { sha256 } from './sha256';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['with', {}],
  ['without', { subtle: undefined }],
])('a hash is the same %s the browser’s own functions', async (_, changes) => {
  vi.stubGlobal('crypto', { subtle: crypto.subtle, ...changes });
  // After 55 bytes the padding still fits the block, 56 need a second one, and 64 leave no rest.
  for (const length of [0, 3, 55, 56, 64, 2 ** 21 + 63]) {
    const bytes = Uint8Array.from({ length }, (_, i) => i * 7);
    expect(await sha256(bytes)).toBe(createHash('sha256').update(bytes).digest('hex'));
  }
});
