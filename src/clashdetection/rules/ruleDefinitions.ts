import { LOGE } from '../../pyxclientfx/core/log';
import { Promise } from '../../pyxclientfx/core/Promise';
import { uiContext } from '../../yarrowui/core/uiContext';
import { Utilities } from '../core/Utilities';
import { entryOf, type RuleDefinition, type RuleDefinitionMap } from './ruleRecords';

/** The definition files are plain scripts, which add to this global. It does not exist until they are loaded. */
const scope: { RuleDefinitions?: RuleDefinitionMap; [name: string]: unknown } = globalThis;

let loading: Promise<RuleDefinitionMap> | null = null;

/** Forgets the definitions of an earlier run. */
export function resetRuleDefinitions(): void {
  delete scope.RuleDefinitions;
  loading = null;
}

/** Runs the host's definition files once. A call during the load joins it, and a call after a failure tries again. */
export function readRuleDefinitions(): Promise<RuleDefinitionMap> {
  if (scope.RuleDefinitions) return Promise.Resolve(scope.RuleDefinitions);
  loading ??= Utilities.RequestApplicationQuery('ClashDetection.Message.GetRuleDefinitionFiles', {}).Then(
    (reply) => runFiles(reply?.ruleDefinitionFiles ?? []),
    (reason) => {
      loading = null;
      return Promise.Reject(reason);
    },
  );
  return loading;
}

export function findRuleDefinition(name: string): RuleDefinition | undefined {
  return entryOf(scope.RuleDefinitions, name) ?? undefined;
}

function runFiles(paths: string[]): RuleDefinitionMap {
  scope.RuleDefinitions = {};
  for (const path of paths) {
    try {
      uiContext().ExecuteJavaScript(path);
    } catch (error) {
      // The map is filled only once, so stopping here would lose the files that follow for good.
      LOGE(`The rule definition file ${path} failed: ${error}`);
    }
  }
  return scope.RuleDefinitions;
}
