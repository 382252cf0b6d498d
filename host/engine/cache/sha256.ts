/**
 * Hashes bytes with the browser's `crypto.subtle` where it exists, and otherwise with a
 * computation of its own. That one derives its constants from primes when the module loads, then
 * feeds the whole blocks and a padded end through the same eight words of state. Each block
 * changes that state in place, so blocks must be added in order.
 */
const BLOCK_BYTES = 64;

const PRIMES = findPrimes(64);
const INITIAL_HASH = PRIMES.slice(0, 8).map((prime) => fractionOf(Math.sqrt(prime)));
const ROUND_CONSTANTS = Int32Array.from(PRIMES, (prime) => fractionOf(Math.cbrt(prime)));

/** Returns the SHA-256 hash of some bytes as hexadecimal text. For a whole file, see `hashContent`. */
export async function sha256(bytes: Uint8Array<ArrayBuffer>): Promise<string> {
  // A page that another machine serves without TLS has no `crypto.subtle`.
  const hash = crypto.subtle ? new Uint8Array(await crypto.subtle.digest('SHA-256', bytes)) : compute(bytes);
  return Array.from(hash, (byte) => byte.toString(16).padStart(2, '0')).join('');
}

function compute(bytes: Uint8Array): Uint8Array {
  const hash = Int32Array.from(INITIAL_HASH);
  const wholeBytes = bytes.length - (bytes.length % BLOCK_BYTES);
  addBlocks(hash, bytes.subarray(0, wholeBytes));
  // The end goes last, because it continues from the state that the whole blocks left in `hash`.
  addBlocks(hash, endOf(bytes, wholeBytes));
  const result = new DataView(new ArrayBuffer(hash.byteLength));
  // `setInt32` writes the high byte first unless told otherwise, which is the order that SHA-256
  // asks for.
  for (const [i, word] of hash.entries()) result.setInt32(i * 4, word);
  return new Uint8Array(result.buffer);
}

/** The bytes after the whole blocks, a bit that marks the end, and the length in bits. */
function endOf(bytes: Uint8Array, wholeBytes: number): Uint8Array {
  const rest = bytes.subarray(wholeBytes);
  // The mark takes one byte and the length eight: 55 + 9 = 64 fits one block, but 56 + 9 = 65
  // takes two.
  const end = new Uint8Array(rest.length + 9 > BLOCK_BYTES ? 2 * BLOCK_BYTES : BLOCK_BYTES);
  end.set(rest);
  end[rest.length] = 0x80;
  new DataView(end.buffer).setBigUint64(end.length - 8, BigInt(bytes.length) * 8n);
  return end;
}

function addBlocks(hash: Int32Array, blocks: Uint8Array): void {
  // `blocks` can be a view into a larger buffer, so without its offset the wrong bytes would be
  // read.
  const view = new DataView(blocks.buffer, blocks.byteOffset, blocks.length);
  const words = new Int32Array(64);
  for (let start = 0; start < blocks.length; start += BLOCK_BYTES) {
    for (let i = 0; i < 16; i++) words[i] = view.getInt32(start + i * 4);
    for (let i = 16; i < 64; i++) {
      const [early, late] = [words[i - 15], words[i - 2]];
      const fromEarly = turn(early, 7) ^ turn(early, 18) ^ (early >>> 3);
      const fromLate = turn(late, 17) ^ turn(late, 19) ^ (late >>> 10);
      // Storing into an `Int32Array` keeps the low 32 bits, so the sum wraps as the hash requires.
      words[i] = words[i - 16] + fromEarly + words[i - 7] + fromLate;
    }
    addBlock(hash, words);
  }
}

function addBlock(hash: Int32Array, words: Int32Array): void {
  let [a, b, c, d, e, f, g, h] = hash;
  for (let i = 0; i < 64; i++) {
    const mix = turn(e, 6) ^ turn(e, 11) ^ turn(e, 25);
    const t = (h + mix + ((e & f) ^ (~e & g)) + ROUND_CONSTANTS[i] + words[i]) | 0;
    const u = (turn(a, 2) ^ turn(a, 13) ^ turn(a, 22)) + ((a & b) ^ (a & c) ^ (b & c));
    h = g;
    g = f;
    f = e;
    e = (d + t) | 0;
    d = c;
    c = b;
    b = a;
    a = (t + u) | 0;
  }
  for (const [i, word] of [a, b, c, d, e, f, g, h].entries()) hash[i] += word;
}

function turn(word: number, bits: number): number {
  return (word >>> bits) | (word << (32 - bits));
}

/** The first 32 bits after the binary point. */
function fractionOf(value: number): number {
  // For the prime 3, the root 1.732… leaves 0.732…, which gives 0xbb67ae85. `| 0` makes that
  // negative but keeps its bits.
  return ((value % 1) * 2 ** 32) | 0;
}

function findPrimes(count: number): number[] {
  const primes: number[] = [];
  for (let n = 2; primes.length < count; n++) if (primes.every((prime) => n % prime)) primes.push(n);
  return primes;
}
