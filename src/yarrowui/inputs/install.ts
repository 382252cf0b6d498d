/*
 * Publishes the filter drop-down and the search box as globals, while the rename dialog goes onto
 * the `YarrowUi` object.
 */
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { YarrowUi } from '../YarrowUi';
import { RenameDialog } from './RenameDialog';
import { YarrowUiFilterDropDown } from './YarrowUiFilterDropDown';
import { YarrowUiSearchBox } from './YarrowUiSearchBox';

export function installInputs(): void {
  publish(globalThis, { YarrowUiFilterDropDown, YarrowUiSearchBox });
  publish(YarrowUi, { RenameDialog });
}
