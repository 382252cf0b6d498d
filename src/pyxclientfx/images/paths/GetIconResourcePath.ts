import { PlatformResourcePath } from './PlatformResourcePath';
import { ResourcePath } from './ResourcePath';

/** The path of an icon that ships either with the framework or with the app. */
export function GetIconResourcePath(iconPath: string, isPlatformIcon = false): ResourcePath {
  return isPlatformIcon ? new PlatformResourcePath(iconPath) : new ResourcePath(iconPath);
}
