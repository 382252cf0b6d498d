import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { PyxClientFxUiPages } from './PyxClientFxUiPages';

export function installDrawers(): void {
  publish(globalThis, { PyxClientFxUiPages });
}
