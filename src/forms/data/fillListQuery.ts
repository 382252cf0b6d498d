import { readDataNumber, textOf } from '../values';

/** In the order in which a clause is tested for them. */
const OPERATORS = ['<=', '>=', '<', '>', '!=', '='];

/**
 * Calls `replace` with the right-hand operand of each condition in a query's first brackets, and puts the result in
 * that operand's place. Text that has been put in is never examined again.
 */
export function fillListQuery(template: string, replace: (operand: string) => string): string {
  const start = template.indexOf('[') + 1;
  const end = template.indexOf(']');
  if (start === 0 || end < start) return template;
  const conditions = template.slice(start, end).replace(/[^&|]+/g, (clause) => {
    const operator = OPERATORS.find((candidate) => clause.includes(candidate));
    if (!operator) return clause;
    const [left, operand, ...rest] = clause.split(operator);
    return [left, replace(operand), ...rest].join(operator);
  });
  return template.slice(0, start) + conditions + template.slice(end);
}

/** Writes a value so that it cannot change the structure of a query. The number 0 counts as an empty text. */
export function toQueryLiteral(value: unknown): string {
  const number = readDataNumber(value);
  if (number === 0) return "''";
  return number !== undefined ? String(number) : `'${textOf(value).replaceAll("'", "''")}'`;
}
