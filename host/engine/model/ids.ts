import type { Id } from './types';

/** The first digit of an id. */
export const IdKind = { element: 1, model: 2, category: 3, subCategory: 4, group: 5 } as const;
export type IdKind = (typeof IdKind)[keyof typeof IdKind];

/** With this many digits after the first, every id is larger than a script number can hold exactly. */
const SERIAL_DIGITS = 17;

/** The id of the element, model or category with this index. The ids of one kind follow each other without gaps. */
export function idAt(kind: IdKind, index: number): Id {
  return kind + String(index + 1).padStart(SERIAL_DIGITS, '0');
}

/** The inverse of `idAt`. Text that is no id gives any number, or NaN. */
export function indexIn(id: Id): number {
  return Number(String(id).slice(1)) - 1;
}

const GUID_BYTES = 16;

/** `crypto.randomUUID` is missing in a page that another machine serves without TLS. */
export function createGuid(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(GUID_BYTES));
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
}
