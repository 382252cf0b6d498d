import { installFramework } from './pyxclientfx/install';

/** The installers of the layers, lowest first. */
const installers = [installFramework];

/** Installs the framework and the app. The host must have defined its functions. */
export function load(): void {
  for (const install of installers) install();
}
