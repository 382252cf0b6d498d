import type { StatusCounts } from '../messages';

/** The counter of each status code. */
const COUNTERS = ['open', 'accepted', 'followup', 'resolved'] as const;

/** Adds up how many results have each status code. */
export function addUpStatuses(counted: Iterable<readonly [status: number | null, count: number]>): StatusCounts {
  const counts = { open: 0, accepted: 0, followup: 0, resolved: 0, notinitialized: 0 };
  for (const [status, count] of counted) counts[COUNTERS[status ?? -1] ?? 'notinitialized'] += count;
  return counts;
}
