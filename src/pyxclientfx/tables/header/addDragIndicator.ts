import type { PackedColor } from '../../core/colors';
import type { ContainerView } from '../../views/ContainerView';
import { View } from '../../views/View';

/** Adds a hidden bar at the host's top left corner. It is destroyed with the dragged control at the latest. */
export function addDragIndicator(control: View, host: ContainerView, width: number, color: PackedColor): View {
  const indicator = control.Lifetime.Own(new View());
  indicator.SetWidth(width);
  indicator.SetBackgroundColor(color);
  indicator.SetDisablePointerEvents();
  indicator.AlignLeftToLeft(host);
  indicator.AlignTopToTop(host);
  indicator.Hide();
  host.AddView(indicator);
  return indicator;
}
