import type { TextTables } from './language';

const files = import.meta.glob<TextTables>('../assets/translations/*.json', { import: 'default' });

/** Loads the file of one language. Resolves with undefined if there is none, as for English. */
export function loadTranslation(code: string): Promise<TextTables | undefined> {
  const load = files[`../assets/translations/${code}.json`];
  return load ? load() : Promise.resolve(undefined);
}
