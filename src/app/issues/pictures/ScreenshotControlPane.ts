/*
 * Turns the current view into a picture when its button is pressed. The base class blocks repeated
 * presses and shows the busy view, while the callback here picks the platform's way to capture.
 */
import { sendRequest } from '../../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { Promise } from '../../../pyxclientfx/core/Promise';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { callAppDelegate } from '../../kit/callAppDelegate';
import { LargeButtonPane } from './LargeButtonPane';

/** Runs the screenshot frontstage: the user frames the view, and the button turns it into a picture to mark up. */
export class ScreenshotControlPane extends LargeButtonPane {
  public readonly screenshotBtn = this._AddLargeButton(
    { id: 'Btn_ScreenShot', icon: 'screenshot.png', tooltipKey: 'TOOL_TOOLTIP_RedlineSnapshotView' },
    () => this.OnSaveScreenshot(),
  );

  private OnSaveScreenshot(): void {
    this._RequestOnce(() => {
      if (uiContext().IsIosPlatform()) {
        // The rejection carries a false result into the failure path of _RequestOnce, which shows
        // the alert and enables the button again.
        return callAppDelegate('capturePyxViewport')
          ? undefined
          : Promise.Reject(new Error('The host takes no pictures'));
      }
      return PyxClientFx.StartTool({ ns: 'TessivaneTools', id: 'StopActiveViewTool' }).Then(() =>
        sendRequest('Tessivane.Method.CreateRedline', {}),
      );
    });
  }
}
