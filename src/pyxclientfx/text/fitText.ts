const PROBES = 8;
const SMALLEST_STEP = 0.01;

/** Returns the largest font size below `size` at which a text fits, to within 1/256 of `size`; -1 if none fits. */
export function findFittingSize(size: number, fits: (probe: number) => boolean): number {
  let best = -1;
  let probe = size / 2;
  let step = size / 4;
  for (let i = 0; i < PROBES; i++) {
    if (fits(probe)) {
      best = Math.max(best, probe);
      probe += step;
    } else {
      probe -= step;
    }
    step = Math.min(step, Math.max(step / 2, SMALLEST_STEP));
  }
  return best;
}
