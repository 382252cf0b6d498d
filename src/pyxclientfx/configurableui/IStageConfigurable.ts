import { IConfigurable } from './IConfigurable';
import type { FrontstageImpl } from './stages/FrontstageImpl';

/** A configured item that belongs to a frontstage. */
export class IStageConfigurable extends IConfigurable {
  private m_currentStage: FrontstageImpl | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_currentStage = null;
  }

  get CurrentStage(): FrontstageImpl | null {
    return this.m_currentStage;
  }
  set CurrentStage(stage: FrontstageImpl | null) {
    if (stage === this.m_currentStage) return;
    this.m_currentStage = stage;
    this._OnStageChanged();
  }

  /** Called when the item has moved to another stage. */
  protected _OnStageChanged(): void {}

  override _Adopt(other: IConfigurable): void {
    super._Adopt(other);
    this.CurrentStage = (other as IStageConfigurable).CurrentStage;
  }
}
