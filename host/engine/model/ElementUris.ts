import type { OpenModel } from './OpenModel';

const URI = /^element:(?<id>\d+)\/(?<globalId>.*)$/s;

/**
 * Names the elements of a model so that they are found again in a newer version of its file. The global id decides; the
 * element's id only tells apart elements that share one.
 */
export class ElementUris {
  readonly #model: OpenModel;
  #cachedGlobalIds: string[] | null = null;
  #byGlobalId: Map<string, number> | null = null;

  constructor(model: OpenModel) {
    this.#model = model;
  }

  uriOf(element: number): string {
    return `element:${this.#model.ids[element]}/${this.#globalIds[element]}`;
  }

  /** The index of the element, or -1 if the model has none with this URI. */
  find(uri: unknown): number {
    const { id, globalId } = URI.exec(String(uri))?.groups ?? {};
    if (id === undefined) return -1;
    const element = this.#model.indexOf(id);
    if (this.#globalIds[element] === globalId) return element;
    this.#byGlobalId ??= new Map(this.#globalIds.map((globalId, index) => [globalId, index]));
    return this.#byGlobalId.get(globalId) ?? -1;
  }

  get #globalIds(): string[] {
    const sql = 'SELECT json_group_array(globalId) FROM (SELECT globalId FROM element ORDER BY id)';
    this.#cachedGlobalIds ??= JSON.parse(this.#model.database.column<string>(sql)[0]) as string[];
    return this.#cachedGlobalIds;
  }
}
