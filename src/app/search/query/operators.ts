/*
 * Pairs each search operator's language-independent token with a label for display, and picks the
 * comparisons that suit a property. Decisions such as `takesValue` look at `LogicalValue` alone,
 * so a label kept from another language does no harm. `comparisonsFor` chooses a list of tokens by
 * standard values or by primitive type, and `createOperator` turns each into a new operator
 * object.
 */
import { SearchUi } from '../strings';
import { QxPrimitiveType } from './QxPrimitiveType';
import type { StandardValue } from './records';

export type Comparison = '<' | '<=' | '=' | '>=' | '>' | '!=' | 'Like' | 'Contains' | 'IS NULL' | 'IS NOT NULL';
type Join = 'And' | 'Or';

/** A comparison or a join. It keeps the label of the language in which it was made. */
export interface Operator {
  DisplayLabel: string;
  LogicalValue: Comparison | Join;
}

const EQUALITY: Comparison[] = ['=', '!='];
const ORDER: Comparison[] = ['<', '<=', '=', '>=', '>'];
const PATTERNS: Comparison[] = ['Like', 'Contains'];
const NULL_TESTS: Comparison[] = ['IS NULL', 'IS NOT NULL'];
const FOR_CHOICES = [...EQUALITY, ...NULL_TESTS];
const FOR_NUMBERS: Comparison[] = [...ORDER, '!=', ...NULL_TESTS];
const FOR_ANY_TYPE: Comparison[] = [...ORDER, '!=', ...PATTERNS, ...NULL_TESTS];

/**
 * The order of a list is the order in which the operators are returned. A type without an entry
 * gives undefined here, which `comparisonsFor` passes on.
 */
const COMPARISONS_BY_TYPE: Partial<Record<QxPrimitiveType, Comparison[]>> = {
  [QxPrimitiveType.Integer]: FOR_NUMBERS,
  [QxPrimitiveType.Double]: FOR_NUMBERS,
  [QxPrimitiveType.Long]: FOR_NUMBERS,
  [QxPrimitiveType.DateTime]: [...ORDER, ...NULL_TESTS],
  [QxPrimitiveType.String]: [...EQUALITY, ...PATTERNS, ...NULL_TESTS],
  [QxPrimitiveType.Binary]: FOR_CHOICES,
  [QxPrimitiveType.Boolean]: FOR_CHOICES,
  [QxPrimitiveType.Point2D]: EQUALITY,
  [QxPrimitiveType.Point3D]: EQUALITY,
};

export function createOperator(token: Comparison | Join): Operator {
  // A token without an entry is its own label: '<=' stays '<=', while '!=' is shown as '<>'.
  const labels: Partial<Record<Comparison | Join, string>> = {
    '!=': '<>',
    Like: SearchUi.TEXT_Like,
    Contains: SearchUi.TEXT_Contains,
    'IS NULL': SearchUi.TEXT_IsNull,
    'IS NOT NULL': SearchUi.TEXT_IsNotNull,
    And: SearchUi.TEXT_And,
    Or: SearchUi.TEXT_Or,
  };
  return { DisplayLabel: labels[token] ?? token, LogicalValue: token };
}

export function takesValue({ LogicalValue }: Operator): boolean {
  return LogicalValue !== 'IS NULL' && LogicalValue !== 'IS NOT NULL';
}

/** Returns the comparisons that suit a property, or undefined for a type that has no list of its own. */
export function comparisonsFor(
  type?: QxPrimitiveType | null,
  standardValues?: StandardValue[] | null,
): Operator[] | undefined {
  // An unknown type takes precedence over standard values, and gets every comparison. With a known
  // type even an empty list of standard values leaves only equality and null tests.
  if (type == null) return FOR_ANY_TYPE.map(createOperator);
  return (standardValues ? FOR_CHOICES : COMPARISONS_BY_TYPE[type])?.map(createOperator);
}
