/*
 * Gives a modal stage its own screen and its own StageControls, each created on first use, where
 * PrimaryStage borrows those of the manager.
 */
import { FrontstageImpl } from './FrontstageImpl';
import { StageControls } from './StageControls';
import { ViewContextHelper } from './ViewContextHelper';

/** A stage shown over the others, on its own screen, which is destroyed with it. */
export class ModalStage extends FrontstageImpl {
  static readonly ClassId: string = 'ModalStage';

  private m_myViewContext: ViewContextHelper | null;
  private m_stageControls: StageControls | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_myViewContext = null;
    this.m_stageControls = null;
  }

  override _GetViewContextHelper(): ViewContextHelper {
    this.m_myViewContext ??= new ViewContextHelper(this.StageManager.Host._GetFrontstageContainer());
    return this.m_myViewContext;
  }
  override _GetStageControls(): StageControls {
    this.m_stageControls ??= new StageControls();
    return this.m_stageControls;
  }

  /**
   * The controls are destroyed first, while their screen still exists, and then drop their
   * references to it before it goes too. Clearing the field makes a reopened stage build a new
   * screen, while the StageControls instance is reused.
   */
  override _OnClosing(): void {
    const controls = this._GetStageControls();
    controls.DestroyAllControls();
    if (!this.m_myViewContext) return;
    controls.NotifyViewContextDestroyed();
    this.m_myViewContext.Destroy();
    this.m_myViewContext = null;
  }
}
