import { publish, vantrel } from '../../pyxclientfx/core/publishing/namespaces';
import { installWidgets } from './installWidgets';
import { Tessivane } from './Tessivane';
import { installTheme } from './theme/install';
import { installWalkStart } from './walkStart';

/** The installers of the kit's folders; each may rely on those before it. */
const installers = [
  installTheme,
  installWidgets,
  installWalkStart,
  // New installers go above this line.
];

export function installKit(): void {
  publish(vantrel, { Tessivane });
  publish(globalThis, { Tessivane });
  for (const install of installers) install();
}
