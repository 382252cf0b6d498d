import { bootstrap } from './pyxclientfx/bootstrap';
import { startConfigurableUi } from './pyxclientfx/configurableui/startConfigurableUi';
import { installLocationServices } from './pyxclientfx/core/bridge/LocationServicesManager';
import { installPluginBridge } from './pyxclientfx/core/bridge/pluginBridge';
import { contextEntryPoints } from './pyxclientfx/core/contexts/contextEntryPoints';
import { UiContext } from './pyxclientfx/core/contexts/UiContext';
import { host } from './pyxclientfx/core/hostFunctions';
import { keyboardEntryPoints } from './pyxclientfx/core/input/keyboardEntryPoints';
import { nameAndroidClasses } from './pyxclientfx/core/platform/AndroidInterface';
import { objectInterfaceEntryPoints } from './pyxclientfx/core/platform/objectInterfaceEntryPoints';
import { PlatformViewProxy } from './pyxclientfx/core/platform/PlatformViewProxy';
import { registerReservedInterfaces } from './pyxclientfx/core/platform/reservedInterfaces';
import { publish, ui } from './pyxclientfx/core/publishing/namespaces';
import { shared } from './pyxclientfx/core/shared';
import { pointerEntryPoints } from './pyxclientfx/views/events/pointerEntryPoints';

// Each folder's exports: what scripts outside the bundle can reach.

import * as ComponentMgr from './pyxclientfx/configurableui/componentmgr/exports';
import * as uilib from './pyxclientfx/configurableui/componentmgr/uilib/exports';
import * as configurableui from './pyxclientfx/configurableui/exports';
import * as zones from './pyxclientfx/configurableui/zones/exports';
import * as controls from './pyxclientfx/controls/exports';
import * as enums from './pyxclientfx/core/enums';
import * as input from './pyxclientfx/core/input/exports';
import * as core from './pyxclientfx/core/publishing/exports';
import * as globals from './pyxclientfx/core/publishing/globals';
import * as coreUi from './pyxclientfx/core/publishing/uiExports';
import * as images from './pyxclientfx/images/exports';
import * as lists from './pyxclientfx/lists/exports';
import * as popups from './pyxclientfx/popups/exports';
import * as presentation from './pyxclientfx/presentation/exports';
import * as properties from './pyxclientfx/properties/exports';
import * as text from './pyxclientfx/text/exports';
import * as theming from './pyxclientfx/theming/exports';
import * as events from './pyxclientfx/views/events/exports';
import * as views from './pyxclientfx/views/exports';

/**
 * Starts the framework in an engine where the host's functions stand: makes its names reachable, gives the host its
 * entry points and builds the UI context. It runs once; importing alone sends nothing to the host.
 */
export function load(): void {
  host.__global__ ??= globalThis;
  publishNames();
  noteBundledScripts();
  installEntryPoints();
  start();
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
