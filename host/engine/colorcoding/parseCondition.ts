import { colorCodingTexts } from './strings';

export type Operator = '<' | '<=' | '=' | '>=' | '>';

/** One test of a property. The value is the text of a literal, whatever its type; without one, the test is "IS NULL". */
export type Comparison = { property: string } & ({ operator: Operator; value: string } | { operator: 'IS NULL' });

const NAME = String.raw`([\p{L}\p{N}_$]+)`;
const TEXT = String.raw`(?:TIMESTAMP\s*)?'((?:[^']|'')*)'`;
const BARE_VALUE = String.raw`([+-]?\d+(?:\.\d+)?(?:e[+-]?\d+)?|true|false)`;
const TEST = String.raw`(?:\s+IS\s+NULL|\s*(<=|>=|<|>|=)\s*(?:${TEXT}|${BARE_VALUE}))`;
const COMPARISON = new RegExp(String.raw`\s*${NAME}${TEST}(?:\s+AND\s+(?=\S)|\s*$)`, 'giuy');

/** Reads comparisons that are joined by AND. Throws on any other text, which therefore never reaches the database. */
export function parseCondition(condition: string): Comparison[] {
  const matches = [...condition.matchAll(COMPARISON)];
  const readLength = matches.reduce((sum, [text]) => sum + text.length, 0);
  if (matches.length === 0 || readLength < condition.length) throw new Error(colorCodingTexts.conditionIsUnreadable);
  return matches.map(([, property, operator, text, bare]) =>
    operator
      ? { property, operator: operator as Operator, value: text?.replaceAll("''", "'") ?? bare }
      : { property, operator: 'IS NULL' },
  );
}
