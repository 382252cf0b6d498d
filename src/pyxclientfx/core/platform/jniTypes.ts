const JNI_PRIMITIVES: ReadonlyMap<string, string> = new Map([
  ['boolean', 'Z'],
  ['byte', 'B'],
  ['char', 'C'],
  ['short', 'S'],
  ['int', 'I'],
  ['long', 'J'],
  ['float', 'F'],
  ['double', 'D'],
]);

/**
 * The host's identifier of a type: "int" gives "I", "java.lang.String[]" gives "[Ljava/lang/String;".
 * With `findClassSyntax` a plain class name keeps its bare form, as class look-ups want it: "java/lang/String".
 */
export function convertJavaTypeToJniIdentifier(typeName?: string | null, findClassSyntax = false): string {
  if (!typeName) return '';
  const isArray = typeName.endsWith('[]');
  if (!isArray && findClassSyntax) return typeName.replaceAll('.', '/');
  const name = isArray ? typeName.slice(0, -2) : typeName;
  if (name === 'void') return 'V';
  const identifier = JNI_PRIMITIVES.get(name) ?? `L${name.replaceAll('.', '/')};`;
  return isArray ? `[${identifier}` : identifier;
}

/** The identifiers of a comma-separated list of types, without anything between them. */
export function convertJavaTypesToJniIdentifiers(typeNames: string): string {
  return typeNames
    .split(',')
    .map((name) => convertJavaTypeToJniIdentifier(name.trim()))
    .join('');
}
