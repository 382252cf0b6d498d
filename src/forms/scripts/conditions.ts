import { compareTexts } from '../../pyxclientfx/core/compareTexts';
import { LOGE } from '../../pyxclientfx/core/log';
import type { ScriptCondition } from '../definitions';
import { isQxName, memberOf, readDataNumber, readNumber, textOf } from '../values';

type Comparison = (left: unknown, right: unknown) => boolean;

const OPERATORS = new Map<string | undefined, Comparison>([
  ['=', checkEqual],
  ['!=', (left, right) => !checkEqual(left, right)],
  ['<>', (left, right) => !checkEqual(left, right)],
  ['<', (left, right) => compare(left, right) < 0],
  ['>', (left, right) => compare(left, right) > 0],
  ['<=', (left, right) => compare(left, right) <= 0],
  ['>=', (left, right) => compare(left, right) >= 0],
  ['Contains', (left, right) => textOf(left).includes(textOf(right))],
  ['NotContains', (left, right) => !textOf(left).includes(textOf(right))],
  ['Is Empty', (left) => textOf(left) === ''],
  ['Is Not Empty', (left) => textOf(left) !== ''],
]);

/** Two values are equal if both are missing, or if they have the same text. */
export function checkEqual(leftHand: unknown, rightHand: unknown): boolean {
  if (leftHand == null || rightHand == null) return leftHand == null && rightHand == null;
  return textOf(leftHand) === textOf(rightHand);
}

/** Compares as numbers if both values read as numbers, and otherwise as texts, by character code. */
function compare(left: unknown, right: unknown): number {
  const [leftNumber, rightNumber] = [readDataNumber(left), readDataNumber(right)];
  if (leftNumber !== undefined && rightNumber !== undefined) return leftNumber - rightNumber;
  return compareTexts(textOf(left), textOf(right));
}

/** Tests one field of the data against the condition's value. */
export function testCondition({ Operator, Value }: ScriptCondition, data: unknown, fieldName: string): boolean {
  const comparison = OPERATORS.get(Operator);
  if (!comparison) {
    LOGE(`Condition operator: '${Operator}' not found`);
    return false;
  }
  const left = memberOf(data, fieldName);
  return comparison(left, unquote(isQxName(Value, data) ? memberOf(data, Value) : Value, left));
}

function unquote(right: unknown, left: unknown): unknown {
  if (typeof right !== 'string' || !right.startsWith("'") || !right.endsWith("'")) return right;
  const text = right.replaceAll("'", '');
  return readDataNumber(left) === undefined ? text : (readNumber(text) ?? text);
}

/** Joins conditions in one pass from left to right. "and" has no precedence over "or". */
export function conditionsHold(conditions: ScriptCondition[], test: (condition: ScriptCondition) => boolean): boolean {
  let result = true;
  let hasAnyPassed = false;
  for (const [index, condition] of conditions.entries()) {
    const joiner = condition.Conditional ?? 'and';
    if (test(condition)) {
      if (joiner === 'or') return true;
      hasAnyPassed = true;
    } else if (joiner === 'and' && index > 0) return false;
    else if (!hasAnyPassed) result = false;
  }
  return result;
}
