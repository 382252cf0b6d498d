import type { View } from './View';

/** Has the host lay out a view again once the current event is over, as a change during a layout report needs it. */
export function layOutSoon(view: View): void {
  view.Lifetime.Delay(0, () => view.RequestSystemViewLayout());
}
