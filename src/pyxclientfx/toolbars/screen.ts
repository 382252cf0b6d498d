import type { ContainerView } from '../views/ContainerView';
import { alignEdges } from '../views/helpers/edges';
import { View } from '../views/View';

/** The container that fills a view's screen. Panels and overlays are added to it, so that they float above the rest. */
export function screenOf(view: View): ContainerView | null {
  return view.GetViewContext()?.GetContainerView() ?? null;
}

/** Adds a hidden view that spans the screen and reports its size. The caller destroys the view. */
export function watchScreen(screen: ContainerView, onLayoutChanged: View['OnLayoutChanged']): View {
  const overlay = new View();
  alignEdges(overlay, screen);
  overlay.OnLayoutChanged = onLayoutChanged;
  overlay.RequestLayoutChangedCallback();
  overlay.Hide();
  screen.AddView(overlay);
  return overlay;
}
