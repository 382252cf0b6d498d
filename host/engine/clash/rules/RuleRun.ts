import { sprintf } from 'sprintf-js';
import { definitionFiles } from '../../../assets/clashRules/definitionFiles';
import type { OpenModel } from '../../model/OpenModel';
import { type Fields, ResultStatus } from '../store/schema';
import { clashTexts } from '../strings';
import { Exclusions, type Filter } from './Exclusions';
import { createRuleContext, type RuleGlobals, type RuleLog } from './ruleContext';
import { describeThrown } from './ScriptContext';

const STATUSES: ReadonlySet<unknown> = new Set(Object.values(ResultStatus));
/** A rule that gives this status leaves the clash as it is. */
const NOT_INITIALIZED = -1;

/** A stored rule, and what the runtime reads of it. */
interface RuleRecord {
  rule: Fields<'Rule'>;
  record: object;
}

/**
 * Applies the rules of a job during one detection, by running the rule runtime and the definitions in a context of their
 * own. A rule that fails is logged once and suppresses nothing. Elements are given by index.
 */
export class RuleRun {
  readonly #exclusions: Exclusions;
  readonly #manager: RuleGlobals['clashRuleManager'];
  readonly #classNames: Map<number, string>;
  readonly #reported = new Set<string>();
  #failureCount = 0;
  readonly #hasRules: boolean;

  /** Runs the rules that come before detection. Inactive rules are ignored. */
  constructor(
    readonly model: OpenModel,
    rules: readonly Fields<'Rule'>[],
    readonly log: RuleLog,
    files = definitionFiles,
    /** Is told which rule is about to choose what is left out of the detection. */
    onRule: (rule: Fields<'Rule'>) => void = () => {},
  ) {
    this.#exclusions = new Exclusions(model);
    this.#classNames = new Map(model.classes().map(({ id, schema, name }) => [id, `${schema}.${name}`]));
    const { RuleDefinitions, clashRuleManager } = createRuleContext(model, files, log);
    this.#manager = clashRuleManager;
    this.#reportFailures(RuleDefinitions);

    const records = rules
      .filter((rule) => rule.isActive)
      .sort((a, b) => (b.priority ?? 0) - (a.priority ?? 0))
      .flatMap((rule) => this.#recordOf(rule));
    this.#hasRules = records.length > 0;
    for (const record of records) {
      onRule(record.rule);
      this.#applyFilter(record);
    }
    this.#setUp(records);
  }

  /** Whether an element takes no part in the detection. */
  ignores(element: number): boolean {
    return this.#exclusions.has(element);
  }

  /** Whether two elements are not to be checked against each other. */
  ignoresPair(a: number, b: number): boolean {
    return this.#exclusions.hasPair(a, b);
  }

  /** Returns the result status that a rule gives to a detected clash, if any does. */
  statusOf(a: number, b: number): ResultStatus | undefined {
    if (!this.#hasRules) return undefined;
    const { ids, elementClasses } = this.model;
    const clash = {
      ElementId1: ids[a],
      ElementId2: ids[b],
      $QualifiedClassName1: this.#classNames.get(elementClasses[a]),
      $QualifiedClassName2: this.#classNames.get(elementClasses[b]),
    };
    try {
      const judged = this.#manager.ProcessPostDetectionRules(JSON.stringify(clash));
      const status = judged && JSON.parse(judged).ResultStatus;
      if (STATUSES.has(status)) return status;
      if (status != null && status !== NOT_INITIALIZED) this.#report(clashTexts.ruleGaveUnknownStatus);
    } catch (error) {
      this.#report(sprintf(clashTexts.ruleAnswerIsUnreadable, describeThrown(error)));
    }
    return undefined;
  }

  /** Parameters reach the scripts only as data, never as source. */
  #recordOf(rule: Fields<'Rule'>): RuleRecord[] {
    const { definition, parameters } = rule;
    try {
      return [{ rule, record: { definition, isActive: true, parameters: JSON.parse(parameters ?? '{}') } }];
    } catch {
      this.#report(sprintf(clashTexts.ruleParametersAreInvalid, definition));
      return [];
    }
  }

  /** Returns whether the definition of every rule is known. */
  #setUp(records: RuleRecord[]): boolean {
    return this.#manager.SetupRulesToProcess(JSON.stringify(records.map(({ record }) => record)));
  }

  /** Leaves out of the detection what the rule chooses. One that judges clashes chooses nothing. */
  #applyFilter(record: RuleRecord): void {
    const name = record.rule.summary || record.rule.definition;
    const wrapper = { filters: '[]' };
    const failureCount = this.#failureCount;
    if (!this.#setUp([record])) this.#report(sprintf(clashTexts.ruleHasNoDefinition, name));
    try {
      const isComplete = this.#manager.ProcessPreDetectionRules(wrapper);
      if (!isComplete && this.#failureCount === failureCount)
        this.#report(sprintf(clashTexts.ruleGaveNoStatement, name));
      for (const filter of JSON.parse(wrapper.filters) as Filter[]) this.#exclusions.add(filter);
    } catch (error) {
      this.#report(sprintf(clashTexts.ruleStatementFailed, name, describeThrown(error)));
    }
  }

  /** The runtime tells only that some rule failed, so each definition is watched from here. */
  #reportFailures(definitions: RuleGlobals['RuleDefinitions']): void {
    for (const [name, definition] of Object.entries(definitions)) {
      if (!definition) continue;
      const process = (record: object, parameters: unknown) => {
        try {
          return definition.process(record, parameters);
        } catch (error) {
          this.#report(sprintf(clashTexts.ruleFailed, name, describeThrown(error)));
          throw error;
        }
      };
      // The definition itself may be frozen.
      definitions[name] = Object.create(definition, { process: { value: process } });
    }
  }

  #report(message: string): void {
    this.#failureCount++;
    if (!this.#reported.has(message)) this.log('error', message);
    this.#reported.add(message);
  }
}
