/** What belongs to the language itself. */
const LANGUAGE = `
  Array ArrayBuffer BigInt BigInt64Array BigUint64Array Boolean DataView Date Error AggregateError EvalError
  FinalizationRegistry Float32Array Float64Array Function Infinity Int16Array Int32Array Int8Array Intl Iterator JSON Map
  Math NaN Number Object Promise Proxy RangeError ReferenceError Reflect RegExp Set String Symbol SyntaxError TypeError
  URIError Uint16Array Uint32Array Uint8Array Uint8ClampedArray WeakMap WeakRef WeakSet WebAssembly decodeURI
  decodeURIComponent encodeURI encodeURIComponent eval globalThis isFinite isNaN parseFloat parseInt undefined`;
/** What the engine's libraries use of the browser. Nothing of it leads out of the worker. */
const TOOLS = 'TextDecoder TextEncoder console crypto performance self';
const KEPT: ReadonlySet<string | symbol> = new Set(`${LANGUAGE} ${TOOLS}`.trim().split(/\s+/));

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
