import type { View } from '../views/View';

/** What the toolbars need of the control that shows a 3D viewport, which belongs to a higher layer. */
export interface ViewportControlLike extends View {
  GetViewportHandle(): number;
}

export function isViewportControl(view: View): view is ViewportControlLike {
  return 'GetViewportHandle' in view;
}
