import { bootstrap } from './bootstrap';
import { startConfigurableUi } from './configurableui/startConfigurableUi';
import { installControls } from './controls/install';
import { installLocationServices } from './core/bridge/LocationServicesManager';
import { installPluginBridge } from './core/bridge/pluginBridge';
import { contextEntryPoints } from './core/contexts/contextEntryPoints';
import { UiContext } from './core/contexts/UiContext';
import { host } from './core/hostFunctions';
import { keyboardEntryPoints } from './core/input/keyboardEntryPoints';
import { nameAndroidClasses } from './core/platform/AndroidInterface';
import { objectInterfaceEntryPoints } from './core/platform/objectInterfaceEntryPoints';
import { PlatformViewProxy } from './core/platform/PlatformViewProxy';
import { registerReservedInterfaces } from './core/platform/reservedInterfaces';
import { publish, ui } from './core/publishing/namespaces';
import { shared } from './core/shared';
import { installContentViews } from './viewport/content/install';
import { installViewport } from './viewport/install';
import { pointerEntryPoints } from './views/events/pointerEntryPoints';

// Each folder's exports: what scripts outside the bundle can reach.

import * as ComponentMgr from './configurableui/componentmgr/exports';
import * as uilib from './configurableui/componentmgr/uilib/exports';
import * as configurableui from './configurableui/exports';
import * as zones from './configurableui/zones/exports';
import * as controls from './controls/exports';
import * as enums from './core/enums';
import * as input from './core/input/exports';
import * as core from './core/publishing/exports';
import * as globals from './core/publishing/globals';
import * as coreUi from './core/publishing/uiExports';
import * as images from './images/exports';
import * as lists from './lists/exports';
import * as popups from './popups/exports';
import * as presentation from './presentation/exports';
import * as properties from './properties/exports';
import * as text from './text/exports';
import * as theming from './theming/exports';
import * as events from './views/events/exports';
import * as views from './views/exports';

/**
 * Starts the framework in an engine where the host's functions stand: makes its names reachable, gives the host its
 * entry points and builds the UI context. It runs once; importing alone sends nothing to the host.
 */
export function installFramework(): void {
  host.__global__ ??= globalThis;
  installControls();
  publishNames();
  noteBundledScripts();
  installEntryPoints();
  start();
  installViewport();
  installContentViews();
}

/** What the folders put on `vantrel.pyxclientfx.ui`. */
const uiExports = [coreUi, theming, views, events, popups, text, lists, images, controls, properties, zones];

function publishNames(): void {
  const { createContextContainerView } = views;
  publish(ui, ...uiExports, nameAndroidClasses(shared.s_platformInterface!), {
    enums: { ...enums },
    input: { ...input },
    configurableui: { ...configurableui },
    presentation: { ...presentation },
  });
  publish(shared, core, { ui, PlatformViewProxy, createContextContainerView });
  publish(shared, { ComponentMgr: { ...ComponentMgr }, uilib: { ...uilib } });
  publish(host.__global__, globals, { vantrel: { pyxclientfx: shared }, PyxClientFx: core.PyxClientFx, UiContext });
}

/** Script files that are part of this bundle: whoever loads one by its path finds that it ran. */
function noteBundledScripts(): void {
  for (const file of ['ComponentMgr.js']) {
    shared.s_loadedScriptFiles.set(UiContext.PlatformJsDirectory + file, true);
  }
}

/** The functions that the host calls. The one for messages comes with the message manager. */
function installEntryPoints(): void {
  publish(host.__global__, contextEntryPoints, objectInterfaceEntryPoints, keyboardEntryPoints, pointerEntryPoints);
}

/** The start-up work of the modules, each step relying on those before it. */
function start(): void {
  installPluginBridge();
  installLocationServices();
  registerReservedInterfaces();
  bootstrap();
  startConfigurableUi();
}
