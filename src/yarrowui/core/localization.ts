import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { LOGE } from '../../pyxclientfx/core/log';

type LocalizedStrings = Record<string, string | undefined>;

/** The member that marks a table as localized. */
const LOCALIZED_MARK = 'YarrowUi.LocalizeStrings.localized';

/** Passes the host's texts to the handler. When the request fails, the handler is not called. */
export function GetLocalizedStrings(
  namespace: string,
  keys: string[],
  handler: (strings: LocalizedStrings) => void,
): void {
  PyxClientFx.GetLocalizedStrings({ nameSpace: namespace, names: keys }).Then(handler, () => {});
}

/**
 * Replaces the English defaults of a table with the host's texts, in place, and then calls the handler. When the
 * request fails, the defaults stay and the handler is not called, so it should only refresh texts that are shown.
 */
export function LocalizeStrings<Table extends Record<string, string>>(
  namespace: string,
  table: Table,
  handler?: ((table: Table) => void) | null,
): void {
  if (LOCALIZED_MARK in table) {
    handler?.(table);
    return;
  }
  PyxClientFx.GetLocalizedStrings({ nameSpace: namespace, names: Object.keys(table) })
    .Then((strings) => {
      Object.assign(table, { [LOCALIZED_MARK]: true });
      fill(table, strings, namespace);
      handler?.(table);
    })
    .Catch(() => LOGE(`YarrowUi.LocalizeStrings failed for namespace ${namespace}`));
}

function fill(table: Record<string, string>, strings: LocalizedStrings, namespace: string): void {
  for (const [key, text] of Object.entries(strings)) {
    if (key === 'responseType' || !Object.hasOwn(table, key)) continue;
    if (typeof text === 'string' && text) table[key] = text;
    else LOGE(`No localization for '${key}' in '${namespace}' namespace!`);
  }
}
