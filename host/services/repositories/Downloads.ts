import type { ProgressSignal } from '../../../src/larkspur/messages';
import type { LocalCloud } from '../LocalCloud';
import { ServiceFailure } from '../ServiceFailure';
import { repositoryTexts } from './strings';

/** The files are local, so a transfer is paced as one over a fast network would be. It can be cancelled at each step. */
const STEPS = 10;
export const DOWNLOAD_MILLISECONDS = 500;

interface Transfer {
  isCancelled: boolean;
}

/** Brings repository files into the engine's model cache, with progress and cancellation. */
export class Downloads {
  /** By item id, the newest last. Requests for the same item share one transfer. */
  readonly #running = new Map<string, { transfer: Transfer; path: Promise<string> }>();

  constructor(readonly cloud: LocalCloud) {}

  serve(): void {
    const { channel } = this.cloud;
    channel.serve('QM.FileHandler.RetrieveFile', ({ ItemId, TargetPath }) => {
      if (TargetPath) throw new ServiceFailure(repositoryTexts.notAvailable, repositoryTexts.cannotCopyToFolder);
      return this.#retrieve(ItemId);
    });
    channel.serve('QM.FileHandler.CancelRetrieveFile', ({ ItemId }) => this.#cancel([ItemId]));
    channel.serve('QM.FileHandler.CancelCurrentRetrieveFile', () => this.#cancel([...this.#running.keys()].slice(-1)));
    channel.serve('QM.FavoritesHandler.CancelFavorite', ({ ItemId }) => this.#cancel([ItemId]));
    channel.serve('QM.TaskManagerHandler.CancelTasks', ({ ItemId }) => this.#cancel([ItemId]));
    channel.serve('QM.TaskManagerHandler.CancelAllTasks', () => this.#cancel([...this.#running.keys()]));
  }

  /** Returns the path of the cached model. */
  #retrieve(itemId: string): Promise<string> {
    const running = this.#running.get(itemId);
    if (running) {
      // A transfer that was cancelled but has not stopped yet is wanted again.
      running.transfer.isCancelled = false;
      return running.path;
    }
    const transfer = { isCancelled: false };
    const path = this.#fetch(itemId, transfer).finally(() => this.#running.delete(itemId));
    this.#running.set(itemId, { transfer, path });
    return path;
  }

  async #fetch(itemId: string, transfer: Transfer): Promise<string> {
    const { models } = this.cloud.host;
    const { name, sample } = (await this.cloud.items.findFile(itemId)).entry;
    const cachedPath = await models.findDownloaded(itemId);
    if (cachedPath) return cachedPath;
    try {
      for (let step = 0; step < STEPS; step++) {
        this.#report(itemId, step / STEPS);
        await this.cloud.wait(DOWNLOAD_MILLISECONDS / STEPS);
        if (transfer.isCancelled) throw ServiceFailure.cancelled();
      }
      const path = await models.addFile({ name, content: { sample }, cacheItemId: itemId });
      this.#report(itemId, 1);
      return path;
    } finally {
      this.#report(itemId, 'Finalize');
    }
  }

  #cancel(itemIds: string[]): void {
    for (const id of itemIds) {
      const running = this.#running.get(id);
      if (running) running.transfer.isCancelled = true;
    }
  }

  #report(Id: string, Progress: ProgressSignal['Progress']): void {
    this.cloud.host.send('QM.ProgressHandler.Progress', { Data: { Id, Action: 'Retrieve', Progress } });
  }
}
