import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { Promise } from '../../pyxclientfx/core/Promise';
import type { InstanceId } from '../core/messages';
import { refreshResultsWhenShown } from '../core/reviewLayouts';
import type { ClashJobsWidget } from './ClashJobsWidget';

export const JOBS_WIDGET_ID = 'ClashJobsWidget';

/**
 * Adds a job that has just run to the chosen ones of the jobs widget, and shows the results. Rejects if the stage has no
 * such widget.
 */
export function showProcessedJob(jobId: InstanceId): Promise<void> {
  const widget = getManager().Frontstage()?.GetControl(JOBS_WIDGET_ID) as ClashJobsWidget | undefined;
  if (!widget) return Promise.Reject(new Error('The frontstage has no jobs widget'));
  // The list learns the id of the new report only by loading again. If that fails, the widget tells the user.
  const select = () => widget.SelectJobQxInstanceId(jobId);
  return widget
    .Reload(true)
    .Then(select, select)
    .Then(() => {
      widget.UncoverContent();
      refreshResultsWhenShown();
    });
}
