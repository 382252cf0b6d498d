/*
 * Lists the classes that the scripts look up by name on the Windows desktop: the app's version,
 * the update command, and the views with their desktop sizes.
 */
import { sprintf } from 'sprintf-js';
import type { Host } from '../../createHost';
import { portableTexts } from '../strings';
import { DesktopCompassView } from './DesktopCompassView';
import { DesktopEyeView } from './DesktopEyeView';
import type { ClassTable } from './OwnClasses';
import { SpinnerView } from './SpinnerView';

/**
 * Part of the lookup key, as in 'JsExtensions.Yarrow.JsExtensions.YarrowUiEyeView'.
 */
const EXTENSIONS = 'JsExtensions.Yarrow.JsExtensions';

/** Of the Windows desktop. */
export function windowsClasses(host: Host): ClassTable {
  return {
    services: {
      'Tessivane.Tessivane.MainWindow': { GetVersionNumber: () => host.appVersion },
      'Tessivane.Tessivane.ProductUpdate': {
        // Only shows a notice with the current version filled into its text.
        CreateProductUpdate: () =>
          host.dialogs.notify(portableTexts.softwareUpdate, sprintf(portableTexts.thisIsVersion, host.appVersion)),
      },
    },
    views: {
      [`${EXTENSIONS}.PyxClientFxUiSpinnerView`]: SpinnerView,
      [`${EXTENSIONS}.YarrowUiCompassView`]: DesktopCompassView,
      [`${EXTENSIONS}.YarrowUiEyeView`]: DesktopEyeView,
    },
  };
}
