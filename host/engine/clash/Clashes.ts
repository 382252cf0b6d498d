import { WorkQueue } from '../../bridge/WorkQueue';
import { baseName } from '../cache/packagedModels';
import { ElementUris } from '../model/ElementUris';
import type { OpenModel } from '../model/OpenModel';
import type { ClashHost } from './ClashHost';
import { addSampleJobs } from './sampleJobs';
import type { ClashStore } from './store/ClashStore';
import { clashTexts } from './strings';
import { JobHomes } from './versions/JobHomes';
import { openJobStore, settleJobs } from './versions/openJobStore';

/** The open model with its clash store. */
export interface ClashWorkspace {
  readonly model: OpenModel;
  readonly store: ClashStore;
  readonly uris: ElementUris;
  /** What a job records as its `PyxDbName`. */
  readonly fileName: string;
  readonly srcPath: string;
}

/** All members are empty while nobody is signed in. */
export interface ClashUser {
  id: string;
  name: string;
  displayName: string;
}

/** More than the table of results can load without a wait of seconds. */
const MANY_RESULTS = 20_000;
const NAMESPACE = 'Host.ManyClashes';

/** Gives access to the clash store of the open model, which is read from the storage on first use. */
export class Clashes {
  readonly #host: ClashHost;
  #workspace: ClashWorkspace | null = null;
  readonly #queue = new WorkQueue();
  readonly #homes: JobHomes;

  constructor(host: ClashHost) {
    this.#host = host;
    this.#homes = new JobHomes(host.storage);
    host.models.beforeDeletion = (srcPath) => settleJobs(host, this.#homes, srcPath);
    host.engine.onOpen(() => {
      host.stores.setState('ClashDetection.IsClashDetectionUiEnabled', true);
      return () => this.#close();
    });
  }

  get user(): ClashUser {
    const read = (name: string) => String(this.#host.stores.abstractState[`VantrelWeftline_${name}`] ?? '');
    return { id: read('UserId'), name: read('UserName'), displayName: read('DisplayUserName') };
  }

  /** The name of the open model's file. Throws if no model is open. */
  get fileName(): string {
    return baseName(this.#host.engine.requireSrcPath());
  }

  /**
   * Whether the open model had very many clash results when they were last used. Tells it without reading them. A file that
   * is new is likely to be a version of the last one with its name.
   */
  get hasManyResults(): boolean {
    const { engine, stores } = this.#host;
    const noteOf = (key: string) => stores.getLocal(NAMESPACE, key);
    return (noteOf(engine.requireSrcPath()) ?? noteOf(this.fileName)) === true;
  }

  /** Returns the id of a job that the user may change. Throws if somebody else has made it. */
  requireOwnJob(store: ClashStore, jobId: number | string): number {
    const { CreatedByUserId, QxInstanceId } = store.require('Job', jobId);
    if (CreatedByUserId && CreatedByUserId !== this.user.id) throw new Error(clashTexts.jobBelongsToAnotherUser);
    return QxInstanceId;
  }

  /**
   * Does some work once all that was asked for earlier is done, so that a read sees the writes before it, also those of
   * other tabs. The work must not wait for another `use`. Rejects if the model is not open, or no longer.
   */
  use<T>(work: (workspace: ClashWorkspace) => T | Promise<T>): Promise<T> {
    const { model } = this.#host.engine;
    return this.#queue.run(async () => {
      const workspace = await this.#workspaceOf(model);
      const { store } = workspace;
      const { jobChangeCount, resultChangeCount } = store;
      try {
        return await work(workspace);
      } finally {
        if (store.jobChangeCount !== jobChangeCount) void this.#tell(workspace, 'clashJobs');
        else if (store.resultChangeCount !== resultChangeCount) void this.#tell(workspace, 'clashResults');
        if (workspace === this.#workspace) this.#noteResultCount(workspace);
      }
    });
  }

  /** Other tabs may have other versions of the model open. */
  async #tell({ srcPath, store }: ClashWorkspace, topic: 'clashJobs' | 'clashResults'): Promise<void> {
    const versions = await this.#homes.versionsAt(store.home).catch(() => []);
    for (const version of new Set([srcPath, ...versions])) this.#host.news.tell(version, topic);
  }

  #noteResultCount({ srcPath, fileName, store }: ClashWorkspace): void {
    const hasMany = store.resultCount >= MANY_RESULTS;
    if (hasMany === this.hasManyResults) return;
    for (const key of [srcPath, fileName]) this.#host.stores.noteLocal(NAMESPACE, key, hasMany);
  }

  async #workspaceOf(model: OpenModel | null): Promise<ClashWorkspace> {
    const { engine } = this.#host;
    if (!model || model !== engine.model) throw new Error(clashTexts.noModelIsOpen);
    const workspace = this.#workspace ?? (await this.#open(model));
    await workspace.store.refresh();
    return workspace;
  }

  async #open(model: OpenModel): Promise<ClashWorkspace> {
    const { engine } = this.#host;
    const { fileName } = this;
    const srcPath = engine.requireSrcPath();
    const store = await openJobStore(this.#host, this.#homes, model, srcPath);
    const workspace = { model, store, fileName, srcPath, uris: new ElementUris(model) };
    this.#defineFunctions(workspace);
    await addSampleJobs(workspace, srcPath).catch((error) => this.#warn(`The sample jobs are missing: ${error}`));
    if (model !== engine.model) {
      store.close();
      throw new Error(clashTexts.modelWasClosed);
    }
    this.#workspace = workspace;
    return workspace;
  }

  #defineFunctions({ model, store: { database }, uris }: ClashWorkspace): void {
    database.define('CurrentUserName', () => this.user.name);
    database.define('CurrentUserId', () => this.user.id);
    database.define('ElementUriToId', (uri) => model.ids[uris.find(uri)] ?? null);
  }

  #close(): void {
    this.#workspace?.store.close();
    this.#workspace = null;
    this.#host.stores.setState('ClashDetection.IsClashDetectionUiEnabled', false);
  }

  #warn(message: string): void {
    this.#host.writeLog({ level: 'warning', namespace: 'ClashDetection', message });
  }
}
