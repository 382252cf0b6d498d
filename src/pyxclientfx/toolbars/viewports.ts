import { ConfigurableUiEvent } from '../configurableui/enums';
import { getManager } from '../configurableui/getManager';
import type { Lifetime } from '../core/lifetime/Lifetime';
import type { View } from '../views/View';

/** What the toolbars need of the control that shows a 3D viewport, which belongs to a higher layer. */
interface ViewportControlLike extends View {
  GetViewportHandle(): number;
}

export function isViewportControl(view: View): view is ViewportControlLike {
  return 'GetViewportHandle' in view;
}

/**
 * Listens to presses in the viewports of the active stage, including those that another layout adds. Such presses reach
 * the viewport's control directly, without passing the UI context.
 */
export function listenToViewportPresses(lifetime: Lifetime, listener: (target: View) => boolean): void {
  const known = new Set<View>();
  const listenToNewViewports = () => {
    for (const content of getManager().Frontstage()?.GetContentControls() ?? []) {
      if (!known.has(content) && isViewportControl(content)) lifetime.Listen(content, 'EPD', listener);
      known.add(content);
    }
  };
  listenToNewViewports();
  lifetime.Listen(getManager(), ConfigurableUiEvent.ActiveLayoutChanged, listenToNewViewports);
}
