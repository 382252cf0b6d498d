import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { YarrowUi } from '../YarrowUi';
import { RenameDialog } from './RenameDialog';
import { YarrowUiSearchBox } from './YarrowUiSearchBox';

export function installInputs(): void {
  publish(globalThis, { YarrowUiSearchBox });
  publish(YarrowUi, { RenameDialog });
}
