import { sprintf } from 'sprintf-js';
import { withDecimalSign } from '../../pyxclientfx/core/locale';
import { l10n } from '../core/l10n';

const DEFAULT_DECIMALS = 2;
const KB = 1024;
const MB = KB * KB;
const GB = KB * MB;

/** Formats a number with at most the given decimals; 0 counts as the default of 2. */
export function RoundedNumber(value: number, decimals?: number | null): string {
  return value.toFixed(decimals || DEFAULT_DECIMALS).replace(/\.?0+$/, '');
}

/** Formats a size in bytes as localized text. A size of 0 counts as unknown. */
export function FileSizeString(size?: number | string | null, decimals?: number | null): string {
  const bytes = Math.trunc(Number(size));
  if (!Number(size)) return sprintf(l10n.FORMAT_MB, '?');
  if (bytes < KB) return sprintf(l10n.FORMAT_B, size);
  if (bytes < MB) return sprintf(l10n.FORMAT_KB, withDecimalSign(RoundedNumber(bytes / KB, decimals)));
  if (bytes < GB) return sprintf(l10n.FORMAT_MB, withDecimalSign(RoundedNumber(bytes / MB, decimals)));
  return sprintf(l10n.FORMAT_GB, withDecimalSign(RoundedNumber(bytes / GB, decimals)));
}

/** Returns a 64-bit id as a number, or as decimal text if a number would lose digits. Other texts are not changed. */
export function toWholeNumber(id: string | number): string | number {
  if (Number.isSafeInteger(Number(id))) return Number(id);
  return /^0x[\da-f]+$/i.test(String(id)) ? BigInt(id).toString() : id;
}
