/** The functions of the "Math" action. */
export const MATH_FUNCTIONS = {
  Sum: sum,
  Average: (values: number[]) => (values.length > 0 ? withoutDecimalNoise(sum(values) / values.length) : 0),
  Product: (values: number[]) => withoutDecimalNoise(values.reduce((product, value) => product * value, 1)),
  Max: (values: number[]) => (values.length > 0 ? Math.max(...values) : 0),
  Min: (values: number[]) => (values.length > 0 ? Math.min(...values) : 0),
};

export type MathFunction = keyof typeof MATH_FUNCTIONS;

/** A number keeps this many digits of any decimal. What follows them comes from the calculation. */
const EXACT_DIGITS = 15;
/** The limit of `toFixed`. */
const MOST_DECIMALS = 100;
const DECIMALS = /(?:\.(\d+))?(?:e(.+))?$/;

/** A sum has no more decimals than its amounts: 1250.75 - 1250.7 is 0.05, and not 0.04999999999995453. */
function sum(values: number[]): number {
  const total = values.reduce((sumSoFar, value) => sumSoFar + value, 0);
  return Number(total.toFixed(Math.min(MOST_DECIMALS, Math.max(0, ...values.map(countDecimals)))));
}

function countDecimals(value: number): number {
  const [, decimals = '', exponent = 0] = DECIMALS.exec(String(value)) ?? [];
  return decimals.length - Number(exponent);
}

/** Returns 0.3 for 0.30000000000000004, which is what 0.1 * 3 gives. Whole numbers stay as they are. */
function withoutDecimalNoise(result: number): number {
  return Number.isInteger(result) ? result : Number(result.toPrecision(EXACT_DIGITS));
}

/** Splits an expression such as "Sum(a,b)" into its function and its element ids. Blanks belong to the ids. */
export function parseMathExpression(expression: string): { name: MathFunction | undefined; ids: string[] } {
  const open = expression.indexOf('(');
  const name = open < 0 ? expression : expression.slice(0, open);
  const ids = open < 0 ? [] : expression.slice(open + 1, -1).split(',');
  return { name: Object.hasOwn(MATH_FUNCTIONS, name) ? (name as MathFunction) : undefined, ids };
}
