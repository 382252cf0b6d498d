import { areaOf, moveTo, screenRoom, wantsToShow } from '../../configurableui/room/ScreenRoom';
import type { Area, Claim } from '../../configurableui/room/shareRoom';
import { screenOf } from '../../toolbars/screen';
import { ContainerView } from '../../views/ContainerView';
import type { View } from '../../views/View';
import { getMouseParts, getPanelPlaces, PANEL_SIZE, type Size } from './geometry';
import type { Point } from './messages';

/**
 * Holds the compass panel next to the virtual mouse, between the viewports and everything that lies over them. The mouse
 * itself is cut off at the edges of its viewport, which on a small screen would put the panel out of reach.
 */
export class FloatingPanelHolder extends ContainerView {
  constructor(
    private readonly m_mouse: View,
    private readonly m_panel: View,
  ) {
    super();
    this.SetDimensions(PANEL_SIZE.width, PANEL_SIZE.height);
    m_panel.LeftTopCorner().Align(this.LeftTopCorner());
    this.AddView(m_panel);
    this.Hide();
    screenRoom.Join(this, {
      role: 'exactValues',
      GetClaims: () => this._GetClaims(),
      TakePlaces: ([place]) => moveTo(this, place),
    });
  }

  /** Shows the holder on the mouse's screen, or hides it with the mouse. */
  FollowVisibility(): void {
    screenRoom.Rearrange();
    const screen = screenOf(this.m_mouse);
    if (!screen || !this.m_mouse.IsVisible()) {
      this.Hide();
      return;
    }
    this.ChangeParent(screen);
    this.LeftTopCorner().Align(screen.LeftTopCorner());
    const content = contentAreaOf(this.m_mouse);
    if (content && content !== screen) {
      this.SendToBack();
      content.SendToBack();
    }
    this.Show();
  }

  /** Keeps the panel beside the mouse, also while that is dragged. */
  FollowPosition(): void {
    if (this._IsOpen()) screenRoom.RearrangeNow();
  }

  private _IsOpen(): boolean {
    return this.m_panel.m_visible && wantsToShow(this);
  }

  private _GetClaims(): Claim[] {
    const area = contentAreaOf(this.m_mouse);
    if (!area || !this._IsOpen()) return [];
    const { left, top } = this._Locate({ x: -area.GetXPosition(), y: -area.GetYPosition() }, PANEL_SIZE);
    const size = { width: area.GetWidth(), height: area.GetHeight() };
    const places = getPanelPlaces({ x: left, y: top }, size);
    return [
      {
        places: places.map((place) => this._Locate(place, PANEL_SIZE)),
        moves: ['left', 'top', 'right', 'bottom'],
        within: areaOf(area),
        isNeeded: true,
        spares: getMouseParts(size).map((parts) => parts.map((part) => this._Locate(part, part))),
      },
    ];
  }

  /** Converts a place in the virtual mouse to one on the screen. */
  private _Locate({ x, y }: Point, { width, height }: Size): Area {
    const viewport = this.m_mouse.GetParent();
    const left = (viewport?.GetXPosition() ?? 0) + this.m_mouse.GetXTranslation() + x;
    const top = (viewport?.GetYPosition() ?? 0) + this.m_mouse.GetYTranslation() + y;
    return { left, top, right: left + width, bottom: top + height };
  }
}

/** The view's outermost ancestor on its screen: on a stage, all viewports together, without the status bar. */
function contentAreaOf(view: View): View | null {
  const screen = screenOf(view);
  let area = view.GetParent();
  while (area && area !== screen && area.GetParent() !== screen) area = area.GetParent();
  return area;
}
