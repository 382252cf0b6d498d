import type { OpenModel } from '../../model/OpenModel';
import { queryModel } from '../qxsql/queryModel';
import type { Binding } from '../qxsql/runQxSql';

/** What a rule hands the engine before detection. The first column of each statement is an element's id. */
export interface Filter {
  /**
   * - "Elements" (the default): the selected elements are not checked at all.
   * - "Between": they are not checked against those of `otherQxSql`.
   * - "Pairs": each is not checked against the element in the second column of its row.
   * - "Groups": those with the same value in the second column are not checked against each other.
   */
  kind?: 'Elements' | 'Between' | 'Pairs' | 'Groups';
  qxSql: string;
  otherQxSql?: string;
  /** For both statements. */
  bindings?: Binding[];
}

/** The elements, and pairs of elements, that filters keep out of a detection. Elements are given by index. */
export class Exclusions {
  readonly #elements = new Set<number>();
  /** Each needs to know only one order of a pair. */
  readonly #pairTests: ((a: number, b: number) => boolean)[] = [];

  constructor(readonly model: OpenModel) {}

  /** Throws, and excludes nothing, if a statement of the filter fails. */
  add({ kind = 'Elements', qxSql, otherQxSql = '', bindings }: Filter): void {
    const indexOf = (id: unknown) => this.model.indexOf(String(id));
    const select = (statement: string) =>
      queryModel(this.model, { qxSql: statement, bindings }).map(([id, second]) => [indexOf(id), second] as const);
    const rows = select(qxSql);
    if (kind === 'Elements') {
      for (const [element] of rows) this.#elements.add(element);
    } else if (kind === 'Between') {
      const [first, second] = [new Map(rows), new Map(select(otherQxSql))];
      this.#pairTests.push((a, b) => first.has(a) && second.has(b));
    } else if (kind === 'Pairs') {
      const pairs = new Set(rows.map(([element, other]) => `${element} ${indexOf(other)}`));
      this.#pairTests.push((a, b) => pairs.has(`${a} ${b}`));
    } else if (kind === 'Groups') {
      const groups = new Map(rows);
      this.#pairTests.push((a, b) => groups.get(a) != null && groups.get(a) === groups.get(b));
    } else {
      throw new Error(`There is no kind of filter named ${kind}`);
    }
  }

  has(element: number): boolean {
    return this.#elements.has(element);
  }

  hasPair(a: number, b: number): boolean {
    return this.has(a) || this.has(b) || this.#pairTests.some((test) => test(a, b) || test(b, a));
  }
}
