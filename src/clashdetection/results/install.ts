/*
 * Makes the results panes, the browser widget and the status fields available by name, then
 * publishes them with the tables, trees and helpers behind them. One call does it all, and the two
 * local maps feed both the registration and the publishing.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { ClashDetection } from '../core/namespaces';
import { ClashResultsBrowserWidget } from './browser/ClashResultsBrowserWidget';
import { ClashResultsTreeView, ClashResultsTreeViewConfig } from './browser/ClashResultsTreeView';
import { ClashResultsPaneWithPageableView } from './paged/ClashResultsPaneWithPageableView';
import { QxSqlPageableContainer } from './paged/QxSqlPageableContainer';
import { ClashIssueDownloadStatus } from './pane/ClashIssueDownloadStatus';
import { ResultsPaneBase } from './pane/ResultsPaneBase';
import { ClashDetectionJobState } from './status/ClashDetectionJobState';
import { ClashDetectionStatusCount } from './status/ClashDetectionStatusCount';
import { ClashResultsPane } from './table/ClashResultsPane';
import { ClashResultsTableView } from './table/ClashResultsTableView';
import { ClashResultsTableViewConfig } from './table/ClashResultsTableViewConfig';

export function installClashResults(): void {
  ResultsPaneBase.s_AddSaveRedLine = false;
  const controls = { ClashResultsPane, ClashResultsPaneWithPageableView, ClashResultsBrowserWidget };
  // The key is the registered name, so renaming a class in `controls` also changes the name under
  // which the manager knows it.
  for (const [name, control] of Object.entries(controls)) getManager().RegisterControl(name, control);
  const fields = { ClashDetectionJobState, ClashDetectionStatusCount };
  // This call takes the class first and the name second, the reverse of `RegisterControl` above.
  for (const [name, field] of Object.entries(fields)) ContainerView.RegisterContainerViewConstructor(field, name);
  // `ClashIssueDownloadStatus` goes out under two names that mean the same class, so a static
  // member changed through one shows through the other.
  publish(ClashDetection, {
    ...controls,
    ...fields,
    ClashResultsTableView,
    ClashResultsTableViewConfig,
    ClashResultsTreeView,
    ClashResultsTreeViewConfig,
    QxSqlPageableContainer,
    ClashIssueDownloadStatus,
    ClashIssueDownloadStatusWithPageableView: ClashIssueDownloadStatus,
  });
}
