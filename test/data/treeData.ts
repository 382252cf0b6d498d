import { Promise } from '../../src/pyxclientfx/core/Promise';
import { ArrayTreeDataProvider } from '../../src/pyxclientfx/trees/model/ArrayTreeDataProvider';
import type {
  ITreeDataChangesListener,
  ITreeDataProvider,
  LoadedRows,
  TreePageOptions,
} from '../../src/pyxclientfx/trees/model/interfaces';
import { TreeDataChangesNotifier } from '../../src/pyxclientfx/trees/model/TreeDataChangesNotifier';
import { TreeNodeItem } from '../../src/pyxclientfx/trees/model/TreeNodeItem';

/** A hierarchy of labels: `{ A: { a1: {} }, B: {} }`. */
export interface Outline {
  [label: string]: Outline;
}

export function nodeItem(displayLabel: string, members: Partial<TreeNodeItem> = {}): TreeNodeItem {
  return Object.assign(new TreeNodeItem(), { displayLabel }, members);
}

/** Fills an in-memory provider, and returns it with its nodes by label. */
export function arrayTree(outline: Outline, members: Partial<TreeNodeItem> = {}) {
  const provider = new ArrayTreeDataProvider();
  const nodes: Record<string, TreeNodeItem> = {};
  const add = (parent: TreeNodeItem | null, level: Outline) => {
    for (const [label, children] of Object.entries(level)) {
      nodes[label] = nodeItem(label, members);
      if (parent) provider.AddChildNode(parent, nodes[label]);
      else provider.AddRootNode(nodes[label]);
      add(nodes[label], children);
    }
  };
  add(null, outline);
  return { provider, nodes };
}

/** The labels of rows, with "?" for one that is not loaded. */
export function labelsOf(rows: LoadedRows): string {
  return rows.map((node) => node?.displayLabel ?? '?').join(' ');
}

/**
 * Serves pages of a numbered hierarchy, and makes new items for each request as a provider over the host does. The
 * children of "3" are "3.0", "3.1" and so on.
 */
export class NumberedProvider implements ITreeDataProvider {
  readonly Notifier = new TreeDataChangesNotifier();
  /** The pages that were asked for, as "parent@start". */
  readonly PageRequests: string[] = [];

  /** @param Counts the number of children of each node, by its level; the number of roots first */
  constructor(
    public Counts: number[],
    private readonly m_prefix = '',
  ) {}

  /** Every answer passes through here. A test replaces it to delay answers or to make them fail. */
  Answer<T>(value: T): Promise<T> {
    return Promise.Resolve(value);
  }

  AddChangesListener(listener: ITreeDataChangesListener): void {
    this.Notifier.AddListener(listener);
  }
  RemoveChangesListener(listener: ITreeDataChangesListener): void {
    this.Notifier.RemoveListener(listener);
  }
  GetRootNodesCount(): Promise<number> {
    return this.Answer(this.Counts[0]);
  }
  GetChildNodesCount(parent: TreeNodeItem): Promise<number> {
    return this.Answer(this.Counts[parent.nodeLevel] ?? 0);
  }
  GetRootNodes(page?: TreePageOptions): Promise<TreeNodeItem[]> {
    return this.GetChildNodes(null, page);
  }

  GetChildNodes(parent: TreeNodeItem | null, page?: TreePageOptions): Promise<TreeNodeItem[]> {
    const level = parent?.nodeLevel ?? 0;
    const count = this.Counts[level] ?? 0;
    const { PageStart, PageSize } = page ?? { PageStart: 0, PageSize: count };
    this.PageRequests.push(`${parent?.displayLabel ?? ''}@${PageStart}`);
    const prefix = parent ? `${parent.displayLabel}.` : this.m_prefix;
    const create = (_: unknown, offset: number) => {
      const node = nodeItem(prefix + (PageStart + offset), { hasChildren: this.Counts[level + 1] > 0 });
      node.SetParentNode(parent);
      return node;
    };
    return this.Answer(Array.from({ length: Math.min(PageSize, count - PageStart) }, create));
  }

  /** Holds back all answers from now on. The returned function delivers them, and ends the holding. */
  Hold(): () => void {
    const held: (() => void)[] = [];
    this.Answer = <T>(value: T) => new Promise<T>((resolve) => held.push(() => resolve(value)));
    return () => {
      this.Answer = NumberedProvider.prototype.Answer;
      for (const deliver of held) deliver();
    };
  }
}
