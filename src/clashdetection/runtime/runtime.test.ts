/*
 * Runs the two runtime scripts as raw text in a `node:vm` context and tests the objects they leave
 * on its global. `startRuntime` makes a fresh context for each call, so no rules or definitions
 * carry over between tests. `withRules` builds on it and returns a manager that already holds one
 * active rule per given function.
 */
import { createContext, runInContext } from 'node:vm';
import { expect, test, vi } from 'vitest';
import ruleManager from './ruleManager.js?raw';
import ruleTools from './ruleTools.js?raw';

type Process = (record: Record<string, unknown>, parameters: unknown) => unknown;

/** Runs both scripts in a bare context, as a native engine does. */
function startRuntime(globals: object = {}) {
  // A bare context lacks the functions that the scripts expect from their engine. `PointsAreEqual`
  // needs `abs`, and `ProcessPreDetectionRules` needs `LOGT`.
  const context = createContext({ abs: Math.abs, LOGT: vi.fn(), ...globals });
  for (const script of [ruleTools, ruleManager]) runInContext(script, context);
  return context;
}

/** Sets up one active rule for each function. */
function withRules(postDetection: boolean, ...processes: Process[]) {
  // Spreading an array into an object gives the keys "0", "1" and so on, which the rules below
  // name as their definitions.
  const RuleDefinitions = { ...processes.map((process) => ({ context: { postDetection }, process })) };
  const { clashRuleManager } = startRuntime({ RuleDefinitions });
  const rules = processes.map((_, index) => ({ definition: String(index), isActive: true, parameters: { index } }));
  expect(clashRuleManager.SetupRulesToProcess(JSON.stringify(rules))).toBe(true);
  return clashRuleManager;
}

const fail = () => {
  throw new Error('broken');
};
const CLASH = {
  ElementId1: 'a',
  ElementId2: 'b',
  $QualifiedClassName1: 'S.A',
  $QualifiedClassName2: 'S.B',
  ResultStatus: 2,
};

test('an unknown definition is reported even for an inactive rule, and inactive rules do not run', () => {
  const process = vi.fn();
  const { clashRuleManager } = startRuntime({ RuleDefinitions: { known: { context: {}, process } } });
  // "constructor" exists on every plain object by inheritance, so it stays unknown only because
  // the lookup asks for own keys. The first rule has no `isActive`, which counts as inactive.
  const rules = [{ definition: 'known' }, { definition: 'constructor', isActive: false }];
  expect(clashRuleManager.SetupRulesToProcess(JSON.stringify(rules))).toBe(false);
  const wrapper = { filters: '' };
  // No active rule means 0 filters for 0 candidates, which counts as success.
  expect([clashRuleManager.ProcessPreDetectionRules(wrapper), wrapper.filters]).toEqual([true, '[]']);
  expect(process).not.toHaveBeenCalled();
  expect(startRuntime().clashRuleManager.SetupRulesToProcess('[]')).toBe(false);
});

// One function throws and the other leaves the filter without `qxSql`. Both give null, so 1 filter
// stands against 2 candidates and the result is false.
test.each([fail, () => {}])('a rule that gives no statement fails alone', (broken) => {
  const manager = withRules(false, broken, (filter, parameters) => Object.assign(filter, { qxSql: 'x', parameters }));
  const wrapper = { filters: '' };
  expect(manager.ProcessPreDetectionRules(wrapper)).toBe(false);
  expect(JSON.parse(wrapper.filters)).toEqual([{ qxSql: 'x', parameters: { index: 1 } }]);
});

/**
 * Returns the clash itself, which is truthy and so decides. Negated, it sets a status without
 * deciding.
 */
const accept: Process = (clash) => Object.assign(clash, { ResultStatus: 1 });

// Each rule sees the order 1-2 first and then 2-1, so 'S.B' comes first only in the second. Both
// records are shared by all rules of a call, which is how a status set by an earlier rule reaches
// the one that stops.
test.each<[string, Process[], number | undefined]>([
  ['no rule decides', [() => false], 2],
  ['a rule decides for the second order only', [(clash) => clash.QualifiedClassName1 === 'S.B' && accept(clash, 0)], 1],
  ['a rule stops the others without a status', [() => true, accept], 2],
  ['an earlier rule has set a status without stopping', [(clash) => !accept(clash, 0), () => true], 1],
  ['a rule throws before another decides', [fail, accept], undefined],
])('the status of a clash when %s', (_, processes, ResultStatus) => {
  const result = withRules(true, ...processes).ProcessPostDetectionRules(JSON.stringify(CLASH));
  // A failed call gives undefined on both sides. The expected status must not be 0, because `&&`
  // would then yield 0 instead of a clash.
  expect(result && JSON.parse(result)).toEqual(ResultStatus && { ...CLASH, ResultStatus });
});

// A root token needs 2 parts, and a leaf token 2 or 5, of which the last two count. In the third
// path the first token has 5 parts and the last has 3, so neither end has a class.
test.each([
  ['s:A', 's.A', 'A', 's.A', 'A'],
  ['s:A.r:Has:1:t:B', 's.A', 'A', 't.B', 'B'],
  ['r:Has:1:t:B.x:y:z', undefined, undefined, undefined, undefined],
])('the end classes of the path %s', (text, ...expected) => {
  const path = startRuntime().RuleHelper.CreateRelationshipPath(text);
  const names = [path.GetQualifiedRootClass(), path.GetRootClass(), path.GetQualifiedLeafClass(), path.GetLeafClass()];
  expect(names).toEqual(expected);
});

test('the helper decides the plain cases without the engine', () => {
  const { RuleHelper } = startRuntime({ executeQxSql: () => '' });
  const origin = { x: 0, y: 0, z: 0 };
  // Every axis differs by exactly the tolerance, which still counts as equal, although the
  // distance is about 0.87.
  expect(RuleHelper.PointsAreEqual(origin, { x: 0.5, y: -0.5, z: 0.5 }, 0.5)).toBe(true);
  expect(RuleHelper.PointsAreEqual(origin, { x: 0, y: 0, z: 0.6 }, 0.5)).toBe(false);
  // One line point is too few, so the engine's function is not called. The context does not define
  // it, and a call would throw.
  expect(RuleHelper.IsPointArrayWithinLineTolerance([origin], [origin], 1)).toBe(false);
  expect(RuleHelper.PropertiesDoNotExistOnItem('a.b.c', ['x'])).toBe(true);
  // The empty text must come back unparsed, since `JSON.parse('')` throws.
  expect(RuleHelper.ExecuteQxSql('SELECT 1', [], 1)).toBe('');
});
