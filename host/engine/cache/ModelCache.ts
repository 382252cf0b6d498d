import { sprintf } from 'sprintf-js';
import type { ModelInfo } from '../../../src/yarrowui/modelpicker/messages';
import type { Bridge } from '../../bridge/Bridge';
import { compareNames } from '../../language/formats';
import { isPng, pngPicture } from '../../platform/dataUrl';
import type { Files } from '../../platform/Files';
import type { Storage } from '../../storage/Storage';
import type { Engine } from '../Engine';
import type { ElementIds } from '../model/ElementIds';
import { OpenModel } from '../model/OpenModel';
import { UserRecords } from '../model/UserRecords';
import type { PackagedModel } from '../packaging/packageModel';
import { runPackaging, type Supervision } from '../packaging/runPackaging';
import { Signal } from '../Signal';
import { SAMPLES, type SampleId } from '../samples/catalog';
import { findImportPath } from './findImportPath';
import { hasExpired, limitedCopies } from './limitedCopies';
import { DOCUMENTS_DIR, isSample, type ModelFile, ModelLibrary, SAMPLE_FILES } from './ModelLibrary';
import { baseName, type ChosenFile, nameOf, toPackaged, withoutCopies, withoutEnding } from './packagedModels';
import { StoredModels } from './StoredModels';
import { cacheTexts } from './strings';
import { ViewPictures } from './ViewPictures';

/** The licence to open the model has ended. */
export class ExpiredModelError extends Error {
  constructor(readonly modelInfo: ModelInfo) {
    super('The model has expired');
  }
}

interface DownloadedFile {
  /** With its ending. */
  name: string;
  content: Uint8Array<ArrayBuffer> | { sample: SampleId };
  /** The id of the repository item. Downloading the same item again replaces the file. */
  cacheItemId: string;
}

/** The parts of the host that the cache works with. */
interface ModelCacheHost {
  readonly bridge: Bridge;
  readonly engine: Engine;
  readonly files: Files;
  readonly storage: Storage;
  readonly stores: { readonly abstractState: Record<string, unknown> };
}

/** Takes model files in, makes them ready, and opens them in the engine. */
export class ModelCache {
  readonly library: ModelLibrary;
  /** A file from a repository was stored under this path. */
  readonly downloaded = new Signal<[srcPath: string]>();
  /** The cloud id of the active project, to which new files belong. */
  projectId?: string;
  /** The cloud knows the projects, and replaces this. */
  projectNameOf: (projectId: string) => string | undefined = () => undefined;
  /** The clash engine replaces this. It may need to read the file once more. */
  beforeDeletion: (srcPath: string) => Promise<void> = async () => {};
  readonly #pictures: ViewPictures;
  readonly #stored: StoredModels;
  #records = new WeakMap<OpenModel, UserRecords>();
  /** The sample that was generated last, which is usually opened next. */
  #generated: { sample: SampleId; model: PackagedModel } | null = null;
  /** The bytes of the file that was imported last, until a model is opened. */
  #imported: { srcPath: string; content: Uint8Array } | null = null;
  #openCount = 0;

  constructor(readonly host: ModelCacheHost) {
    this.library = new ModelLibrary(host.storage);
    this.#pictures = new ViewPictures(
      this.library,
      (srcPath) => this.#fileOf(srcPath),
      (file) => this.#announceThumbnail(file),
    );
    this.#stored = new StoredModels(this.library, () => this.#announceFiles());
  }

  /** What the user has made for the open model. */
  get records(): UserRecords {
    const { engine } = this.host;
    return this.#recordsOf(engine.requireModel(), engine.requireSrcPath());
  }

  /** The packaged file of the open model. */
  openFile(): Promise<Blob> {
    return this.#fileOf(this.host.engine.requireSrcPath());
  }

  /** A PNG file for each view that came with the open model. They may have to be drawn first. */
  viewPictures(): Promise<Uint8Array[]> {
    const { engine, bridge, files } = this.host;
    const srcPath = engine.requireSrcPath();
    const pictures = this.#pictures.of(engine.requireModel(), srcPath);
    // Views that wait for the thumbnail show something else then.
    pictures.catch(() => files.delete(thumbnailPathOf(srcPath)));
    return bridge.clock.waitFor(pictures);
  }

  /** All models on the device. Those of another project than the active one have that project's name. */
  async list(includeSamples: boolean): Promise<ModelInfo[]> {
    const stored = await this.library.stored();
    const files = includeSamples ? [...SAMPLE_FILES, ...stored, ...limitedCopies] : stored;
    const otherProjectOf = ({ projectId }: ModelFile) =>
      projectId && projectId !== this.projectId ? this.projectNameOf(projectId) : undefined;
    return files.map((file) => ({ ...this.describe(file), projectName: otherProjectOf(file) }));
  }

  /** The record that the scripts know a file by. Its thumbnail is put among the host's files. */
  describe(file: ModelFile): ModelInfo {
    const { srcPath, name, creationDate, expirationDate, fileSize, cacheItemId, generatedFrom, thumbnail } = file;
    const picture = generatedFrom ? SAMPLES[generatedFrom].thumbnailUrl : isPng(thumbnail) && pngPicture(thumbnail);
    const projectInfoDir = exportDirOf(srcPath);
    const info: ModelInfo = {
      srcPath,
      name: file.isDamaged ? sprintf(cacheTexts.unreadableName, name) : name,
      creationDate,
      expirationDate,
      fileSize,
      cacheItemId,
      projectInfoDir,
      sample: isSample(file),
    };
    // An expired model is refused when it opens, so nothing is to be made ready.
    if (file.isReady || this.#isGenerated(file) || hasExpired(file)) info.cachePath = cachePathOf(srcPath);
    if (picture) {
      info.thumbnailPath = thumbnailPathOf(srcPath);
      this.host.files.set(info.thumbnailPath, picture);
    }
    return info;
  }

  /** Like `describe`, for a model that opens now. If its thumbnail is still to be drawn, the file follows. */
  describeChosen(file: ModelFile): ModelInfo {
    const info = this.describe(file);
    if (!file.isReady || info.thumbnailPath) return info;
    const thumbnailPath = thumbnailPathOf(file.srcPath);
    this.host.files.expect(thumbnailPath);
    return { ...info, thumbnailPath };
  }

  /** The path of the file that was downloaded from a repository item, if it is still on the device. */
  async findDownloaded(cacheItemId: string): Promise<string | undefined> {
    return (await this.library.stored()).find((file) => file.cacheItemId === cacheItemId)?.srcPath;
  }

  /** Stores a downloaded file as it is, and returns its path. */
  async addFile({ name, content, cacheItemId }: DownloadedFile): Promise<string> {
    const srcPath = `${DOCUMENTS_DIR}/${encodeURIComponent(cacheItemId)}/${baseName(name)}`;
    const file = { srcPath, name: withoutEnding(name), cacheItemId, projectId: this.projectId };
    if ('sample' in content) {
      const { creationDate, fileSize } = SAMPLES[content.sample];
      await this.library.save({ ...file, creationDate, fileSize, generatedFrom: content.sample });
    } else {
      await this.library.save({ ...file, creationDate: Date.now(), fileSize: content.length }, new Blob([content]));
    }
    this.downloaded.emit(srcPath);
    return srcPath;
  }

  /** Like `importFiles`, for one file. */
  importFile(name: string, content: Uint8Array<ArrayBuffer>, supervision?: Supervision): Promise<string> {
    return this.importFiles([{ name, content: new Blob([content]) }], supervision);
  }

  /**
   * Stores a user's packaged model, or IFC files that become one packaged model, and returns its path. If that fails or
   * is stopped, nothing is stored.
   */
  async importFiles(chosen: readonly ChosenFile[], supervision?: Supervision): Promise<string> {
    const sorted = [...chosen].sort((a, b) => compareNames(a.name, b.name));
    const files = await withoutCopies(sorted);
    const name = nameOf(files);
    const srcPath = await findImportPath(this.library, files);
    const stored = await this.library.find(srcPath);
    if (stored && !stored.isDamaged) return srcPath;
    const fileSize = files.reduce((sum, { content }) => sum + content.size, 0);
    const model = await toPackaged(files, supervision);
    supervision?.signal?.throwIfAborted();
    await this.library.savePackaged({ srcPath, name, fileSize, projectId: this.projectId }, model);
    this.#imported = { srcPath, content: model.content };
    this.#announceFiles();
    return srcPath;
  }

  /** Generates, checks or converts a file, whichever it needs before it can be opened. */
  async prepare(srcPath: string, supervision?: Supervision): Promise<ModelInfo> {
    const file = await this.library.require(srcPath);
    if (file.generatedFrom) await this.#generate(file.generatedFrom, supervision);
    if (file.generatedFrom || file.isReady) return this.describe(file);
    const content = await this.library.contentOf(srcPath);
    const model = await toPackaged([{ name: baseName(srcPath), content }], supervision);
    return this.describe(await this.library.savePackaged(file, model));
  }

  /** Reads a model without opening it in the engine. The caller closes it. */
  async read(srcPath: string): Promise<OpenModel> {
    const file = await this.library.require(srcPath);
    if (file.generatedFrom) return readPackaged((await this.#generate(file.generatedFrom)).content);
    const imported = this.#imported;
    this.#imported = null;
    return readPackaged(imported?.srcPath === srcPath ? imported.content : await this.#stored.read(file));
  }

  /** Which elements a stored model has, or null if that cannot be told. */
  elementIdsOf(file: ModelFile): Promise<ElementIds | null> {
    return this.#stored.elementIdsOf(file);
  }

  /** Opens a model in the engine. If that fails, the model that was open stays open. */
  async open(srcPath: string): Promise<void> {
    const turn = ++this.#openCount;
    const file = await this.library.require(srcPath);
    if (hasExpired(file)) throw new ExpiredModelError(this.describe(file));
    const model = await this.read(srcPath);
    try {
      await this.#recordsOf(model, srcPath).load();
      if (turn !== this.#openCount) throw new Error(cacheTexts.anotherModelWasOpened);
    } catch (error) {
      model.close();
      throw error;
    }
    this.host.engine.open(model, { srcPath, isSample: isSample({ srcPath }), name: file.name });
  }

  /** Closes the open model if its licence has ended since it was opened. */
  async closeExpired(): Promise<void> {
    const { engine } = this.host;
    const file = engine.source && (await this.library.find(engine.source.srcPath));
    if (file && hasExpired(file)) engine.close();
  }

  /** Deletes a file. What the user has made for it is kept, in case the file comes back. */
  async delete(srcPath: string): Promise<void> {
    if (isSample({ srcPath })) throw new Error(cacheTexts.sampleCannotBeDeleted);
    await this.beforeDeletion(srcPath);
    await this.library.delete(srcPath);
    if (this.host.engine.source?.srcPath === srcPath) this.host.engine.close();
  }

  #announceFiles(): void {
    this.host.bridge.send('KelvraCache.Message.DocsDirChanged', {});
  }

  #announceThumbnail(file: ModelFile): void {
    const { srcPath, thumbnailPath } = this.describe(file);
    if (!thumbnailPath) return;
    const projectThumbnailInfo = { srcPath, thumbnailPath };
    this.host.bridge.send('KelvraCache.Message.ProjectThumbnailExportSucceded', { projectThumbnailInfo });
  }

  #recordsOf(model: OpenModel, srcPath: string): UserRecords {
    const { storage, stores } = this.host;
    const currentUserId = () => String(stores.abstractState.VantrelWeftline_UserId ?? '');
    if (!this.#records.has(model))
      this.#records.set(model, new UserRecords(storage, srcPath, model.database, currentUserId));
    return this.#records.get(model)!;
  }

  #isGenerated({ generatedFrom }: ModelFile): boolean {
    return generatedFrom !== undefined && generatedFrom === this.#generated?.sample;
  }

  async #generate(sample: SampleId, supervision?: Supervision): Promise<PackagedModel> {
    if (this.#generated?.sample === sample) return this.#generated.model;
    const model = await runPackaging({ sample }, supervision);
    this.#generated = { sample, model };
    return model;
  }

  async #fileOf(srcPath: string): Promise<Blob> {
    const { generatedFrom } = await this.library.require(srcPath);
    return generatedFrom ? (await this.#generate(generatedFrom)).file : this.library.contentOf(srcPath);
  }
}

/** Where the pictures and documents of a model appear among the host's files. */
export function exportDirOf(srcPath: string): string {
  return `/cache${srcPath}`;
}

/** The path of the copy that is ready to open. */
export function cachePathOf(srcPath: string): string {
  return `${exportDirOf(srcPath)}/model.pyxdb`;
}

function thumbnailPathOf(srcPath: string): string {
  return `${exportDirOf(srcPath)}/thumbnail.png`;
}

async function readPackaged(content: Uint8Array): Promise<OpenModel> {
  return OpenModel.read(content).catch((cause) => {
    throw new Error(sprintf(cacheTexts.modelCouldNotBeRead, cause.message), { cause });
  });
}
