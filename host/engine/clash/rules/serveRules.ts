import type { RuleChanges } from '../../../../src/clashdetection/rules/messages';
import { definitionFiles } from '../../../assets/clashRules/definitionFiles';
import type { Clashes } from '../Clashes';
import type { ClashHost } from '../ClashHost';
import type { ClashStore } from '../store/ClashStore';
import type { Fields } from '../store/schema';
import { describeRelatedItems } from './relatedItems';
import { possibleRelationships } from './relationships';

/** Serves the rule screens: the definition files, the model's classes and relationships, and the stored rules. */
export function serveRules({ bridge, engine, files }: ClashHost, clashes: Clashes): void {
  for (const [path, source] of definitionFiles) files.set(path, () => files.runSource(source));
  bridge.onWork('ClashDetection.Message.GetRuleDefinitionFiles', () => ({
    ruleDefinitionFiles: [...definitionFiles.keys()],
  }));
  bridge.onWork('ClashDetection.Message.QueryRelatedItemsDisplay', () => describeRelatedItems(engine.requireModel()));
  bridge.onWork('ClashDetection.Message.GetPossibleRelationshipPaths', ({ schemaName, className }) => ({
    Relationships: possibleRelationships(engine.requireModel(), schemaName, className),
  }));

  const requireOwnRule = (store: ClashStore, ruleId: number | string) => {
    const { JobId, QxInstanceId } = store.require('Rule', ruleId);
    if (JobId != null) clashes.requireOwnJob(store, JobId);
    return QxInstanceId;
  };
  bridge.onWork('ClashDetection.Message.InsertClashRule', ({ rule, jobId }) =>
    clashes.use(async ({ store }) => {
      const JobId = clashes.requireOwnJob(store, jobId);
      return {
        ruleId: await store.add('Rule', { ...fieldsOf(rule), definition: rule.definition, priority: 0, JobId }),
      };
    }),
  );
  bridge.onWork('ClashDetection.Message.UpdateClashRule', ({ ruleId, rule }) =>
    clashes.use(({ store }) => store.update('Rule', requireOwnRule(store, ruleId), fieldsOf(rule))),
  );
  bridge.onWork('ClashDetection.Message.DeleteClashRule', ({ ruleId }) =>
    clashes.use(({ store }) => store.delete('Rule', requireOwnRule(store, ruleId))),
  );
}

/** What the request leaves out stays undefined, and so is not written. */
function fieldsOf({ summary, isActive, parameters }: RuleChanges): Fields<'Rule'> {
  return { summary, isActive, parameters: parameters && JSON.stringify(parameters) };
}
