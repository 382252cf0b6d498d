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
/** Begins the source text of functions, which old lists hold. */
const SOURCE_TEXT_PREFIX = 'function (';

/** Runs the scripts that a desktop host's package lists beside the bundle, each once and in order. */
export function loadListedScripts(): Promise<void> {
  const folder = UiContext.PlatformJsDirectory;
  return sendRequest('Tessivane.Query.GetJsonFromFile', { FileName: folder + LIST_FILE }).Then((reply) =>
    LoadCoreScriptFiles(reply?.data),
  );
}

function LoadCoreScriptFiles(list: unknown): void {
  const folder = UiContext.PlatformJsDirectory;
  // The library is part of the bundle, so a list that names it must not run it again.
  shared.s_loadedScriptFiles.set(folder + LIBRARY_SCRIPT, true);
  YarrowUi.SetYarrowScriptFolder(folder);
  YarrowUi.SetApplicationScriptFolder(folder);
  for (const path of listedPaths(ConvertJsonToScriptObjects(list))) {
    LOGI(`Loading: ${JSON.stringify(path)}`);
    uiContext().ExecuteJavaScript(path);
  }
}

/** Returns a deep copy in which null replaces the source text of functions, so that it is never run. */
function ConvertJsonToScriptObjects(value: unknown): unknown {
  if (typeof value === 'string') return value.startsWith(SOURCE_TEXT_PREFIX) ? null : value;
  if (Array.isArray(value)) return value.map(ConvertJsonToScriptObjects);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, ConvertJsonToScriptObjects(member)]));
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
  if (typeof entry === 'string') return entry;
  return entry?.wpf ? entry.path : undefined;
}
