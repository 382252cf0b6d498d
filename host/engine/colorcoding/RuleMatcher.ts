import type { DataVizRuleCriterion } from '../../../src/app/colorcoding/data/DataVizData';
import type { OpenModel } from '../model/OpenModel';
import type { Property } from '../model/types';
import { ELEMENT_LABEL } from '../search/searchCriteria';
import { readStoredTime, type TimeKind } from '../search/storedTimes';
import { PropertyValues } from './PropertyValues';
import { type Comparison, parseCondition } from './parseCondition';

type ValueTest = Extract<Comparison, { value: string }>;

/** Finds the elements that criteria select. It keeps the values that it has read, for as long as it exists. */
export class RuleMatcher {
  readonly #properties: Map<string, Property>;
  readonly #values = new Map<string, PropertyValues>();
  readonly #namedTexts: ReadonlySet<string> | undefined;

  /**
   * @param all the criteria of a whole visualization. With them, case is ignored as in searches, but a spelling that one
   *   of them names is left to that one.
   */
  constructor(
    readonly model: OpenModel,
    all?: readonly DataVizRuleCriterion[],
  ) {
    this.#properties = new Map([ELEMENT_LABEL, ...model.properties()].map((property) => [property.name, property]));
    const comparisons = all?.flatMap(({ QueryCriteria }) => parseCondition(QueryCriteria));
    this.#namedTexts = comparisons && new Set(comparisons.flatMap((test) => ('value' in test ? test.value : [])));
  }

  /** Returns each element once. A class or a property that the model lacks selects nothing. */
  elementsOf(criteria: readonly DataVizRuleCriterion[]): number[] {
    return [...new Set(criteria.flatMap((criterion) => this.#select(criterion)))];
  }

  #select({ Schema, Class, QueryCriteria }: DataVizRuleCriterion): number[] {
    const comparisons = parseCondition(QueryCriteria);
    const testsOf = (name: string) => comparisons.filter(({ property }) => property === name);
    const names = new Set(comparisons.map(({ property }) => property));
    return this.model
      .classIdsOf(Schema, Class)
      .flatMap((classId) => [...names].map((name) => this.#passing(classId, name, testsOf(name))).reduce(intersect));
  }

  #passing(classId: number, name: string, tests: Comparison[]): number[] {
    const ofValues = tests.flatMap((test) => ('value' in test && !asksForNoValue(test) ? [test] : []));
    const hasZone = ofValues.some(({ value }) => readStoredTime(value)?.hasZone);
    const values = this.#valuesOf(name, hasZone ? 'moment' : 'clock');
    if (ofValues.length === tests.length) {
      return values ? this.#withSpellings(values, ofValues).flatMap((each) => values.find(classId, each)) : [];
    }
    if (ofValues.length > 0) return [];
    const withValue = new Set(values?.find(classId, []));
    return this.model.elementClasses.flatMap((id, element) =>
      id === classId && !withValue.has(element) ? element : [],
    );
  }

  /** Returns the tests once for each spelling of the text that the first one asks for. */
  #withSpellings(values: PropertyValues, tests: ValueTest[]): ValueTest[][] {
    const [first, ...others] = tests;
    if (!this.#namedTexts || values.property.type !== 'string' || first.operator !== '=') return [tests];
    const isMeant = (spelling: string) => spelling === first.value || !this.#namedTexts?.has(spelling);
    const spellings = values.spellingsOf(first.value).filter(isMeant);
    return spellings.map((value) => [{ ...first, value }, ...others]);
  }

  #valuesOf(name: string, timeKind: TimeKind): PropertyValues | undefined {
    const property = this.#properties.get(name);
    const key = `${name} ${timeKind}`;
    if (property && !this.#values.has(key)) this.#values.set(key, new PropertyValues(this.model, property, timeKind));
    return this.#values.get(key);
  }
}

/** As in searches, the empty text stands for no value. */
function asksForNoValue(test: Comparison): boolean {
  return test.operator === 'IS NULL' || (test.operator === '=' && test.value === '');
}

function intersect(first: number[], second: number[]): number[] {
  const inSecond = new Set(second);
  return first.filter((element) => inSecond.has(element));
}
