const DECLARES_UTF8 = /charset=(utf-8|'utf-8')/i;

/** Decodes the escapes whose digits are upper-case, and drops all other backslashes. */
export function decodeEscapes(text: string): string {
  return text
    .replace(/\\u([0-9A-F]{4})/g, (_, digits: string) => String.fromCharCode(Number.parseInt(digits, 16)))
    .replaceAll('\\', '');
}

/** Without a declaration, a web view would guess the character set. */
export function withUtf8Charset(html: string): string {
  if (DECLARES_UTF8.test(html)) return html;
  return `<html><head><meta http-equiv="Content-Type" content="text/html; charset=utf-8"></head><body>${html}</body></html>`;
}
