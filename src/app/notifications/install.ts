/*
 * Publishes the pane and its line splitter under Tessivane and registers the pane by name as a
 * control, once installNotifications is called.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { Tessivane } from '../kit/Tessivane';
import { LineSplitter } from './LineSplitter';
import { NotificationsPane } from './NotificationsPane';

export function installNotifications(): void {
  publish(Tessivane, { NotificationsPane, LineSplitter });
  getManager().RegisterControl('NotificationsPane', NotificationsPane);
}
