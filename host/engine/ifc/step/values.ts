/** A single value of an entity. `name` is its type in capitals, such as "IFCLENGTHMEASURE", if that is known. */
export interface Item {
  kind: 'reference' | 'text' | 'enumeration' | 'integer' | 'real';
  name?: string;
  value: string | number;
}

/** A comment, a text, a word or number, or a punctuation mark. A text may lack its end, so that nothing backtracks. */
const TOKEN = /\/\*.*?\*\/|'(?:[^'\\]+|''|'(?!\s*(?:[,)]|\/\*))|\\S\\.|\\\\?)*'?|[^\s(),;'/]+|[(),]/gs;
const ESCAPE = /''|[\r\n]|\\\\|\\S\\(.)|\\P([A-I])\\|\\X\\([\da-fA-F]{2})|\\X([24])\\([\da-fA-F]*)(?:\\X0\\)?/g;
/** Only letters from here on can be parts of others. */
const PART_OF_LETTER = /[\u0300-\uffff]/;

/** The items of each argument. Nested lists are flattened, and an argument without a value has no items. */
export function parseArguments(text: string): Item[][] {
  const tokens = text.match(TOKEN) ?? [];
  const values: Item[][] = [[]];
  let depth = 0;
  let name: string | undefined;
  for (const token of tokens) {
    if (token === '(') depth++;
    else if (token === ')') depth--;
    else if (token === ',') {
      if (depth > 1) continue;
      values.push([]);
      name = undefined;
    } else if (token[0] >= 'A') name = token.toUpperCase();
    else if (!'$*/'.includes(token[0])) values[values.length - 1].push(parseItem(token, name));
  }
  return values;
}

/** The members of a bracketed list, each as it is written. */
export function splitList(text: string): string[] {
  const members = [''];
  let depth = 0;
  for (const token of text.match(TOKEN) ?? []) {
    if (token === ')') depth--;
    if (token === ',' && depth === 1) members.push('');
    else if (depth > 0 && token[0] !== '/') members[members.length - 1] += token;
    if (token === '(') depth++;
  }
  return members.length > 1 || members[0] ? members : [];
}

function parseItem(token: string, name?: string): Item {
  if (token[0] === '#') return { kind: 'reference', name, value: Number(token.slice(1)) };
  if (token[0] === "'") return { kind: 'text', name, value: joinLetters(unescapeText(token.slice(1, -1))) };
  const value = Number(token);
  if (Number.isSafeInteger(value) && !token.includes('.')) return { kind: 'integer', name, value };
  if (Number.isFinite(value) && /[.E]/i.test(token)) return { kind: 'real', name, value };
  if (token[0] === '.') return { kind: 'enumeration', name, value: token.slice(1, -1).toUpperCase() };
  return { kind: 'text', name, value: token.replaceAll('"', '') };
}

/** Some tools write "ü" as a "u" and its dots. It looks the same, so it has to be the same text. */
function joinLetters(text: string): string {
  return PART_OF_LETTER.test(text) ? text.normalize() : text;
}

/** A backslash that begins no escape stays as it is: some tools write file paths that way. */
function unescapeText(text: string): string {
  let codePage = 1;
  return text.replace(ESCAPE, (match, shifted?: string, page?: string, byte?: string, width?: string, hex = '') => {
    if (shifted) return new TextDecoder(`iso-8859-${codePage}`).decode(Uint8Array.of(shifted.charCodeAt(0) + 0x80));
    if (byte) return String.fromCharCode(Number.parseInt(byte, 16));
    if (width) return fromHex(hex, Number(width) * 2);
    if (page) codePage = page.charCodeAt(0) - 'A'.charCodeAt(0) + 1;
    return match === "''" || match === '\\\\' ? match[0] : '';
  });
}

function fromHex(hex: string, digitsPerCharacter: number): string {
  const LAST_CODE_POINT = 0x10ffff;
  let text = '';
  for (let at = 0; at < hex.length; at += digitsPerCharacter)
    text += String.fromCodePoint(
      Math.min(LAST_CODE_POINT, Number.parseInt(hex.slice(at, at + digitsPerCharacter), 16)),
    );
  return text;
}
