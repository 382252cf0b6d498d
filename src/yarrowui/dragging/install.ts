import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { YarrowUi } from '../YarrowUi';
import { DraggableContainerView } from './DraggableContainerView';
import { DraggableContainerViewToolbar } from './DraggableContainerViewToolbar';

export function installDragging(): void {
  publish(YarrowUi, { DraggableContainerView, DraggableContainerViewToolbar });
}
