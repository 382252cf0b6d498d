/**
 * One measurement and the baseline it is compared with, from the same run: a lower bound or a smaller case. Each file
 * of `tools/bench` exports by default a function `measure`, which returns its figures. One that takes long is a
 * generator, so that each figure is printed as soon as it is known.
 */
export interface Figure {
  what: string;
  value: number;
  unit: 'ms' | 'MB' | 'calls';
  beside: { what: string; value: number };
  /** The most that `value / beside.value` should be. */
  aim: number;
}

/** The processor time of a run in milliseconds: the shortest of several, after one that only warms up. */
export function timeOf(run: () => void, runs = 7): number {
  return timesOf([run], runs)[0];
}

/**
 * Times several runs for comparison. They alternate, so that load on the machine affects all of them alike. None pays for
 * the garbage that others have left.
 */
export function timesOf(runs: (() => void)[], rounds = 7): number[] {
  for (const run of runs) run();
  const times = runs.map((): number[] => []);
  for (let round = 0; round < rounds; round++) {
    runs.forEach((run, i) => {
      globalThis.gc?.();
      const start = processorTime();
      run();
      times[i].push(processorTime() - start);
    });
  }
  return times.map(shortest);
}

/** Like `timeOf`, for asynchronous runs. */
export async function timeOfAsync(run: () => Promise<void>, runs = 7): Promise<number> {
  return (await timesOfAsync([run], runs))[0];
}

/** Like `timesOf`, for asynchronous runs. */
export async function timesOfAsync(runs: (() => Promise<unknown>)[], rounds = 7): Promise<number[]> {
  for (const run of runs) await run();
  const times = runs.map((): number[] => []);
  for (let round = 0; round < rounds; round++) {
    for (const [i, run] of runs.entries()) {
      globalThis.gc?.();
      const start = processorTime();
      await run();
      times[i].push(processorTime() - start);
    }
  }
  return times.map(shortest);
}

/** The milliseconds that this process has spent on a processor. They don't count the waiting for other processes. */
export function processorTime(): number {
  const { user, system } = process.cpuUsage();
  return (user + system) / 1000;
}

/** Load on the machine and garbage collections only add time, so the shortest round has the least of both. */
function shortest(times: number[]): number {
  return Math.min(...times);
}

/** The middle value. It sorts the array. */
export function median(times: number[]): number {
  return times.sort((a, b) => a - b)[times.length >> 1];
}

/** Returns the heap in use in MB, after a garbage collection. */
export function usedHeap(): number {
  if (!globalThis.gc) throw new Error('The heap is measured under node --expose-gc only: use npm run bench');
  for (let i = 0; i < 4; i++) globalThis.gc();
  return process.memoryUsage().heapUsed / 1e6;
}
