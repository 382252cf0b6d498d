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

/** A number keeps this many digits of any decimal. What follows them comes from the calculation. */
const EXACT_DIGITS = 15;

/** Returns 15.4 for 15.399999999999999, which is what 12.1 + 3.3 gives. Whole numbers stay as they are. */
export function withoutDecimalNoise(result: number): number {
  return Number.isInteger(result) ? result : Number(result.toPrecision(EXACT_DIGITS));
}

/** Splits an expression such as "Sum(a,b)" into its function and its element ids. Blanks belong to the ids. */
export function parseMathExpression(expression: string): { name: MathFunction | undefined; ids: string[] } {
  const open = expression.indexOf('(');
  const name = open < 0 ? expression : expression.slice(0, open);
  const ids = open < 0 ? [] : expression.slice(open + 1, -1).split(',');
  return { name: Object.hasOwn(MATH_FUNCTIONS, name) ? (name as MathFunction) : undefined, ids };
}
