import type { ProjectRecord } from '../../larkspur/projects/records';
import type { RepositoryType } from '../../larkspur/repositories/records';
import type { ModelInfo, RepositoryStep } from '../../yarrowui/modelpicker/messages';

/** The id of the control that holds the pages and remembers the way back. */
export const PAGE_BROWSER_ID = 'openBrowser';

export interface CommonParams {
  projectInfo?: ProjectRecord;
  /** The text of the back button. */
  lastPageName?: string;
}

export interface IndexParams extends CommonParams {
  modelInfo?: ModelInfo;
}

export interface BrowseParams extends CommonParams {
  title?: string;
  samplesOnly?: boolean;
  deleteEnabled?: boolean;
  desktopFolderPath?: string;
  /** From a repository's root down to the folder to list. */
  ksvShortcutPath?: RepositoryStep[];
  ksvRepositoryType?: RepositoryType;
}

/** The load parameters by page name. A page that is loaded without any shows what it showed last. */
export interface PageParams {
  KelvraIndex: IndexParams;
  Browse: BrowseParams;
  Repositories: CommonParams;
}
