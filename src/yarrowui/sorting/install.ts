import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { YarrowUi } from '../YarrowUi';
import { SortButton } from './SortButton';
import { SortOptionsView } from './SortOptionsView';

export function installSorting(): void {
  publish(YarrowUi, { SortButton, SortOptionsView });
}
