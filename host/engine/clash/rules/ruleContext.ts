/*
 * Builds the scope in which rule scripts run and connects it to a model. `createRuleContext`
 * provides the engine functions, runs the two runtime scripts and then the definition files, and
 * returns the globals through which `RuleRun` calls the rules. Queries and their results cross
 * this border as JSON text.
 */
import { sprintf } from 'sprintf-js';
import ruleManager from '../../../../src/clashdetection/runtime/ruleManager.js?raw';
import ruleTools from '../../../../src/clashdetection/runtime/ruleTools.js?raw';
import type { OpenModel } from '../../model/OpenModel';
import { queryModel } from '../qxsql/queryModel';
import { clashTexts } from '../strings';
import { AXIS_PROPERTY, areOnLine, axisOf } from './pointArrays';
import { propertyNamesOf } from './relatedItems';
import { joinPath } from './relationships';
import { describeThrown, ScriptContext } from './ScriptContext';

export type RuleLog = (level: 'trace' | 'info' | 'error', message: string) => void;

/** What the engine uses of the scripts' globals. */
export interface RuleGlobals {
  RuleDefinitions: Record<string, { process(record: object, parameters: unknown): unknown }>;
  clashRuleManager: {
    SetupRulesToProcess(rulesJson: string): boolean;
    /**
     * The filters come back through the wrapper, as a JSON list in its text.
     */
    ProcessPreDetectionRules(wrapper: { filters: string }): boolean;
    ProcessPostDetectionRules(clashJson: string): string | undefined;
  };
}

/**
 * The SQL function stays with the model's database, while each detection makes a new context, so
 * it is defined once per model.
 */
const modelsWithFunctions = new WeakSet<OpenModel>();

/** Runs the rule runtime and the definition files in a new context, whose engine functions work on this model. */
export function createRuleContext(model: OpenModel, files: ReadonlyMap<string, string>, log: RuleLog): RuleGlobals {
  // Uses `context` before its declaration, which works because no call comes until it is assigned.
  // A failure is logged and returned as false, so the remaining files still run.
  const evaluateScript = (path: string): boolean => {
    const source = files.get(path);
    try {
      if (source === undefined) throw new Error(clashTexts.noSuchFile);
      context.run(source);
      return true;
    } catch (error) {
      log('error', sprintf(clashTexts.ruleScriptFailed, path, describeThrown(error)));
      return false;
    }
  };
  const context = new ScriptContext<RuleGlobals>({
    RuleDefinitions: {},
    evaluateScript,
    ...modelFunctions(model),
    generateQxSqlFromRelationshipPath: (path: string, reverse: unknown) => joinPath(path, Boolean(reverse)),
    isPointArrayWithinLineTolerance: areOnLine,
    abs: Math.abs,
    LOGI: (message: unknown) => log('info', String(message)),
    LOGE: (message: unknown) => log('error', String(message)),
    LOGT: (message: unknown) => log('trace', String(message)),
  });
  // The scripts share one scope, so a global set by one is there for those after it.
  context.run(ruleTools);
  context.run(ruleManager);
  for (const path of files.keys()) evaluateScript(path);
  return context.globals;
}

function modelFunctions(model: OpenModel) {
  if (!modelsWithFunctions.has(model)) {
    modelsWithFunctions.add(model);
    model.database.define('GetPointArray', (id, name) =>
      name === AXIS_PROPERTY.name ? JSON.stringify(axisOf(model, model.indexOf(String(id)))) : null,
    );
  }
  /** By class, because rules ask for each clash. */
  const propertyNames = new Map<string, Set<string>>();
  return {
    executeQxSql(qxSql: string, bindingsJson: string | undefined, stepCount: number, ignorePrepareErrors: boolean) {
      // Parsed outside the `try`, so malformed bindings throw even if `ignorePrepareErrors` is
      // set.
      const query = { qxSql, bindings: JSON.parse(bindingsJson ?? '[]'), stepCount };
      try {
        return JSON.stringify(queryModel(model, query));
      } catch (error) {
        if (!ignorePrepareErrors) throw error;
        return '';
      }
    },
    propertiesDoNotExistOnItem(schema: string, className: string, names: string[]) {
      const key = `${schema}.${className}`;
      const existing = propertyNames.get(key) ?? propertyNamesOf(model, schema, className);
      propertyNames.set(key, existing);
      // One missing name is enough for true: if only `UserLabel` exists, asking for `UserLabel`
      // and `Mark` gives true. An empty list gives false.
      return !names.every((name) => existing.has(name));
    },
  };
}
