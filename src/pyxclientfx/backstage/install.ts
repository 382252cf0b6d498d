/*
 * Publishes the backstage classes and EventSource on ui.configurableui, then registers Backstage
 * with the manager under its ClassId. Neither step runs on import, so a caller has to invoke
 * installBackstage.
 */
import { getManager } from '../configurableui/getManager';
import { publish, ui } from '../core/publishing/namespaces';
import { Backstage } from './Backstage';
import { BackstageButtonControl } from './BackstageButtonControl';
import { BackstageCommand } from './BackstageCommand';
import { BackstageItem } from './BackstageItem';
import { BackstageItemControl } from './BackstageItemControl';
import { BackstageTab } from './BackstageTab';
import { BackstageTabControl } from './BackstageTabControl';
import { EventSource } from './EventSource';

export function installBackstage(): void {
  // The ui.configurableui namespace has to exist by now, as it is only cast here.
  publish(ui.configurableui as object, {
    Backstage,
    BackstageButtonControl,
    BackstageCommand,
    BackstageItem,
    BackstageItemControl,
    BackstageTab,
    BackstageTabControl,
    EventSource,
  });
  getManager().RegisterControl(Backstage.ClassId, Backstage);
}
