import { sendRequest } from '../../pyxclientfx/core/bridge/send';
import { UiContext } from '../../pyxclientfx/core/contexts/UiContext';
import { LOGI } from '../../pyxclientfx/core/log';
import type { Promise } from '../../pyxclientfx/core/Promise';
import { shared } from '../../pyxclientfx/core/shared';
import { uiContext } from '../../yarrowui/core/uiContext';
import { YarrowUi } from '../../yarrowui/YarrowUi';
import type { ScriptEntry, ScriptGroup } from './messages';

const LIST_FILE = 'Tessivane.json';
const LIBRARY_SCRIPT = 'YarrowUi.js';
/** Old lists hold source text under this prefix. It is never run. */
const SOURCE_TEXT_PREFIX = 'function (';

/** Runs the scripts that a desktop host's package lists beside the bundle, each once and in order. */
export function loadListedScripts(): Promise<void> {
  const folder = UiContext.PlatformJsDirectory;
  return sendRequest('Tessivane.Query.GetJsonFromFile', { FileName: folder + LIST_FILE }).Then((reply) => {
    // The library is part of the bundle, so a list that names it must not run it again.
    shared.s_loadedScriptFiles.set(folder + LIBRARY_SCRIPT, true);
    YarrowUi.SetYarrowScriptFolder(folder);
    YarrowUi.SetApplicationScriptFolder(folder);
    for (const path of listedPaths(reply?.data)) {
      LOGI(`Loading: ${JSON.stringify(path)}`);
      uiContext().ExecuteJavaScript(path);
    }
  });
}

function listedPaths(list: unknown): string[] {
  if (!Array.isArray(list)) return [];
  return list.flatMap((group: ScriptGroup | null) => {
    if (!group?.path) return [];
    const names = (group.files ?? []).map(fileNameOf).filter(Boolean);
    return names.map((name) => `${group.path}${name}`);
  });
}

function fileNameOf(entry: ScriptEntry): string | undefined {
  const name = typeof entry === 'string' ? entry : entry?.wpf ? entry.path : undefined;
  return name?.startsWith(SOURCE_TEXT_PREFIX) ? undefined : name;
}
