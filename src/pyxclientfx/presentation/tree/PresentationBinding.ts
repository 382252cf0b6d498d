import { PyxClientFx } from '../../core/facade/PyxClientFx';
import type { ITreeDataChangesListener } from '../../trees/model/interfaces';
import type { TreeView } from '../../trees/TreeView';
import type { ConnectionListener } from '../ConnectionManager';
import { DisplayListNodesLookup } from './DisplayListNodesLookup';
import type { TreeDataProvider } from './TreeDataProvider';
import type { TreeSelectionHandler } from './TreeSelectionHandler';

interface BoundView extends TreeView, ConnectionListener {
  _SupplySelectionHandler(): TreeSelectionHandler;
}

/** Refreshes a view once a batch of changes has been applied. */
class AutomaticTreeViewUpdateHandler implements ITreeDataChangesListener {
  constructor(private readonly m_treeView: TreeView) {}

  _OnTreeNodeInserted(): void {}
  _OnTreeNodeUpdated(): void {}
  _OnTreeNodeDeleted(): void {}
  _OnFullTreeUpdateRequested(): void {}

  _OnTreeUpdateFinished(): void {
    this.m_treeView.Refresh();
  }
}

/** Ties a tree or a breadcrumb list to the presentation service. It owns the view's provider and selection handler. */
export class PresentationBinding {
  readonly NodesLookup: DisplayListNodesLookup;
  private readonly m_updateHandler: AutomaticTreeViewUpdateHandler;
  private m_provider: TreeDataProvider | null = null;
  private m_selectionHandler: TreeSelectionHandler | null = null;

  constructor(private readonly m_view: BoundView) {
    this.NodesLookup = new DisplayListNodesLookup(m_view);
    this.m_updateHandler = new AutomaticTreeViewUpdateHandler(m_view);
    PyxClientFx.Connections.AddListener(m_view);
  }

  OnDestroy(): void {
    this.Provider = null;
    this.m_selectionHandler?.OnDestroy();
    this.m_selectionHandler = null;
    PyxClientFx.Connections.RemoveListener(this.m_view);
  }

  get Provider(): TreeDataProvider | null {
    return this.m_provider;
  }

  /** Destroys the previous provider. */
  set Provider(provider: TreeDataProvider | null) {
    if (provider === this.m_provider) return;
    this.m_provider?.RemoveChangesListener(this.m_updateHandler);
    this.m_provider?.OnDestroy();
    this.m_provider = provider;
    provider?.AddChangesListener(this.m_updateHandler);
  }

  get IsUnifiedSelectionEnabled(): boolean {
    return this.m_selectionHandler?.IsAttached ?? false;
  }

  /** The handler is created at the first use, and kept while it is detached. */
  set IsUnifiedSelectionEnabled(isEnabled: boolean) {
    if (!isEnabled) {
      this.m_selectionHandler?.Detach();
      return;
    }
    this.m_selectionHandler ??= this.m_view._SupplySelectionHandler();
    this.m_selectionHandler.Attach(this.m_view);
  }
}
