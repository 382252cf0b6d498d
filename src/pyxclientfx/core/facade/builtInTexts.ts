interface BuiltInTable {
  readonly namespace: string;
  readonly texts: Readonly<Record<string, string>>;
}

/** The English texts that the scripts carry. Every `StringTable` adds its own when it is created. */
export const builtInTables: BuiltInTable[] = [];

/** Returns the scripts' own English text for a key that the host's string tables lack, or undefined if there is none. */
export function builtInText(namespace: string, key: string): string | undefined {
  const table = builtInTables.find(({ namespace: name, texts }) => name === namespace && Object.hasOwn(texts, key));
  return table?.texts[key] || undefined;
}
