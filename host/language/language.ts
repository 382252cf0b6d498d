/** Texts by namespace and key. */
export type TextTables = Record<string, Record<string, string>>;

interface Language {
  /** The code that the scripts use, such as "zh-tw". */
  readonly code: string;
  /** The language that the texts are in: that of `code`, or English if it has no translation. */
  readonly textCode: string;
  /** How dates, numbers and lists are written and sorted: a tag such as "de-AT", or undefined for the system's way. */
  readonly locale: string | undefined;
  readonly translation: TextTables;
}

/** The page's workers find its language here, because a worker has modules of its own. */
declare const appLanguage: Language | undefined;

/** The language of this run. */
export let language: Language =
  typeof appLanguage === 'undefined' ? { code: 'en', textCode: 'en', locale: undefined, translation: {} } : appLanguage;

/** Chinese is written in traditional characters in these regions. */
const TRADITIONAL_CHINESE = /-(hant|tw|hk|mo)\b/;

/** Returns the code of the language that the user has chosen, or else of the device's, whose tag may be "de-AT". */
export function languageCode(chosen: unknown, deviceLanguage: string): string {
  if (typeof chosen === 'string' && chosen) return chosen;
  const tag = tagOf(deviceLanguage).toLowerCase();
  const [code] = tag.split('-');
  if (code !== 'zh') return code;
  return TRADITIONAL_CHINESE.test(tag) ? 'zh-tw' : 'zh-cn';
}

/**
 * Sets the language for all modules that are imported from now on: many read their texts at once. Without a translation
 * the texts are English, and so are the dates.
 */
export function setLanguage(code: string, deviceLanguage: string, translation: TextTables = {}): void {
  const textCode = Object.keys(translation).length > 0 ? code : 'en';
  const isOfDevice = languageCode('', deviceLanguage) === textCode;
  // The English texts are British. On a device in another language, nothing asks for American dates.
  const locale = isOfDevice ? tagOf(deviceLanguage) : textCode === 'en' ? 'en-GB' : textCode;
  language = { code, textCode, locale, translation };
}

/** On some systems, browsers report the system's own form, such as "en-US@posix" or "de_AT.UTF-8". */
function tagOf(deviceLanguage: string): string {
  return deviceLanguage.replace(/[.@].*/, '').replaceAll('_', '-');
}
