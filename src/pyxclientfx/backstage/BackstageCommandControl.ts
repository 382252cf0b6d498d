import type { BackstageCommand } from './BackstageCommand';
import { BackstageItemControl } from './BackstageItemControl';
import type { EventSource } from './EventSource';

/** An entry that runs a command. The drawer stays open unless the command's handler closes it. */
export class BackstageCommandControl extends BackstageItemControl<BackstageCommand> {
  override _OnActivated(_eventSource: EventSource): void {
    this.GetItem()._Execute();
  }
}
