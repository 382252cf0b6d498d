import { DateFormat } from '../../../pyxclientfx/core/enums';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { parseUtc } from '../../core/dates';
import { l10n } from '../../core/l10n';

const STATUS_TEXTS = [
  'TEXT_ClashResultStatusOpen',
  'TEXT_ClashResultStatusAccepted',
  'TEXT_ClashResultStatusFollowUp',
  'TEXT_ClashResultStatusResolved',
] as const;
const TYPE_TEXTS = [
  'TEXT_ClashResultTypeCollision',
  'TEXT_ClashResultTypeClearance',
  'TEXT_ClashResultTypeTouching',
] as const;

export function getResultStatusAsString(status: number | null): string {
  return l10n[STATUS_TEXTS[status ?? -1] ?? 'TEXT_ClashResultStatusNotInitialized'];
}

export function getResultTypeAsString(type: number | null): string {
  return l10n[TYPE_TEXTS[type ?? -1] ?? 'TEXT_ClashResultTypeNotInitialized'];
}

export function getClearanceAsString(clearance: number | null): string {
  return clearance !== null && clearance >= 0 ? clearance.toFixed(2) : l10n.TEXT_ClashClearanceNA;
}

/** Formats a stored date and time for the user's locale and time zone. An unreadable one gives an empty text. */
export function getDateTimeAsString(stored: string): string {
  const date = parseUtc(stored);
  return date ? uiContext().FormatLocalizedDate(date.toISOString(), DateFormat.Short) : '';
}
