import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';
import type { EditedSearch } from './criteria';

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Events {
    /** The host sends these when the user chooses a command of the edit frontstage. */
    'ClashDetection.Message.Rename': NoData | null;
    'ClashDetection.Message.AddCategories': NoData | null;
    'ClashDetection.Message.AddModels': NoData | null;
    'ClashDetection.Message.EditSuppressionRules': NoData | null;
    /** With `searchCriteria`, a set asks to edit the search that it holds. */
    'ClashDetection.Message.AddAdvancedCriteria': { searchCriteria?: EditedSearch } | null;

    /** Tells the host that the edited job has a new name. */
    'ClashDetection.Message.UpdateStatusBar': { jobName: string };
  }
}
