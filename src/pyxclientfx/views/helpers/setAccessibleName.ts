import type { View } from '../View';

/** Names a view for screen readers, where the text nearest to it would be misleading. */
export function setAccessibleName(view: View, name: string | undefined): void {
  const describe = view._Describe.bind(view);
  view._Describe = () => ({ ...describe(), name });
}
