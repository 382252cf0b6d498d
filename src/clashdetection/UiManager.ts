import { AsyncManager } from './core/AsyncManager';
import { installClashCore } from './core/install';
import type { ClashUiManager, OpenClashForm } from './core/namespaces';
import type { EditFrontstageManager } from './editing/EditFrontstageManager';
import { installJobEditing } from './editing/install';
import { installClashIssues } from './issues/install';
import { installClashJobs } from './jobs/install';
import { installClashKit } from './kit/install';
import { installClashResults } from './results/install';
import { installClashReview } from './review/install';
import { installRules } from './rules/install';

/**
 * The installers of the clash modules. They run once the strings have arrived, and each may rely on those before it.
 * The listeners of the review and of the job editor each stop the broadcasts about their own frontstage. The review must
 * notice that the job editor closes, so it comes first.
 */
const modules: ((manager: UiManager) => void)[] = [
  installClashCore,
  installClashKit,
  installClashIssues,
  installClashJobs,
  installRules,
  installClashResults,
  installClashReview,
  (manager) => {
    manager._editFrontstageManager = installJobEditing(manager);
  },
];

/** Starts the clash modules. There is one for the whole run. */
export class UiManager implements ClashUiManager {
  readonly asyncManager = new AsyncManager('UiManager');
  clashIssuesForm: OpenClashForm | null = null;
  _editFrontstageManager: EditFrontstageManager;

  constructor() {
    for (const install of modules) install(this);
  }
}
