/*
 * Puts the program together from its layers and starts it. Each layer brings one install function,
 * and a single list fixes the order in which they run. Installing is a step of its own, so the
 * layers can be put in place without starting the app; loading does both, one after the other. The
 * host's functions have to exist before either is called.
 */
import { installModelBrowser } from './app/browser/install';
import { installCollaboration } from './app/collaboration/install';
import { installColorCoding } from './app/colorcoding/install';
import { installComparison } from './app/comparison/install';
import { installDisplay } from './app/display/install';
import { installGroups } from './app/groups/install';
import { installHelp } from './app/help/install';
import { installInformationPages } from './app/help/pages/install';
import { installIssues } from './app/issues/install';
import { installPictures } from './app/issues/pictures/install';
import { installKit } from './app/kit/install';
import { installMeasuring } from './app/measure/install';
import { installNotifications } from './app/notifications/install';
import { installOpening } from './app/opening/install';
import { installElementProperties } from './app/properties/install';
import { installSearch } from './app/search/install';
import { installSections } from './app/sections/install';
import { installSelectionSet } from './app/selection/install';
import { installSettings } from './app/settings/install';
import { installShell } from './app/shell/install';
import { installSignInPages } from './app/signin/install';
import { startUp } from './app/startup/startUp';
import { installTaskSelection } from './app/taskselection/install';
import { installSavedViews } from './app/views/install';
import { installClashDetection } from './clashdetection/install';
import { installForms } from './forms/install';
import { installLarkspur } from './larkspur/install';
import { installFramework } from './pyxclientfx/install';
import { installYarrowUi } from './yarrowui/install';

/** The installers of the layers, lowest first. */
const installers = [
  installFramework,
  installLarkspur,
  installYarrowUi,
  installForms,
  installKit,
  installNotifications,
  installShell,
  installHelp,
  installSignInPages,
  installSelectionSet,
  installElementProperties,
  installSavedViews,
  installOpening,
  installDisplay,
  installSections,
  installMeasuring,
  installSearch,
  installModelBrowser,
  installGroups,
  installColorCoding,
  installComparison,
  installPictures,
  installIssues,
  installSettings,
  installInformationPages,
  installTaskSelection,
  installCollaboration,
  // New features go above this line.
  installClashDetection,
];

/** Installs the framework and the app. The host must have defined its functions. */
export function install(): void {
  // The calls follow the list's order and no result is awaited, so whatever a higher layer relies
  // on must be done when the lower installer returns. Nothing records that a layer is installed: a
  // second call of install() runs the whole list again.
  for (const installLayer of installers) installLayer();
}

/** Installs everything and starts the app. */
export function load(): void {
  // Has to come first. If an installer throws, the rest of the list is skipped and startUp() is
  // not reached.
  install();
  startUp();
}
