import type { Stores } from '../../platform/Stores';
import type { ClashHost } from './ClashHost';
import { clashTexts } from './strings';

export const JOB_DEFAULTS_TOOL = 'ClashJobDefaults';

const NAMESPACE = 'ClashDetection';
/** The tool's settings keep both texts in the abstract state, which does not survive a reload. */
const NAME = 'ClashDetection.DefaultName';
const DESCRIPTION = 'ClashDetection.JobDescription';
const BUILT_IN_NAME = clashTexts.clashJob;

/** Returns the name, without its number, and the description that a new job gets. */
export function jobDefaults(stores: Stores): { name: string; description: string } {
  const read = (key: string) => String(stores.abstractState[key] ?? stores.getLocal(NAMESPACE, key) ?? '').trim();
  return { name: read(NAME) || BUILT_IN_NAME, description: read(DESCRIPTION) };
}

/** Offers the tool in whose settings the user types the defaults, and stores what is typed there. */
export function serveJobDefaults(host: ClashHost): void {
  const { stores, viewing } = host;
  viewing.tools.register('TessivaneTools', JOB_DEFAULTS_TOOL, () => {
    const { name, description } = jobDefaults(stores);
    stores.setState(NAME, name);
    stores.setState(DESCRIPTION, description);
    return {
      prompt: clashTexts.defaultsPrompt,
      settingsViewGroup: 'JobEditorToolSettings',
      opensSettings: true,
    };
  });
  stores.onStateChange((key, value) => {
    if (key !== NAME && key !== DESCRIPTION) return;
    try {
      stores.setLocal(NAMESPACE, key, value);
    } catch {
      host.writeLog({
        level: 'warning',
        namespace: NAMESPACE,
        message: clashTexts.defaultsWereNotStored,
      });
    }
  });
}
