import { installKit } from './app/kit/install';
import { installLarkspur } from './larkspur/install';
import { installFramework } from './pyxclientfx/install';
import { installYarrowUi } from './yarrowui/install';

/** The installers of the layers, lowest first. */
const installers = [installFramework, installLarkspur, installYarrowUi, installKit];

/** Installs the framework and the app. The host must have defined its functions. */
export function load(): void {
  for (const install of installers) install();
}
