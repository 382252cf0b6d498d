import type { Lifetime } from '../lifetime/Lifetime';
import { LOGW } from '../log';
import { builtInText } from './builtInTexts';
import { PyxClientFx } from './PyxClientFx';

/**
 * Passes the host's text, or else the built-in one, to the callback when the host has answered, unless the owner is
 * destroyed by then.
 */
export function fetchTextFor(
  owner: { readonly Lifetime: Lifetime },
  namespace: string,
  key: string,
  take: (text: string | undefined) => void,
): void {
  PyxClientFx.GetLocalizedStrings({ nameSpace: namespace, names: [key], debug: false }).Then(
    owner.Lifetime.Bind((texts) => take(texts[key] ?? builtInText(namespace, key))),
    () => LOGW(`There is no text for ${namespace}/${key}`),
  );
}
