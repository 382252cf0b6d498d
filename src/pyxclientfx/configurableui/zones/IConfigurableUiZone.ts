import { findNamed } from '../../core/bridge/hostMistakes';
import type { ContainerView } from '../../views/ContainerView';
import { ConfigurableUiEvent, ZoneState } from '../enums';
import type { IConfigurable, IConfigurableCreateInfo } from '../items/IConfigurable';
import { IStageConfigurable } from '../items/IStageConfigurable';
import { getItemManager, type RequestCallback } from '../items/itemManager';
import type { StateChange } from '../messages';
import type { StackZone } from '../widgets/TabbedStack';
import { ZoneStateChangeEventArgs } from '../widgets/ZoneStateChangeEventArgs';
import type { ConfigurableUiZonesContainer } from './ConfigurableUiZonesContainer';
import { isMergedZone, isZonesContainer } from './guards';
import type { LaidOutZone, ZoneContent } from './layout/LaidOutZone';
import type { ZoneStage } from './ZoneStage';

export interface ZoneStateOptions {
  defaultState?: string;
  previousState?: string;
  currentState?: string;
}

/** The widgets of a zone, or of all members of a merged one. */
interface ZoneStack extends ZoneContent {
  HasHiddenWidgets(): boolean;
  _OnZoneStateChanged(zone: StackZone, x: number | null, y: number | null): boolean;
}

const STATES = new Map([
  ['off', ZoneState.Off],
  ['minimized', ZoneState.Minimized],
  ['open', ZoneState.Open],
  ['popup', ZoneState.Popup],
  ['floating', ZoneState.Floating],
]);

/** The common base of the zone and the merged zone: something with a place in the grid, a state and a widget stack. */
export abstract class IConfigurableUiZone extends IStageConfigurable<ZoneStage> implements LaidOutZone {
  private m_defaultState: ZoneState;
  m_previousState: ZoneState;
  m_currentState: ZoneState;

  constructor(createInfo: IConfigurableCreateInfo, options: ZoneStateOptions) {
    super(createInfo, options);
    this.m_defaultState = IConfigurableUiZone.GetZoneStateFromString(options.defaultState);
    this.m_previousState = IConfigurableUiZone.GetZoneStateFromString(options.previousState);
    this.m_currentState = IConfigurableUiZone.GetZoneStateFromString(options.currentState);
    this.RegisterMessageListener('ChangeState', (change) => this.OnChangeZoneState(change));
  }

  /** An unknown or missing name gives `Off`. */
  static GetZoneStateFromString(name?: string): ZoneState {
    return findNamed('zone state', STATES, name) ?? ZoneState.Off;
  }
  private static GetStringFromZoneState(state: ZoneState): string {
    return [...STATES].find(([, candidate]) => candidate === state)?.[0] ?? 'open';
  }

  /** Returns the name of the zone's cell; for a merged zone, the names of its initial members. */
  abstract GetLocation(): string;
  /** Whether it is a member of a merged zone. */
  abstract IsMerged(): boolean;
  abstract AllowsMerging(): boolean;
  abstract GetColumnIndex(): number;
  abstract GetRowIndex(): number;
  abstract GetColumnSpan(): number;
  abstract GetRowSpan(): number;
  /** Places the zone on the screen of a stage. */
  abstract OnStageChanged(stage: ZoneStage): void;
  abstract HasVisibleWidgets(): boolean;
  /** Null until the zone is first added to a stage. The stack is a sibling of the grid, on the stage's screen. */
  abstract GetWidgetStack(): ZoneStack | null;
  /** Notifies the open widgets before the state changes. */
  abstract _OnZoneStateChange(args: ZoneStateChangeEventArgs): void;

  GetContent(): ZoneStack | null {
    return this.GetWidgetStack();
  }

  /** The grid that holds it; before it is placed, that of its stage. */
  GetContainer(): ConfigurableUiZonesContainer {
    const parent = this.GetParent();
    const container = isMergedZone(parent) ? parent.GetParent() : parent;
    return (isZonesContainer(container) ? container : this.CurrentStage?.GetZones()) as ConfigurableUiZonesContainer;
  }

  /** Returns the container of the grid and the widget stacks. */
  private _GetScreen(): ContainerView | null {
    return this.GetContainer()?.GetViewContext()?.GetContainerView() ?? null;
  }

  // The stack is not a child of its zone, so these calls are forwarded to it.

  override _OnHide(): void {
    this.GetWidgetStack()?.Hide();
  }
  override _OnShow(): void {
    this.GetWidgetStack()?.Show();
  }

  // State

  GetDefaultState(): ZoneState {
    return this.m_defaultState;
  }
  SetDefaultState(state: ZoneState): void {
    this.m_defaultState = state;
  }
  GetPreviousState(): ZoneState {
    return this.m_previousState;
  }
  GetCurrentState(): ZoneState {
    return this.m_currentState;
  }

  /** Asks the host for a state; with force, applies it at once. The position is the centre of a popup. */
  ChangeZoneState(
    state: ZoneState,
    x: number | null = null,
    y: number | null = null,
    force = false,
    onRefused: RequestCallback = null,
  ): void {
    const change: StateChange = { NewState: IConfigurableUiZone.GetStringFromZoneState(state) };
    if (x !== null && y !== null) Object.assign(change, { PositionX: Math.round(x), PositionY: Math.round(y) });
    if (force) this.OnChangeZoneState({ ...change, Force: true });
    else this._RequestState(change, IConfigurableUiZone.GetStringFromZoneState(this.m_currentState), onRefused);
  }

  /** Applies a state that the host announced. */
  OnChangeZoneState({ NewState, Force, PositionX, PositionY }: StateChange): boolean {
    const state = IConfigurableUiZone.GetZoneStateFromString(NewState);
    if (state === this.m_currentState && Force !== true) return false;
    const previous = this.GetCurrentState();
    const args = new ZoneStateChangeEventArgs(previous, state, this._GetScreen(), PositionX, PositionY);
    this._OnZoneStateChange(args);
    if (state !== this.m_currentState) {
      this.m_currentState = state;
      this.m_previousState = previous;
    }
    const x = args.GetPopupXPosition();
    const y = args.GetPopupYPosition();
    this.GetWidgetStack()?._OnZoneStateChanged(this, x, y);
    getItemManager().BroadcastMessage(ConfigurableUiEvent.ZoneStateChanged, [this, x, y]);
    return false;
  }

  /** A zone never adopts another zone. */
  override _CanAdopt(_other: IConfigurable): boolean {
    return false;
  }
}
