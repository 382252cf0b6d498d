import type { View } from '../View';

/** Requests a new layout after the current event. Needed for changes that are made during a layout report. */
export function layOutSoon(view: View): void {
  view.Lifetime.Delay(0, () => view.RequestSystemViewLayout());
}
