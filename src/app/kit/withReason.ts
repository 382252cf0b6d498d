import { joinSentences } from '../../yarrowui/helpers/joinSentences';

/** Appends the reason that the host gave for a refusal, if it gave one. */
export function withReason(text: string, refusal: unknown): string {
  const reason = (refusal as { message?: unknown } | null | undefined)?.message;
  return typeof reason === 'string' ? joinSentences(text, reason) : text;
}
