/*
 * Publishes the task page and its button classes on the `Tessivane` object, and registers the
 * page's constructor under 'SelectTask', the same string that its `GetName` returns.
 */
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { Tessivane } from '../kit/Tessivane';
import { PageButtonControl } from './PageButtonControl';
import { SelectTaskPageViewGroup } from './SelectTaskPageViewGroup';
import { TaskButtonControl } from './TaskButtonControl';

export function installTaskSelection(): void {
  publish(Tessivane, { PageButtonControl, SelectTaskPageViewGroup, TaskButtonControl });
  ViewGroup.RegisterViewGroupConstructor(SelectTaskPageViewGroup, 'SelectTask');
}
