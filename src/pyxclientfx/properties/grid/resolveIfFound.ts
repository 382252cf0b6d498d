import { Promise } from '../../core/Promise';

/** Resolves with what a provider found at an index, and rejects if the index was outside its lists. */
export function resolveIfFound<T>(found: T | undefined): Promise<T> {
  return found === undefined ? Promise.Reject(new RangeError('The index is out of range')) : Promise.Resolve(found);
}
