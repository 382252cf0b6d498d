import type { ControlRequest, ControlRequests } from '../../src/pyxclientfx/configurableui/messages';
import type { StageConfiguration, ZoneConfiguration, ZoneLocation, ZoneStateName } from './configuration';
import type { OpenedControl, UiMessages } from './messages';

interface States {
  defaultState: ZoneStateName;
  previousState: ZoneStateName;
  currentState: ZoneStateName;
}

interface Zone extends States {
  uniqueId: string;
  configuration: ZoneConfiguration;
}

interface Merge extends States {
  uniqueId: string;
  subZones: string[];
  screenX?: number;
  screenY?: number;
}

/** The zones of one stage as the user left them: their states, and which are merged. */
export class ZoneStates {
  readonly #zones = new Map<string, Zone>();
  #merges: Merge[] = [];
  #mergeCount = 0;

  constructor(
    readonly stage: StageConfiguration,
    readonly messages: UiMessages,
    shorterScreenSide: number,
  ) {
    for (const configuration of stage.zones ?? []) {
      const { defaultState = 'off', minimizedBelow = 0 } = configuration;
      const state = shorterScreenSide < minimizedBelow ? 'minimized' : defaultState;
      const states = { defaultState: state, previousState: state, currentState: state };
      this.#zones.set(configuration.location, {
        uniqueId: `${stage.id}/zones/${configuration.location}`,
        configuration,
        ...states,
      });
    }
  }

  /** Plain zones open first, because merged zones are made of them. */
  openAll(): void {
    for (const { uniqueId, configuration, ...states } of this.#zones.values()) {
      this.#open(uniqueId, 'Zone', configuration.location, { ...configuration, ...states });
    }
    for (const merge of this.#merges) this.#openMerge(merge);
  }

  /** Returns whether the item is one of these zones. */
  has(uniqueId: string): boolean {
    return !!this.#findMerge(uniqueId) || !!this.#findZone(uniqueId);
  }

  /** A member has no state of its own, so its requests apply to the merged zone. */
  changeState({ uniqueId = '', NewState, PositionX, PositionY }: ControlRequest<'ChangeState'>): void {
    const zone = this.#findZone(uniqueId);
    const merge = zone ? this.#mergeOf(zone.configuration.location) : this.#findMerge(uniqueId);
    const target = merge ?? zone;
    if (!target) throw new Error(`There is no zone "${uniqueId}"`);
    if (target.currentState !== NewState) target.previousState = target.currentState;
    target.currentState = NewState as ZoneStateName;
    if (merge) Object.assign(merge, { screenX: PositionX, screenY: PositionY });
    this.messages.notify(target.uniqueId, 'ChangeState', { NewState, PositionX, PositionY });
  }

  /** Changes those of the zones that are in one state to another, and returns them. */
  changeAll(locations: ZoneLocation[], from: ZoneStateName, to: ZoneStateName): ZoneLocation[] {
    const changed: ZoneLocation[] = [];
    for (const location of locations) {
      const target = this.#mergeOf(location) ?? this.#zones.get(location);
      if (target?.currentState !== from) continue;
      this.changeState({ requestId: 'ChangeState', uniqueId: target.uniqueId, NewState: to });
      changed.push(location);
    }
    return changed;
  }

  merge({ zoneA, zoneB }: ControlRequests['mergeZones']): void {
    const zones = [this.#requireFree(zoneA), this.#requireFree(zoneB)];
    const shown = zones.find((zone) => zone.currentState === 'open') ?? zones[0];
    const state = shown.currentState === 'popup' ? 'open' : shown.currentState;
    const merge: Merge = {
      uniqueId: `${this.stage.id}/merges/${++this.#mergeCount}`,
      subZones: [zoneA, zoneB],
      defaultState: state,
      previousState: state,
      currentState: state,
    };
    this.#merges.push(merge);
    this.#openMerge(merge);
  }

  addToMerge({ zone, merge: uniqueId }: ControlRequests['addZoneToMerge']): void {
    const merge = this.#requireMerge(uniqueId);
    this.#requireFree(zone);
    merge.subZones.push(zone);
    this.messages.notify(uniqueId, 'AddZone', { zoneLocation: zone, currentState: merge.currentState });
  }

  /** The scripts have already removed the zone. A merge with only one zone left ends. */
  removeFromMerge({ zone, merge: uniqueId }: ControlRequests['removeZoneFromMerge']): void {
    const merge = this.#requireMerge(uniqueId);
    merge.subZones = merge.subZones.filter((location) => location !== zone);
    if (merge.subZones.length < 2) this.unmerge({ merge: uniqueId });
  }

  /** The members keep the state of the merged zone until other states are asked for. */
  unmerge({ merge: uniqueId }: ControlRequests['unmergeZones']): void {
    const merge = this.#requireMerge(uniqueId);
    const { previousState, currentState } = merge;
    this.#merges = this.#merges.filter((other) => other !== merge);
    for (const location of merge.subZones) Object.assign(this.#zones.get(location)!, { previousState, currentState });
    this.messages.notify(uniqueId, 'Unmerge');
  }

  #openMerge({ uniqueId, ...options }: Merge): void {
    this.#open(uniqueId, 'MergedZone', options.subZones.join('_'), options);
  }

  #open(uniqueId: string, classId: string, id: string, options: object): void {
    this.messages.openControl({ uniqueId, classId, id, type: 'ControlHost', options } satisfies OpenedControl);
  }

  #findZone(uniqueId: string): Zone | undefined {
    return [...this.#zones.values()].find((zone) => zone.uniqueId === uniqueId);
  }

  #findMerge(uniqueId: string): Merge | undefined {
    return this.#merges.find((merge) => merge.uniqueId === uniqueId);
  }

  #mergeOf(location: string): Merge | undefined {
    return this.#merges.find((merge) => merge.subZones.includes(location));
  }

  #requireFree(location: string): Zone {
    const zone = this.#zones.get(location);
    if (!zone || this.#mergeOf(location)) throw new Error(`Zone "${location}" cannot be merged`);
    return zone;
  }

  #requireMerge(uniqueId: string): Merge {
    const merge = this.#findMerge(uniqueId);
    if (!merge) throw new Error(`There is no merged zone "${uniqueId}"`);
    return merge;
  }
}
