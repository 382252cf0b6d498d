/*
 * Turns the status, type and clearance of a clash result into localized texts. Status and type
 * serve as positions in the lists of text keys, so the order of these lists must match the codes.
 */
import { withDecimalSign } from '../../../pyxclientfx/core/locale';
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
  // Null becomes -1, which has no entry, so it ends at the same text as an unknown code such as 4.
  return l10n[STATUS_TEXTS[status ?? -1] ?? 'TEXT_ClashResultStatusNotInitialized'];
}

export function getResultTypeAsString(type: number | null): string {
  return l10n[TYPE_TEXTS[type ?? -1] ?? 'TEXT_ClashResultTypeNotInitialized'];
}

export function getClearanceAsString(clearance: number | null): string {
  // Zero is a valid clearance: 0 gives two decimals like 10 does, while -1 and null give the text
  // for "not applicable".
  return clearance !== null && clearance >= 0 ? withDecimalSign(clearance.toFixed(2)) : l10n.TEXT_ClashClearanceNA;
}
