import { defaultContainer } from '../../core/contexts/defaultContainer';
import { ContainerView } from '../../views/ContainerView';
import { destroyView } from '../../views/helpers/destroyView';
import type { ConfigurableUiControl } from '../items/ConfigurableUiControl';
import type { ConfigurableUiWidgetControl } from '../widgets/ConfigurableUiWidgetControl';
import type { ConfigurableUiZonesContainer } from '../zones/ConfigurableUiZonesContainer';
import type { IConfigurableUiZone } from '../zones/IConfigurableUiZone';
import { isWidget } from './controlTypes';
import { RemoveWidgetFromZone } from './RemoveWidgetFromZone';
import type { StageControls } from './StageControls';

/** The zones of a stage that is closed and may open again. */
interface StageContainer {
  /** Null when the stage closed before its zones were placed. */
  readonly ZonesContainer: ConfigurableUiZonesContainer | null;
  readonly Zones: Map<string, IConfigurableUiZone>;
}

/** Stores the items of closed stages: their zones for when they reopen, their controls for whichever stage is next. */
export class ShelvedItemsStorage {
  private m_container: ContainerView | null = null;
  private readonly m_controlsPool = new Map<string, ConfigurableUiControl>();
  private readonly m_controlRefCounts = new Map<string, number>();
  private readonly m_stageControls = new Map<string, string[]>();
  private readonly m_stages = new Map<string, StageContainer>();

  OnDestroy(): void {
    if (this.m_container) destroyView(this.m_container);
    this.m_container = null;
  }

  /** A hidden container that is on no stage's screen. */
  public get Container(): ContainerView {
    if (!this.m_container) {
      this.m_container = new ContainerView();
      this.m_container.SetPlatformTargetId('SuspendedControlsContainer');
      this.m_container.Hide();
      defaultContainer()?.AddView(this.m_container);
    }
    return this.m_container;
  }

  /** The controls that closed stages held, by configuration id. */
  get ControlsPool(): Map<string, ConfigurableUiControl> {
    return this.m_controlsPool;
  }

  // Reference counts: how many closed stages hold the control with an id

  public AddRef(id: string): void {
    this.m_controlRefCounts.set(id, this.GetRefCount(id) + 1);
  }
  Release(id: string): number {
    const count = Math.max(0, this.GetRefCount(id) - 1);
    if (count > 0) this.m_controlRefCounts.set(id, count);
    else this.m_controlRefCounts.delete(id);
    return count;
  }
  public GetRefCount(id: string): number {
    return this.m_controlRefCounts.get(id) ?? 0;
  }

  // Stages

  ShelveStage(id: string, stageControls: StageControls): void {
    const isShelved = this.m_stages.has(id);
    const { ZonesContainer, Zones } = stageControls;
    this.m_stages.set(id, { ZonesContainer, Zones });
    ZonesContainer?.ChangeParent(this.Container);
    ZonesContainer?.Hide();
    if (isShelved) return;
    const heldIds = this.m_stageControls.get(id) ?? [];
    this.m_stageControls.set(id, heldIds);
    for (const [controlId, control] of stageControls.Controls) {
      this._Pool(controlId, control);
      heldIds.push(controlId);
      this.AddRef(controlId);
    }
  }

  /** A control that is replaced in the pool would be unreachable, so it is destroyed. */
  private _Pool(id: string, control: ConfigurableUiControl): void {
    const previous = this.m_controlsPool.get(id);
    if (previous && previous !== control) this.DestroyShelvedControl(id);
    this.m_controlsPool.set(id, control);
  }

  /** Drops what is stored for a stage. With release, it also drops the controls that no other closed stage holds. */
  UnshelveStage(stage: { GetFrontstageId(): string }, release: boolean): boolean {
    const id = stage.GetFrontstageId();
    const shelved = this.m_stages.get(id);
    if (!shelved) return false;
    if (release) this._ReleaseControls(id);
    this.m_stages.delete(id);
    // A container that returned to its stage is no longer on the shelf and is not destroyed.
    if (shelved.ZonesContainer) this.m_container?.RemoveView(shelved.ZonesContainer);
    return true;
  }

  private _ReleaseControls(stageId: string): void {
    for (const id of this.ReleaseStage(stageId)) {
      const control = this.m_controlsPool.get(id);
      if (!control) continue;
      if (this.GetRefCount(id) === 0) this.DestroyShelvedControl(id);
      else this.StoreControl(control);
    }
  }

  /** Releases a closed stage's references to its controls, and returns their ids. */
  ReleaseStage(stageId: string): Set<string> {
    const heldIds = this.m_stageControls.get(stageId) ?? [];
    this.m_stageControls.delete(stageId);
    for (const id of heldIds) this.Release(id);
    return new Set(heldIds);
  }

  /** Whether a closed stage holds this control instance. */
  IsHeld(control: ConfigurableUiControl): boolean {
    const id = control.GetConfigurableUiControlId();
    return this.GetRefCount(id) > 0 && this.m_controlsPool.get(id) === control;
  }

  GetShelvedStage(id: string): StageContainer | null {
    return this.m_stages.get(id) ?? null;
  }

  // Controls

  /** Destroys the control stored under an id. If `expected` is given, the stored control must be that instance. */
  DestroyShelvedControl(id: string, expected?: ConfigurableUiControl): void {
    const control = this.m_controlsPool.get(id);
    if (!control || (expected && control !== expected)) return;
    this.m_controlsPool.delete(id);
    if (isWidget(control)) this._RemoveFromShelvedZones(control);
    destroyView(control);
  }

  private _RemoveFromShelvedZones(widget: ConfigurableUiWidgetControl): void {
    for (const { Zones } of this.m_stages.values()) {
      for (const zone of Zones.values()) RemoveWidgetFromZone(widget, zone);
    }
  }

  StoreControl(control: ConfigurableUiControl): void {
    control.ChangeParent(this.Container);
  }
}
