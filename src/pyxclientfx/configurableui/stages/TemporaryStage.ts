import type { FrontstageImpl } from './FrontstageImpl';
import type { FrontstagePlaceholder } from './FrontstagePlaceholder';
import { PrimaryStage } from './PrimaryStage';

/** A stage that leads back to the stage that opened it, and therefore keeps that stage's controls. */
export class TemporaryStage extends PrimaryStage {
  static override readonly ClassId: string = 'TemporaryStage';

  private m_previousStageId: string | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_previousStageId = null;
  }

  set PreviousStageId(id: string | null) {
    this.m_previousStageId = id;
  }

  override get PreviousStage(): FrontstageImpl | FrontstagePlaceholder | null {
    return this.m_previousStageId ? this.m_frontstageManager.GetFrontstage(this.m_previousStageId) : null;
  }
  override get CanDestroyPreviousStageControls(): boolean {
    return false;
  }
}
