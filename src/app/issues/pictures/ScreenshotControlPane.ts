import { sendRequest } from '../../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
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
      if (uiContext().IsIosPlatform()) return void callAppDelegate('capturePyxViewport');
      return PyxClientFx.StartTool({ ns: 'TessivaneTools', id: 'StopActiveViewTool' }).Then(() =>
        sendRequest('Tessivane.Method.CreateRedline', {}),
      );
    });
  }
}
