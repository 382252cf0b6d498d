import { PERFLOG_FINISH, PERFLOG_START } from '../../core/log';
import { PageableBreadcrumbDetailView } from '../../trees/breadcrumbs/PageableBreadcrumbDetailView';
import { showHierarchy } from './showHierarchy';

const PERFORMANCE_MARK = ['Presentation BreadcrumbDetailView', 'Refresh'] as const;

/** Shows one level at a time of one of the host's hierarchies. */
export abstract class BreadcrumbDetailView extends showHierarchy(PageableBreadcrumbDetailView) {
  override Refresh(applyFilter = false): void {
    PERFLOG_START(...PERFORMANCE_MARK);
    super.Refresh(applyFilter);
    PERFLOG_FINISH(...PERFORMANCE_MARK);
  }
}
