/*
 * Checks in Japanese that asSentence adds the wide full stop only to a text without an end, and
 * that joinSentences puts nothing between sentences.
 */
import { expect, test } from 'vitest';
import { setLanguage } from './language';

// The module reads the language when it is imported.
setLanguage('ja', 'ja', { Words: { full: '満杯です' } });
const { asSentence, joinSentences } = await import('./sentences');

test('in Japanese, a message has one full stop of its own, and no blank after it', () => {
  const sentences = ['件名: 値は必須です', '保存できませんでした。', 'The disk is full.'].map(asSentence);
  expect(joinSentences(...sentences)).toBe('件名: 値は必須です。保存できませんでした。The disk is full.');
});
