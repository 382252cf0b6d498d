import { expectAnswer } from '../../core/bridge/hostMistakes';
import type { StateChange } from '../messages';
import { IConfigurable } from './IConfigurable';
import type { RequestCallback } from './itemManager';
import type { Stage } from './Stage';

/** How many requests for a state the host has answered or made pointless. */
let s_stateAnswers = 0;

/** To be called when the host announces a state, refuses one, or closes a stage, whose items then need no answer. */
export function noteStateAnswer(): void {
  s_stateAnswers++;
}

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

  /**
   * Asks the host for a state, which it announces with the notification "ChangeState". It may change another item
   * instead, such as the merged zone of this one, and need not answer a request for the `current` state.
   */
  protected _RequestState(change: StateChange, current: string, onRefused: RequestCallback): void {
    const answersBefore = s_stateAnswers;
    if (change.NewState !== current) expectAnswer(() => s_stateAnswers !== answersBefore, 'ChangeState');
    this.Request('ChangeState', change, null, (reply) => {
      noteStateAnswer();
      onRefused?.(reply);
    });
  }

  /** Called when the item has moved to another stage. */
  protected _OnStageChanged(): void {}

  override _Adopt(other: IConfigurable): void {
    super._Adopt(other);
    this.CurrentStage = (other as IStageConfigurable<StageType>).CurrentStage;
  }
}
