type Table = Record<string, string>;

const files = import.meta.glob<Table>('./*/*.json', { eager: true, import: 'default' });

/** The host's English texts by namespace. Each namespace is a folder, with one file for each feature. */
export const strings: Record<string, Table> = {};

for (const [path, texts] of Object.entries(files)) {
  const namespace = path.split('/')[1];
  strings[namespace] = { ...strings[namespace], ...texts };
}
