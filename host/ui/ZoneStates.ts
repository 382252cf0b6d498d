import type { ControlRequest, ControlRequests } from '../../src/pyxclientfx/configurableui/messages';
import type { StageConfiguration, ZoneConfiguration, ZoneLocation, ZoneStateName } from './configuration';
import type { OpenedControl, UiMessages } from './messages';

type StateRequest = Omit<ControlRequest<'ChangeState'>, 'requestId'>;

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

/** The screen's current size. */
export interface Screen {
  readonly width: number;
  readonly height: number;
}

/** The centre of the highest popup lies this far above the screen's bottom, so that the status bar stays in sight. */
const POPUP_LIFT = 304;
/** The width of a panel with its tabs, and that of the tabs of other panels, which stay in sight at its right. */
const POPUP_WIDTH = 436;
const TABS_WIDTH = 32;

/** The zones of one stage as the user left them: their states, and which are merged. */
export class ZoneStates {
  readonly #zones = new Map<string, Zone>();
  #merges: Merge[] = [];
  #mergeCount = 0;

  constructor(
    readonly stage: StageConfiguration,
    readonly messages: UiMessages,
    readonly screen: Screen,
  ) {
    for (const configuration of stage.zones ?? []) {
      const state = this.#isCramped(configuration) ? 'minimized' : (configuration.defaultState ?? 'off');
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
    const popups = this.#crampedZones().filter(isShown);
    for (const zone of popups) zone.currentState = 'minimized';
    for (const { uniqueId, configuration, ...states } of this.#zones.values()) {
      this.#open(uniqueId, 'Zone', configuration.location, { ...configuration, ...states });
    }
    for (const merge of this.#merges) this.#openMerge(merge);
    // A zone that the scripts kept aside during a temporary stage ignores the state with which it opens.
    for (const zone of popups) this.#minimize(zone);
  }

  /** Returns whether the item is one of these zones. */
  has(uniqueId: string): boolean {
    return !!this.#findMerge(uniqueId) || !!this.#findZone(uniqueId);
  }

  get hasPopup(): boolean {
    return [...this.#zones.values(), ...this.#merges].some(({ currentState }) => currentState === 'popup');
  }

  /** A member has no state of its own, so its requests apply to the merged zone. */
  changeState(request: ControlRequest<'ChangeState'>): void {
    const cramped = this.#crampedZones().find(({ uniqueId }) => uniqueId === request.uniqueId);
    if (cramped && request.NewState === 'open') this.#popUp(cramped);
    else this.#change(request);
  }

  /** After the screen has turned or changed its size, the zones that no longer fit wait behind their tabs. */
  refit(): void {
    for (const zone of this.#zones.values()) {
      const isMisplaced = zone.currentState === 'popup' || (isShown(zone) && this.#isCramped(zone.configuration));
      if (isMisplaced && zone.configuration.popsUpBelow) this.#minimize(zone);
    }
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

  /** For a stage that has closed, and so takes no notifications: these zones will start minimized next time. */
  reopenMinimized(locations: ZoneLocation[]): void {
    for (const location of locations) {
      const target = this.#mergeOf(location) ?? this.#zones.get(location);
      if (target?.currentState === 'open') target.currentState = 'minimized';
    }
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

  #change({ uniqueId = '', NewState, PositionX, PositionY }: StateRequest): void {
    const zone = this.#findZone(uniqueId);
    const merge = zone ? this.#mergeOf(zone.configuration.location) : this.#findMerge(uniqueId);
    const target = merge ?? zone;
    if (!target) throw new Error(`There is no zone "${uniqueId}"`);
    if (target.currentState !== NewState) target.previousState = target.currentState;
    target.currentState = NewState as ZoneStateName;
    if (merge) Object.assign(merge, { screenX: PositionX, screenY: PositionY });
    this.messages.notify(target.uniqueId, 'ChangeState', { NewState, PositionX, PositionY });
  }

  /** Popups share the bottom right corner, so only one shows at a time. */
  #popUp(zone: Zone): void {
    for (const other of this.#crampedZones()) if (other !== zone && isShown(other)) this.#minimize(other);
    const { width, height } = this.screen;
    const PositionY = Math.max(height - POPUP_LIFT, 1);
    const PositionX = Math.max(width - TABS_WIDTH - POPUP_WIDTH / 2, 1);
    this.#change({ uniqueId: zone.uniqueId, NewState: 'popup', PositionX, PositionY });
  }

  #minimize({ uniqueId }: Zone): void {
    this.#change({ uniqueId, NewState: 'minimized' });
  }

  #isCramped({ popsUpBelow = 0 }: ZoneConfiguration): boolean {
    return this.screen.width < popsUpBelow;
  }

  #crampedZones(): Zone[] {
    const zones = [...this.#zones.values()];
    return zones.filter(
      ({ configuration }) => this.#isCramped(configuration) && !this.#mergeOf(configuration.location),
    );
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

function isShown({ currentState }: States): boolean {
  return currentState === 'open' || currentState === 'popup';
}
