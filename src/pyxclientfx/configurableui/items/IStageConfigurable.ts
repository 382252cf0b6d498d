import { IConfigurable } from './IConfigurable';
import type { Stage } from './Stage';

/** A configured item that belongs to a frontstage. `StageType` is what items of this kind use of the stage. */
export class IStageConfigurable<StageType extends Stage = Stage> extends IConfigurable {
  private m_currentStage: StageType | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_currentStage = null;
  }

  get CurrentStage(): StageType | null {
    return this.m_currentStage;
  }
  set CurrentStage(stage: StageType | null) {
    if (stage === this.m_currentStage) return;
    this.m_currentStage = stage;
    this._OnStageChanged();
  }

  /** Called when the item has moved to another stage. */
  protected _OnStageChanged(): void {}

  override _Adopt(other: IConfigurable): void {
    super._Adopt(other);
    this.CurrentStage = (other as IStageConfigurable<StageType>).CurrentStage;
  }
}
