/*
 * Publishes the licence documents on `YarrowUi`, keyed by language code.
 */
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { YarrowUi } from '../YarrowUi';
import { eula_text } from './eulaText';

export function installLicence(): void {
  publish(YarrowUi, { eula_text });
}
