import { shared } from '../core/shared';
import type { View } from './View';

/** Has the host lay out a view again once the current event is over, as a change during a layout report needs it. */
export function layOutSoon(view: View): void {
  shared.s_context?.RequestDelayedCallback(() => view.RequestSystemViewLayout(), 0);
}
