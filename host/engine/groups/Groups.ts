import type { InstancePaths } from '../../../src/app/groups/messages';
import { alertOnFailure } from '../../bridge/alertOnFailure';
import type { Bridge } from '../../bridge/Bridge';
import type { Engine } from '../Engine';
import type { UserRecords } from '../model/UserRecords';
import type { HierarchyNode } from '../presentation/HierarchyNode';
import type { Presentation } from '../presentation/Presentation';
import { propertyLengthUnit, type SettingsStore } from '../settings/appSettings';
import type { Viewing } from '../Viewing';
import { GroupStore, KIND } from './GroupStore';
import type { GroupTree } from './GroupTree';
import { findGroupRuleSet, GENERATED_RULESET_PREFIX, isGroupRuleSet, MANUAL_RULESET } from './groupRuleSets';
import { initialGroups } from './initialGroups';
import { groupTexts } from './strings';

/** The parts of the host that the groups work with. */
export interface GroupsHost {
  readonly bridge: Bridge;
  readonly engine: Engine;
  readonly viewing: Viewing;
  readonly presentation: Presentation;
  readonly stores: SettingsStore;
  readonly models: { readonly records: UserRecords };
}

/** The user-defined groups of the open model, and the hierarchies that show them. */
export class Groups {
  readonly #host: GroupsHost;
  readonly #stores = new WeakMap<UserRecords, GroupStore>();

  constructor(host: GroupsHost) {
    this.#host = host;
    host.presentation.addRuleSets((id) =>
      findGroupRuleSet(
        id,
        () => this.#store.tree,
        (model) => propertyLengthUnit(host.stores, model),
      ),
    );
    host.engine.onOpen(() => host.models.records.onRefreshed(KIND, () => void this.#followOtherTabs()));
  }

  read<T>(query: (tree: GroupTree) => T): Promise<T> {
    return this.#store.read(query);
  }

  /** Resolves after the change was written and the trees were told. */
  async change<T>(edit: (tree: GroupTree) => T): Promise<T> {
    const result = await alertOnFailure(this.#host.bridge, groupTexts.groupWasNotChanged, this.#store.change(edit));
    this.#host.presentation.refresh(isGroupRuleSet);
    return result;
  }

  async #followOtherTabs(): Promise<void> {
    await this.#store.reload();
    this.#host.presentation.refresh(isGroupRuleSet);
  }

  /**
   * The request doesn't say which group is shown. Node ids differ between hierarchies, so the paths of all can be
   * merged. Any class may hold any other here, so no class is ranked.
   */
  findInstances(instanceId: string): InstancePaths {
    const element = this.#host.engine.requireModel().indexOf(instanceId);
    const { tree } = this.#store;
    const paths: string[][] = [];
    const mayHold = ({ definition }: HierarchyNode) =>
      element >= 0
        ? this.#host.engine.requireModel().withDescendants(definition.elements()).includes(element)
        : tree.find(definition.key.QxInstanceId);
    const leadsToInstance = (node: HierarchyNode, level: number): boolean => {
      if (node.definition.key.QxInstanceId === instanceId) return true;
      if (!mayHold(node) || !searchBelow(node, level + 1)) return false;
      while (paths.length <= level) paths.push([]);
      paths[level].push(node.id);
      return true;
    };
    // Not `some`, which would stop at the first child that leads there.
    const searchBelow = (node: HierarchyNode, level: number) =>
      node.children.filter((child) => leadsToInstance(child, level)).length > 0;

    const generated = tree.entries.filter(({ type }) => type === 'generatedUDG');
    for (const rulesetId of [MANUAL_RULESET, ...generated.map(({ id }) => GENERATED_RULESET_PREFIX + id)]) {
      const hierarchy = this.#host.presentation.hierarchy(rulesetId);
      if (hierarchy) searchBelow(hierarchy.root, 0);
    }
    return { classPriorities: [], paths };
  }

  get #store(): GroupStore {
    const { engine, models } = this.#host;
    const { records } = models;
    if (!this.#stores.has(records)) {
      this.#stores.set(
        records,
        new GroupStore(records, () => initialGroups(engine.requireModel(), engine.requireSrcPath())),
      );
    }
    return this.#stores.get(records)!;
  }
}
