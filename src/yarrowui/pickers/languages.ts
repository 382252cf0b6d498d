/*
 * Pairs each language code with the language's own name and with the key of its name in the app's
 * language. The translated names sit in a string table, and the map refers to them by key only.
 * Codes are written in lower case, so a lookup of 'zh-TW' misses the entry 'zh-tw'.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';

/**
 * `LANG_Automatic` has no entry in `LANGUAGES`, because it names the choice without a language
 * code.
 */
export const languageStrings = new StringTable('Language', {
  LANG_Automatic: 'Automatic',
  LANG_English: 'English',
  LANG_Japanese: 'Japanese',
  LANG_German: 'German',
  LANG_SimplifiedChinese: 'Simplified Chinese',
  LANG_TraditionalChinese: 'Traditional Chinese',
  LANG_Spanish: 'Spanish',
  LANG_Italian: 'Italian',
  LANG_Russian: 'Russian',
  LANG_Czech: 'Czech',
  LANG_Finnish: 'Finnish',
  LANG_French: 'French',
  LANG_Korean: 'Korean',
  LANG_Dutch: 'Dutch',
  LANG_Polish: 'Polish',
  LANG_Portuguese: 'Portuguese',
  LANG_Swedish: 'Swedish',
  LANG_Turkish: 'Turkish',
});

interface Language {
  /** In the language itself. */
  name: string;
  /**
   * A key and not the text, so the name can be read after the table has loaded. The type rejects a
   * key that the table lacks.
   */
  l10nNameKey: keyof typeof languageStrings.Texts;
}

/** By language code, which is compared exactly. */
export const LANGUAGES = new Map<string, Language>([
  ['en', { name: 'English', l10nNameKey: 'LANG_English' }],
  ['ja', { name: '日本語', l10nNameKey: 'LANG_Japanese' }],
  ['de', { name: 'Deutsch', l10nNameKey: 'LANG_German' }],
  ['zh-cn', { name: '简体中文', l10nNameKey: 'LANG_SimplifiedChinese' }],
  ['zh-tw', { name: '繁体中文', l10nNameKey: 'LANG_TraditionalChinese' }],
  ['es', { name: 'Español', l10nNameKey: 'LANG_Spanish' }],
  ['it', { name: 'Italiano', l10nNameKey: 'LANG_Italian' }],
  ['ru', { name: 'Pусский', l10nNameKey: 'LANG_Russian' }],
  ['cs', { name: 'Čeština', l10nNameKey: 'LANG_Czech' }],
  ['fi', { name: 'Suomi', l10nNameKey: 'LANG_Finnish' }],
  ['fr', { name: 'Français', l10nNameKey: 'LANG_French' }],
  ['ko', { name: '한국어', l10nNameKey: 'LANG_Korean' }],
  ['nl', { name: 'Nederlands', l10nNameKey: 'LANG_Dutch' }],
  ['pl', { name: 'Polski', l10nNameKey: 'LANG_Polish' }],
  ['pt', { name: 'Português', l10nNameKey: 'LANG_Portuguese' }],
  ['sv', { name: 'Svensk', l10nNameKey: 'LANG_Swedish' }],
  ['tr', { name: 'Türk', l10nNameKey: 'LANG_Turkish' }],
]);
