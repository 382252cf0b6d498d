/*
 * Connects app-wide messages, the backstage's sync item and the Android back button to the hub's
 * operations, to alerts and to commands for the host. One exported function does all the
 * registering and delegates the camera and sync parts to helpers. It keeps no handle for removing
 * a handler, so it is meant to run once per run.
 */
import { Analytics } from '../../larkspur/Analytics';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { DropDownControl } from '../../pyxclientfx/controls/dropdown/DropDownControl';
import { sendToUiThread, sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { startTool } from '../../pyxclientfx/core/facade/startTool';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import { uiContext } from '../../yarrowui/core/uiContext';
import { TessivaneUi } from './TessivaneUi';

/** Registers the reactions that no single screen owns. They stay for the whole run. */
export function registerAppHandlers(): void {
  const messages = PyxClientFx.Messages;
  messages.AddHandlerFunction('Tessivane.FrontStage.Message.OnSignedIn', () => TessivaneUi.TrackFeatureLanguage());
  messages.AddHandlerFunction('PyxClientFx.Message.LocationEventFailedOutsideGCS', onLocationOutsideModel);
  messages.AddHandlerFunction('Yarrow.Message.Tandrel.CloudServiceUnavailable', () =>
    alert('TandrelServiceUnavailable'),
  );
  messages.AddHandlerFunction('Yarrow.Message.Tandrel.CloudServiceAvailable', () => alert('TandrelServiceAvailable'));
  registerCameraCommands();
  // The hub's return value is passed on: false here, true for the location status below. A braced
  // body without a return would lose it.
  messages.AddHandlerFunction('Tessivane.Message.SelectionChanged', (message) =>
    TessivaneUi.OnSelectionSetChanged(message),
  );
  messages.AddHandlerFunction('Tessivane.Message.LocationStatus', (message) => TessivaneUi.OnLocationStatus(message));
  messages.AddHandlerFunction('Tessivane.FrontStage.Message.StartTool', (message) =>
    PyxClientFx.StartTool(message.GetData() ?? {}),
  );
  registerSyncCommand();
  messages.AddHandlerFunction('Tessivane.Message.AlertDialog', (message) => {
    // Missing data, or a missing body or title, becomes an empty string, so the alert opens in any
    // case.
    const { body, title } = message.GetData() ?? {};
    Dialog.Alert(body || '', null, title || '');
  });
  messages.AddHandlerFunction('Tessivane.Message.RenameSection', () => TessivaneUi.OpenSectionEditDialog());
  // With closesOnly, the result can be false, when there was nothing to close. Otherwise the
  // drop-down check must come first: if it returns true, the press ends there and doesn't also go
  // back a page or toggle the backstage.
  uiContext().RegisterBackButtonPressedAndroidMessageListener((closesOnly) => {
    if (closesOnly) return TessivaneUi.CloseBackstageOrPage();
    return DropDownControl._HasUsedBackPress() || TessivaneUi.ToggleBackStage();
  });
}

/**
 * The topic builds both keys: 'TandrelServiceAvailable' reads
 * ALERT_TandrelServiceAvailable_Message and ALERT_TandrelServiceAvailable_Title, so a new topic
 * needs both texts.
 */
function alert(topic: 'AlignWithGPS_OutsideGCS' | 'TandrelServiceUnavailable' | 'TandrelServiceAvailable'): void {
  Dialog.Alert(TessivaneUi.l10n[`ALERT_${topic}_Message`], null, TessivaneUi.l10n[`ALERT_${topic}_Title`]);
}

function onLocationOutsideModel(): void {
  alert('AlignWithGPS_OutsideGCS');
  if (uiContext().IsAndroidPlatform()) sendToUiThread('Tessivane.FrontStage.Message.StopAlignWithGPS', {});
  Analytics.log('ALIGN_GPS_FAILED_OutsideGCS');
}

function registerCameraCommands(): void {
  const messages = PyxClientFx.Messages;
  // Unlike the plain Iso command below, this one starts the fit tool before it asks for the
  // orientation.
  messages.AddHandlerFunction('Tessivane.FrontStage.Message.Camera.Fit_Iso', () => {
    startTool('PyxTools', 'VIEW_Fit');
    sendWithoutReply('Tessivane.Command.SetCamera', { Orientation: 'Iso' });
  });
  // Each name serves as both message suffix and orientation: Camera.Top sends { Orientation: 'Top'
  // }.
  for (const Orientation of ['Top', 'Front', 'Right', 'Iso'] as const) {
    messages.AddHandlerFunction(`Tessivane.FrontStage.Message.Camera.${Orientation}`, () =>
      sendWithoutReply('Tessivane.Command.SetCamera', { Orientation }),
    );
  }
  messages.AddHandlerFunction('Tessivane.FrontStage.Message.Camera.ToggleOnOff', () =>
    sendWithoutReply('Tessivane.Command.SetCamera', { ToggleOnOff: '' }),
  );
}

function registerSyncCommand(): void {
  getManager()
    .Backstage()
    .GetItem('Tessivane.Messages.UnifiedSync', (item) => {
      // The backstage closes without waiting for the sync, which is sent without a reply.
      item?.OnExecuted?.(() => {
        sendWithoutReply('Yarrow.ServicesSyncManager.Sync');
        getManager().Backstage().Close();
      });
    });
}
