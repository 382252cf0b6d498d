import { host } from '../hostFunctions';
import { ui } from '../publishing/namespaces';
import { shared } from '../shared';
import type { JavaClassFunctionWrapper } from './JavaClassFunctionWrapper';
import { getClass } from './PlatformInterface';

const NET_TYPE_LETTERS: ReadonlyMap<string, string> = new Map([
  ['', ''],
  ['bool', 'Z'],
  ['byte', 'B'],
  ['sbyte', 'b'],
  ['char', 'C'],
  ['decimal', 'E'],
  ['double', 'D'],
  ['float', 'F'],
  ['int', 'I'],
  ['uint', 'i'],
  ['long', 'J'],
  ['ulong', 'j'],
  ['short', 'S'],
  ['ushort', 's'],
  ['string', '$'],
  ['void', 'V'],
  ['System.Nullable<bool>', 'N'],
]);

/**
 * The desktop host's letter for a type. The letter of an object says nothing of its class, so the class joins a
 * queue from which that host takes one for each such letter, unless `suppressType` is set.
 */
export function getNetTypeIdentifier(typeName: string, suppressType = false): string {
  const letter = NET_TYPE_LETTERS.get(typeName);
  if (letter !== undefined) return letter;
  if (!suppressType) shared.s_objectTypes.push(getClass(typeName));
  return 'L';
}

/** The assembly-qualified name of a desktop class, asked of the host until it knows one. */
export function resolveAssemblyName(name: string): string {
  let assemblyName = shared.s_assemblyNames.get(name);
  if (!assemblyName) {
    assemblyName = host.getNetAssemblyQualifiedClassName(name);
    shared.s_assemblyNames.set(name, assemblyName);
  }
  return assemblyName;
}

/** A text as an object of the desktop host, made by a method that only that host's own scripts name. */
export function createNetStringObject(text: string): unknown {
  const method = ui.s_Vantrel_PyxClientFx_Net_Controls_JavaScriptUi_GetStringObject;
  return (method as JavaClassFunctionWrapper | undefined)?.Call(text);
}
