import { Promise } from '../../core/Promise';
import type { TreeNodeItem } from '../model/TreeNodeItem';
import type { PageableDisplayNode } from './PageableDisplayNode';
import { PagingHelpers, type Walk } from './PagingHelpers';

export enum IteratedNodes {
  /** Every row: the iterator descends into expanded nodes. */
  All = 0,
  /** The iterator steps over the rows of expanded nodes, but counts them. */
  Siblings = 1,
}

type NodePromise = Promise<PageableDisplayNode | null>;

/** Walks the rows of a paged list one step at a time, and loads pages as it goes. */
export class TreeIterator {
  private static readonly FAILURE_REASON_DisplayRoot = 'DisplayRoot';
  private static readonly FAILURE_REASON_LastChild = 'LastChild';
  private static readonly FAILURE_REASON_NoChildren = 'NoChildren';

  IteratedNodes = IteratedNodes.All;

  private constructor(
    private readonly m_walk: Walk,
    private readonly m_validationId: number,
    private m_currentIndex: number,
    private m_currentNodePromise: NodePromise,
  ) {}

  /** Starts at a row below the root. */
  static CreateFromIndex(walk: Walk, validationId: number, root: PageableDisplayNode, index: number): TreeIterator {
    return new TreeIterator(walk, validationId, index, PagingHelpers.GetChildDisplayNode(root, index, true, walk));
  }

  /** Starts at an item's row, or at the root itself for null. Returns null if the item is not loaded below the root. */
  static CreateFromNode(
    walk: Walk,
    validationId: number,
    root: PageableDisplayNode,
    item: TreeNodeItem | null,
  ): TreeIterator | null {
    if (!item) return new TreeIterator(walk, validationId, -1, Promise.Resolve(root));
    const found = PagingHelpers.FindDisplayNodeInBranch(root, item);
    return found.DidFind
      ? new TreeIterator(walk, validationId, found.IteratedNodes, Promise.Resolve(found.Node))
      : null;
  }

  get Current(): NodePromise {
    return this.m_currentNodePromise;
  }

  /** The current node's row; -1 for the root that the iterator was created under. */
  get CurrentIndex(): number {
    return this.m_currentIndex;
  }

  /** False once the rows have changed their shape. */
  get IsValid(): boolean {
    return this.m_validationId === this.m_walk.list.HierarchyValidationId;
  }

  /** Advances when it is read. The step after the last row gives null, and every step after a null rejects. */
  get Next(): NodePromise {
    this.m_currentIndex++;
    return this._Move((node) => this._StepFrom(node));
  }

  /** Takes several steps. A move among siblings loads only the page that it ends on. */
  Advance(steps: number): NodePromise {
    this.m_currentIndex += steps;
    return this._Move((node) => {
      const parent = this.IteratedNodes === IteratedNodes.Siblings && node?.Parent;
      if (parent && node.Index + steps < parent.ChildrenCount) return this._Jump(parent, node.Index, steps);
      let current: NodePromise = Promise.Resolve(node);
      for (let step = 0; step < steps; step++) current = current.Then((from) => this._StepFrom(from));
      return current;
    });
  }

  /** Moves never overlap: each starts when the one before it has settled. */
  private _Move(move: (from: PageableDisplayNode | null) => NodePromise): NodePromise {
    this.m_currentNodePromise = this.m_currentNodePromise.Then(move);
    return this.m_currentNodePromise;
  }

  private _Jump(parent: PageableDisplayNode, position: number, steps: number): NodePromise {
    const walk = this.m_walk;
    return PagingHelpers.ComputeDisplayCount(parent, walk.list.GetDataProvider(), walk.token).Then(() => {
      this.m_currentIndex += parent.CountRowsBefore(position + steps) - parent.CountRowsBefore(position) - steps;
      return PagingHelpers.GetChildDisplayNode(parent, position + steps, false, walk);
    });
  }

  private _StepFrom(node: PageableDisplayNode | null): NodePromise {
    if (!node) return Promise.Reject('');
    if (!node.IsExpanded || this.IteratedNodes !== IteratedNodes.All) return this._StepOver(node);
    return this._GetFirstChild(node).Catch(() => this._StepOver(node));
  }

  /** Moves to the next sibling of the node, or of its nearest ancestor that has one. */
  private _StepOver(node: PageableDisplayNode): NodePromise {
    return this._GetNextSibling(node).Catch((reason) =>
      reason === TreeIterator.FAILURE_REASON_DisplayRoot || !node.Parent ? null : this._StepOver(node.Parent),
    );
  }

  private _GetFirstChild(node: PageableDisplayNode): NodePromise {
    const walk = this.m_walk;
    return PagingHelpers.ResolveChildrenCount(node, walk.list.GetDataProvider(), walk.token).Then((count) =>
      count > 0
        ? PagingHelpers.GetChildDisplayNode(node, 0, true, walk)
        : Promise.Reject(TreeIterator.FAILURE_REASON_NoChildren),
    );
  }

  private _GetNextSibling(node: PageableDisplayNode): NodePromise {
    const { Parent, Index } = node;
    if (!Parent) return Promise.Reject(TreeIterator.FAILURE_REASON_DisplayRoot);
    if (Index >= Parent.ChildrenCount - 1) return Promise.Reject(TreeIterator.FAILURE_REASON_LastChild);
    const walk = this.m_walk;
    const sibling = PagingHelpers.GetChildDisplayNode(Parent, Index + 1, false, walk);
    if (this.IteratedNodes !== IteratedNodes.Siblings) return sibling;
    return PagingHelpers.ComputeDisplayCount(node, walk.list.GetDataProvider(), walk.token).Then((skippedRows) => {
      this.m_currentIndex += skippedRows;
      return sibling;
    });
  }
}
