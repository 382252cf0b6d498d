/*
 * Sets up the whole library in one call. It first makes `YarrowUi` a global and hands over its
 * strings, then runs the installers of the folders one after another. They take no arguments and
 * return nothing that is used here, so what they share is the objects they publish onto, and their
 * order in the array is the order of setup.
 */
import { publish } from '../pyxclientfx/core/publishing/namespaces';
import { installBusyViews } from './busy/install';
import { installCollections } from './collections/install';
import { installCommunity } from './community/install';
import { installDragging } from './dragging/install';
import { installDrawers } from './drawers/install';
import { installExtensions } from './extensions/install';
import { installInputs } from './inputs/install';
import { installWidgets } from './installWidgets';
import { installIssueComments } from './issues/install';
import { installLicence } from './licence/install';
import { installModelPicker } from './modelpicker/install';
import { installNativeViews } from './native/install';
import { installOverlays } from './overlays/install';
import { installPickers } from './pickers/install';
import { installProjectChooser } from './projects/install';
import { installPressSelection } from './selection/pressSelection';
import { installSettingsScreen } from './settings/install';
import { installSignIn } from './signin/install';
import { installLegacySignOn } from './signin/legacy/install';
import { installSorting } from './sorting/install';
import { installTable } from './table/install';
import { installTiles } from './tiles/install';
import { installTree } from './tree/install';
import { installWalk } from './walk/install';
import { YarrowUi } from './YarrowUi';

/** The installers of the library's folders; each may rely on those before it. */
const installers = [
  installExtensions,
  installPressSelection,
  installDragging,
  installDrawers,
  installWidgets,
  installBusyViews,
  installTiles,
  installNativeViews,
  installInputs,
  installPickers,
  installCollections,
  installSorting,
  installModelPicker,
  installTable,
  installTree,
  installSignIn,
  installLegacySignOn,
  installLicence,
  installOverlays,
  installProjectChooser,
  installWalk,
  installSettingsScreen,
  installCommunity,
  installIssueComments,
  // New installers go above this line.
];

/**
 * `YarrowUi` is published and its strings are passed on before the loop, so every installer starts
 * with both steps done.
 */
export function installYarrowUi(): void {
  publish(globalThis, { YarrowUi });
  YarrowUi.LocalizeStrings('YarrowUi', YarrowUi.l10n);
  // The calls are synchronous and nothing catches an error, so an installer that throws keeps
  // those after it from running.
  for (const install of installers) install();
}
