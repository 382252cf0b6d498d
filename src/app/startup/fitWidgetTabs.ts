import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { uiContext } from '../../yarrowui/core/uiContext';
import { GetDeviceScreenHeight } from '../../yarrowui/helpers/device';

const TAB_LENGTH = 42;
const SHORT_TAB_LENGTH = 32;
/** A lower screen has no room for all tabs at their full length. */
const LOW_SCREEN = 520;

/** The model's frontstage has up to a dozen tabs along one edge, also on a phone on its side and in a low window. */
export function fitWidgetTabs(): void {
  const update = () => {
    const length = GetDeviceScreenHeight() < LOW_SCREEN ? SHORT_TAB_LENGTH : TAB_LENGTH;
    for (const scheme of [LayoutScheme.Mobile, LayoutScheme.Desktop]) scheme.WidgetTabHeight = length;
  };
  update();
  // Registered before any frontstage exists, so the tabs find the new length when they follow the same change.
  uiContext().GetDefaultViewContext().RegisterContainerViewLayoutChangedListener(update);
}
