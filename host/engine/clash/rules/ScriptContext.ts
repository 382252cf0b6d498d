import { LANGUAGE_GLOBALS } from '../../evaluation/languageGlobals';
import { clashTexts } from '../strings';

/** Scripts get nothing of the page or of the UI's scripts. */
const BUILT_INS = Object.fromEntries(LANGUAGE_GLOBALS.map((name) => [name, Reflect.get(globalThis, name)]));

/**
 * A global scope for plain scripts, apart from that of the engine. It keeps their names apart and is no sandbox: a page runs
 * it on a thread that is one.
 */
export class ScriptContext<Globals extends object> {
  /** What the scripts have defined, beside the functions that they were given. */
  readonly globals: Globals;
  readonly #scope: object;

  constructor(provided: object) {
    this.globals = Object.assign(Object.create(null), BUILT_INS, provided);
    Object.assign(this.globals, { globalThis: this.globals });
    // Claiming every name stops the search before it reaches the real global scope.
    this.#scope = new Proxy(this.globals, { has: () => true });
  }

  run(source: string): void {
    new Function('scope', `with (scope) {\n${source}\n}`).call(this.globals, this.#scope);
  }
}

/** Says what a script has thrown, which can be anything, also something that has no text. */
export function describeThrown(thrown: unknown): string {
  try {
    return thrown instanceof Error ? thrown.message : String(thrown);
  } catch {
    return clashTexts.threwNoError;
  }
}
