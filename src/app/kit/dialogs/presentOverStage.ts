import { ConfigurableUiEvent } from '../../../pyxclientfx/configurableui/enums';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import type { PackedColor } from '../../../pyxclientfx/core/colors';
import type { View } from '../../../pyxclientfx/views/View';

/**
 * Presents a view modally on the open frontstage. It stays in front of the panels, which come to the front whenever they
 * open or pop up: on a turned phone, they all do.
 */
export function presentOverStage(
  view: View,
  topInset: number,
  backingColor: PackedColor | null,
  dismissWhenTouchedOutside: boolean,
): void {
  const manager = getManager();
  const container = manager.Frontstage()?.GetViewContext()?.GetContainerView();
  view.PresentCentered(container, topInset, true, backingColor, dismissWhenTouchedOutside);
  view.Lifetime.Listen(manager, ConfigurableUiEvent.ZoneStateChanged, () => {
    view.m_modalPresentationBackingView?.BringToFront();
    view.BringToFront();
  });
}
