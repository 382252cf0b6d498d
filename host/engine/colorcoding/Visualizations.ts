/*
 * Joins two sources of visualizations for one model: a fixed set that is built in memory for the
 * plant samples, and records kept through UserRecords. Reading covers both, while deleting and
 * sharing first reject the ids of the fixed set and only then reach the stored records.
 */
import type { DataVizFile } from '../../../src/app/colorcoding/data/DataVizData';
import type { DataVizHeader } from '../../../src/app/colorcoding/messages';
import { plantVisualizations } from '../../assets/plantVisualizations';
import { compareNames } from '../../language/formats';
import { sampleAt } from '../cache/ModelLibrary';
import { createGuid } from '../model/ids';
import type { OpenModel } from '../model/OpenModel';
import { RecordList } from '../model/RecordList';
import type { Owned, UserRecords } from '../model/UserRecords';
import { colorCodingTexts } from './strings';

export interface Visualization extends Owned {
  guid: string;
  Name: string;
  Category: string;
  IsShared: boolean;
  FileData: DataVizFile;
}

/** The visualizations of one model: those that came with it, which cannot be changed, and those of its users. */
export class Visualizations {
  readonly #stored: RecordList<Visualization>;
  readonly #samples: Visualization[];

  constructor(model: OpenModel, srcPath: string, records: UserRecords) {
    this.#stored = new RecordList(records, 'visualization');
    const sample = sampleAt(srcPath);
    // For a model from any other source the fixed set stays empty, so #refuseSample lets every id
    // through.
    const isPlant = sample === 'plant' || sample === 'plantRevised';
    this.#samples = isPlant ? plantVisualizations(model.classes().map(({ name }) => name)) : [];
  }

  /** Sorted by name. */
  async headers(): Promise<DataVizHeader[]> {
    const stored = await this.#stored.list();
    const headers = [
      ...this.#samples.map((item) => headerOf(item, false)),
      ...stored.map((item) => headerOf(item, this.#stored.isMine(item))),
    ];
    // The category decides only between equal names, for which the first comparison gives 0.
    return headers.sort((a, b) => compareNames(a.Name, b.Name) || compareNames(a.Category, b.Category));
  }

  /**
   * The fixed set is searched first, so the store is asked only when no sample has the id. An id
   * that neither knows rejects.
   */
  async fileOf(guid: string): Promise<DataVizFile> {
    const found = this.#samples.find((sample) => sample.guid === guid) ?? (await this.#stored.find(guid));
    if (!found) throw new Error(colorCodingTexts.itNoLongerExists);
    return found.FileData;
  }

  /** Resolves with the new id. */
  async create(visualization: Omit<Visualization, 'guid'>): Promise<string> {
    const guid = createGuid();
    // The new id comes after the spread, so it replaces a guid that the argument may carry at run
    // time.
    await this.#stored.add({ ...visualization, guid });
    return guid;
  }

  async delete(guid: string): Promise<void> {
    this.#refuseSample(guid);
    await this.#stored.delete(guid);
  }

  async toggleShared(guid: string): Promise<void> {
    this.#refuseSample(guid);
    // The flag is flipped on the item that the store hands over, so callers need not know its
    // current state.
    await this.#stored.change(guid, (item) => ({ ...item, IsShared: !item.IsShared }));
  }

  #refuseSample(guid: string): void {
    if (this.#samples.some((sample) => sample.guid === guid)) throw new Error(colorCodingTexts.itBelongsToTheModel);
  }
}

/**
 * Leaves out FileData, which has to be requested through fileOf.
 */
function headerOf({ guid, Name, Category, IsShared }: Visualization, IsMine: boolean): DataVizHeader {
  return { ObjectId: guid, Name, Category, IsShared, IsMine };
}
