import type { DataVizFile } from '../../../src/app/colorcoding/data/DataVizData';
import type { DataVizHeader } from '../../../src/app/colorcoding/messages';
import { plantVisualizations } from '../../assets/plantVisualizations';
import { sampleAt } from '../cache/ModelLibrary';
import { createGuid } from '../model/ids';
import type { OpenModel } from '../model/OpenModel';
import { RecordList } from '../model/RecordList';
import type { UserRecords } from '../model/UserRecords';

export interface Visualization {
  guid: string;
  Name: string;
  Category: string;
  IsShared: boolean;
  FileData: DataVizFile;
  /** Empty if nobody was signed in. The visualization then belongs to every user of the device. */
  creatorId?: string;
}

/** The visualizations of one model: those that came with it, which cannot be changed, and those of its users. */
export class Visualizations {
  readonly #stored: RecordList<Visualization>;
  readonly #samples: Visualization[];

  /** `currentUserId` returns the empty text while nobody is signed in. */
  constructor(
    model: OpenModel,
    srcPath: string,
    records: UserRecords,
    readonly currentUserId: () => string,
  ) {
    this.#stored = new RecordList(records, 'visualization');
    const sample = sampleAt(srcPath);
    const isPlant = sample === 'plant' || sample === 'plantRevised';
    this.#samples = isPlant ? plantVisualizations(model.classes().map(({ name }) => name)) : [];
  }

  /** Sorted by name. */
  async headers(): Promise<DataVizHeader[]> {
    const stored = (await this.#stored.list()).filter((item) => this.#isVisible(item));
    const headers = [
      ...this.#samples.map((item) => headerOf(item, false)),
      ...stored.map((item) => headerOf(item, this.#isMine(item))),
    ];
    return headers.sort((a, b) => a.Name.localeCompare(b.Name) || a.Category.localeCompare(b.Category));
  }

  async fileOf(guid: string): Promise<DataVizFile> {
    const found = this.#samples.find((sample) => sample.guid === guid) ?? (await this.#stored.find(guid));
    if (!found || !this.#isVisible(found)) throw new Error('It no longer exists.');
    return found.FileData;
  }

  /** Resolves with the new id. */
  async create(visualization: Omit<Visualization, 'guid'>): Promise<string> {
    const guid = createGuid();
    await this.#stored.put({ ...visualization, guid, creatorId: this.currentUserId() });
    return guid;
  }

  async delete(guid: string): Promise<void> {
    this.#requireOwn(guid);
    await this.#stored.delete(guid);
  }

  async toggleShared(guid: string): Promise<void> {
    this.#requireOwn(guid);
    await this.#stored.change(guid, (item) => ({ ...item, IsShared: !item.IsShared }));
  }

  #requireOwn(guid: string): void {
    if (this.#samples.some((sample) => sample.guid === guid)) throw new Error('It belongs to the model.');
    const item = this.#stored.peek(guid);
    if (item && !this.#isMine(item)) throw new Error('It belongs to another user.');
  }

  #isMine({ creatorId }: Visualization): boolean {
    return !creatorId || creatorId === this.currentUserId();
  }

  /** Sharing shows a visualization to the other users who are signed in. */
  #isVisible(item: Visualization): boolean {
    return this.#isMine(item) || (item.IsShared && this.currentUserId() !== '');
  }
}

function headerOf({ guid, Name, Category, IsShared }: Visualization, IsMine: boolean): DataVizHeader {
  return { ObjectId: guid, Name, Category, IsShared, IsMine };
}
