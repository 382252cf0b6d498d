import { areaOf, screenRoom } from '../../../pyxclientfx/configurableui/room/ScreenRoom';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';

/** On a phone, a panel that pops up over a pane leaves only scraps of it free. Covers these until the panel has gone. */
export function coverBeneathPopup(pane: ContainerView): void {
  const cover = new ContainerView();
  cover.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
  cover.OnPointerDown = () => true;
  cover.Hide();
  cover.FitInView(pane);
  const isNarrow = () => pane.GetWidth() < 2 * LayoutScheme.Current.WidgetCardWidth;
  screenRoom.Join(pane, {
    role: 'panel',
    GetClaims: () => (pane.IsVisible() ? [{ places: [areaOf(pane)], hides: true, holdsOthers: true }] : []),
    TakePlaces: () => cover.Hide(),
    GoWithoutPlace: () => setShown(cover, isNarrow()),
  });
}
