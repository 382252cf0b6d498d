import type { PackedColor } from '../../pyxclientfx/core/colors';
import { IconView } from '../../pyxclientfx/images/IconView';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { View } from '../../pyxclientfx/views/View';

const DEFAULT_LINE_COLOR = 0x000000ff;

export function CreateResourceIconView(
  iconName?: string | null,
  color?: PackedColor,
  width?: number,
  height?: number,
): IconView {
  const icon = new IconView();
  if (iconName) icon.SetPath(new ResourcePath(iconName));
  icon.SetIconColor(color);
  if (width !== undefined) icon.SetWidth(width);
  if (height !== undefined) icon.SetHeight(height);
  return icon;
}

/** Creates a horizontal rule that pointers pass through. */
export function HorizontalLineView(color?: PackedColor | null, thickness?: number | null): View {
  const line = createLine(color);
  line.SetHeight(thickness || 1);
  return line;
}

/** Creates a vertical rule that pointers pass through. */
export function VerticalLineView(color?: PackedColor | null, thickness?: number | null): View {
  const line = createLine(color);
  line.SetWidth(thickness || 1);
  return line;
}

function createLine(color?: PackedColor | null): View {
  const line = new View();
  line.SetBackgroundColor(color ?? DEFAULT_LINE_COLOR);
  line.SetDisablePointerEvents();
  return line;
}

/** Widens an inset of the view so that the settings button of its zone does not cover it. */
export function AdjustViewForZoneSettingsButton(view: View, isOnLeft?: boolean): void {
  const room = LayoutScheme.Current.ZoneSettingsButtonSize;
  if (isOnLeft) view.SetLeftInset(view.GetLeftInset() + room);
  else view.SetRightInset(view.GetRightInset() + room);
}
