/*
 * Makes the job classes reachable under the published namespaces and registers the jobs widget as
 * a control. Importing it does neither; `installClashJobs` has to be called before the widget can
 * be found by its id.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ClashDetection, ClashDetectionUi } from '../core/namespaces';
import { BusyCursor } from './BusyCursor';
import { ClashJobsWidget } from './ClashJobsWidget';
import { ItemView } from './ItemView';
import { JobManager } from './JobManager';
import { JobsListView } from './JobsListView';
import { ProgressView } from './ProgressView';
import { JOBS_WIDGET_ID } from './showProcessedJob';

export function installClashJobs(): void {
  publish(ClashDetectionUi, { ProgressView });
  publish(ClashDetection, { JobManager, JobsList: { ItemView, BusyCursor }, JobsListView, ClashJobsWidget });
  getManager().RegisterControl(JOBS_WIDGET_ID, ClashJobsWidget);
}
