import { LOGW } from '../log';
import type { Promise } from '../Promise';
import { builtInTables, builtInText } from './builtInTexts';
import { PyxClientFx } from './PyxClientFx';

/** The texts of a feature: built-in English ones, which the host's string table overlays once it has been loaded. */
export class StringTable<Key extends string> {
  /** Updated in place, so read a text when it is needed. */
  readonly Texts: Record<Key, string>;
  private m_loading: Promise<void> | null = null;

  constructor(
    readonly Namespace: string,
    defaults: Record<Key, string>,
  ) {
    this.Texts = { ...defaults };
    builtInTables.push({ namespace: Namespace, texts: defaults });
  }

  /** Requests the texts from the host once. Never rejects: after a failure the built-in texts remain. */
  Load(): Promise<void> {
    this.m_loading ??= overlayStrings(this.Namespace, this.Texts);
    return this.m_loading;
  }
}

/**
 * Replaces each text of a table with the host's, where the host has one, and an empty one with the built-in text of that
 * key. The promise is always fulfilled.
 */
export function overlayStrings(namespace: string, texts: Record<string, string>): Promise<void> {
  const names = Object.keys(texts);
  return PyxClientFx.GetLocalizedStrings({ nameSpace: namespace, names, debug: false }).Then(
    (localized) => {
      for (const name of names) texts[name] = localized?.[name] || texts[name] || (builtInText(namespace, name) ?? '');
    },
    () => LOGW(`The strings of "${namespace}" could not be loaded`),
  );
}
