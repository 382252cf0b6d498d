import { sprintf } from 'sprintf-js';
import { formatCount } from '../../../language/formats';
import type { OpenModel } from '../../model/OpenModel';
import { Assemblies } from '../Assemblies';
import { queryModel } from '../qxsql/queryModel';
import type { Binding } from '../qxsql/runQxSql';
import { clashTexts } from '../strings';

/** A careless join can select more rows than the memory holds. */
const MOST_ROWS = 1_000_000;
/** Beyond this many pairs it is cheaper to ask for those that are near each other. */
const MOST_LISTED_PAIRS = 50_000;

/**
 * What a rule hands the engine before detection. The first column of each statement is an element's id. Except for
 * "Groups", an assembly stands for its parts too.
 */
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
  /** For "Pairs", if they are too many to list: selects a row if `:first` and `:second` are a pair. */
  pairQxSql?: string;
  /** For all statements. */
  bindings?: Binding[];
}

type PairTest = (a: number, b: number) => boolean;

/** The elements, and pairs of elements, that filters keep out of a detection. Elements are given by index. */
export class Exclusions {
  readonly #elements = new Set<number>();
  /** Each needs to know only one order of a pair. */
  readonly #pairTests: PairTest[] = [];
  readonly #assemblies: Assemblies;

  constructor(readonly model: OpenModel) {
    this.#assemblies = new Assemblies(model);
  }

  /** Throws, and excludes nothing, if a statement of the filter fails. */
  add(filter: Filter): void {
    const { kind = 'Elements', qxSql, otherQxSql = '', bindings } = filter;
    if (kind === 'Elements') {
      for (const element of this.#selectWithParts(qxSql, bindings)) this.#elements.add(element);
    } else if (kind === 'Between') {
      const [first, second] = [qxSql, otherQxSql].map((statement) => this.#selectWithParts(statement, bindings));
      this.#pairTests.push((a, b) => first.has(a) && second.has(b));
    } else if (kind === 'Pairs') {
      const isPair = this.#testForPairs(filter);
      const namesOf = (element: number) => this.#assemblies.withAssemblies(element);
      // An assembly that is related to itself, as by its category, says nothing about its parts.
      const isNamed = (one: number, other: number) => one !== other && isPair(one, other);
      this.#pairTests.push((a, b) => namesOf(a).some((one) => namesOf(b).some((other) => isNamed(one, other))));
    } else if (kind === 'Groups') {
      const groups = new Map(this.#select(qxSql, bindings));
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

  #testForPairs({ qxSql, pairQxSql, bindings = [] }: Filter): PairTest {
    const { model } = this;
    const count = (statement: string, stepCount: number, ...more: Binding[]) =>
      queryModel(model, { qxSql: statement, bindings: [...bindings, ...more], stepCount }).length;
    if (pairQxSql && count(qxSql, MOST_LISTED_PAIRS + 1) > MOST_LISTED_PAIRS) {
      const id = (name: string, element: number) => ({ name, value: model.ids[element], isInt64: true });
      // A faulty statement must fail now, and not in the middle of the detection.
      count(pairQxSql, 0);
      return (a, b) => count(pairQxSql, 1, id('first', a), id('second', b)) > 0;
    }
    const rows = this.#select(qxSql, bindings);
    const pairs = new Set(rows.map(([element, other]) => `${element} ${model.indexOf(String(other))}`));
    return (a, b) => pairs.has(`${a} ${b}`);
  }

  #selectWithParts(qxSql: string, bindings?: Binding[]): Set<number> {
    const elements = this.#select(qxSql, bindings).map(([element]) => element);
    return this.#assemblies.withParts(elements.filter((element) => element >= 0));
  }

  /** Returns the element and the second column of each row. */
  #select(qxSql: string, bindings?: Binding[]) {
    const rows = queryModel(this.model, { qxSql, bindings, stepCount: MOST_ROWS + 1 });
    if (rows.length > MOST_ROWS) throw new Error(sprintf(clashTexts.selectsTooManyRows, formatCount(MOST_ROWS)));
    return rows.map(([id, second]) => [this.model.indexOf(String(id)), second] as const);
  }
}
