/*
 * Attaches the two box classes to YarrowUi when the function is called, not on import.
 */
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { YarrowUi } from '../YarrowUi';
import { LoadingView } from './LoadingView';
import { ProgressView } from './ProgressView';

export function installBusyViews(): void {
  publish(YarrowUi, { LoadingView, ProgressView });
}
