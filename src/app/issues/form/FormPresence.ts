import { StageType } from '../../../pyxclientfx/configurableui/enums';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import type { FrontstageImpl } from '../../../pyxclientfx/configurableui/stages/FrontstageImpl';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import type { Lifetime } from '../../../pyxclientfx/core/lifetime/Lifetime';
import type { View } from '../../../pyxclientfx/views/View';
import { findCurrentForm } from '../../shell/unfinishedForms';
import { ScreenshotControlPane } from '../pictures/ScreenshotControlPane';
import { setFormShown } from './formCover';
import type { IssueFormBase } from './IssueFormBase';

/** The frontstages on which the user makes a picture for the form. */
const PICTURE_STAGES = ['screenshot', 'redline', 'imagePicker'];

export interface FormOwner<Form extends IssueFormBase> {
  /** The frontstage on which the form is filled in. */
  homeStage: string;
  /** The key of the UI state that is true while the redline frontstage takes over from the screenshot. */
  redlineFollowsKey: string;
  getForm(): Form | null;
  /** Null if all forms wait for somebody else, so that the user can begin another one. */
  setForm(form: Form | null): void;
  /** The layer that darkens the screen behind the form. */
  getCover(): View | null | undefined;
}

/**
 * Hides an open form while the user is on another frontstage, and shows it again afterwards. A form that was left for
 * more than a picture shows only to the same user and over the same model. Until then it waits, also while others open
 * forms of their own.
 */
export class FormPresence<Form extends IssueFormBase> {
  private readonly m_leftForms = new Set<Form>();
  private readonly m_return: LatestRequest;

  constructor(
    private readonly m_owner: FormOwner<Form>,
    private readonly m_lifetime: Lifetime,
  ) {
    this.m_return = new LatestRequest(m_lifetime);
  }

  /** Whether a form waits until its user comes back. */
  HasWaitingForm(): boolean {
    return this.m_leftForms.size > 0;
  }

  FrontstageOpened(stage: FrontstageImpl): void {
    if (stage.Type === StageType.Modal) return;
    this.m_return.Cancel();
    const form = this.m_owner.getForm();
    const id = stage.GetFrontstageId();
    if (id !== this.m_owner.homeStage) {
      if (form && !PICTURE_STAGES.includes(id)) this._Leave(form);
      this._SetShown(false);
    } else if (form && !this.m_leftForms.has(form)) {
      this._SetShown(true);
    } else if (this.HasWaitingForm()) {
      const forms = [...this.m_leftForms];
      const search = findCurrentForm(forms.map(({ Origin }) => Origin));
      this.m_return.Track(search).Then((found) => this._Return(forms.find(({ Origin }) => Origin === found) ?? null));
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

  private _Leave(form: Form): void {
    if (this.m_leftForms.has(form)) return;
    this.m_leftForms.add(form);
    form.Lifetime.Add(() => this.m_leftForms.delete(form));
  }

  private _Return(form: Form | null): void {
    const shown = this.m_owner.getForm();
    // The user may have begun another form meanwhile.
    if (shown && !this.m_leftForms.has(shown)) return;
    this.m_owner.setForm(form);
    if (!form || form.Lifetime.IsEnded) return;
    this.m_leftForms.delete(form);
    form.Resume();
    this._SetShown(true);
  }

  private _SetShown(isShown: boolean): void {
    setFormShown(this.m_owner.getForm(), this.m_owner.getCover(), isShown);
  }
}
