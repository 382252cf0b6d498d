/*
 * Answers the requests of the rule screens. Definition scripts, classes and relationships are only
 * read, while stored rules are inserted, updated and deleted within `clashes.use`. Before a rule
 * is written, the job it belongs to is checked, and changed parameters are stored together with
 * their origin in the open model.
 */
import type { RuleChanges } from '../../../../src/clashdetection/rules/messages';
import { definitionFiles } from '../../../assets/clashRules/definitionFiles';
import type { OpenModel } from '../../model/OpenModel';
import type { Clashes } from '../Clashes';
import type { ClashHost } from '../ClashHost';
import type { ClashStore } from '../store/ClashStore';
import type { Fields } from '../store/schema';
import { ruleOriginOf } from '../versions/propertyOrigin';
import { describeRelatedItems } from './relatedItems';
import { possibleRelationships } from './relationships';

/** Serves the rule screens: the definition files, the model's classes and relationships, and the stored rules. */
export function serveRules({ bridge, engine, files }: ClashHost, clashes: Clashes): void {
  // Only registers the scripts. Each one is run when its path is asked for.
  for (const [path, source] of definitionFiles) files.set(path, () => files.runSource(source));
  bridge.onWork('ClashDetection.Message.GetRuleDefinitionFiles', () => ({
    ruleDefinitionFiles: [...definitionFiles.keys()],
  }));
  // The model is looked up at each request, so a model opened later is used without registering
  // again.
  bridge.onWork('ClashDetection.Message.QueryRelatedItemsDisplay', () => describeRelatedItems(engine.requireModel()));
  bridge.onWork('ClashDetection.Message.GetPossibleRelationshipPaths', ({ schemaName, className }) => ({
    Relationships: possibleRelationships(engine.requireModel(), schemaName, className),
  }));

  // Throws before anything is written if the check of the job fails. A rule without a job skips
  // that check.
  const requireOwnRule = (store: ClashStore, ruleId: number | string) => {
    const { JobId, QxInstanceId } = store.require('Rule', ruleId);
    if (JobId != null) clashes.requireOwnJob(store, JobId);
    return QxInstanceId;
  };
  bridge.onWork('ClashDetection.Message.InsertClashRule', ({ rule, jobId }) =>
    clashes.use(async ({ store, model }) => {
      const JobId = clashes.requireOwnJob(store, jobId);
      // The definition is set here alone. `fieldsOf` doesn't return it, so an update cannot turn a
      // rule into another kind.
      const fields = { ...fieldsOf(rule, model), definition: rule.definition, priority: 0, JobId };
      return { ruleId: await store.add('Rule', fields) };
    }),
  );
  bridge.onWork('ClashDetection.Message.UpdateClashRule', ({ ruleId, rule }) =>
    clashes.use(({ store, model }) => store.update('Rule', requireOwnRule(store, ruleId), fieldsOf(rule, model))),
  );
  bridge.onWork('ClashDetection.Message.DeleteClashRule', ({ ruleId }) =>
    clashes.use(({ store }) => store.delete('Rule', requireOwnRule(store, ruleId))),
  );
}

/** What the request leaves out stays undefined, and so is not written. Its parameters were chosen in this model. */
function fieldsOf({ summary, isActive, parameters }: RuleChanges, model: OpenModel): Fields<'Rule'> {
  // Without new parameters the origin is left alone too, so the two stay in step. Switching a rule
  // off, for instance, touches neither.
  if (!parameters) return { summary, isActive };
  const text = JSON.stringify(parameters);
  return { summary, isActive, parameters: text, Origin: ruleOriginOf(model, text) };
}
