import type { ModelInfo } from '../../../src/yarrowui/modelpicker/messages';
import type { Bridge } from '../../bridge/Bridge';
import { pngPicture } from '../../platform/dataUrl';
import type { Files } from '../../platform/Files';
import type { Storage } from '../../storage/Storage';
import type { Engine } from '../Engine';
import { canRead, FORMAT_VERSION, formatVersionOf } from '../model/modelFile';
import { OpenModel } from '../model/OpenModel';
import { UserRecords } from '../model/UserRecords';
import type { PackagedModel } from '../packaging/packageModel';
import { runPackaging, type Supervision } from '../packaging/runPackaging';
import { Signal } from '../Signal';
import { SAMPLES, type SampleId } from '../samples/catalog';
import { crc32 } from '../thumbnails/png';
import { jointName } from './jointName';
import { isSample, type ModelFile, ModelLibrary, SAMPLE_FILES } from './ModelLibrary';
import { ViewPictures } from './ViewPictures';

const DOCUMENTS_DIR = '/documents';
const PACKAGED_ENDING = /\.(kelvra|ipyxdb)$/i;

/** A file that the user has chosen on their own disk. */
export interface ChosenFile {
  /** With its ending. */
  name: string;
  content: Uint8Array<ArrayBuffer>;
}

interface DownloadedFile {
  /** With its ending. */
  name: string;
  content: Uint8Array<ArrayBuffer> | { sample: SampleId };
  /** The id of the repository item. Downloading the same item again replaces the file. */
  cacheItemId: string;
}

/** A packaged model in a format that this host does not read. */
export class FormatVersionError extends Error {
  constructor(readonly version: number) {
    super(`The file has format version ${version}, and this app reads version ${FORMAT_VERSION}.`);
  }
}

/** Takes model files in, makes them ready, and opens them in the engine. */
export class ModelCache {
  readonly library: ModelLibrary;
  /** A file from a repository was stored under this path. */
  readonly downloaded = new Signal<[srcPath: string]>();
  readonly #pictures: ViewPictures;
  #records = new WeakMap<OpenModel, UserRecords>();
  /** The sample that was generated last, which is usually opened next. */
  #generated: { sample: SampleId; model: PackagedModel } | null = null;
  /** The bytes of the file that was imported last, until a model is opened. */
  #imported: { srcPath: string; content: Uint8Array } | null = null;
  #openCount = 0;

  constructor(readonly host: { bridge: Bridge; engine: Engine; files: Files; storage: Storage }) {
    this.library = new ModelLibrary(host.storage);
    this.#pictures = new ViewPictures(
      this.library,
      (srcPath) => this.#fileOf(srcPath),
      (file) => this.#announceThumbnail(file),
    );
  }

  /** What the user has made for the open model. */
  get records(): UserRecords {
    const { engine } = this.host;
    return this.#recordsOf(engine.requireModel(), engine.requireSrcPath());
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

  async list(includeSamples: boolean): Promise<ModelInfo[]> {
    const files = [...(includeSamples ? SAMPLE_FILES : []), ...(await this.library.stored())];
    return files.map((file) => this.describe(file));
  }

  /** The record that the scripts know a file by. Its thumbnail is put among the host's files. */
  describe(file: ModelFile): ModelInfo {
    const { srcPath, name, creationDate, fileSize, cacheItemId, generatedFrom, thumbnail } = file;
    const picture = generatedFrom ? SAMPLES[generatedFrom].thumbnailUrl : thumbnail && pngPicture(thumbnail);
    const projectInfoDir = exportDirOf(srcPath);
    const info: ModelInfo = {
      srcPath,
      name,
      creationDate,
      fileSize,
      cacheItemId,
      projectInfoDir,
      sample: isSample(file),
    };
    if (file.isReady || this.#isGenerated(file)) info.cachePath = `${projectInfoDir}/model.pyxdb`;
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
    const file = { srcPath, name: withoutEnding(name), cacheItemId };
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
    return this.importFiles([{ name, content }], supervision);
  }

  /**
   * Stores a user's packaged model, or IFC files that become one packaged model, and returns its path. If that fails or
   * is stopped, nothing is stored. The path depends on the content, so a new version of a file does not replace the old
   * one.
   */
  async importFiles(chosen: readonly ChosenFile[], supervision?: Supervision): Promise<string> {
    const files = [...chosen].sort((a, b) => a.name.localeCompare(b.name, 'en', { numeric: true }));
    if (files.length > 1 && files.some(({ name }) => PACKAGED_ENDING.test(name)))
      throw new Error('A packaged model can only be opened by itself. Choose it alone, or choose IFC files only.');
    const name = nameOf(files);
    const fileSize = files.reduce((sum, { content }) => sum + content.length, 0);
    const srcPath = `${DOCUMENTS_DIR}/${checksumOf(files)}-${fileSize}/${name}.kelvra`;
    if (await this.library.find(srcPath)) return srcPath;
    const model = await toPackaged(files, supervision);
    supervision?.signal?.throwIfAborted();
    await this.library.savePackaged({ srcPath, name, fileSize }, model);
    this.#imported = { srcPath, content: model.content };
    this.host.bridge.send('KelvraCache.Message.DocsDirChanged', {});
    return srcPath;
  }

  /** Generates, checks or converts a file, whichever it needs before it can be opened. */
  async prepare(srcPath: string, supervision?: Supervision): Promise<ModelInfo> {
    const file = await this.library.require(srcPath);
    if (file.generatedFrom) await this.#generate(file.generatedFrom, supervision);
    if (file.generatedFrom || file.isReady) return this.describe(file);
    const content = await bytesOf(await this.library.contentOf(srcPath));
    const model = await toPackaged([{ name: baseName(srcPath), content }], supervision);
    const packaged = await this.library.savePackaged(file, model);
    this.#announceThumbnail(packaged);
    return this.describe(packaged);
  }

  /** Reads a model without opening it in the engine. The caller closes it. */
  async read(srcPath: string): Promise<OpenModel> {
    const { generatedFrom } = await this.library.require(srcPath);
    if (generatedFrom) return readPackaged((await this.#generate(generatedFrom)).content);
    const imported = this.#imported;
    this.#imported = null;
    return readPackaged(
      imported?.srcPath === srcPath ? imported.content : await bytesOf(await this.library.contentOf(srcPath)),
    );
  }

  /** Opens a model in the engine. If that fails, the model that was open stays open. */
  async open(srcPath: string): Promise<void> {
    const turn = ++this.#openCount;
    const model = await this.read(srcPath);
    try {
      await this.#recordsOf(model, srcPath).load();
      if (turn !== this.#openCount) throw new Error('Another model was opened meanwhile.');
    } catch (error) {
      model.close();
      throw error;
    }
    this.host.engine.open(model, { srcPath, isSample: isSample({ srcPath }) });
  }

  /** Deletes a file. What the user has made for it is kept, in case the file comes back. */
  async delete(srcPath: string): Promise<void> {
    if (isSample({ srcPath })) throw new Error('A sample cannot be deleted.');
    await this.library.delete(srcPath);
    if (this.host.engine.source?.srcPath === srcPath) this.host.engine.close();
  }

  #announceThumbnail(file: ModelFile): void {
    const { srcPath, thumbnailPath } = this.describe(file);
    if (!thumbnailPath) return;
    const projectThumbnailInfo = { srcPath, thumbnailPath };
    this.host.bridge.send('KelvraCache.Message.ProjectThumbnailExportSucceded', { projectThumbnailInfo });
  }

  #recordsOf(model: OpenModel, srcPath: string): UserRecords {
    if (!this.#records.has(model))
      this.#records.set(model, new UserRecords(this.host.storage, srcPath, model.database));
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

function thumbnailPathOf(srcPath: string): string {
  return `${exportDirOf(srcPath)}/thumbnail.png`;
}

/** A name from outside, without any folders that it may claim to lie in. */
export function baseName(path: string): string {
  return path.split(/[\\/]/).at(-1)!;
}

function withoutEnding(path: string): string {
  return baseName(path).replace(/(?<=.)\.[^.]*$/, '');
}

async function bytesOf(file: Blob): Promise<Uint8Array<ArrayBuffer>> {
  return new Uint8Array(await file.arrayBuffer());
}

function nameOf(files: readonly ChosenFile[]): string {
  return jointName(files.map(({ name }) => withoutEnding(name)));
}

/** For several files, it is that of their checksums. */
function checksumOf(files: readonly ChosenFile[]): string {
  const [first, ...others] = files.map(({ content }) => crc32(content).toString(16));
  return others.length > 0 ? crc32(new TextEncoder().encode([first, ...others].join())).toString(16) : first;
}

/** Takes one packaged model, or IFC files. */
async function toPackaged(files: readonly ChosenFile[], supervision?: Supervision): Promise<PackagedModel> {
  const [{ name, content }] = files;
  if (!PACKAGED_ENDING.test(name)) {
    const ifc = files.map((file) => ({ name: withoutEnding(file.name), content: file.content }));
    return runPackaging({ ifc, name: nameOf(files) }, supervision);
  }
  const model = await readPackaged(content);
  try {
    return {
      content,
      file: new Blob([content]),
      thumbnail: model.savedViews[0]?.thumbnail,
      creationDate: model.facts.creationDate,
    };
  } finally {
    model.close();
  }
}

async function readPackaged(content: Uint8Array): Promise<OpenModel> {
  const version = formatVersionOf(content);
  if (version === null) throw new Error('The file is not a packaged model.');
  if (!canRead(version)) throw new FormatVersionError(version);
  return OpenModel.read(content).catch((cause) => {
    throw new Error(`The model could not be read: ${cause.message}`, { cause });
  });
}
