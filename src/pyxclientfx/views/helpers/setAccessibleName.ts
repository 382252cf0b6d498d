import type { View } from '../View';
import { describeAs } from './describeAs';

/** Names a view for screen readers, where the text nearest to it would be misleading. */
export function setAccessibleName(view: View, name: string | undefined): void {
  describeAs(view, { name });
}
