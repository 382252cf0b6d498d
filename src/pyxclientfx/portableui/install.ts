import type { Compat } from './compat/Compat';
import { connectContexts } from './connect/connectContexts';
import { connectOwnClasses } from './connect/connectOwnClasses';
import { connectViews } from './connect/connectViews';
import { connectWidgets } from './connect/connectWidgets';

/** The binding is a script of its own, which the host runs first, so the framework finds it by name. */
declare const VantrelApi: { PyxClientFx?: { PortableUi?: { IsInitialized?(): boolean; Compat: Compat } } } | undefined;

/** Connects the widgets to the binding if the host has called its `Initialize`. On any other host it changes nothing. */
export function installPortableUi(): void {
  const binding = typeof VantrelApi === 'undefined' ? undefined : VantrelApi.PyxClientFx?.PortableUi;
  if (!binding?.IsInitialized?.()) return;
  for (const connect of [connectOwnClasses, connectContexts, connectViews, connectWidgets]) connect(binding.Compat);
}
