import { readFileSync } from 'node:fs';
import { createContext, Script } from 'node:vm';

/** The reserved numbers that bind a method of a script's object, by what the method returns, and release it again. */
const BIND = { String: -1, Integer: -2, Double: -3, Boolean: -4, Platform: -5 };
const RELEASE = -6;

/** A script engine that has nothing but the language and what the host defines. */
export class Scripts {
  #scope = createContext({});

  define(globals) {
    Object.assign(this.#scope, globals);
  }

  run(path) {
    new Script(readFileSync(path, 'utf8'), { filename: `${path}` }).runInContext(this.#scope);
  }

  /** Calls one of the entry points that the scripts put on the global object. */
  call(entryPoint, ...args) {
    return this.#scope[entryPoint](...args);
  }

  /** Calls a method of the script's view or view context that has this id. */
  callMethod(id, method, returns = 'Integer') {
    const bound = this.call('__getPyxClientFxJsIntegerObjectInterfaceValueString', BIND[returns], `${id} ${method}`);
    try {
      return this.call(`__getPyxClientFxJs${returns}ObjectInterfaceValueInteger`, bound, 0);
    } finally {
      this.call('__getPyxClientFxJsBooleanObjectInterfaceValueInteger', RELEASE, bound);
    }
  }
}
