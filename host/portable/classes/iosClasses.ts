/*
 * Lists the classes that the scripts look up by name on iOS. The actions of `AppDelegate` start
 * work in the host and return nothing, while the views are classes from which regions are made
 * later.
 */
import type { Host } from '../../createHost';
import { YarrowUiCompassView, YarrowUiElevationIndicatorView, YarrowUiEyeView } from '../../views/controls/gauges';
import { AudioPlaybackView, VideoPlaybackView } from '../../views/media/mediaPlayers';
import { YarrowUiOlvikSignInWebView } from '../../views/web/YarrowUiOlvikSignInWebView';
import { portableTexts } from '../strings';
import type { ClassTable } from './OwnClasses';
import { SpinnerView } from './SpinnerView';

/**
 * The iOS picture actions are served by the host's class of this Android name.
 */
const ANDROID_UTILITIES = 'com.vantrel.android.tessivane.NativeUtils';

export function iosClasses(host: Host): ClassTable {
  // Returns a function, so nothing is called while the table is built; `void` discards the result
  // of the call.
  const takePicture = (name: 'capturePhoto' | 'selectPhoto') => () =>
    void host.classes.callStatic({ className: ANDROID_UTILITIES, name, returnSignature: 'V' }, []);
  return {
    services: {
      AppDelegate: {
        capturePhoto: takePicture('capturePhoto'),
        selectPhoto: takePicture('selectPhoto'),
        // Starts the markup without waiting for it; a failure is shown to the user in a dialog.
        capturePyxViewport: () =>
          void host.redlining
            .markUpScreenshot()
            .catch((error: Error) => host.dialogs.notify(portableTexts.screenshotFailed, error.message)),
      },
    },
    views: {
      AudioPlaybackView,
      PyxClientFxUiSpinnerView: SpinnerView,
      VideoPlaybackView,
      YarrowUiCompassView,
      YarrowUiElevationIndicatorView,
      YarrowUiEyeView,
      YarrowUiOlvikSignInWebView,
    },
  };
}
