import { LOGW } from '../core/log';
import { BackstageItem } from './BackstageItem';

/** An entry that runs the handler which a feature has attached to it. */
export class BackstageCommand extends BackstageItem {
  private m_handler: (() => void) | null = null;

  _Execute(): void {
    if (this.m_handler) this.m_handler();
    else LOGW(`Command handler for backstage command '${this.id}' is not set.`);
  }

  /** Replaces the handler. */
  OnExecuted(handler: () => void): void {
    this.m_handler = handler;
  }
}
