import { StageType } from '../../../pyxclientfx/configurableui/enums';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import type { FrontstageImpl } from '../../../pyxclientfx/configurableui/stages/FrontstageImpl';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import type { Lifetime } from '../../../pyxclientfx/core/lifetime/Lifetime';
import type { View } from '../../../pyxclientfx/views/View';
import { ScreenshotControlPane } from '../pictures/ScreenshotControlPane';
import { setFormShown } from './formCover';
import type { IssueFormBase } from './IssueFormBase';

/** The frontstages on which the user makes a picture for the form. */
const PICTURE_STAGES = ['screenshot', 'redline', 'imagePicker'];

export interface FormOwner {
  /** The frontstage on which the form is filled in. */
  homeStage: string;
  /** The key of the UI state that is true while the redline frontstage takes over from the screenshot. */
  redlineFollowsKey: string;
  getForm(): IssueFormBase | null;
  /** The layer that darkens the screen behind the form. */
  getCover(): View | null | undefined;
}

/**
 * Hides an open form while the user is on another frontstage, and shows it again afterwards. A form that was left for
 * more than a picture shows only to the same user and over the same model. Until then it waits.
 */
export class FormPresence {
  private m_leftForm: IssueFormBase | null = null;
  private m_waitingForm: IssueFormBase | null = null;
  private readonly m_return: LatestRequest;

  constructor(
    private readonly m_owner: FormOwner,
    private readonly m_lifetime: Lifetime,
  ) {
    this.m_return = new LatestRequest(m_lifetime);
  }

  /** Makes room for a new form: one that waits for somebody else is cancelled. Returns false if the form is in use. */
  Vacate(): boolean {
    const form = this.m_owner.getForm();
    if (form && form !== this.m_waitingForm) return false;
    form?.OnCancelButtonPress();
    return true;
  }

  FrontstageOpened(stage: FrontstageImpl): void {
    const form = this.m_owner.getForm();
    if (!form || stage.Type === StageType.Modal) return;
    this.m_return.Cancel();
    const id = stage.GetFrontstageId();
    if (id !== this.m_owner.homeStage) {
      if (!PICTURE_STAGES.includes(id)) this.m_leftForm = form;
      this._SetShown(false);
    } else if (form === this.m_leftForm) {
      this.m_return.Track(form.Origin.IsCurrent()).Then((isCurrent) => this._Return(form, isCurrent));
    } else {
      this._SetShown(true);
    }
  }

  FrontstageClosed(stage: FrontstageImpl): void {
    if (stage.GetFrontstageId() !== 'screenshot') return;
    const { redlineFollowsKey } = this.m_owner;
    const pane = getManager().Frontstage('screenshot')?.GetControl('screenshotControlPane');
    if (pane instanceof ScreenshotControlPane) pane.loadingView?.Dismiss();
    this.m_lifetime.Guard(PyxClientFx.AbstractUiState.GetValue(redlineFollowsKey, false)).Then((redlineFollows) => {
      if (redlineFollows) PyxClientFx.AbstractUiState.SetValue(redlineFollowsKey, false);
      else if (getManager().Frontstage()?.GetFrontstageId() !== 'redline') this._SetShown(true);
    });
  }

  private _Return(form: IssueFormBase, isCurrent: boolean): void {
    this.m_waitingForm = isCurrent ? null : form;
    if (!isCurrent) return;
    this.m_leftForm = null;
    this._SetShown(true);
  }

  private _SetShown(isShown: boolean): void {
    setFormShown(this.m_owner.getForm(), this.m_owner.getCover(), isShown);
  }
}
