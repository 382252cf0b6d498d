import { checkHostGlobals } from './bridge/hostMistakes';
import { installPluginBridge } from './bridge/pluginBridge';
import { contextEntryPoints } from './contexts/contextEntryPoints';
import { declareViewContextFunctions } from './contexts/PlatformViewContextProxy';
import { installLocationServices } from './facade/LocationServicesManager';
import { host } from './hostFunctions';
import { keyboardEntryPoints } from './input/keyboardEntryPoints';
import { objectInterfaceEntryPoints } from './platform/objectInterfaceEntryPoints';
import { platformInterface } from './platform/PlatformInterface';
import { registerReservedInterfaces } from './platform/reservedInterfaces';
import { publish } from './publishing/namespaces';
import { publishCoreNames } from './publishing/publishCoreNames';
import { shared } from './shared';

/** Connects the scripts to the host, which must have defined its functions. The views layer creates the UI context. */
export function installCore(): void {
  host.__global__ ??= globalThis;
  checkHostGlobals();
  shared.s_platformInterface = platformInterface;
  declareViewContextFunctions();
  publishCoreNames();
  // The entry point for messages is defined by the message manager.
  publish(host.__global__, contextEntryPoints, objectInterfaceEntryPoints, keyboardEntryPoints);
  installPluginBridge();
  installLocationServices();
  registerReservedInterfaces();
}
