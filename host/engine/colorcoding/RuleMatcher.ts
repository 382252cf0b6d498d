import type { DataVizRuleCriterion } from '../../../src/app/colorcoding/data/DataVizData';
import type { OpenModel } from '../model/OpenModel';
import type { Property } from '../model/types';
import { ELEMENT_LABEL } from '../search/searchCriteria';
import { PropertyValues } from './PropertyValues';
import { type Comparison, parseCondition } from './parseCondition';

/** Finds the elements that criteria select. It keeps the values that it has read, for as long as it exists. */
export class RuleMatcher {
  readonly #properties: Map<string, Property>;
  readonly #values = new Map<string, PropertyValues>();

  constructor(readonly model: OpenModel) {
    this.#properties = new Map([ELEMENT_LABEL, ...model.properties()].map((property) => [property.name, property]));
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
    const values = this.#valuesOf(name);
    const ofValues = tests.flatMap((test) => ('value' in test && !asksForNoValue(test) ? [test] : []));
    if (ofValues.length === tests.length) return values?.find(classId, ofValues) ?? [];
    if (ofValues.length > 0) return [];
    const withValue = new Set(values?.find(classId, []));
    return this.model.elementClasses.flatMap((id, element) =>
      id === classId && !withValue.has(element) ? element : [],
    );
  }

  #valuesOf(name: string): PropertyValues | undefined {
    const property = this.#properties.get(name);
    if (property && !this.#values.has(name)) this.#values.set(name, new PropertyValues(this.model, property));
    return this.#values.get(name);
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
