export type Json = null | boolean | number | string | Json[] | { [member: string]: Json };

const UNKNOWN_ID = '4711';
const WRONG: Json[] = [null, -1, 'text', true, [], {}, [null], { Id: UNKNOWN_ID }];

/** Makes random choices that depend on the seed only, and spoils data by them. */
export class Spoiler {
  #state: number;

  constructor(seed: number) {
    this.#state = seed;
  }

  /** True in this share of the cases. */
  chance(share: number): boolean {
    return this.number() < share;
  }

  pick<T>(choices: readonly T[]): T {
    return choices[Math.floor(this.number() * choices.length)];
  }

  /** From 0 up to 1. */
  number(): number {
    this.#state = (this.#state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(this.#state ^ (this.#state >>> 15), 1 | this.#state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  }

  /** Returns a copy in which one value has a wrong type, is missing, or is an id that nobody knows. */
  spoil(value: Json, name = ''): Json {
    const members = value !== null && typeof value === 'object' ? Object.keys(value) : [];
    if (members.length === 0 || this.chance(0.15)) {
      if (/id$/i.test(name) && this.chance(0.5)) return UNKNOWN_ID;
      return this.pick(WRONG.filter((wrong) => typeof wrong !== typeof value));
    }
    const copy = structuredClone(value) as Record<string, Json>;
    const member = this.pick(members);
    if (this.chance(0.75)) copy[member] = this.spoil(copy[member], member);
    else if (Array.isArray(copy)) copy.splice(Number(member), 1);
    else delete copy[member];
    return copy;
  }
}
