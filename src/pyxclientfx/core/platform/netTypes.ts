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
 * Returns the desktop host's letter for a type. All object types share the letter "L", so the class is also added to a
 * queue, from which that host takes one entry per "L". `suppressType` skips the queue.
 */
export function getNetTypeIdentifier(typeName: string, suppressType = false): string {
  const letter = NET_TYPE_LETTERS.get(typeName);
  if (letter !== undefined) return letter;
  if (!suppressType) shared.s_objectTypes.push(getClass(typeName));
  return 'L';
}

/** Returns the assembly-qualified name of a desktop class. The name is cached once the host has returned one. */
export function resolveAssemblyName(name: string): string {
  let assemblyName = shared.s_assemblyNames.get(name);
  if (!assemblyName) {
    assemblyName = host.getNetAssemblyQualifiedClassName(name);
    shared.s_assemblyNames.set(name, assemblyName);
  }
  return assemblyName;
}

/** Converts a string to an object of the desktop host. Only that host's own scripts define the method used here. */
export function createNetStringObject(text: string): unknown {
  const method = ui.s_Vantrel_PyxClientFx_Net_Controls_JavaScriptUi_GetStringObject;
  return (method as JavaClassFunctionWrapper | undefined)?.Call(text);
}
