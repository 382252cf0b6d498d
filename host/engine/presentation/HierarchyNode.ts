import type { NodeDefinition } from './RuleSet';

const SEPARATOR = '/';

/** Splits a node's id into the id of its rule set and the names of the nodes from the top level down to it. */
export function parseNodeId(nodeId: string): [rulesetId: string, ...names: string[]] {
  const [rulesetId, ...names] = nodeId.split(SEPARATOR).map(decodeURIComponent);
  return [rulesetId, ...names];
}

/**
 * A node in its place in a hierarchy. Its id is the path of names that leads to it, so the id stays the same when the
 * hierarchy is built again, and no two hierarchies share one.
 */
export class HierarchyNode {
  #children: HierarchyNode[] | null = null;
  #childrenByName: Map<string, HierarchyNode> | null = null;

  /** The root has no parent and no row; its name is the id of the rule set. */
  constructor(
    readonly definition: NodeDefinition,
    readonly parent: HierarchyNode | null = null,
    /** The position among its siblings. */
    readonly index = 0,
  ) {}

  get id(): string {
    const name = encodeURIComponent(this.definition.name);
    return this.parent ? this.parent.id + SEPARATOR + name : name;
  }

  get children(): readonly HierarchyNode[] {
    this.#children ??= (this.definition.children?.() ?? []).map((child, i) => new HierarchyNode(child, this, i));
    return this.#children;
  }

  /** Until then, the scripts cannot know anything about the children. */
  get hasBuiltChildren(): boolean {
    return this.#children !== null;
  }

  /** The nodes from the top level down to this one. */
  get path(): HierarchyNode[] {
    return this.parent ? [...this.parent.path, this] : [];
  }

  child(name: string): HierarchyNode | undefined {
    this.#childrenByName ??= new Map(this.children.map((child) => [child.definition.name, child]));
    return this.#childrenByName.get(name);
  }
}
