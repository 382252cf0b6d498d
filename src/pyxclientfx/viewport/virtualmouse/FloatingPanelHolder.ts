import { screenOf } from '../../toolbars/screen';
import { ContainerView } from '../../views/ContainerView';
import type { View } from '../../views/View';
import { PANEL_SIZE, placePanel } from './geometry';

/**
 * Holds the compass panel above the rest of the screen, next to the virtual mouse. The mouse itself lies behind the
 * toolbars and is cut off at the edges of its viewport, which on a small screen would put the panel out of reach.
 */
export class FloatingPanelHolder extends ContainerView {
  constructor(
    private readonly m_mouse: View,
    panel: View,
  ) {
    super();
    this.SetDimensions(PANEL_SIZE.width, PANEL_SIZE.height);
    panel.LeftTopCorner().Align(this.LeftTopCorner());
    this.AddView(panel);
    this.Hide();
  }

  /** Shows the holder on the mouse's screen, or hides it with the mouse. */
  FollowVisibility(): void {
    const screen = screenOf(this.m_mouse);
    if (!screen || !this.m_mouse.IsVisible()) {
      this.Hide();
      return;
    }
    this.ChangeParent(screen);
    this.LeftTopCorner().Align(screen.LeftTopCorner());
    this.FollowPosition();
    this.Show();
  }

  FollowPosition(): void {
    const area = contentAreaOf(this.m_mouse);
    const viewport = this.m_mouse.GetParent();
    if (!area || !viewport) return;
    const x = viewport.GetXPosition() + this.m_mouse.GetXTranslation();
    const y = viewport.GetYPosition() + this.m_mouse.GetYTranslation();
    const mouseInArea = { x: x - area.GetXPosition(), y: y - area.GetYPosition() };
    const place = placePanel(mouseInArea, { width: area.GetWidth(), height: area.GetHeight() });
    this.SetXTranslation(x + place.x);
    this.SetYTranslation(y + place.y);
  }
}

/** The view's outermost ancestor on its screen: on a stage, all viewports together, without the status bar. */
function contentAreaOf(view: View): View | null {
  const screen = screenOf(view);
  let area = view.GetParent();
  while (area && area !== screen && area.GetParent() !== screen) area = area.GetParent();
  return area;
}
