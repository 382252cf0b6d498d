type Tables = Record<string, Record<string, string>>;

const files = import.meta.glob<Tables>('./*.json', { eager: true, import: 'default' });

/** By language code. A translation is a file such as `de.json` in this folder, with texts by namespace and key. */
export const translations = new Map(
  Object.entries(files).map(([path, tables]) => [path.slice('./'.length, -'.json'.length), tables]),
);
