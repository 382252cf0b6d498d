/*
 * Publishes the tree view globally and among the factory classes; the row class goes to the
 * factory classes alone.
 */
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { factoryClasses } from '../helpers/factories';
import { NodeView } from './NodeView';
import { YarrowUiTreeView } from './YarrowUiTreeView';

export function installTree(): void {
  publish(globalThis, { YarrowUiTreeView });
  publish(factoryClasses, { YarrowUiTreeView, NodeView });
}
