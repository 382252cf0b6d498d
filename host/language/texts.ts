import { language, type TextTables } from './language';

/** The English texts of the host's own code, by namespace. Every table adds its own when it is created. */
export const englishHostTexts: TextTables = {};

/** Returns the texts of a part of the host in the user's language: the given ones where the translation has none. */
export function hostTexts<Key extends string>(namespace: string, english: Record<Key, string>): Record<Key, string> {
  englishHostTexts[namespace] = english;
  return { ...english, ...language.translation[namespace] };
}

/** Returns a copy of the tables with the texts that the user's language has. */
export function translated(tables: TextTables): TextTables {
  const result = { ...tables };
  for (const [namespace, texts] of Object.entries(language.translation)) {
    result[namespace] = { ...tables[namespace], ...texts };
  }
  return result;
}
