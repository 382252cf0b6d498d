const NAMED_KEYS: Record<string, number> = {
  Home: 122,
  End: 123,
  PageUp: 92,
  PageDown: 93,
  LeftShift: 59,
  RightShift: 60,
  LeftCtrl: 113,
  RightCtrl: 114,
  Escape: 111,
  Tab: 61,
  Left: 21,
  Right: 22,
  Up: 19,
  Down: 20,
  Enter: 66,
  Return: 160,
  Space: 62,
  Delete: 112,
};

const CODE_OF_0 = 7;
const CODE_OF_A = 29;
const CODE_OF_F1 = 131;

/** The platform's code of a key, by the key's name ("Enter", "A", "7", "F1"); 0 for a key that it does not know. */
export function keyCode(name: string): number {
  if (Object.hasOwn(NAMED_KEYS, name)) return NAMED_KEYS[name];
  if (/^[0-9]$/.test(name)) return CODE_OF_0 + Number(name);
  if (/^[A-Z]$/.test(name)) return CODE_OF_A + name.charCodeAt(0) - 'A'.charCodeAt(0);
  if (/^F([1-9]|1[0-2])$/.test(name)) return CODE_OF_F1 + Number(name.slice(1)) - 1;
  return 0;
}
