import type { SelectionMode } from '../../core/enums';
import { PERFLOG_FINISH, PERFLOG_START } from '../../core/log';
import { PageableBreadcrumbDetailView } from '../../trees/breadcrumbs/PageableBreadcrumbDetailView';
import type { ConnectionEvent } from '../ConnectionManager';
import { checkSelectionMode } from '../selection/checkSelectionMode';
import type { DisplayListNodesLookup } from './DisplayListNodesLookup';
import { PresentationBinding } from './PresentationBinding';
import type { TreeDataProvider } from './TreeDataProvider';
import type { TreeSelectionHandler } from './TreeSelectionHandler';

const PERFORMANCE_MARK = ['Presentation BreadcrumbDetailView', 'Refresh'] as const;

/** Shows one level at a time of one of the host's hierarchies. */
export abstract class BreadcrumbDetailView extends PageableBreadcrumbDetailView {
  private readonly m_binding: PresentationBinding = new PresentationBinding(this);

  override OnDestroy(): void {
    this.m_binding.OnDestroy();
    super.OnDestroy();
  }

  /** Subclasses pass this to their provider. */
  get NodesLookup(): DisplayListNodesLookup {
    return this.m_binding.NodesLookup;
  }

  /** The view owns the provider, and destroys the previous one. */
  override SetDataProvider(provider: TreeDataProvider, refresh = true): void {
    this.m_binding.Provider = provider;
    super.SetDataProvider(provider, refresh);
  }

  get IsUnifiedSelectionEnabled(): boolean {
    return this.m_binding.IsUnifiedSelectionEnabled;
  }

  set IsUnifiedSelectionEnabled(isEnabled: boolean) {
    this.m_binding.IsUnifiedSelectionEnabled = isEnabled;
  }

  /** Throws for `SelectionMode.Single`. */
  override SetSelectionMode(mode: SelectionMode): void {
    checkSelectionMode(mode);
    super.SetSelectionMode(mode);
  }

  abstract _SupplySelectionHandler(): TreeSelectionHandler;

  _OnConnectionEvent(_event: ConnectionEvent): void {
    this.m_pageableDisplayList.InvalidateCache();
    this.Refresh();
  }

  override Refresh(applyFilter = false): void {
    PERFLOG_START(...PERFORMANCE_MARK);
    super.Refresh(applyFilter);
    PERFLOG_FINISH(...PERFORMANCE_MARK);
  }
}
