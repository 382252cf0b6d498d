import { blobOf, type Collection, type Storage, type StoredContent } from '../../storage/Storage';
import type { ElementIds } from '../model/ElementIds';
import type { PackagedModel } from '../packaging/packageModel';
import { Signal } from '../Signal';
import { SAMPLES, type SampleId } from '../samples/catalog';
import { hashContent } from './hashContent';
import { limitedCopies } from './limitedCopies';
import { withoutEnding } from './packagedModels';
import { cacheTexts } from './strings';

const SAMPLES_DIR = '/samples';
export const DOCUMENTS_DIR = '/documents';

/** What is known about a model file without reading its content. */
export interface ModelFile {
  srcPath: string;
  name: string;
  creationDate: number;
  /** That of the file which the user chose or downloaded. */
  fileSize: number;
  /** The size of the stored content, if it is another one. */
  storedSize?: number;
  cacheItemId?: string;
  /** The cloud id of the project that was active when the file was stored. */
  projectId?: string;
  /** When the licence to open the model ends, in milliseconds since 1970. */
  expirationDate?: number;
  /** The file is a sample or a copy of one. It has no stored content; the model is generated. */
  generatedFrom?: SampleId;
  /** The content is a packaged model that is known to open. */
  isReady?: boolean;
  /** The hash of the content when it was last known to be sound. */
  contentHash?: string;
  /** Missing in files that an older version of the app has stored. Some have `elementIds`, which came from another hash. */
  idSummary?: ElementIds;
  /** The content has turned bad since it was stored. */
  isDamaged?: boolean;
  thumbnail?: Uint8Array;
}

export const SAMPLE_FILES: ModelFile[] = Object.values(SAMPLES).map(({ id, name, creationDate, fileSize }) => {
  return { srcPath: `${SAMPLES_DIR}/${name}.kelvra`, name, creationDate, fileSize, generatedFrom: id };
});

/** Returns undefined for a file that is none of the built-in samples. */
export function sampleAt(srcPath: string): SampleId | undefined {
  return findBuiltIn(srcPath)?.generatedFrom;
}

function findBuiltIn(srcPath: string): ModelFile | undefined {
  return [...SAMPLE_FILES, ...limitedCopies].find((file) => file.srcPath === srcPath);
}

/** The model files on this device: the samples, and what the user has imported or downloaded. */
export class ModelLibrary {
  /** This tab has stored or deleted a file, or has given it a thumbnail. */
  readonly written = new Signal<[srcPath: string]>();
  #files: Collection<ModelFile>;
  #contents: Collection<StoredContent>;
  /** One for each view that came with the model. */
  #pictures: Collection<Uint8Array[]>;

  constructor(readonly storage: Storage) {
    this.#files = storage.collection('modelFiles');
    this.#contents = storage.collection('modelContents');
    this.#pictures = storage.collection('modelPictures');
  }

  /** The files that are not samples. */
  async stored(): Promise<ModelFile[]> {
    return (await this.#files.allEntries()).map(([srcPath, file]) => withoutFaults(srcPath, file));
  }

  async find(srcPath: string): Promise<ModelFile | undefined> {
    const sample = findBuiltIn(srcPath);
    const stored = sample ? undefined : await this.#files.get(srcPath).catch(() => null);
    return sample ?? (stored === undefined ? undefined : withoutFaults(srcPath, stored));
  }

  async require(srcPath: string): Promise<ModelFile> {
    return (await this.find(srcPath)) ?? failAsMissing();
  }

  async contentOf(srcPath: string): Promise<Blob> {
    return blobOf((await this.#contents.get(srcPath)) ?? failAsMissing());
  }

  picturesOf(srcPath: string): Promise<Uint8Array[] | undefined> {
    return this.#pictures.get(srcPath);
  }

  /** Changes what is known about a file, unless it has been deleted. */
  change(srcPath: string, changes: Partial<ModelFile>): Promise<void> {
    return this.#files.update(srcPath, (file) => file && { ...withoutFaults(srcPath, file), ...changes });
  }

  /** The first picture becomes the file's thumbnail. Returns the file, or undefined if it is not stored. */
  async savePictures(srcPath: string, pictures: Uint8Array[]): Promise<ModelFile | undefined> {
    let changed: ModelFile | undefined;
    await this.storage.write(
      this.#files.change(srcPath, (file) => {
        changed = file && { ...file, thumbnail: pictures[0] };
        return changed;
      }),
      this.#pictures.change(srcPath, () => changed && pictures),
    );
    if (changed) this.written.emit(srcPath);
    return changed;
  }

  /** Writes the file and its content together, or neither. */
  async save(file: ModelFile, content?: Blob): Promise<void> {
    await this.#write(file.srcPath, file, content && (await this.storage.storable(content)));
  }

  async savePackaged(
    file: Pick<ModelFile, 'srcPath' | 'name' | 'fileSize' | 'cacheItemId' | 'projectId'>,
    model: PackagedModel,
  ): Promise<ModelFile> {
    const { file: content, creationDate, elementIds: idSummary } = model;
    const contentHash = await hashContent(model.content);
    const saved = { ...file, creationDate, idSummary, contentHash, storedSize: content.size, isReady: true };
    await this.save(saved, content);
    return saved;
  }

  delete(srcPath: string): Promise<void> {
    return this.#write(srcPath, undefined, undefined);
  }

  async #write(srcPath: string, file?: ModelFile, content?: StoredContent): Promise<void> {
    await this.storage.write(
      this.#files.replacement(srcPath, file),
      this.#contents.replacement(srcPath, content),
      this.#pictures.replacement(srcPath, undefined),
    );
    this.written.emit(srcPath);
  }
}

export function isSample({ srcPath }: { srcPath: string }): boolean {
  return srcPath.startsWith(`${SAMPLES_DIR}/`);
}

/** A record that cannot be read, or lacks something essential, is still listed, so that the user can delete the file. */
function withoutFaults(srcPath: string, file?: ModelFile | null): ModelFile {
  const { name, creationDate, fileSize, generatedFrom } = Object(file) as Partial<ModelFile>;
  const isComplete = typeof name === 'string' && Number.isFinite(creationDate) && Number.isFinite(fileSize);
  const hasContent = generatedFrom === undefined || Object.hasOwn(SAMPLES, generatedFrom);
  if (file && isComplete && hasContent && file.srcPath === srcPath) return file;
  return { srcPath, name: withoutEnding(srcPath), creationDate: 0, fileSize: 0, isReady: true, isDamaged: true };
}

function failAsMissing(): never {
  throw new Error(cacheTexts.modelIsGone);
}
