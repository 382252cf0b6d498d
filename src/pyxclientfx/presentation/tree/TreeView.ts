import type { SelectionMode } from '../../core/enums';
import { Promise } from '../../core/Promise';
import { PageableTreeView } from '../../trees/PageableTreeView';
import type { ConnectionEvent } from '../ConnectionManager';
import type { NavNodeKey } from '../keys/NavNodeKey';
import { checkSelectionMode } from '../selection/checkSelectionMode';
import type { DisplayListNodesLookup } from './DisplayListNodesLookup';
import { expandPathEntries } from './expandPathEntries';
import { PresentationBinding } from './PresentationBinding';
import type { TreeDataProvider } from './TreeDataProvider';
import type { TreeSelectionHandler } from './TreeSelectionHandler';

/** Which of several paths ends in the node to scroll into view. */
export const ScrollIntoViewDef = { None: 0, First: 1, Last: 2 } as const;
export type ScrollIntoViewDef = (typeof ScrollIntoViewDef)[keyof typeof ScrollIntoViewDef];

/** A paged tree of one of the host's hierarchies. It loads nothing until it is refreshed, or a model opens or closes. */
export abstract class TreeView extends PageableTreeView {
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
    this.m_pageableDisplayList.AbortRequests();
    this.m_pageableDisplayList.InvalidateCache();
    this.Refresh();
  }

  /** Expands every node on the paths, the last ones included. After a failure, what was expanded so far stays so. */
  ExpandNodePaths(keyPaths: NavNodeKey[][], scrollIntoView: ScrollIntoViewDef = ScrollIntoViewDef.None): Promise<void> {
    const provider = this.m_binding.Provider;
    if (!provider) return Promise.Reject('TreeView has no data provider');
    if (keyPaths.length === 0) return Promise.Reject('No paths to expand');
    const markedIndexes = {
      [ScrollIntoViewDef.None]: -1,
      [ScrollIntoViewDef.First]: 0,
      [ScrollIntoViewDef.Last]: keyPaths.length - 1,
    };
    return this.Lifetime.Guard(provider.GetNodePaths(keyPaths, markedIndexes[scrollIntoView])).Then((entries) => {
      if (entries.length === 0) return Promise.Reject('Empty node paths list');
      return expandPathEntries(this, entries).Then(
        (marked) => {
          this.Refresh();
          if (marked) this.ScrollNodeIntoView(marked);
        },
        (reason) => {
          // The list's row count must include the expansions that stay.
          this.Refresh();
          return Promise.Reject(reason);
        },
      );
    });
  }
}
