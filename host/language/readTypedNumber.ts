import { withDecimalPoint } from './formats';

const NUMBER = /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i;

/**
 * Returns the number that a user typed, with the decimal sign of their language or a point, or NaN if the text is
 * anything but one finite number: "12 kg", "1.2.3" and the empty text are none, nor is "1.500" in German. The scripts'
 * function of this name accepts the same texts.
 */
export function readTypedNumber(text: string): number {
  const plain = withDecimalPoint(text);
  const number = NUMBER.test(plain) ? Number(plain) : Number.NaN;
  return Number.isFinite(number) ? number : Number.NaN;
}
