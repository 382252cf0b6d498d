import type { Lifetime } from '../lifetime/Lifetime';
import { LOGW } from '../log';
import { PyxClientFx } from './PyxClientFx';

/** Passes a text of the host's string tables to the callback when it arrives, unless the owner is destroyed by then. */
export function fetchTextFor(
  owner: { readonly Lifetime: Lifetime },
  namespace: string,
  key: string,
  take: (text: string | undefined) => void,
): void {
  PyxClientFx.GetLocalizedStrings({ nameSpace: namespace, names: [key], debug: false }).Then(
    owner.Lifetime.Bind((texts) => take(texts[key])),
    () => LOGW(`There is no text for ${namespace}/${key}`),
  );
}
