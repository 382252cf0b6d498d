import { removeFirst } from '../../core/registrations';
import type { FrontstageImpl } from './FrontstageImpl';
import { FrontstagePlaceholder } from './FrontstagePlaceholder';
import { StageControls } from './StageControls';
import type { StageHost } from './StageHost';
import { StageOpenedCallback } from './StageOpenedCallback';
import { ViewContextHelper } from './ViewContextHelper';

/** Holds every frontstage, tracks which are open, and owns what the primary and temporary stages share. */
export class FrontstageManager {
  private readonly m_stages = new Map<string, FrontstageImpl>();
  private readonly m_openStages: FrontstageImpl[] = [];
  private readonly m_stageOpenedCallbacks = new Map<string, StageOpenedCallback>();
  private readonly m_stageControls = new StageControls();
  private m_viewContext: ViewContextHelper | null = null;

  constructor(readonly Host: StageHost) {}

  /** The controls of the primary or temporary stage that is open. */
  get StageControls(): StageControls {
    return this.m_stageControls;
  }

  /** The screen on which all primary and temporary stages appear. */
  get ViewContextHelper(): ViewContextHelper {
    this.m_viewContext ??= new ViewContextHelper(this.Host._GetFrontstageContainer());
    return this.m_viewContext;
  }

  /** The open stages, the first opened first. */
  get OpenStages(): FrontstageImpl[] {
    return this.m_openStages;
  }

  get ActiveStage(): FrontstageImpl | null {
    return this.m_openStages.at(-1) ?? null;
  }

  /** Returns the stage with the id, or a placeholder for it; without an id, the active stage. */
  GetFrontstage(id?: string | null): FrontstageImpl | FrontstagePlaceholder | null {
    if (!id) return this.ActiveStage;
    return this.m_stages.get(id) ?? new FrontstagePlaceholder(id, this.GetStageOpenedCallback(id));
  }

  GetStageOpenedCallback(id: string): StageOpenedCallback {
    let callback = this.m_stageOpenedCallbacks.get(id);
    if (!callback) {
      callback = new StageOpenedCallback(id);
      this.m_stageOpenedCallbacks.set(id, callback);
    }
    return callback;
  }

  OnFrontstageCreated(stage: FrontstageImpl): void {
    this.m_stages.set(stage.GetFrontstageId(), stage);
  }

  /** Makes a stage the active one. */
  NotifyOpening(stage: FrontstageImpl): void {
    this.NotifyClosed(stage);
    this.m_openStages.push(stage);
  }

  NotifyClosed(stage: FrontstageImpl): void {
    removeFirst(this.m_openStages, stage);
  }
}
