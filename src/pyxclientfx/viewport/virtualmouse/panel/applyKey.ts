import { VaAssert } from '../../../core/log';

export const BACKSPACE = 'backspace';

const isDigit = (character: string) => /^\d$/.test(character);
const isOperator = (character: string) => /^[-+*/]$/.test(character);

/**
 * Returns the keypad's text after a key. The text keeps a fixed form: parts are separated by " : ", and numbers and
 * operators by one blank. A key that does not fit changes nothing.
 */
export function applyKey(text: string, key: string): string {
  const parts = text.split(':').map((part) => part.trim());
  const last = parts.pop() ?? '';
  const removesColon = key === BACKSPACE && last === '' && parts.length > 0;
  if (!removesColon) parts.push(editPart(last, key).trim());
  return parts.join(' : ').trim();
}

function editPart(part: string, key: string): string {
  const end = part.slice(-1);
  const isAtStart = part === '' || part === '-';
  if (isDigit(key)) return isAtStart || !isOperator(end) ? part + key : `${part} ${key}`;
  if (key === '.') return isAtStart ? `${part}0.` : isDigit(end) ? `${part}.` : part;
  if (key === BACKSPACE) return part.slice(0, isOperator(end) ? -2 : -1);
  if (key === ':') return part === '' ? '0 :' : appendSymbol(part, key);
  if (isOperator(key)) return part !== '' ? appendSymbol(part, key) : key === '-' ? key : part;
  VaAssert(false, 'Unexpected input');
  return part;
}

/** The symbol replaces an operator or a decimal point at the end. */
function appendSymbol(part: string, symbol: string): string {
  if (isOperator(part.slice(-1))) return part.slice(0, -1) + symbol;
  return `${part.replace(/\.$/, '')} ${symbol}`;
}
