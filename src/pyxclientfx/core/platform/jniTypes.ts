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
 * Returns the JNI identifier of a type: "int" gives "I", "java.lang.String[]" gives "[Ljava/lang/String;". With
 * `findClassSyntax`, a class name is returned in the form that class lookups need: "java/lang/String".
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

/** Returns the concatenated JNI identifiers of a comma-separated list of types. */
export function convertJavaTypesToJniIdentifiers(typeNames: string): string {
  return typeNames
    .split(',')
    .map((name) => convertJavaTypeToJniIdentifier(name.trim()))
    .join('');
}
