import { installAnchoredPresentation } from './anchoredPresentation';
import { installBoundListeners } from './boundListeners';
import { installConfigure } from './configure';
import { installPresentation } from './presentation';
import { installScrollFlashing } from './scrollFlashing';
import { installStacking } from './stacking';

/** Adds the library's operations to the framework's classes. Views that already exist gain them too. */
export function installExtensions(): void {
  installStacking();
  installPresentation();
  installAnchoredPresentation();
  installConfigure();
  installBoundListeners();
  installScrollFlashing();
}
