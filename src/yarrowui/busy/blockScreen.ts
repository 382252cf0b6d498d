import { ALMOST_TRANSPARENT } from '../../pyxclientfx/theming/almostTransparent';
import { noteBusyCover } from '../../pyxclientfx/views/helpers/closableViews';
import { destroyView } from '../../pyxclientfx/views/helpers/destroyView';
import { View } from '../../pyxclientfx/views/View';
import { screenContainer } from '../core/uiContext';

/**
 * Keeps presses and Back away from the screen until the returned function is called. Nothing shows, so it suits the
 * time before a loading view appears.
 */
export function blockScreen(): () => void {
  const blocker = new View();
  blocker.SetBackgroundColor(ALMOST_TRANSPARENT);
  blocker.FitInView(screenContainer());
  noteBusyCover(blocker);
  return () => destroyView(blocker);
}
