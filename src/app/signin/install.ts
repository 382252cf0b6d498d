/*
 * Registers the sign-in and profile pages under the names by which view groups are loaded, and
 * publishes their classes globally.
 */
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { TessivaneUi } from '../shell/TessivaneUi';
import { ProfilePageViewGroup } from './ProfilePageViewGroup';
import { WeftlinePageViewGroup } from './WeftlinePageViewGroup';

export function installSignInPages(): void {
  // Changes the shared texts before any page is built, because the toolbar reads its title from
  // them.
  if (TessivaneUi.isBwView) WeftlinePageViewGroup.l10n.BSTAB_LABEL_Weftline = 'Beamwright';
  publish(globalThis, { ProfilePageViewGroup, WeftlinePageViewGroup });
  ViewGroup.RegisterViewGroupConstructor(WeftlinePageViewGroup, 'Weftline');
  ViewGroup.RegisterViewGroupConstructor(ProfilePageViewGroup, 'Profile');
}
