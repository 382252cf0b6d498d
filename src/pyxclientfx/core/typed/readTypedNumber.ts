import { withDecimalPoint } from '../locale';

const NUMBER = /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i;

/**
 * Returns the number that a user typed, in the way of their language, or NaN if the text is anything but one finite
 * number: "12 kg", "1.2.3" and the empty text are none, nor is "1.500" in German, which `findMeanings` explains. The host's
 * function of this name accepts the same texts.
 */
export function readTypedNumber(text: string): number {
  return readPlainNumber(withDecimalPoint(text));
}

/** Reads a number as it is stored and sent: with a decimal point in every language. Returns NaN for any other text. */
export function readPlainNumber(text: string): number {
  const plain = text.trim();
  const number = NUMBER.test(plain) ? Number(plain) : Number.NaN;
  return Number.isFinite(number) ? number : Number.NaN;
}
