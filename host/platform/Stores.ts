import type { GeoPosition, LocalizedStringsOptions, UiStateRequest } from '../../src/pyxclientfx/core/bridge/messages';
import type { Bridge } from '../bridge/Bridge';
import { builtInTexts } from '../bridge/missing';

type Values = Record<string, unknown>;

export interface StoredValues {
  /** What features keep between runs, by namespace and key. */
  localState: Record<string, Values>;
  /** What host and scripts share while the app runs. */
  abstractState: Values;
}

interface LocalStateRequest {
  namespace: string;
  key: string;
  value?: unknown;
  pathProp?: string;
}

/** The values that the host keeps for the scripts. Local state survives a reload; abstract state does not. */
export class Stores implements StoredValues {
  localState: Record<string, Values>;
  abstractState: Values;
  /** Texts by table and name: those that replace the scripts' own English ones, or that the scripts lack. */
  strings: Record<string, Record<string, string>>;
  location: GeoPosition | null = null;
  /** Writes one value of the local state to lasting storage, and throws if it cannot. */
  persist: (namespace: string, key: string, value: unknown) => void = () => {};
  readonly #providers = new Map<string, () => unknown>();
  #stateListeners = new Set<(key: string, value: unknown) => void>();

  constructor(preset: Partial<StoredValues>, strings: Stores['strings']) {
    this.localState = { ...preset.localState };
    this.abstractState = { ...preset.abstractState };
    this.strings = strings;
  }

  /** Serves the scripts' requests for these values. */
  serve(bridge: Bridge): void {
    bridge.onWork('PyxClientFx.Message.LocalState.GetValue', (request) => this.#readLocal(request));
    bridge.onWork('PyxClientFx.Message.LocalState.SaveValue', ({ namespace, key, value }) =>
      this.setLocal(namespace, key, value),
    );
    bridge.onWork('PyxClientFx.Message.LocalState.GetValueAsFilePathArray', (request) => this.#readPaths(request));
    bridge.onAction('handleAbstractUiStateRequest', (request) => ({ value: this.#handleState(request) }));
    bridge.onAction('getLocalizedStringsRequest', (request) => this.#findStrings(request, bridge));
    bridge.onAction('beginTracking', () => undefined);
    bridge.onAction('endTracking', () => undefined);
    bridge.onAction('getLastPoint', () => {
      if (!this.location) throw new Error('The position is not known');
      return { ...this.location };
    });
  }

  /** Notifies the listener of every value that is written to the abstract state. Returns how to unsubscribe. */
  onStateChange(listener: (key: string, value: unknown) => void): () => void {
    this.#stateListeners.add(listener);
    return () => this.#stateListeners.delete(listener);
  }

  /** Writes a value of the abstract state and returns it. */
  setState(key: string, value: unknown): unknown {
    this.abstractState = { ...this.abstractState, [key]: value };
    for (const listener of this.#stateListeners) listener(key, value);
    return value;
  }

  /** From now on the function returns a value of the abstract state whenever scripts read it. */
  provideState(key: string, read: () => unknown): void {
    this.#providers.set(key, read);
  }

  /** Returns a value of the local state, or undefined. */
  getLocal(namespace: string, key: string): unknown {
    const values = own(this.localState, namespace);
    return values && own(values, key);
  }

  /** Writes a value of the local state. Throws, and changes nothing, if it cannot be stored. */
  setLocal(namespace: string, key: string, value: unknown): void {
    this.persist(namespace, key, value);
    this.adoptLocal(namespace, key, value);
  }

  /** Like `setLocal`, for a value without which the app works too. On a full device it lasts until the app is closed. */
  noteLocal(namespace: string, key: string, value: unknown): void {
    try {
      this.setLocal(namespace, key, value);
    } catch {
      this.adoptLocal(namespace, key, value);
    }
  }

  /** Takes over a value of the local state that is already in lasting storage. */
  adoptLocal(namespace: string, key: string, value: unknown): void {
    if (value === this.getLocal(namespace, key)) return;
    this.localState = { ...this.localState, [namespace]: { ...own(this.localState, namespace), [key]: value } };
  }

  #readLocal({ namespace, key }: LocalStateRequest): unknown {
    const value = this.getLocal(namespace, key);
    if (value === undefined) throw new Error(`Nothing is stored as "${key}"`);
    return value;
  }

  /** The stored value is a list of records, each with a path in the member asked for. */
  #readPaths(request: LocalStateRequest): { value: unknown } {
    const stored = this.#readLocal(request);
    const records = typeof stored === 'string' ? JSON.parse(stored) : stored;
    const paths = (Array.isArray(records) ? records : [records]).map((record) => record?.[request.pathProp ?? '']);
    return { value: paths.filter((path) => typeof path === 'string') };
  }

  #handleState({ requestId, arg }: UiStateRequest): unknown {
    const { key, value, defaultValue } = arg;
    const stored = this.#providers.get(key)?.() ?? own(this.abstractState, key);
    switch (requestId) {
      case 'GetValue':
        return stored ?? defaultValue ?? null;
      case 'GetValueInt64':
        return asWholeNumber(stored ?? defaultValue ?? 0);
      case 'SetValue':
        return this.setState(key, value);
      case 'SetValueInt64':
        return this.setState(key, asWholeNumber(value));
      case 'ToggleValue':
        return this.setState(key, !stored);
      default:
        throw new Error(`There is no state request "${requestId}"`);
    }
  }

  /** Leaves out the texts that the tables lack. The scripts then use their own. */
  #findStrings(request: LocalizedStringsOptions | undefined, bridge: Bridge): Record<string, string> {
    const { nameSpace = '', names = [] } = request ?? {};
    const table = own(this.strings, nameSpace) ?? {};
    const texts: [string, string][] = [];
    for (const name of names) {
      if (Object.hasOwn(table, name)) texts.push([name, table[name]]);
      else if (!builtInTexts.has(nameSpace, name)) bridge.reportMissing(`There is no string "${nameSpace}/${name}"`);
    }
    return Object.fromEntries(texts);
  }
}

/** Names come from the scripts, so only own properties count, never inherited ones. */
function own<T>(values: Record<string, T>, name: string): T | undefined {
  return Object.hasOwn(values, name) ? values[name] : undefined;
}

/** 64-bit numbers stay texts, because a script number would lose their last digits. */
function asWholeNumber(value: unknown): string {
  return BigInt(value as string | number | boolean).toString();
}
