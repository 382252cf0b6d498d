import type { NavNodeKey } from '../../../src/pyxclientfx/presentation/keys/NavNodeKey';
import type { SelectionChangeEvent } from '../../../src/pyxclientfx/presentation/selection/SelectionChangeEvent';
import type { Scene } from '../scene/Scene';
import type { HierarchyNode } from './HierarchyNode';

const ChangeType = { Add: 0, Remove: 1, Replace: 2, Clear: 3 } as const;

/** The elements that each selected key stands for. An element's key is its index, any other key its node's id. */
type SelectedKeys = Map<number | string, readonly number[]>;

/**
 * Applies the scripts' selection of keys to the open model. Its main level is the scene's selection. The sub-selection
 * marks rows of a table within that; the picture does not show it.
 */
export class UnifiedSelection {
  readonly #scene: Scene;
  readonly #findNode: (nodeId: string) => HierarchyNode | undefined;
  readonly #subKeys: SelectedKeys = new Map();
  #mainKeys: SelectedKeys = new Map();

  constructor(scene: Scene, findNode: (nodeId: string) => HierarchyNode | undefined) {
    this.#scene = scene;
    this.#findNode = findNode;
    scene.selection.changed.subscribe((_, origin) => {
      if (origin !== 'scripts') this.#mainKeys = new Map([...scene.selection.elements].map((e) => [e, [e]]));
    });
  }

  /** The indices of the elements on one level, in the order in which they were selected. */
  elements(isSubSelection: boolean): number[] {
    return isSubSelection ? unionOf(this.#subKeys) : [...this.#scene.selection.elements];
  }

  /** The change is not announced back. An element stays selected as long as any selected key stands for it. */
  apply({ IsSubSelection, ChangeType: type, Keys }: SelectionChangeEvent): void {
    const selected = IsSubSelection ? this.#subKeys : this.#mainKeys;
    if (type === ChangeType.Replace || type === ChangeType.Clear) selected.clear();
    for (const key of Keys) {
      const element = this.#scene.model.indexOf(String(key.QxInstanceId));
      const identity = element >= 0 ? element : String(key.NodeId);
      if (type === ChangeType.Remove) selected.delete(identity);
      else selected.set(identity, element >= 0 ? [element] : this.#elementsOfNode(key));
    }
    if (!IsSubSelection) this.#scene.selection.change('replace', unionOf(selected), 'scripts');
  }

  #elementsOfNode({ NodeId }: NavNodeKey): readonly number[] {
    return NodeId === undefined ? [] : (this.#findNode(String(NodeId))?.definition.elements() ?? []);
  }
}

function unionOf(keys: SelectedKeys): number[] {
  return [...new Set([...keys.values()].flat())];
}
