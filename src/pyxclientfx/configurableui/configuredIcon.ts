import { PlatformResourcePath } from '../images/paths/PlatformResourcePath';
import { ResourcePath } from '../images/paths/ResourcePath';

/** The icon that an item is configured with: one of the app, else one of the framework, else none. */
export function configuredIcon(iconPath: string, platformIconPath: string): ResourcePath | null {
  if (iconPath) return new ResourcePath(iconPath);
  return platformIconPath ? new PlatformResourcePath(platformIconPath) : null;
}
