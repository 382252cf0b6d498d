import { LOGW } from '../log';
import { PyxClientFx } from './PyxClientFx';

/** Hands over a text of the host's string tables once it has arrived, unless the view that wants it is gone by then. */
export function fetchTextFor(
  view: { __destroyed?: boolean },
  namespace: string,
  key: string,
  take: (text: string | undefined) => void,
): void {
  PyxClientFx.GetLocalizedStrings({ nameSpace: namespace, names: [key], debug: false }).Then(
    (texts) => {
      if (!view.__destroyed) take(texts[key]);
    },
    () => LOGW(`There is no text for ${namespace}/${key}`),
  );
}
