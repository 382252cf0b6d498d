import type { PackedColor } from '../core/colors';
import { StatusType } from '../core/enums';
import { ColorScheme } from '../theming/ColorScheme';
import { PlatformColors } from '../theming/PlatformColors';
import { IconView } from './IconView';
import { PlatformResourcePath } from './paths/PlatformResourcePath';

const { Accent, Alert, Primary } = PlatformColors;

const STATUS_ICONS = new Map<StatusType, [icon: string, color: PackedColor]>([
  [StatusType.OK, ['ok.png', Accent.Base]],
  [StatusType.Error, ['rejected.png', Alert.Base]],
  [StatusType.Info, ['info.png', Primary.Base]],
  [StatusType.Help, ['help.png', Primary.Base]],
  [StatusType.Warning, ['info.png', Alert.Base]],
  [StatusType.Pending, ['pending.png', Primary.Base]],
]);

/** Creates a single-colour view of an icon that ships with the framework. Width and height are optional. */
export function CreateResourceIconView(
  iconName: string | null | undefined,
  color: PackedColor,
  width?: number | null,
  height?: number | null,
): IconView {
  return createIcon(iconName ? new PlatformResourcePath(iconName) : null, color, width, height);
}

/** The icon of a status in its colour; `Rejected` has none. */
export function GetStatusIcon(status: StatusType, size: number): IconView | null {
  const icon = STATUS_ICONS.get(status);
  return icon ? CreateResourceIconView(...icon, size, size) : null;
}

/** Returns the icon path for a model type. All types share one icon. */
export function GetModelTypeIconPath(modelClassName?: string | null): PlatformResourcePath | null {
  return typeof modelClassName === 'string' ? new PlatformResourcePath('model_spatial_16.png') : null;
}

/** Returns the icon for a model type, in the text colour unless another is given. */
export function GetModelTypeIcon(
  modelClassName: string | null | undefined,
  size: number,
  color?: PackedColor | null,
): IconView | null {
  const path = GetModelTypeIconPath(modelClassName);
  return path && createIcon(path, color ?? ColorScheme.Current.ForegroundColor, size, size);
}

function createIcon(
  path: PlatformResourcePath | null,
  color: PackedColor,
  width?: number | null,
  height?: number | null,
): IconView {
  const icon = new IconView();
  if (path) icon.SetPath(path);
  icon.SetIconColor(color);
  if (typeof width === 'number') icon.SetWidth(width);
  if (typeof height === 'number') icon.SetHeight(height);
  return icon;
}

// The installer adds these functions to `Utils`.
declare module '../core/Utils' {
  namespace Utils {
    let CreateResourceIconView: IconFunctions['CreateResourceIconView'];
    let GetStatusIcon: IconFunctions['GetStatusIcon'];
    let GetModelTypeIconPath: IconFunctions['GetModelTypeIconPath'];
    let GetModelTypeIcon: IconFunctions['GetModelTypeIcon'];
  }
}

type IconFunctions = typeof import('./iconUtils');
