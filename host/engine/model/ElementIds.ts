/** Large enough to tell whether two models share a tenth of their elements. */
const SAMPLE_SIZE = 256;
/** Versions share most elements. Disciplines of one project may share a few, such as the site. */
const LEAST_IN_COMMON = 0.1;

/**
 * Tells which elements a model has, in the space of a few lines: the smallest hashes of their global ids. Two models
 * that share elements have the same hashes for them.
 */
export interface ElementIds {
  count: number;
  /** In ascending order. */
  hashes: number[];
}

export function summarizeIds(globalIds: Iterable<string>): ElementIds {
  // A typed array sorts numbers much faster.
  const hashes = Uint32Array.from(globalIds, hashOf)
    .sort()
    .filter((hash, i, all) => hash !== all[i - 1]);
  return { count: hashes.length, hashes: [...hashes.subarray(0, SAMPLE_SIZE)] };
}

/** Whether two files are versions of one model, as far as their elements tell. */
export function areVersions(a: ElementIds, b: ElementIds): boolean {
  return shareInCommon(a, b) >= LEAST_IN_COMMON;
}

/** About how much of the smaller model the other one has too, from 0 to 1. */
export function shareInCommon(a: ElementIds, b: ElementIds): number {
  const smallest = [...new Set([...a.hashes, ...b.hashes])].sort((x, y) => x - y).slice(0, SAMPLE_SIZE);
  const [inA, inB] = [new Set(a.hashes), new Set(b.hashes)];
  const common = smallest.filter((hash) => inA.has(hash) && inB.has(hash)).length;
  // The share of their union, from which follows how many elements they have in common.
  const share = common / smallest.length;
  const commonCount = ((a.count + b.count) * share) / (1 + share);
  return Math.min(1, commonCount / Math.min(a.count, b.count)) || 0;
}

/** FNV-1a, mixed once more. Many tools count their ids up, and without that, neighbours would have similar hashes. */
function hashOf(text: string): number {
  let hash = 0x811c9dc5;
  for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), 0x01000193);
  hash = Math.imul(hash ^ (hash >>> 16), 0x85ebca6b);
  hash = Math.imul(hash ^ (hash >>> 13), 0xc2b2ae35);
  return (hash ^ (hash >>> 16)) >>> 0;
}
