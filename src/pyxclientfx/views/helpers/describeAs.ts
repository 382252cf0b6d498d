import type { View } from '../View';
import type { ViewDescription } from '../ViewDescription';

/** Adds to the description of a single view, such as the label that is a page's title. */
export function describeAs(view: View, addition: ViewDescription): void {
  const describe = view._Describe.bind(view);
  view._Describe = () => ({ ...describe(), ...addition });
}
