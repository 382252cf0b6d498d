import { TessivaneUi } from '../../shell/TessivaneUi';
import type { AdvancedSearch } from './AdvancedSearch';

/** Returns the one editor that is live. Whoever creates an editor puts it into the hub before its rows are built. */
export function liveEditor(): AdvancedSearch {
  if (!TessivaneUi.AdvancedSearch) throw new Error('No search editor is open');
  return TessivaneUi.AdvancedSearch;
}
