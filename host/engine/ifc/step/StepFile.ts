const Char = {
  space: 0x20,
  hash: 0x23,
  quote: 0x27,
  open: 0x28,
  close: 0x29,
  comma: 0x2c,
  star: 0x2a,
  slash: 0x2f,
  zero: 0x30,
  nine: 0x39,
  semicolon: 0x3b,
  capitalS: 0x53,
  backslash: 0x5c,
} as const;

const ARGUMENT_ENDS: number[] = [Char.comma, Char.close];

const UTF8 = new TextDecoder('utf-8', { fatal: true });
const WESTERN = new TextDecoder('windows-1252');
/** Clears the bit that tells a small letter from a capital. */
const TO_CAPITAL = ~0x20;

/** The bytes of one entity, from its number up to and including its semicolon. */
export interface Span {
  start: number;
  end: number;
}

/**
 * Finds the entities of a file in the text format that IFC uses (ISO 10303-21). An entity is known by its number, and
 * its arguments are read only when they are asked for.
 */
export class StepFile {
  /** By the type's name in capitals, in the order of the file. */
  readonly idsByType = new Map<string, number[]>();
  /** The entities with a quote inside a text that the writer failed to double. */
  readonly withLoneQuotes: number[] = [];
  /** The entities with an argument that is left blank, where the format demands a "$" or a "*". */
  readonly withBlanks: number[] = [];
  /** From the first numbered entity to the last. */
  readonly data: Span;
  /** For each entity number, its place in the three arrays below. */
  #places: number[] = [];
  #types: string[] = [];
  #starts: number[] = [];
  #ends: number[] = [];
  #header = new Map<string, string>();
  #namesByHash = new Map<number, string>();
  #hasLoneQuote = false;
  #hasBlank = false;

  constructor(readonly bytes: Uint8Array) {
    for (let start = skipBlanks(bytes, 0); start < bytes.length; ) {
      const end = this.#endOfStatement(start);
      if (bytes[start] === Char.hash) this.#addEntity(start, end);
      else if (this.#starts.length === 0) this.#header.set(this.#nameAt(start), this.#argumentsIn(start, end));
      start = skipBlanks(bytes, end);
    }
    this.data = { start: this.#starts[0] ?? 0, end: this.#ends.at(-1) ?? 0 };
  }

  /** The bracketed arguments of a header entry such as "FILE_NAME", or the empty text. */
  header(name: string): string {
    return this.#header.get(name) ?? '';
  }

  /** A number above those of all entities. */
  get firstFreeId(): number {
    return this.#places.length + 1;
  }

  /** In capitals, or the empty text if the entity does not exist. */
  typeOf(id: number): string {
    return this.#types[this.#places[id]] ?? '';
  }

  #spanOf(id: number): Span {
    const place = this.#places[id];
    return { start: this.#starts[place] ?? 0, end: this.#ends[place] ?? 0 };
  }

  /** The bracketed arguments of an entity, or the empty text if it does not exist. */
  argumentsOf(id: number): string {
    const { start, end } = this.#spanOf(id);
    return this.#argumentsIn(start, end);
  }

  /** The numbers of the entities to which an entity refers. */
  referencesOf(id: number): number[] {
    const { bytes } = this;
    const { start, end } = this.#spanOf(id);
    const references: number[] = [];
    for (let at = this.#bracketIn(start, end); at < end; at++) {
      if (bytes[at] !== Char.hash || !isDigit(bytes[at + 1])) continue;
      let number = 0;
      for (; isDigit(bytes[at + 1]); at++) number = number * 10 + bytes[at + 1] - Char.zero;
      references.push(number);
    }
    return references;
  }

  /** Some entities, and all to which they refer, also by way of others. */
  reachedFrom(ids: Iterable<number>): Set<number> {
    const reached = new Set(ids);
    // The set grows while it is read.
    for (const id of reached) for (const next of this.referencesOf(id)) reached.add(next);
    return reached;
  }

  /** All numbered entities as they are written, except some. */
  without(ids: Iterable<number>): Uint8Array {
    const isLeftOut = new Uint8Array(this.#starts.length);
    for (const id of ids) isLeftOut[this.#places[id]] = 1;
    const kept = new Uint8Array(this.data.end - this.data.start);
    let length = 0;
    for (let first = 0, next = 0; first < isLeftOut.length; first = next + 1) {
      for (next = first; next < isLeftOut.length && !isLeftOut[next]; ) next++;
      if (next === first) continue;
      const run = this.bytes.subarray(this.#starts[first], this.#ends[next - 1]);
      kept.set(run, length);
      length += run.length;
    }
    return kept.subarray(0, length);
  }

  /** The position after the next semicolon that is neither in a text nor in a comment. */
  #endOfStatement(start: number): number {
    const { bytes } = this;
    this.#hasLoneQuote = false;
    this.#hasBlank = false;
    for (let at = start; at < bytes.length; ) {
      const byte = bytes[at];
      if (byte === Char.semicolon) return at + 1;
      if (byte === Char.quote) at = this.#endOfText(at);
      else if (byte === Char.slash) at = Math.max(at + 1, skipBlanks(bytes, at));
      else {
        at++;
        if (byte !== Char.comma && byte !== Char.open) continue;
        const next = bytes[skipBlanks(bytes, at)];
        // An empty list has no blank argument.
        if (next === Char.comma || (next === Char.close && byte === Char.comma)) this.#hasBlank = true;
      }
    }
    return bytes.length;
  }

  /** A quote ends a text only where an argument can end. Otherwise one "O'Brien" would spoil the rest of the file. */
  #endOfText(start: number): number {
    const { bytes } = this;
    for (let at = start + 1; at < bytes.length; at++) {
      const byte = bytes[at];
      if (byte !== Char.quote && byte !== Char.backslash) continue;
      if (bytes[at + 1] === byte) at++;
      else if (byte === Char.backslash) {
        // The character after \S\ may be a quote.
        if (bytes[at + 1] === Char.capitalS && bytes[at + 2] === Char.backslash) at += 3;
      } else if (ARGUMENT_ENDS.includes(bytes[skipBlanks(bytes, at + 1)])) return at + 1;
      else this.#hasLoneQuote = true;
    }
    return bytes.length;
  }

  #addEntity(start: number, end: number): void {
    const { bytes } = this;
    let id = 0;
    let at = start + 1;
    for (; isDigit(bytes[at]); at++) id = id * 10 + bytes[at] - Char.zero;
    const afterEquals = skipBlanks(bytes, at) + 1;
    const type = this.#nameAt(skipBlanks(bytes, afterEquals));
    this.#places[id] = this.#types.push(type) - 1;
    if (this.#hasLoneQuote) this.withLoneQuotes.push(id);
    if (this.#hasBlank) this.withBlanks.push(id);
    this.#starts.push(start);
    this.#ends.push(end);
    if (!this.idsByType.get(type)?.push(id)) this.idsByType.set(type, [id]);
  }

  /** Millions of entities share a few hundred names, so each name is decoded only once. */
  #nameAt(start: number): string {
    const { bytes } = this;
    let hash = 0;
    let end = start;
    for (; bytes[end] >= Char.zero && bytes[end] !== Char.semicolon; end++)
      hash = (Math.imul(hash, 0x01000193) + (bytes[end] & TO_CAPITAL)) | 0;
    let name = this.#namesByHash.get(hash);
    if (name === undefined) {
      name = decode(bytes.subarray(start, end)).toUpperCase();
      this.#namesByHash.set(hash, name);
    }
    return name;
  }

  #argumentsIn(start: number, end: number): string {
    return decode(this.bytes.subarray(this.#bracketIn(start, end), end));
  }

  #bracketIn(start: number, end: number): number {
    const { bytes } = this;
    let at = start;
    // A comment before the bracket may contain others.
    while (at < end && bytes[at] !== Char.open)
      at = bytes[at] === Char.slash ? Math.max(at + 1, skipBlanks(bytes, at)) : at + 1;
    return at;
  }
}

function isDigit(byte: number): boolean {
  return byte >= Char.zero && byte <= Char.nine;
}

/** The position of the next byte that is neither white space nor part of a comment. */
function skipBlanks(bytes: Uint8Array, start: number): number {
  let at = start;
  for (;;) {
    while (bytes[at] <= Char.space) at++;
    if (bytes[at] !== Char.slash || bytes[at + 1] !== Char.star) return at;
    at += 4;
    while (at < bytes.length && (bytes[at - 2] !== Char.star || bytes[at - 1] !== Char.slash)) at++;
  }
}

/** The standard allows only escaped text, but some tools write UTF-8 and others a Western code page. */
function decode(bytes: Uint8Array): string {
  try {
    return UTF8.decode(bytes);
  } catch {
    return WESTERN.decode(bytes);
  }
}
