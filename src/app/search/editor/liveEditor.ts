import { TessivaneUi } from '../../shell/TessivaneUi';
import type { AdvancedSearch } from './AdvancedSearch';

/** The editor that was opened last. Scripts outside the bundle may build an editor's part without naming the editor. */
export function liveEditor(): AdvancedSearch {
  return TessivaneUi.AdvancedSearch as AdvancedSearch;
}
