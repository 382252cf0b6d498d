import { checkHostGlobals, reportHostMistake } from './bridge/hostMistakes';
import { installPluginBridge } from './bridge/pluginBridge';
import { contextEntryPoints } from './contexts/contextEntryPoints';
import { declareViewContextFunctions } from './contexts/PlatformViewContextProxy';
import { installLocationServices } from './facade/LocationServicesManager';
import { host } from './hostFunctions';
import { keyboardEntryPoints } from './input/keyboardEntryPoints';
import { objectInterfaceEntryPoints } from './platform/objectInterfaceEntryPoints';
import { getClass, platformInterface } from './platform/PlatformInterface';
import { registerReservedInterfaces } from './platform/reservedInterfaces';
import { portableUiAdapters } from './portableUi';
import { publish } from './publishing/namespaces';
import { publishCoreNames } from './publishing/publishCoreNames';
import { shared } from './shared';

/** Connects the scripts to the host, which must have defined its functions. The views layer creates the UI context. */
export function installCore(): void {
  host.__global__ ??= globalThis;
  checkHostGlobals();
  checkClassNames();
  shared.s_platformInterface = platformInterface;
  declareViewContextFunctions();
  publishCoreNames();
  // The entry point for messages is defined by the message manager.
  publish(host.__global__, contextEntryPoints, objectInterfaceEntryPoints, keyboardEntryPoints);
  installPluginBridge();
  installLocationServices();
  registerReservedInterfaces();
}

/** A host that keeps its classes by their names with dots finds none. A portable UI host needs none. */
function checkClassNames(): void {
  if (portableUiAdapters.size > 0 || getClass('com.vantrel.android.pyx.JavaScriptUiContext').m_platformWrapper) return;
  reportHostMistake('The host does not know the class com/vantrel/android/pyx/JavaScriptUiContext');
}
