import type { ControlRequest, ControlRequests } from '../../src/pyxclientfx/configurableui/messages';
import type { StageConfiguration, ZoneConfiguration, ZoneLocation, ZoneStateName } from './configuration';
import type { OpenedControl, UiMessages } from './messages';
import type { ZoneArrangements } from './ZoneArrangements';
import type { ZonesRoom } from './ZonesRoom';

type StateRequest = Omit<ControlRequest<'ChangeState'>, 'requestId'>;

interface States {
  defaultState: ZoneStateName;
  previousState: ZoneStateName;
  currentState: ZoneStateName;
}

/** A zone of the stage, or several neighbours that are merged and so share one state. */
interface Zone extends States {
  uniqueId: string;
  members: ZoneConfiguration[];
  /** Whether the zone is closed, or a popup, only because it has little room. */
  opensWhenWide?: boolean;
  /** Whether the user has popped the zone up for want of room. It does so again after it was open on a wide screen. */
  popsUpWhenCramped?: boolean;
  /** Whether the zone is closed only because another panel needs the height of their column. */
  opensWhenHigh?: boolean;
  /** Where the centre of the last popup was. */
  screenX?: number;
  screenY?: number;
}

/** A restored merge starts behind its tabs if a member does. */
const START_STATES: ZoneStateName[] = ['minimized', 'open'];

/** The zones of one stage as the user left them: their states, and which are merged. */
export class ZoneStates {
  readonly #zones = new Map<string, Zone>();
  #merges: Zone[] = [];
  #idCount = 0;
  /** The zone that was a popup when the stage was left. */
  #leftPopup: Zone | undefined;

  constructor(
    readonly stage: StageConfiguration,
    readonly messages: UiMessages,
    readonly room: ZonesRoom,
    private readonly arrangements: ZoneArrangements,
    /** Returns the zones that have a tab. */
    private readonly findTabbed: () => ZoneLocation[],
  ) {
    for (const configuration of stage.zones ?? []) this.#createZone(configuration);
  }

  #createZone(configuration: ZoneConfiguration): void {
    const { location, defaultState = 'off' } = configuration;
    const zone = { uniqueId: this.#createId(`zones/${location}`), members: [configuration] };
    this.#zones.set(location, { ...zone, ...allStates(this.#isCramped(zone) ? 'minimized' : defaultState) });
  }

  #createId(kind: string): string {
    return `${this.stage.id}/${kind}/${++this.#idCount}`;
  }

  /** Plain zones open first, because merged zones are made of them. */
  openAll(): void {
    this.#adoptArrangement();
    const popups = this.#crampedZones().filter(isShown);
    this.#leftPopup = popups.find(({ currentState }) => currentState === 'popup');
    for (const zone of popups) zone.currentState = 'minimized';
    for (const { uniqueId, members, ...states } of this.#zones.values()) {
      this.#open(uniqueId, 'Zone', members[0].location, { ...members[0], ...states });
    }
    for (const merge of this.#merges) this.#openMerge(merge);
    // A zone that the scripts kept aside during a temporary stage ignores the state with which it opens.
    for (const zone of popups) this.#minimize(zone);
  }

  /** For a stage to which a temporary one has led back. Otherwise, a narrow screen starts with the model in full view. */
  reopenPopup(): void {
    if (this.#leftPopup) this.#popUp(this.#leftPopup, {});
  }

  /** Returns whether the item is one of these zones. */
  has(uniqueId: string): boolean {
    return this.#find(uniqueId) !== undefined;
  }

  /** A member has no state of its own, so its requests apply to the merged zone. */
  changeState(request: ControlRequest<'ChangeState'>): void {
    this.#applyState(request);
    this.#reopenInColumn();
  }

  #applyState(request: ControlRequest<'ChangeState'>): void {
    const zone = this.#find(request.uniqueId ?? '');
    if (!zone) throw new Error(`There is no zone "${request.uniqueId}"`);
    const isCramped = this.#isCramped(zone);
    if (isCramped && (request.NewState === 'open' || request.NewState === 'popup')) this.#popUp(zone, request);
    else this.#change(zone, request);
    if (zone.currentState === 'open') this.#closeBeside(zone);
  }

  /**
   * After the columns have got another height. Of the panels that show, the one that the user types into comes first,
   * because the on-screen keyboard may have taken the height. Then the details in the last zone matter most.
   */
  refitHeight(): void {
    const widgets = this.stage.widgets ?? [];
    const typedInto = widgets.filter(({ id }) => this.room.isTypedInto(id)).map(({ position }) => position);
    const shown = this.#shownZones().reverse();
    const shownAt = (locations: ZoneLocation[]) =>
      shown.filter(({ members }) => members.some(({ location }) => locations.includes(location)));
    for (const zone of new Set([...shownAt(typedInto), ...shownAt(this.findTabbed()), ...shown])) {
      if (zone.currentState === 'open') this.#closeBeside(zone);
    }
    this.#reopenInColumn();
  }

  /** In a low column, the neighbours of a panel lend it their room until there is enough for all, or it closes. */
  #closeBeside(zone: Zone): void {
    for (const other of this.#findRivals(zone)) {
      this.#minimize(other);
      other.opensWhenHigh = true;
    }
  }

  #reopenInColumn(): void {
    for (const zone of this.#shownZones()) {
      if (!zone.opensWhenHigh || this.#findRivals(zone).length > 0) continue;
      if (this.#isCramped(zone)) Object.assign(zone, { opensWhenHigh: false, opensWhenWide: true });
      else this.#change(zone, { NewState: 'open' });
    }
  }

  /** Returns the open zones that leave this one no room in their low column. */
  #findRivals(zone: Zone): Zone[] {
    if (!this.#needsColumn(zone)) return [];
    const isOpen = ({ currentState }: Zone) => currentState === 'open';
    return this.#shownZones().filter((other) => other !== zone && isOpen(other) && this.#needsColumn(other));
  }

  #needsColumn({ members }: Zone): boolean {
    return members.some(({ opensAloneBelow = 0 }) => this.room.columnHeight < opensAloneBelow);
  }

  /**
   * After the zones have got another width. A panel that popped up moves with them. One that was open pops up beside a
   * drawer, or leaves a narrow screen to the model, and is back in its zone once that is wide enough.
   */
  refit(): void {
    // Beside a drawer, the details in the last zone matter most. They show only while something is selected.
    const zones = this.#shownZones().reverse();
    const chosen = zones.filter(({ popsUpWhenCramped }) => popsUpWhenCramped);
    for (const zone of new Set([...chosen, ...zones])) {
      const { popsUpWhenCramped } = zone;
      this.#refitZone(zone);
      zone.popsUpWhenCramped = popsUpWhenCramped;
    }
    this.refitHeight();
  }

  #refitZone(zone: Zone): void {
    const { currentState, opensWhenWide, popsUpWhenCramped } = zone;
    if (!this.#isCramped(zone)) {
      if (opensWhenWide) this.#change(zone, { NewState: 'open' });
      else if (currentState === 'popup' && zone.members.some(({ popsUpBelow }) => popsUpBelow)) this.#minimize(zone);
    } else if (currentState === 'popup') {
      // The scripts ignore a state that the zone has already, and so its new place.
      this.#minimize(zone);
      this.#popUp(zone, {});
    } else if (isShown(zone)) {
      if (popsUpWhenCramped || this.room.isBesideDrawer) this.#popUp(zone, {});
      else this.#closeUntilWide(zone);
    }
  }

  isOpen(location: ZoneLocation): boolean {
    return this.#at(location)?.currentState === 'open';
  }

  /** Takes a zone's location or its unique id. */
  isPopup(zone: string): boolean {
    return (this.#at(zone) ?? this.#find(zone))?.currentState === 'popup';
  }

  /** Changes those of the zones that are in one state to another, and returns them. */
  changeAll(locations: ZoneLocation[], from: ZoneStateName, to: ZoneStateName): ZoneLocation[] {
    const changed: ZoneLocation[] = [];
    for (const location of locations) {
      const target = this.#at(location);
      if (target?.currentState !== from) continue;
      this.#applyState({ requestId: 'ChangeState', uniqueId: target.uniqueId, NewState: to });
      changed.push(location);
    }
    return changed;
  }

  /** For a stage that has closed, and so takes no notifications: these zones will start minimized next time. */
  reopenMinimized(locations: ZoneLocation[]): void {
    for (const location of locations) {
      const target = this.#at(location);
      if (target?.currentState === 'open') target.currentState = 'minimized';
    }
  }

  // Merging

  /**
   * Users merge zones in the settings of a panel, which lies in the first of the two. The scripts of a mobile host also
   * ask by themselves, whenever the model opens. That would take from the neighbours the room that an empty zone lends.
   */
  merge({ zoneA, zoneB }: ControlRequests['mergeZones']): void {
    if (!this.stage.widgets?.some(({ position }) => position === zoneA)) throw new Error(`Zone "${zoneA}" is empty`);
    const zones = [this.#requireFree(zoneA), this.#requireFree(zoneB)];
    const merge = this.#createMerge(zones, zones[0]);
    this.#merges.push(merge);
    this.#openMerge(merge);
    // The scripts take the state from the options, but not the place of a popup.
    const { uniqueId, currentState: NewState, screenX: PositionX, screenY: PositionY } = merge;
    if (NewState === 'popup') {
      this.messages.notify(uniqueId, 'ChangeState', { NewState, PositionX, PositionY, Force: true });
    }
    this.#storeMerges();
  }

  addToMerge({ zone, merge: uniqueId }: ControlRequests['addZoneToMerge']): void {
    const merge = this.#requireMerge(uniqueId);
    merge.members.push(...this.#requireFree(zone).members);
    this.messages.notify(uniqueId, 'AddZone', { zoneLocation: zone, currentState: merge.currentState });
    this.#storeMerges();
  }

  /** The scripts have already removed the zone. A merge with only one zone left ends. */
  removeFromMerge({ zone, merge: uniqueId }: ControlRequests['removeZoneFromMerge']): void {
    const merge = this.#requireMerge(uniqueId);
    merge.members = merge.members.filter(({ location }) => location !== zone);
    if (merge.members.length < 2) this.unmerge({ merge: uniqueId });
  }

  unmerge({ merge: uniqueId }: ControlRequests['unmergeZones']): void {
    const merge = this.#requireMerge(uniqueId);
    this.#merges = this.#merges.filter((other) => other !== merge);
    // The members keep the state of the merged zone until the scripts ask for other states.
    const { members, previousState, currentState, opensWhenWide, popsUpWhenCramped } = merge;
    const states = { previousState, currentState, opensWhenWide, popsUpWhenCramped };
    for (const { location } of members) Object.assign(this.#zones.get(location)!, states);
    this.messages.notify(uniqueId, 'Unmerge');
    this.#storeMerges();
  }

  #createMerge(zones: Zone[], { currentState, screenX, screenY }: Zone): Zone {
    const members = zones.flatMap((zone) => zone.members);
    return { uniqueId: this.#createId('merges'), members, screenX, screenY, ...allStates(currentState) };
  }

  #storeMerges(): void {
    this.arrangements.store(this.stage.id, locationsOf(this.#merges));
  }

  /**
   * Another user may have signed in since the last opening. The scripts still have the merges of the one before: they
   * end a merge when its members are announced as new zones.
   */
  #adoptArrangement(): void {
    const stored = this.arrangements.read(this.stage.id);
    if (JSON.stringify(stored) === JSON.stringify(locationsOf(this.#merges))) return;
    const endedMerges = this.#merges.splice(0);
    for (const configuration of endedMerges.flatMap(({ members }) => members)) this.#createZone(configuration);
    for (const locations of stored) {
      const zones = [...new Set(locations)].flatMap((location) => this.#zones.get(location) ?? []);
      if (zones.length < 2 || zones.some((zone) => this.#mergeOf(zone))) continue;
      const leader = START_STATES.flatMap((state) => zones.find((zone) => zone.currentState === state) ?? [])[0];
      this.#merges.push(this.#createMerge(zones, leader ?? zones[0]));
    }
  }

  // States

  #change(zone: Zone, { NewState, PositionX, PositionY }: StateRequest): void {
    if (zone.currentState !== NewState) zone.previousState = zone.currentState;
    zone.currentState = NewState as ZoneStateName;
    Object.assign(zone, {
      screenX: PositionX,
      screenY: PositionY,
      opensWhenWide: false,
      popsUpWhenCramped: false,
      opensWhenHigh: false,
    });
    this.messages.notify(zone.uniqueId, 'ChangeState', { NewState, PositionX, PositionY });
  }

  /** There is room for one popup. Without a place of its own, it lies in the corner. The scripts keep it in sight. */
  #popUp(zone: Zone, { PositionX, PositionY }: StateRequest): void {
    const others = this.#crampedZones().filter((other) => other !== zone && isShown(other));
    if (zone.currentState === 'popup' && others.length > 0) {
      // Zones that have just been parted are all popped up. The one whose panel shows asks for nothing, and stays.
      this.#closeUntilWide(zone);
      return;
    }
    for (const other of others) this.#closeUntilWide(other);
    const { width, height } = this.room;
    this.#change(zone, { NewState: 'popup', PositionX: PositionX ?? width, PositionY: PositionY ?? height });
    Object.assign(zone, { opensWhenWide: true, popsUpWhenCramped: true });
  }

  #minimize(zone: Zone): void {
    this.#change(zone, { NewState: 'minimized' });
  }

  #closeUntilWide(zone: Zone): void {
    this.#minimize(zone);
    zone.opensWhenWide = true;
  }

  #isCramped({ members }: Pick<Zone, 'members'>): boolean {
    return members.some(({ popsUpBelow = 0 }) => this.room.width < popsUpBelow);
  }

  #crampedZones(): Zone[] {
    return this.#shownZones().filter((zone) => this.#isCramped(zone));
  }

  // Messages

  #openMerge({ uniqueId, members, ...options }: Zone): void {
    const subZones = members.map(({ location }) => location);
    this.#open(uniqueId, 'MergedZone', subZones.join('_'), { ...options, subZones });
  }

  #open(uniqueId: string, classId: string, id: string, options: object): void {
    this.messages.openControl({ uniqueId, classId, id, type: 'ControlHost', options } satisfies OpenedControl);
  }

  // Lookup

  /** The zones that have a state: those that are not merged, and the merged ones. */
  #shownZones(): Zone[] {
    return [...[...this.#zones.values()].filter((zone) => !this.#mergeOf(zone)), ...this.#merges];
  }

  #find(uniqueId: string): Zone | undefined {
    const zone = [...this.#zones.values(), ...this.#merges].find((candidate) => candidate.uniqueId === uniqueId);
    return zone && (this.#mergeOf(zone) ?? zone);
  }

  #at(location: string): Zone | undefined {
    const zone = this.#zones.get(location);
    return zone && (this.#mergeOf(zone) ?? zone);
  }

  #mergeOf({ members: [first] }: Zone): Zone | undefined {
    return this.#merges.find(({ members }) => members.includes(first));
  }

  #requireFree(location: string): Zone {
    const zone = this.#zones.get(location);
    if (!zone || this.#mergeOf(zone)) throw new Error(`Zone "${location}" cannot be merged`);
    return zone;
  }

  #requireMerge(uniqueId: string): Zone {
    const merge = this.#merges.find((candidate) => candidate.uniqueId === uniqueId);
    if (!merge) throw new Error(`There is no merged zone "${uniqueId}"`);
    return merge;
  }
}

function allStates(state: ZoneStateName): States {
  return { defaultState: state, previousState: state, currentState: state };
}

function isShown({ currentState }: States): boolean {
  return currentState === 'open' || currentState === 'popup';
}

function locationsOf(merges: Zone[]): ZoneLocation[][] {
  return merges.map(({ members }) => members.map(({ location }) => location));
}
