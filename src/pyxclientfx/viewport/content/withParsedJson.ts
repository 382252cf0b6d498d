/** Passes the value of a JSON text from the host to a callback. A text that doesn't parse is dropped. */
export function withParsedJson<Value, Result>(text: string, use: (value: Value) => Result): Result | undefined {
  let value: Value;
  try {
    value = JSON.parse(text);
  } catch {
    return undefined;
  }
  return use(value);
}
