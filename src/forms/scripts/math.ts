const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);

/** The functions of the "Math" action. */
export const MATH_FUNCTIONS = {
  Sum: sum,
  Average: (values: number[]) => (values.length > 0 ? sum(values) / values.length : 0),
  Product: (values: number[]) => values.reduce((product, value) => product * value, 1),
  Max: (values: number[]) => (values.length > 0 ? Math.max(...values) : 0),
  Min: (values: number[]) => (values.length > 0 ? Math.min(...values) : 0),
};

export type MathFunction = keyof typeof MATH_FUNCTIONS;

/** The digits of a result that are right, even if it was added up from many decimals. */
const EXACT_DIGITS = 14;
/** Rounding shortens a number with noise by more than this, and another one by no more. */
const MOST_ROUNDED_DIGITS = 3;

/** Returns 15.4 for 15.399999999999999, which is what 12.1 + 3.3 gives. Every other number stays as it is. */
export function withoutDecimalNoise(result: number): number {
  const rounded = Number(result.toPrecision(EXACT_DIGITS));
  return String(result).length - String(rounded).length > MOST_ROUNDED_DIGITS ? rounded : result;
}

/** Splits an expression such as "Sum(a,b)" into its function and its element ids. Blanks belong to the ids. */
export function parseMathExpression(expression: string): { name: MathFunction | undefined; ids: string[] } {
  const open = expression.indexOf('(');
  const name = open < 0 ? expression : expression.slice(0, open);
  const ids = open < 0 ? [] : expression.slice(open + 1, -1).split(',');
  return { name: Object.hasOwn(MATH_FUNCTIONS, name) ? (name as MathFunction) : undefined, ids };
}
