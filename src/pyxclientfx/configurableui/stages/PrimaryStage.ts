import { FrontstageImpl } from './FrontstageImpl';
import type { StageControls } from './StageControls';
import type { ViewContextHelper } from './ViewContextHelper';

/** A stage that replaces the previous one on the same screen. */
export class PrimaryStage extends FrontstageImpl {
  static readonly ClassId: string = 'PrimaryStage';

  override _GetViewContextHelper(): ViewContextHelper {
    return this.m_frontstageManager.ViewContextHelper;
  }
  override _GetStageControls(): StageControls {
    return this.m_frontstageManager.StageControls;
  }
}
