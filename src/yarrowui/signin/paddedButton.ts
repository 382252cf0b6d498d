/*
 * Builds a round-cornered button from the caller's look and fits it to its padded title.
 */
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { ButtonConfiguration } from '../extensions/configure';

const CORNER_RADIUS = 3;
const TITLE_PADDING = [15, 12, 15, 12] as const;

/** Creates a filled button that takes its size from its title. */
export function createPaddedButton(look: ButtonConfiguration, onPressed: () => void): Button {
  const button = new Button();
  // `look` is spread last, so a `corner` in it replaces the default radius of 3.
  button.Configure({ corner: { radius: CORNER_RADIUS }, ...look });
  button.GetLabelView()?.SetTextPadding(...TITLE_PADDING);
  button.GetWidthFromPlatformTarget();
  button.GetHeightFromPlatformTarget();
  button.OnPressed(onPressed);
  return button;
}
