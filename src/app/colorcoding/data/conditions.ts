// The conditions of criteria, in the host's query dialect. A value can never end its literal and add to the condition.

const PLAIN_DECIMAL = /^-?\d+(\.\d+)?$/;
const EXPONENT_FORM = /^(-?)(\d)\.?(\d*)e([+-]\d+)$/;

export function equalsText(property: string, value: unknown): string {
  return `${property} = ${textLiteral(value)}`;
}

export function equalsNumber(property: string, value: unknown): string {
  return `${property} = ${numberLiteral(value)}`;
}

/** Like a range of times, it includes its minimum but not its upper limit. */
export function inNumberRange(property: string, minimum: unknown, upperLimit: unknown): string {
  return `${property} >= ${numberLiteral(minimum)} AND ${property} < ${numberLiteral(upperLimit)}`;
}

export function inTimeRange(property: string, minimum: unknown, upperLimit: unknown): string {
  return `${property} >= TIMESTAMP ${textLiteral(minimum)} AND ${property} < TIMESTAMP ${textLiteral(upperLimit)}`;
}

export function withinTolerance(property: string, value: unknown, tolerance: number): string {
  const shifted = (by: number) => numberLiteral(Number.isFinite(Number(value)) ? Number(value) + by : value);
  return `${property} >= ${shifted(-tolerance)} And ${property} <= ${shifted(Number(tolerance))}`;
}

export function hasNoValue(property: string): string {
  return `${property} IS NULL`;
}

function textLiteral(value: unknown): string {
  return `'${String(value ?? '').replaceAll("'", "''")}'`;
}

/** A 64-bit number that came as text keeps all of its digits. A value that is not a number becomes a text. */
function numberLiteral(value: unknown): string {
  const text = withoutExponent(String(typeof value === 'boolean' ? Number(value) : value));
  return PLAIN_DECIMAL.test(text) ? text : textLiteral(value);
}

/** Turns "1e-7" into "0.0000001". Numbers print with an exponent only when it lies beyond all of their digits. */
function withoutExponent(text: string): string {
  const [, sign, first, rest, exponent] = EXPONENT_FORM.exec(text) ?? [];
  if (!exponent || String(Number(text)) !== text) return text;
  const shift = Number(exponent);
  return sign + (shift < 0 ? `0.${'0'.repeat(-shift - 1)}${first}${rest}` : first + rest.padEnd(shift, '0'));
}
