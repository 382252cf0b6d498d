/*
 * Connects bridge messages and frontstage openings to the app's reactions, such as starting a
 * tool, changing the layout or sending a further message. `RegisterListeners` hooks the handlers
 * up once, and control then enters through whichever handler is called. The handlers share one
 * flag, which limits a request to the first opening of the model's frontstage. Work that needs an
 * opened frontstage waits for the opening's promise or for the opened event.
 */
import { Analytics } from '../../larkspur/Analytics';
import { ConfigurableUiEvent } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { ZoneCell } from '../../pyxclientfx/configurableui/grid/ZoneCell';
import type { FrontstageImpl } from '../../pyxclientfx/configurableui/stages/FrontstageImpl';
import { isZone } from '../../pyxclientfx/configurableui/zones/guards';
import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { sendRequest, sendToUiThread, sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { startTool } from '../../pyxclientfx/core/facade/startTool';
import { LOGW } from '../../pyxclientfx/core/log';
import { uiContext } from '../../yarrowui/core/uiContext';
import { updateBackstageItem } from '../../yarrowui/helpers/backstageItems';
import { IsMobile } from '../kit/IsMobile';
import { MODEL_STAGE } from '../kit/stageIds';
import { TessivaneUi } from '../shell/TessivaneUi';
import { OnViewUpdated, OnViewUpdateStarted } from './busyIndicators';

/** By then the walk frontstage has created its compass, which the status bar must cover. */
const STATUS_BAR_RAISE_DELAY_MS = 1000;

/**
 * Set at the first opening of the model's frontstage and not reset, so the comparer's tool is
 * requested once per run, however often the user comes back.
 */
let isFrontstageInitialized = false;

/** Registers the app's reactions to models, views and frontstages being opened. They stay for the whole run. */
export function RegisterListeners(): void {
  const messages = PyxClientFx.Messages;
  messages.AddHandlerFunction('Tessivane.FrontStage.Message.ModelOpened', OnModelOpened);
  messages.AddHandlerFunction('Tessivane.Method.NotifyOnViewUpdateStarted', OnViewUpdateStarted);
  messages.AddHandlerFunction('Tessivane.Method.NotifyOnViewUpdated', OnViewUpdated);
  messages.AddHandlerFunction('Tessivane.Message.OnViewOpened', OnViewOpened);
  messages.AddHandlerFunction('Tessivane.FrontStage.Message.PreviewEmbeddedFile', OnPreviewEmbeddedFile);
  messages.AddHandlerFunction('Yarrow.Message.Scheduling', OnScheduling);
  getManager().RegisterMessageListener(ConfigurableUiEvent.FrontstageOpened, OnOpenFrontstage);
}

function OnModelOpened(): void {
  startTool('PyxTools', 'Select');
  TessivaneUi.ForgetSearchCriteria();
}

function OnViewOpened(): void {
  updateBackstageItem('model');
  getManager().Backstage().Update();
  // The answer arrives later, and only the boolean true sends the login. An empty or textual state
  // sends nothing.
  PyxClientFx.AbstractUiState.GetValue<unknown>('Tessivane.State.IsCollaborationEnabled', '').Then((isEnabled) => {
    if (isEnabled === true) sendWithoutReply('Tessivane.Message.Collabration.Login', '');
  });
}

function OnPreviewEmbeddedFile(message: Message<'Tessivane.FrontStage.Message.PreviewEmbeddedFile'>): void {
  // The reply's path is passed on to the UI thread, which gets no message if the extraction fails.
  // The failure is only logged.
  sendRequest('Tessivane.Query.GetEmbeddedFile', message.GetData()).Then(
    ({ path }) => sendToUiThread('Tessivane.Message.PreviewFile', { path }),
    () => LOGW('Tessivane', 'An embedded file could not be extracted'),
  );
}

/** Each request switches the schedule between one content area and two. */
function OnScheduling(): void {
  Analytics.trackFeature('SCHEDULE_SIM');
  const manager = getManager();
  manager
    .Frontstage('schedule')
    ?.Open(null, true)
    .Then(() => {
      // Read after the opening has completed, so that the layout belongs to the schedule. With
      // 'SingleContent' showing, the request opens 'TwoHalvesHorizontal', and the next one goes
      // back. Any other layout, or none, leads to 'SingleContent'.
      const isSingle = manager.ContentLayout()?.GetContentLayoutId() === 'SingleContent';
      manager.ContentLayout(isSingle ? 'TwoHalvesHorizontal' : 'SingleContent')?.Open();
    });
}

function OnOpenFrontstage(stage: FrontstageImpl): boolean {
  if (stage.GetFrontstageId() === MODEL_STAGE) onModelStageOpened(stage);
  if (stage.GetFrontstageId() === 'walk') {
    // The widget is looked up when the delay has passed, not when the callback is requested, and a
    // frontstage without it is left alone.
    const raiseStatusBar = () => stage.GetControl('Developer.StatusWidget')?.BringToFront();
    uiContext().RequestDelayedCallback(raiseStatusBar, STATUS_BAR_RAISE_DELAY_MS);
  }
  return false;
}

function onModelStageOpened(stage: FrontstageImpl): void {
  if (!isFrontstageInitialized) {
    isFrontstageInitialized = true;
    sendWithoutReply('PyxComparer.Message.AddToolToFrontStage', {});
  }
  const zones = stage.GetZones();
  // Unlike the request above, merging is tried at each opening, but only on mobile devices.
  if (!zones || !IsMobile()) return;
  // A zone that the user has merged with another one stays as it is.
  const merge = (upper: ZoneCell | null, lower: ZoneCell | null) => {
    if (isZone(upper) && isZone(lower)) zones.MergeZones(upper, lower);
  };
  merge(zones.GetLeftCenterZone(), zones.GetLeftBottomZone());
  merge(zones.GetRightCenterZone(), zones.GetRightBottomZone());
}
