import type { OpenModel } from './OpenModel';

const URI = /^element:(?<id>\d+)(?:\.(?<twin>\d+))?\/(?<globalId>.*)$/s;

interface Namesakes {
  /** The elements by their global id. Nearly all have one of their own. */
  elements: Map<string, number | number[]>;
  /** The positions of the other elements in their lists. */
  positions: Map<number, number>;
}

/**
 * Names the elements of a model so that they are found again in a newer version of its file. The global id decides. Of
 * several elements with one, their order does, which files keep; older URIs lack it, and only have the element's id.
 */
export class ElementUris {
  readonly #model: OpenModel;
  #cachedGlobalIds: string[] | null = null;
  #cachedNamesakes: Namesakes | null = null;

  constructor(model: OpenModel) {
    this.#model = model;
  }

  uriOf(element: number): string {
    const twin = this.#namesakes.positions.get(element);
    return `element:${this.#model.ids[element]}${twin === undefined ? '' : `.${twin}`}/${this.#globalIds[element]}`;
  }

  /** The index of the element, or -1 if the model has none with this URI. */
  find(uri: unknown): number {
    const { id, twin, globalId } = URI.exec(String(uri))?.groups ?? {};
    if (id === undefined) return -1;
    const element = this.#model.indexOf(id);
    if (twin === undefined && this.#globalIds[element] === globalId) return element;
    return [this.#namesakes.elements.get(globalId) ?? []].flat()[Number(twin ?? 0)] ?? -1;
  }

  get #globalIds(): string[] {
    const sql = 'SELECT json_group_array(globalId) FROM (SELECT globalId FROM element ORDER BY id)';
    this.#cachedGlobalIds ??= JSON.parse(this.#model.database.column<string>(sql)[0]) as string[];
    return this.#cachedGlobalIds;
  }

  get #namesakes(): Namesakes {
    this.#cachedNamesakes ??= findNamesakes(this.#globalIds);
    return this.#cachedNamesakes;
  }
}

function findNamesakes(globalIds: readonly string[]): Namesakes {
  const elements = new Map<string, number | number[]>();
  const positions = new Map<number, number>();
  for (const [element, globalId] of globalIds.entries()) {
    const former = elements.get(globalId);
    if (former === undefined) {
      elements.set(globalId, element);
      continue;
    }
    const all = typeof former === 'number' ? [former] : former;
    if (all !== former) positions.set(all[0], 0);
    positions.set(element, all.length);
    all.push(element);
    elements.set(globalId, all);
  }
  return { elements, positions };
}
