interface Line {
  line: number;
  height: number;
}

/**
 * The heights of a list's lines: measured for those that were shown, and the usual height for all others. Only lines
 * that differ take memory, so a million equal lines cost as much as ten.
 */
export class LineHeights {
  #usual: number | null = null;
  /** Used until a line of the usual kind has been measured. */
  #guess = 0;
  #others = new Map<number, number>();
  #sorted: Line[] | null = null;

  get usual(): number {
    return this.#usual ?? this.#guess;
  }

  heightOf(line: number): number {
    return this.#others.get(line) ?? this.usual;
  }

  /** Records a measured line; `isUsual` is true when it is of the most common kind. */
  learn(line: number, height: number, isUsual: boolean): void {
    this.#guess ||= height;
    if (isUsual && height > 0) this.#usual ??= height;
    const known = this.#others.get(line);
    const isCovered = height === this.#usual;
    if (isCovered ? known === undefined : known === height) return;
    if (isCovered) this.#others.delete(line);
    else this.#others.set(line, height);
    this.#sorted = null;
  }

  /** Called when the list's content has changed. Lines that were all equal may now all have a different height. */
  renew(count: number): void {
    for (const line of this.#others.keys()) if (line >= count) this.#others.delete(line);
    this.#sorted = null;
    if (this.#others.size > 0) return;
    this.#guess = this.usual;
    this.#usual = null;
  }

  /** All lines have this height from now on. */
  setAll(height: number): void {
    this.#usual = height;
    this.#others.clear();
    this.#sorted = null;
  }

  /** The length of all lines before this one. */
  offsetOf(line: number): number {
    let offset = line * this.usual;
    for (const other of this.#differing()) {
      if (other.line >= line) break;
      offset += other.height - this.usual;
    }
    return offset;
  }

  /** The line at an offset, and the offset at which it begins. */
  find(offset: number): { line: number; start: number } {
    let line = 0;
    let start = 0;
    for (const other of this.#differing()) {
      const otherStart = start + (other.line - line) * this.usual;
      if (offset < otherStart) break;
      if (offset < otherStart + other.height) return { line: other.line, start: otherStart };
      line = other.line + 1;
      start = otherStart + other.height;
    }
    const more = this.usual > 0 ? Math.floor((offset - start) / this.usual) : 0;
    return { line: line + more, start: start + more * this.usual };
  }

  #differing(): Line[] {
    this.#sorted ??= Array.from(this.#others, ([line, height]) => ({ line, height })).sort((a, b) => a.line - b.line);
    return this.#sorted;
  }
}
