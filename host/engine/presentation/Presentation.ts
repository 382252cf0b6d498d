import type { NodeUpdateRecord } from '../../../src/pyxclientfx/presentation/nodes/INavNode';
import type { UpdateNotice } from '../../../src/pyxclientfx/presentation/rules/messages';
import { ruleSets } from '../../assets/ruleSets';
import type { Bridge } from '../../bridge/Bridge';
import type { Engine } from '../Engine';
import type { Scene } from '../scene/Scene';
import type { Viewing } from '../Viewing';
import { ElementBoxes } from './ElementBoxes';
import { elementRuleSet } from './elementNodes';
import { Hierarchy } from './Hierarchy';
import { type HierarchyNode, parseNodeId } from './HierarchyNode';
import type { RuleSet, RuleSetSource } from './RuleSet';
import { RuleSetSettings } from './RuleSetSettings';
import { schemaRuleSet } from './schemaRuleSet';
import { serveHierarchies } from './serveHierarchies';
import { serveModelBrowser } from './serveModelBrowser';
import { serveSelection } from './serveSelection';
import { UnifiedSelection } from './UnifiedSelection';

const ConnectionEventType = { Open: 0, Close: 1 } as const;

/** Above this many inserted, changed and deleted nodes, a tree is quicker to load anew. */
const MAX_UPDATE_RECORDS = 500;

/** The presentation service: hierarchies over the open model, and the selection that they share with the picture. */
export class Presentation {
  readonly settings: RuleSetSettings;
  readonly boxes: ElementBoxes;
  readonly #bridge: Bridge;
  readonly #viewing: Viewing;
  readonly #sources: RuleSetSource[] = [];
  /** Those that were asked for since the model opened, by the id of their rule set. */
  readonly #hierarchies = new Map<string, Hierarchy>();
  #selection: UnifiedSelection | null = null;

  constructor(bridge: Bridge, engine: Engine, viewing: Viewing) {
    this.#bridge = bridge;
    this.#viewing = viewing;
    this.boxes = new ElementBoxes(viewing);
    this.settings = new RuleSetSettings(bridge);
    this.settings.changed.subscribe((rulesetId, settingId) => {
      if (this.#hierarchies.get(rulesetId)?.usedSettings.has(settingId)) this.#reload(rulesetId);
    });
    this.addRuleSets((id) => (Object.hasOwn(ruleSets, id) ? elementRuleSet(ruleSets[id]) : undefined));
    this.addRuleSets((id) => (id === 'Schemas' ? schemaRuleSet : undefined));
    serveHierarchies(bridge, this, viewing);
    serveModelBrowser(bridge, engine, viewing);
    serveSelection(bridge, viewing);
    bridge.onWork('Message.PyxClientFx.UISelectionSyncHandler.SelectionChanged', (change) =>
      this.#selection?.apply(change),
    );
    engine.onOpen(() => this.#open(viewing.requireScene()));
  }

  /** Lets a feature supply rule sets of its own. */
  addRuleSets(source: RuleSetSource): void {
    this.#sources.push(source);
  }

  /** Undefined while no model is open, and for an unknown rule set. */
  hierarchy(rulesetId: string): Hierarchy | undefined {
    const { scene } = this.#viewing;
    if (!scene || this.#hierarchies.has(rulesetId)) return this.#hierarchies.get(rulesetId);
    const ruleSet = this.#findRuleSet(rulesetId);
    if (!ruleSet) return undefined;
    const hierarchy = new Hierarchy(rulesetId, ruleSet, scene, this.boxes, (id) => this.settings.get(rulesetId, id));
    this.#hierarchies.set(rulesetId, hierarchy);
    return hierarchy;
  }

  hierarchyOfNode(nodeId: string): Hierarchy | undefined {
    return this.hierarchy(parseNodeId(nodeId)[0]);
  }

  findNode(nodeId: string): HierarchyNode | undefined {
    return this.hierarchyOfNode(nodeId)?.find(nodeId);
  }

  /** The indices of the selected elements, which content is about. */
  selectedElements(isSubSelection: boolean): number[] {
    return this.#selection?.elements(isSubSelection) ?? [];
  }

  /** Call this when data that rule sets read has changed. Their trees are told which rows differ. */
  refresh(isAffected: (rulesetId: string) => boolean): void {
    for (const [rulesetId, hierarchy] of [...this.#hierarchies]) {
      if (!isAffected(rulesetId)) continue;
      const ruleSet = this.#findRuleSet(rulesetId);
      const records = ruleSet && hierarchy.rebuild(ruleSet);
      if (records && records.length <= MAX_UPDATE_RECORDS) this.#sendRecords(records);
      else this.#reload(rulesetId);
    }
    // A row that has stayed may stand for other elements now.
    this.#updateCheckBoxes();
  }

  /** Tells the scripts' views what to load again. */
  sendUpdate(notice: UpdateNotice): void {
    this.#bridge.send('PyxClientFx.RulesDrivenPresentation.Messages.Update', notice);
  }

  #open(scene: Scene): () => void {
    this.#selection = new UnifiedSelection(scene, (nodeId) => this.findNode(nodeId));
    const subscriptions = [scene.display.changed, this.#viewing.viewports.activeSwitchesChanged].map((signal) =>
      signal.subscribe(() => this.#updateCheckBoxes()),
    );
    this.#bridge.send('Message.PyxClientFx.Presentation.ConnectionEvent', { EventType: ConnectionEventType.Open });
    return () => {
      for (const unsubscribe of subscriptions) unsubscribe();
      this.#selection = null;
      this.#hierarchies.clear();
      this.#bridge.send('Message.PyxClientFx.Presentation.ConnectionEvent', { EventType: ConnectionEventType.Close });
    };
  }

  #findRuleSet(rulesetId: string): RuleSet | undefined {
    return this.#sources.map((source) => source(rulesetId)).find(Boolean);
  }

  #updateCheckBoxes(): void {
    for (const hierarchy of this.#hierarchies.values()) this.#sendRecords(hierarchy.takeCheckChanges());
  }

  #sendRecords(UpdateRecords: NodeUpdateRecord[]): void {
    if (UpdateRecords.length > 0) this.sendUpdate({ Hierarchy: { UpdateRecords } });
  }

  #reload(rulesetId: string): void {
    this.#hierarchies.delete(rulesetId);
    this.sendUpdate({ Hierarchy: { FullUpdateRecords: [rulesetId] } });
  }
}
