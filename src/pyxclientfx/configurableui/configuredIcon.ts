import { textOf } from '../core/textOf';
import { PlatformResourcePath } from '../images/paths/PlatformResourcePath';
import { ResourcePath } from '../images/paths/ResourcePath';

/** Returns an item's configured icon: the app's if there is one, otherwise the framework's, otherwise none. */
export function configuredIcon(iconPath: string, platformIconPath: string): ResourcePath | null {
  if (textOf(iconPath)) return new ResourcePath(textOf(iconPath));
  return textOf(platformIconPath) ? new PlatformResourcePath(textOf(platformIconPath)) : null;
}
