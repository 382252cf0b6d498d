import { findRuleDefinition } from '../ruleDefinitions';
import { describeRule } from '../ruleDescription';
import { entryOf, GENERIC_TYPE, type Rule, type RuleDefinitionMap, type RuleTemplate } from '../ruleRecords';

const DEFAULT_ORDER = 1500;

/** Makes an unsaved rule with default values from each definition that users may choose, in display order. */
export function createTemplates(definitions: RuleDefinitionMap, category: string): RuleTemplate[] {
  const templates = Object.entries(definitions).flatMap(([name, definition]) => {
    const isOffered = definition?.category === category && definition.context?.type === GENERIC_TYPE;
    if (!isOffered || definition.isHidden) return [];
    const { summary, order, parameterDefinitions } = definition;
    const defaults = Object.entries(parameterDefinitions ?? {}).map(([key, type]) => [key, type.DefaultValues]);
    const parameters = Object.fromEntries(defaults);
    const description = describeRule({ parameters }, definition);
    return { summary, isActive: true, definition: name, order, parameters, description };
  });
  return templates.sort((a, b) => (a.order || DEFAULT_ORDER) - (b.order || DEFAULT_ORDER));
}

/** Whether the rule has a valid value for every parameter of its definition. */
export function hasValidParameters(rule: Pick<Rule, 'definition' | 'parameters'>): boolean {
  const definition = findRuleDefinition(rule.definition);
  const types = Object.entries(definition?.parameterDefinitions ?? {});
  return definition !== undefined && types.every(([name, type]) => type.validate(entryOf(rule.parameters, name)));
}
