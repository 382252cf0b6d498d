/**
 * The constraint solver. All frames are in one coordinate space. Each view has two spans, one per axis, which are
 * solved independently, except that a measured height depends on the width.
 */

/** An edge of a view: `near` is its left or top, `far` its right or bottom. */
export type Side = 'near' | 'far';

/** A constraint from an edge to an edge of another view, with an inset that points into the tied view. */
interface Tie {
  to: Span;
  side: Side;
}

/** A length, or a percentage. */
interface Amount {
  value: number;
  isPercent: boolean;
}

const NOTHING: Amount = { value: 0, isPercent: false };

/** The view whose frame the spans describe. */
export interface SpanOwner {
  /** Returns the content's length on the span's axis, using the length on the other axis if that is solved first. */
  measure(span: Span): number;
}

/** One axis of one view: the rules that place it, and the resulting position and length. */
export class Span {
  /** The parent's span, which this span fills unless a rule says otherwise. */
  parent: Span | null = null;
  ties: Record<Side, Tie | null> = { near: null, far: null };
  insets: Record<Side, Amount> = { near: NOTHING, far: NOTHING };
  offset: Amount = NOTHING;
  position: number | null = null;
  size: number | null = null;
  isMeasured = false;
  /** The content scrolls along this axis, so the far edge does not limit the spans tied to it. */
  isOpenEnded = false;

  start = 0;
  length = 0;

  /** Bookkeeping of `Layout`. */
  isSolved = false;
  isSolving = false;
  isQueued = false;
  sources: readonly Span[] = [];
  dependents: Set<Span> | null = null;

  constructor(
    readonly owner: SpanOwner,
    /** The width that a measured height depends on. */
    readonly width: Span | null = null,
  ) {}

  get end(): number {
    return this.start + this.length;
  }
}

/** Computes a span's start and length from its rules. Its sources must be solved. */
export function place(span: Span): { start: number; length: number } {
  const near = span.position ?? tiedEdge(span, 'near');
  const far = tiedEdge(span, 'far');
  const length = Math.max(0, lengthOf(span, near, far));
  const start = near ?? (far === null ? untiedStart(span) : far - length);
  return { start: start + shift(span, length), length };
}

/** The spans that `place` reads. */
function sourcesOf(span: Span): Span[] {
  const { near, far } = span.ties;
  const sources: Span[] = [];
  if (near && span.position === null) sources.push(near.to);
  if (far) sources.push(far.to);
  if (span.parent && readsParent(span)) sources.push(span.parent);
  if (span.isMeasured && span.width) sources.push(span.width);
  return sources;
}

/** Without a tie, the near inset is measured from the parent's edge. Grids place their cells this way. */
function untiedStart(span: Span): number {
  if (!span.parent) return 0;
  const { value, isPercent } = span.insets.near;
  return span.parent.start + (isPercent ? (span.parent.length * value) / 100 : value);
}

function tiedEdge(span: Span, side: Side): number | null {
  const tie = span.ties[side];
  if (!tie) return null;
  const { value, isPercent } = span.insets[side];
  const inset = isPercent ? (tie.to.length * value) / 100 : value;
  const edge = tie.side === 'near' ? tie.to.start : tie.to.end;
  return side === 'near' ? edge + inset : edge - inset;
}

/** In order of precedence: measured content, two tied edges, a fixed size, the room that the parent leaves. */
function lengthOf(span: Span, near: number | null, far: number | null): number {
  if (span.isMeasured) return span.owner.measure(span);
  if (near !== null && far !== null && !isMovedAsAWhole(span)) return far - near;
  if (span.size !== null) return span.size;
  return roomInParent(span, near, far);
}

/** A fixed-size view that has an explicit position or scrolls keeps its size, whatever its far edge is tied to. */
function isMovedAsAWhole(span: Span): boolean {
  const { far } = span.ties;
  const isScrolled = far?.side === 'far' && far.to.isOpenEnded;
  return span.size !== null && (span.position !== null || isScrolled);
}

function roomInParent(span: Span, near: number | null, far: number | null): number {
  if (!span.parent) return 0;
  const isShiftedByOwnSize = span.position === null && span.offset.isPercent && span.offset.value !== 0;
  if (isShiftedByOwnSize) return span.parent.length;
  return (far ?? span.parent.end) - (near ?? untiedStart(span));
}

/** A fixed position is final: no offset applies to it. */
function shift(span: Span, length: number): number {
  if (span.position !== null) return 0;
  return span.offset.isPercent ? (length * span.offset.value) / 100 : span.offset.value;
}

function readsParent(span: Span): boolean {
  const hasNear = span.position !== null || span.ties.near !== null;
  if (!hasNear && !span.ties.far) return true;
  return !span.isMeasured && span.size === null && !(hasNear && span.ties.far);
}

/** Solves spans lazily and incrementally: after a change, only the spans that depend on it are solved again. */
export class Layout {
  #queue: Span[] = [];
  #moved = new Set<SpanOwner>();

  /** Marks a span and all spans that depend on it as unsolved. */
  invalidate(span: Span): void {
    const reached = [span];
    for (let next = reached.pop(); next; next = reached.pop()) {
      if (!next.isSolved && next.isQueued) continue;
      next.isSolved = false;
      if (!next.isQueued) this.#queue.push(next);
      next.isQueued = true;
      if (next.dependents) reached.push(...next.dependents);
    }
  }

  /** Solves one span and the spans that it depends on. */
  solve(wanted: Span): void {
    if (wanted.isSolved || wanted.isSolving) return;
    const open = [wanted];
    enter(wanted);
    while (open.length > 0) {
      const span = open[open.length - 1];
      // A source that is already being solved forms a cycle, so its last value is used.
      const missing = span.sources.find((source) => !source.isSolved && !source.isSolving);
      if (missing) {
        enter(missing);
        open.push(missing);
        continue;
      }
      this.#finish(span);
      open.pop();
    }
  }

  /** Solves all remaining spans, and returns the views whose frames changed since the last call. */
  solveAll(): Set<SpanOwner> {
    const moved = this.solveForNow();
    this.#moved = new Set();
    return moved;
  }

  /** Like `solveAll`, which still returns these views the next time. */
  solveForNow(): Set<SpanOwner> {
    const queue = this.#queue;
    this.#queue = [];
    for (const span of queue) span.isQueued = false;
    for (const span of queue) this.solve(span);
    return this.#moved;
  }

  /** Removes a span. Spans that were tied to it stay where they are. */
  remove(span: Span): void {
    for (const source of span.sources) source.dependents?.delete(span);
    span.sources = [];
    span.isSolved = true;
    this.#moved.delete(span.owner);
  }

  #finish(span: Span): void {
    const { start, length } = place(span);
    if (start !== span.start || length !== span.length) this.#moved.add(span.owner);
    span.start = start;
    span.length = length;
    span.isSolving = false;
    span.isSolved = true;
  }
}

function enter(span: Span): void {
  span.isSolving = true;
  const sources = sourcesOf(span);
  if (isSameList(sources, span.sources)) return;
  for (const source of span.sources) source.dependents?.delete(span);
  for (const source of sources) {
    source.dependents ??= new Set();
    source.dependents.add(span);
  }
  span.sources = sources;
}

function isSameList(a: readonly Span[], b: readonly Span[]): boolean {
  return a.length === b.length && a.every((span, i) => span === b[i]);
}
