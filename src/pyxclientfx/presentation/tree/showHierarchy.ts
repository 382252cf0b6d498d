import type { SelectionMode } from '../../core/enums';
import type { ITreeDisplayList } from '../../trees/model/interfaces';
import type { PageableTreeDisplayList } from '../../trees/paging/PageableTreeDisplayList';
import type { TreeView } from '../../trees/TreeView';
import type { ConnectionEvent } from '../ConnectionManager';
import { checkSelectionMode } from '../selection/checkSelectionMode';
import type { DisplayListNodesLookup } from './DisplayListNodesLookup';
import { PresentationBinding } from './PresentationBinding';
import type { TreeDataProvider } from './TreeDataProvider';
import type { TreeSelectionHandler } from './TreeSelectionHandler';

interface PagedView extends TreeView {
  readonly m_pageableDisplayList: PageableTreeDisplayList;
  GetDisplayList(): ITreeDisplayList;
}

// biome-ignore lint/suspicious/noExplicitAny: TypeScript requires this signature of a mixin's base
type PagedViewClass = abstract new (...args: any[]) => PagedView;

/** Derives a view of one of the host's hierarchies. It is refreshed when a model opens or closes. */
export function showHierarchy<Paged extends PagedViewClass>(Base: Paged) {
  abstract class HierarchyView extends Base {
    readonly m_binding: PresentationBinding = new PresentationBinding(this);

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
  }
  return HierarchyView;
}
