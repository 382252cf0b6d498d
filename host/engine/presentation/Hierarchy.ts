import type { CheckBoxState } from '../../../src/pyxclientfx/core/enums';
import type { NavNodeKey } from '../../../src/pyxclientfx/presentation/keys/NavNodeKey';
import type { PageOptions } from '../../../src/pyxclientfx/presentation/messages';
import type { INavNode, NodePathEntry, NodeUpdateRecord } from '../../../src/pyxclientfx/presentation/nodes/INavNode';
import type { Scene } from '../scene/Scene';
import { compareHierarchies } from './compareHierarchies';
import { CheckState, type ElementBoxes } from './ElementBoxes';
import { HierarchyNode, parseNodeId } from './HierarchyNode';
import type { RuleContext, RuleSet } from './RuleSet';

/** The nodes that one rule set makes of the open model. Each level is built when it is first asked for. */
export class Hierarchy {
  /** The user settings that the rules have read. */
  readonly usedSettings = new Set<string>();
  readonly #scene: Scene;
  readonly #boxes: ElementBoxes;
  readonly #setting: RuleContext['setting'];
  /** The state of the check boxes that trees may show, by node id. */
  readonly #shownChecks = new Map<string, CheckBoxState>();
  #ruleSet: RuleSet;
  #root: HierarchyNode;

  constructor(
    private readonly rulesetId: string,
    ruleSet: RuleSet,
    scene: Scene,
    boxes: ElementBoxes,
    setting: RuleContext['setting'],
  ) {
    this.#ruleSet = ruleSet;
    this.#scene = scene;
    this.#boxes = boxes;
    this.#setting = setting;
    this.#root = this.#createRoot();
  }

  /** The parent of the top-level nodes. */
  get root(): HierarchyNode {
    return this.#root;
  }

  find(nodeId: string): HierarchyNode | undefined {
    const [rulesetId, ...names] = parseNodeId(nodeId);
    if (rulesetId !== this.rulesetId) return undefined;
    return names.reduce<HierarchyNode | undefined>((node, name) => node?.child(name), this.#root);
  }

  describe(node: HierarchyNode): INavNode {
    const { label, description, imageId, key, className, children } = node.definition;
    const NodeId = node.id;
    const state = this.#ruleSet.hasCheckBoxes ? this.#boxes.stateOf(node.definition) : undefined;
    return {
      NodeId,
      ParentNodeId: node.parent?.id ?? '',
      Key: { ...key, NodeId },
      Label: label,
      Description: description,
      HasChildren: children !== undefined,
      CollapsedImageId: imageId,
      ExpandedImageId: imageId,
      ...(this.#ruleSet.hasCheckBoxes && {
        IsCheckboxVisible: true,
        IsCheckboxEnabled: true,
        IsChecked: state !== CheckState.Off,
      }),
      ...(node.definition.hasOwnCheckBox && { IsCheckboxVisible: true, IsCheckboxEnabled: true }),
      QxInstanceId: key.QxInstanceId,
      ExtendedData: { RulesetId: this.rulesetId, ClassName: className, CheckState: state },
    };
  }

  /** Only trees ask for pages; whole lists are for walking the hierarchy, so their check boxes need no updates. */
  describeChildren({ children }: HierarchyNode, page?: PageOptions | null): INavNode[] {
    const start = page?.PageStart ?? 0;
    if (!page?.PageSize) return children.slice(start).map((node) => this.describe(node));
    return children.slice(start, start + page.PageSize).map((node) => this.#describeShown(node));
  }

  /**
   * Merges the paths to some nodes into one tree. A key path may leave out levels: the key of an element alone leads to
   * its first row. A path that leads nowhere is skipped.
   */
  describePaths(keyPaths: readonly NavNodeKey[][], markedIndex: number): NodePathEntry[] {
    const topEntries: NodePathEntry[] = [];
    const entries = new Map<HierarchyNode | null, NodePathEntry>();
    keyPaths.forEach((keys, index) => {
      const end = keys.reduce<HierarchyNode | undefined>((node, key) => node && this.#findBelow(node, key), this.#root);
      for (const node of end?.path ?? []) {
        const entry = entries.get(node) ?? {
          Node: this.describe(node),
          Index: node.index,
          IsMarked: false,
          Children: [],
        };
        if (!entries.has(node)) (entries.get(node.parent)?.Children ?? topEntries).push(entry);
        entries.set(node, entry);
        entry.IsMarked ||= node === end && index === markedIndex;
      }
    });
    return topEntries;
  }

  /** Returns a record for each shown check box that no longer matches the visibility of its elements. */
  takeCheckChanges(): NodeUpdateRecord[] {
    return [...this.#shownChecks].flatMap(([nodeId, shown]): NodeUpdateRecord[] => {
      const node = this.find(nodeId);
      if (!node || this.#boxes.stateOf(node.definition) === shown) return [];
      const OldValue = shown !== CheckState.Off;
      return [{ Type: 'Update', Node: this.#describeShown(node), Changes: [{ Name: 'IsChecked', OldValue }] }];
    });
  }

  /** Applies the rules again, and returns what has changed in the part that was built. */
  rebuild(ruleSet: RuleSet): NodeUpdateRecord[] {
    const before = this.#root;
    this.#ruleSet = ruleSet;
    this.#root = this.#createRoot();
    return compareHierarchies(before, this.#root).map(({ type, node }) => {
      if (type === 'Delete') return { Type: type, Node: this.describe(node) };
      const details = type === 'Insert' ? { Position: node.index } : { Changes: [] };
      return { Type: type, Node: this.#describeShown(node), ...details };
    });
  }

  #createRoot(): HierarchyNode {
    const setting = (id: string) => {
      this.usedSettings.add(id);
      return this.#setting(id);
    };
    const children = () => this.#ruleSet.roots({ model: this.#scene.model, setting });
    return new HierarchyNode({ name: this.rulesetId, label: '', key: {}, elements: () => [], children });
  }

  #describeShown(node: HierarchyNode): INavNode {
    const described = this.describe(node);
    const { CheckState: state } = described.ExtendedData;
    if (state !== undefined) this.#shownChecks.set(node.id, state);
    return described;
  }

  #findBelow(parent: HierarchyNode, key: NavNodeKey): HierarchyNode | undefined {
    const named = key.NodeId === undefined ? undefined : this.find(String(key.NodeId));
    if (named || key.QxInstanceId === undefined) return named;
    const id = String(key.QxInstanceId);
    const row = parent.children.find(({ definition }) => definition.key.QxInstanceId === id);
    if (row) return row;
    const element = this.#scene.model.indexOf(id);
    const holder = parent.children.find(({ definition }) => definition.elements().includes(element));
    return holder && this.#findBelow(holder, key);
  }
}
