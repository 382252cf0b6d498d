import { Promise } from '../../core/Promise';
import { PageableTreeView } from '../../trees/PageableTreeView';
import type { ConnectionEvent } from '../ConnectionManager';
import type { NavNodeKey } from '../keys/NavNodeKey';
import { expandPathEntries } from './expandPathEntries';
import { showHierarchy } from './showHierarchy';

/** Which of several paths ends in the node to scroll into view. */
export const ScrollIntoViewDef = { None: 0, First: 1, Last: 2 } as const;
export type ScrollIntoViewDef = (typeof ScrollIntoViewDef)[keyof typeof ScrollIntoViewDef];

/** A paged tree of one of the host's hierarchies. It loads nothing until it is refreshed, or a model opens or closes. */
export abstract class TreeView extends showHierarchy(PageableTreeView) {
  override _OnConnectionEvent(event: ConnectionEvent): void {
    this.m_pageableDisplayList.AbortRequests();
    super._OnConnectionEvent(event);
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
