/*
 * Hands both overlay classes to `publish`, with the global object as target.
 */
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { YarrowUiDebug } from './YarrowUiDebug';
import { YarrowUiToast } from './YarrowUiToast';

export function installOverlays(): void {
  publish(globalThis, { YarrowUiToast, YarrowUiDebug });
}
