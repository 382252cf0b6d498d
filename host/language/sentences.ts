import { language } from './language';

/** Japanese and Chinese have a full stop of their own, and no blank after it. */
const hasWideStop = /^(ja|zh)/.test(language.textCode);
const ENDED = /[.。!！?？…]$/;

/** Ends a text with the full stop of the user's language, unless it has an end. */
export function asSentence(text: string): string {
  return ENDED.test(text) ? text : text + (hasWideStop ? '。' : '.');
}

export function joinSentences(...sentences: string[]): string {
  return sentences.join(hasWideStop ? '' : ' ');
}
