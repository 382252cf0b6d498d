import { LANGUAGE_GLOBALS } from '../../engine/evaluation/languageGlobals';

/** What the engine's libraries use of the browser. Nothing of it leads out of the worker. */
const TOOLS = ['TextDecoder', 'TextEncoder', 'console', 'crypto', 'performance', 'self'];
const KEPT: ReadonlySet<string | symbol> = new Set([...LANGUAGE_GLOBALS, ...TOOLS]);

/**
 * Takes from this worker's global scope all that leads out of it: the network, storage, other workers and messages. Scripts
 * always find a way to the global scope, so hiding it from them would not do.
 */
export function removeOutsideWorld(): void {
  let owner: object = globalThis;
  while (owner !== Object.prototype) {
    for (const name of Reflect.ownKeys(owner)) if (!KEPT.has(name)) Reflect.deleteProperty(owner, name);
    owner = Object.getPrototypeOf(owner);
  }
}
