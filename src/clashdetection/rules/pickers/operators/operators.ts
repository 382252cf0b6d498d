import { l10n } from '../../../core/l10n';
import type { PropertyOperator } from '../../values';

export interface OperatorEntry {
  DisplayLabel: string;
  /** What the rule stores. */
  LogicalValue: PropertyOperator;
}

const ALIASES = new Map([
  ['==', '='],
  ['<>', '!='],
]);
/** What a parameter may allow, in the order of the default list. */
const ALLOWABLE_OPERATORS = ['<', '<=', '=', '>=', '>', '!=', 'LIKE', 'CONTAINS'];
export const NULL_OPERATORS = ['IS NULL', 'IS NOT NULL'];

const OF_ORDERED_TYPES = ['=', '!=', '<', '<=', '>=', '>', ...NULL_OPERATORS];
const OF_UNORDERED_TYPES = ['=', '!=', ...NULL_OPERATORS];
const NAMES_BY_TYPE = new Map([
  ...['int', 'double', 'long', 'dateTime'].map((type) => [type, OF_ORDERED_TYPES] as const),
  ...['binary', 'boolean', 'point2d', 'point3d'].map((type) => [type, OF_UNORDERED_TYPES] as const),
  ['string', ['=', '!=', 'LIKE', ...NULL_OPERATORS]],
]);

/** The name is a stored operator, or "CONTAINS". */
export function operatorEntry(name: string): OperatorEntry {
  const labels: Record<string, string> = {
    '!=': '<>',
    LIKE: l10n.TEXT_Like,
    CONTAINS: l10n.TEXT_Contains,
    'IS NULL': l10n.TEXT_IsNull,
    'IS NOT NULL': l10n.TEXT_IsNotNull,
  };
  return {
    DisplayLabel: labels[name] ?? name,
    LogicalValue: name === 'CONTAINS' ? 'LIKE' : (name as PropertyOperator),
  };
}

/** Unknown names are skipped. If none is left, all operators are offered. */
export function allowedOperatorEntries(allowed?: string[] | null): OperatorEntry[] {
  const names = (allowed ?? []).map((name) => ALIASES.get(name) ?? name);
  const known = names.filter((name) => ALLOWABLE_OPERATORS.includes(name));
  return (known.length > 0 ? known : ALLOWABLE_OPERATORS).map(operatorEntry);
}

/** An unknown type has none. */
export function operatorsOfType(typeName = ''): OperatorEntry[] {
  return (NAMES_BY_TYPE.get(typeName) ?? []).map(operatorEntry);
}
