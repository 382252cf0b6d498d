import type { ButtonEntry, ValuesData } from '../../../src/pyxclientfx/statusbar/locks/messages';
import type { Bridge } from '../../bridge/Bridge';
import { Signal } from '../Signal';
import { toolTexts } from './strings';

type Looks = Pick<ButtonEntry, 'iconPath' | 'label' | 'toolTip'>;

const LOCKS = {
  axis: { iconPath: 'statusbar/lockaxis.png', label: toolTexts.axisLock, toolTip: toolTexts.axisLockTooltip },
  grid: { iconPath: 'statusbar/lockgrid.png', label: toolTexts.gridLock, toolTip: toolTexts.gridLockTooltip },
} satisfies Record<string, Looks>;

const SNAPS = {
  keypoint: { iconPath: 'statusbar/snapkeypoint.png', label: toolTexts.keyPoint, toolTip: toolTexts.keyPointTooltip },
  midpoint: {
    iconPath: 'statusbar/snapmidpoint.png',
    label: toolTexts.midpoint,
    toolTip: toolTexts.midpointTooltip,
  },
  nearest: {
    iconPath: 'statusbar/snapnearest.png',
    label: toolTexts.nearestPoint,
    toolTip: toolTexts.nearestPointTooltip,
  },
  center: {
    iconPath: 'statusbar/snapcenter.png',
    label: toolTexts.centre,
    toolTip: toolTexts.centreTooltip,
  },
} satisfies Record<string, Looks>;

type LockName = keyof typeof LOCKS;
export type SnapName = keyof typeof SNAPS;

/** The values that survive a reload. */
export interface LocalState {
  getLocal(namespace: string, key: string): unknown;
  setLocal(namespace: string, key: string, value: unknown): void;
}

const NAMESPACE = 'Engine.DrawingAids';
const DEFAULT_SNAP = 'keypoint';
/** The snap that users want now and then. It replaces the others for the next point, or until it is unlocked. */
const LOCKABLE_SNAP = 'center';

/** The locks and snaps that the user has switched on, for the tools that place points. */
export class DrawingAids {
  readonly changed = new Signal();
  /** A tool has taken a point. */
  readonly placed = new Signal();
  readonly #bridge: Bridge;
  readonly #localState: LocalState;
  /** Both are read on first use: the page fills the local state after it has created the host. */
  #locks?: ReadonlySet<LockName>;
  #snaps?: ReadonlySet<SnapName>;
  /** The snaps that return when the lockable one is switched off. */
  #replacedSnaps: ReadonlySet<SnapName> | null = null;
  #isForOnePoint = false;

  constructor(bridge: Bridge, localState: LocalState) {
    this.#localState = localState;
    this.#bridge = bridge;
    bridge.onWork('PyxClientFx.Locks.QueryControlData', () => ({
      lockProperties: entriesOf(LOCKS, this.locks, 'QxToggleButton'),
    }));
    bridge.onWork('PyxClientFx.Snaps.QueryControlData', () => ({
      snapProperties: entriesOf(SNAPS, this.snaps, 'QxRadioButton').map((entry) =>
        entry.propertyName === LOCKABLE_SNAP ? { ...entry, itemType: 'QxLockableToggleButton' } : entry,
      ),
    }));
    bridge.onWork('PyxClientFx.Locks.QueryValues', () => valuesOf('locks', LOCKS, this.locks));
    bridge.onWork('PyxClientFx.Snaps.QueryValues', () => this.#snapValues);
    bridge.onWork('PyxClientFx.Locks.OnValueChange', ({ propertyName, propertyValue }) =>
      this.setLock(requireName(LOCKS, propertyName), propertyValue),
    );
    bridge.onWork('PyxClientFx.Snaps.OnValueChange', ({ propertyName, propertyValue, allowMultiSelect, locked }) => {
      const name = requireName(SNAPS, propertyName);
      if (name === LOCKABLE_SNAP) this.#switchLockableSnap(propertyValue, !!locked);
      else if (!allowMultiSelect) this.setSnaps(new Set([name]));
      else this.setSnaps(switched(this.#replacedSnaps ?? this.snaps, name, propertyValue));
    });
  }

  get locks(): ReadonlySet<LockName> {
    this.#locks ??= new Set(this.#load('locks', LOCKS));
    return this.#locks;
  }

  /** Never empty. */
  get snaps(): ReadonlySet<SnapName> {
    if (!this.#snaps) {
      const stored = this.#load('snaps', SNAPS);
      this.#snaps = new Set(stored.length > 0 ? stored : [DEFAULT_SNAP]);
    }
    return this.#snaps;
  }

  setLock(name: LockName, isOn: boolean): void {
    this.#locks = switched(this.locks, name, isOn);
    this.#bridge.send('PyxClientFx.Locks.SyncValues', valuesOf('locks', LOCKS, this.locks));
    this.changed.emit();
    this.#localState.setLocal(NAMESPACE, 'locks', [...this.locks]);
  }

  /** An empty set changes nothing. The values are sent anyway, because a pressed button has already switched itself. */
  setSnaps(snaps: ReadonlySet<SnapName>): void {
    if (snaps.size > 0) {
      this.#snaps = snaps;
      this.#replacedSnaps = null;
      this.#isForOnePoint = false;
    }
    this.#publishSnaps();
  }

  /** Tools call this when they have taken a point. */
  pointPlaced(): void {
    if (this.#isForOnePoint) this.#restoreSnaps();
    this.placed.emit();
  }

  get #isSnapLocked(): boolean {
    return this.snaps.has(LOCKABLE_SNAP) && !this.#isForOnePoint;
  }

  get #snapValues(): ValuesData {
    const lockable = { Locked: this.#isSnapLocked, Value: this.snaps.has(LOCKABLE_SNAP) };
    return valuesOf('snaps', SNAPS, this.snaps, { [LOCKABLE_SNAP]: lockable });
  }

  /** A long press reports the old state, and asks for the lock. A press reports the new state and the old lock. */
  #switchLockableSnap(isOn: boolean, locked: boolean): void {
    const isLongPress = locked && !this.#isSnapLocked;
    if (!isOn && !isLongPress) {
      this.#restoreSnaps();
      return;
    }
    this.#replacedSnaps ??= this.snaps;
    this.#snaps = new Set([LOCKABLE_SNAP]);
    this.#isForOnePoint = !locked;
    this.#publishSnaps();
  }

  #restoreSnaps(): void {
    this.setSnaps(this.#replacedSnaps ?? new Set([DEFAULT_SNAP]));
  }

  #publishSnaps(): void {
    this.#bridge.send('PyxClientFx.Snaps.SyncValues', this.#snapValues);
    this.changed.emit();
    const lasting = (this.#isForOnePoint && this.#replacedSnaps) || this.snaps;
    this.#localState.setLocal(NAMESPACE, 'snaps', [...lasting]);
  }

  /** Leaves out stored names that the table no longer has. */
  #load<Name extends string>(key: string, table: Record<Name, Looks>): Name[] {
    const stored = this.#localState.getLocal(NAMESPACE, key);
    return Array.isArray(stored) ? stored.filter((name) => Object.hasOwn(table, name)) : [];
  }
}

function requireName<Name extends string>(table: Record<Name, Looks>, name: string): Name {
  if (!Object.hasOwn(table, name)) throw new Error(`There is no lock or snap "${name}"`);
  return name as Name;
}

function switched<Name>(active: ReadonlySet<Name>, name: Name, isOn: boolean): Set<Name> {
  return new Set(isOn ? [...active, name] : [...active].filter((other) => other !== name));
}

function entriesOf(table: Record<string, Looks>, active: ReadonlySet<string>, itemType: string): ButtonEntry[] {
  return Object.entries(table).map(([propertyName, looks]) => ({
    ...looks,
    itemType,
    propertyName,
    isPlatformIcon: true,
    value: active.has(propertyName),
  }));
}

function valuesOf(
  instanceName: string,
  table: Record<string, Looks>,
  active: ReadonlySet<string>,
  others: Record<string, object> = {},
): ValuesData {
  const values = Object.fromEntries(Object.keys(table).map((name) => [name, active.has(name)]));
  return { instances: [{ [instanceName]: { ...values, ...others } }] };
}
