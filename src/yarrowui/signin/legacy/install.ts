/*
 * Makes the older sign-on dialogs reachable by name: the classes go on `YarrowUi`, the string
 * names and texts on `globalThis`. Nothing is published until `installLegacySignOn` is called,
 * which also has the profile dialog load its texts.
 */
import { publish } from '../../../pyxclientfx/core/publishing/namespaces';
import { YarrowUi } from '../../YarrowUi';
import { LegacyEulaAcceptDialog } from './LegacyEulaAcceptDialog';
import { LegacyProfileDialog } from './LegacyProfileDialog';
import { YarrowUiWeftlineSignOn } from './strings';
import { WeftlineSignOnDialog } from './WeftlineSignOnDialog';
import { WeftlineSignOnScreen } from './WeftlineSignOnScreen';

/** The names `WeftlineProfileDialog` and `EulaAcceptDialog` belong to the current dialogs. */
export function installLegacySignOn(): void {
  publish(globalThis, { YarrowUiWeftlineSignOn });
  publish(YarrowUi, { LegacyEulaAcceptDialog, LegacyProfileDialog, WeftlineSignOnDialog, WeftlineSignOnScreen });
  LegacyProfileDialog.LoadLocalizedText();
}
