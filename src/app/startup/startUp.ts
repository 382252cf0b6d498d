import { createProgressManager } from '../../larkspur/progress/ProgressManager';
import { sendRequest } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { LOGE } from '../../pyxclientfx/core/log';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import { uiContext } from '../../yarrowui/core/uiContext';
import { IsMobile } from '../kit/IsMobile';
import { TessivaneUi } from '../shell/TessivaneUi';
import { CreateViewLoadingSpinner, CreateViewUpdateSpinner } from './busyIndicators';
import { openFirstFrontstage } from './firstFrontstage';
import { RegisterListeners } from './listeners';
import { loadListedScripts } from './scriptList';

const DESKTOP_RESOURCE_PREFIX = 'icons/';

const strings = new StringTable('Tessivane', {
  ALERT_StartFailed_Title: 'Tessivane',
  ALERT_StartFailed_Message: 'The app could not start properly. Please start it again.',
});

/** Brings the app up to its first screen. It runs last, when every feature has been installed. */
export function startUp(): void {
  strings.Load();
  if (IsMobile()) OnLoad();
  else {
    ResourcePath.SetResourcePathPrefix(DESKTOP_RESOURCE_PREFIX);
    // The bundle holds the whole app, so it starts even if the further scripts of the package cannot be loaded.
    loadListedScripts()
      .Catch(() => reportFailure('The listed scripts could not be loaded'))
      .Then(OnLoad);
  }
  addCompatibilityNames();
}

function OnLoad(): void {
  try {
    // The delay lets the localized "Loading..." arrive first.
    uiContext().RequestDelayedCallback(() => {
      CreateViewLoadingSpinner();
      CreateViewUpdateSpinner();
    }, 0);
    RegisterListeners();
    createProgressManager();
    TessivaneUi.RegisterWeftlineTokenHandlers();
    openFirstFrontstage(() => reportFailure('The host refused to open the first frontstage'));
  } catch (failure) {
    reportFailure(`The start-up failed: ${failure}`);
  }
}

function reportFailure(reason: string): void {
  LOGE('Tessivane', reason);
  Dialog.Alert(strings.Texts.ALERT_StartFailed_Message, null, strings.Texts.ALERT_StartFailed_Title);
}

/** Older scripts rely on these two. */
function addCompatibilityNames(): void {
  if (!('MESSAGE_EVENT_KEY_DOWN' in globalThis)) publish(globalThis, { MESSAGE_EVENT_KEY_DOWN: 'EKD' });
  PyxClientFx.Project.RequestApplicationQuery = sendRequest;
}
