/*
 * Turns the text of a theme expression into a value with a small parser, so that no script is run.
 * One position moves through the text: an operand is tried as a number, then as quoted text, then
 * as a dotted name, which leads to a colour, a constant or a table lookup. Failures end in one
 * function that throws with the whole expression in its message.
 */
import { packColor } from '../../core/colors';
import { ui } from '../../core/publishing/namespaces';
import { shared } from '../../core/shared';

type Operand = string | number | boolean | object | null;

/**
 * The lookahead refuses a number that runs on into letters or a dot, so `12px` and `1.2.3` fail
 * instead of being read in part.
 */
const NUMBER = /(0x[\da-f]+|-?\d+(?:\.\d+)?)(?![\w.])/iy;
const TEXT = /"([^"]*)"|'([^']*)'/y;
const PATH = /[A-Za-z_$][\w$]*(?:\.[\w$]+)*/y;
const CONSTANTS = new Map<string, Operand>([
  ['true', true],
  ['false', false],
  ['null', null],
]);
const PACK_COLOR = /^(?:pyxclientfx\.)?getPackedColorInt$/;

/**
 * Evaluates an expression from a theme file: a literal, an entry of the framework's tables
 * ("ui.PlatformColors.Primary.Base"), a packed colour ("getPackedColorInt(0, 139, 225)"), or several of these joined by
 * `|`. Theme files are data, so they can only read tables. Throws for anything else.
 */
export function evaluateExpression(expression: string): Operand {
  let position = 0;

  const fail = (reason: string): never => {
    throw new Error(`Theme expression "${expression}": ${reason}`);
  };
  const match = (pattern: RegExp): RegExpExecArray | null => {
    while (expression[position] === ' ') position++;
    // The sticky patterns are shared by all calls and match only at `lastIndex`, which a failed
    // attempt resets to 0, so it is set anew each time.
    pattern.lastIndex = position;
    const found = pattern.exec(expression);
    if (found) position = pattern.lastIndex;
    return found;
  };
  const skip = (sign: string): boolean => {
    while (expression[position] === ' ') position++;
    if (expression[position] !== sign) return false;
    position++;
    return true;
  };

  const operand = (): Operand => {
    const number = match(NUMBER);
    if (number) return Number(number[1]);
    const text = match(TEXT);
    if (text) return text[1] ?? text[2];
    const path = match(PATH)?.[0] ?? fail(`a value is missing at ${position}`);
    if (PACK_COLOR.test(path)) return packedColor();
    const constant = CONSTANTS.get(path);
    return constant === undefined ? tableEntry(path, fail) : constant;
  };
  const packedColor = (): number => {
    const components: number[] = [];
    if (!skip('(')) fail('a colour needs its components');
    do components.push(Number(operand()));
    while (skip(','));
    if (!skip(')')) fail('")" is missing');
    const [red, green, blue, alpha] = components;
    return packColor(red, green, blue, alpha);
  };

  let value = operand();
  // `>>> 0` keeps the result unsigned: `0x80000000 | 1` gives 2147483649, not -2147483647. A value
  // without `|` skips this, so -1.5 stays as it is.
  while (skip('|')) value = (Number(value) | Number(operand())) >>> 0;
  // For `1 + 1`, the search for `|` stops at 2, before the end at 5, so the sum is refused.
  if (position < expression.trimEnd().length) fail(`unexpected text at ${position}`);
  return value;
}

/** Resolves a dotted path through plain objects only; classes, functions and class instances are not accessible. */
function tableEntry(path: string, fail: (reason: string) => never): Operand {
  const [root, ...names] = path.split('.');
  let value: unknown = root === 'ui' ? ui : root === 'pyxclientfx' ? shared : fail(`"${root}" is unknown`);
  for (const name of names) {
    // Only own members count, so `constructor` is not found through a prototype. An array can be
    // the final value, but its elements cannot be reached by name.
    if (!isTable(value) || !Object.hasOwn(value, name)) return fail(`there is no "${path}"`);
    value = value[name];
  }
  if (typeof value === 'function' || value === undefined) return fail(`"${path}" is not a value`);
  return value as Operand;
}

function isTable(value: unknown): value is Record<string, unknown> {
  if (typeof value !== 'object' || value === null) return false;
  const prototype = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}
