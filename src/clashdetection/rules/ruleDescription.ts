import { entryOf, GENERIC_TYPE, type ParameterLink, type Rule, type RuleDefinition } from './ruleRecords';

const PLACEHOLDER = /\{(\w*)\}/g;
const LINK_TARGET = 'pyxclientfx://sendjson?data=';
const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

/** Returns an anchor whose press hands the data to the rich text box's owner. The label is markup. */
export function createParameterLink(data: ParameterLink | null | undefined, label: string): string {
  const encoded = encodeURIComponent(JSON.stringify(data ?? null)).replaceAll("'", '%27');
  return `<a href="${LINK_TARGET}${encoded}">${label}</a>`;
}

/** Returns the definition's description with each placeholder replaced by the rule's value for it. */
export function describeRule(rule: Pick<Rule, 'parameters'>, definition: RuleDefinition): string {
  return definition.description.replace(PLACEHOLDER, (_, parameterName: string) => {
    const parameterValue = parameterName ? entryOf(rule.parameters, parameterName) : undefined;
    if (parameterValue == null) return createParameterLink(null, '');
    const type = entryOf(definition.parameterDefinitions, parameterName);
    // Statements, patterns and the model's labels must not become markup.
    const label = type ? escapeMarkup(type.toDisplayString(parameterValue)) : '';
    if (type && definition.context?.type !== GENERIC_TYPE) return label;
    return createParameterLink({ parameterName, parameterValue }, label);
  });
}

function escapeMarkup(text: string): string {
  return text.replace(/[&<>"]/g, (character) => ENTITIES[character]);
}
