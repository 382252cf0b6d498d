import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import { startTool } from '../../../pyxclientfx/core/bridge/startTool';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { screenContainer } from '../../../yarrowui/core/uiContext';
import { Addressees } from '../Addressees';
import { type AuthoredList, AuthoringBase, MODEL_STAGE } from '../AuthoringBase';
import { createFormCover, setFormShown } from '../form/formCover';
import type { PunchListFormArguments } from '../form/PunchListFormBase';
import type { IssueSync } from '../IssueSync';
import type { FormResult } from '../messages';
import { selectedElement } from '../selectedElement';
import { PunchListForm } from './PunchListForm';

const widgets = new Addressees();

/** Writes issues for the issues widget. The form and its button talk to it through messages that reach every widget. */
export class WidgetAuthoring extends AuthoringBase {
  private readonly m_cover: ContainerView;

  constructor(list: AuthoredList, sync: IssueSync) {
    super(list, sync);
    const lifetime = this.m_lifetime;
    this.m_cover = lifetime.Own(createFormCover(screenContainer()));
    widgets.Add(lifetime);
    lifetime.OnMessage('Tessivane.IssuesWidget.Message.StartNewIssue', () => {
      if (widgets.IsAddressed(lifetime)) this.StartNewIssue(selectedElement.label);
    });
    lifetime.OnMessage('Tessivane.IssuesWidget.Message.CreateIssue', (result) => this._OnDone('CreateIssue', result));
    lifetime.OnMessage('Tessivane.IssuesWidget.Message.ModifyIssue', (result) => this._OnDone('ModifyIssue', result));
    lifetime.OnMessage('Tessivane.IssuesWidget.Message.HideModalView', () => this.HideModalView());
    lifetime.OnMessage('Yarrow.PunchlistForm.Message.Dismissed', () => this.HideModalView());
  }

  OnNewIssueButtonPress(): void {
    widgets.Prefer(this.m_lifetime);
    sendToUiThread('Tessivane.IssuesWidget.Message.StartNewIssue', {});
  }

  /** The message may be about another widget's form. */
  HideModalView(): void {
    if (!this.punchListForm) this.m_cover.Hide();
  }

  protected OnSaveRedline(path: string): void {
    getManager().Frontstage(MODEL_STAGE)?.Open();
    this.AddImage(path);
  }

  protected _PresentForm(...args: PunchListFormArguments): PunchListForm {
    widgets.Prefer(this.m_lifetime);
    const form = new PunchListForm(this.m_sync.Controller, ...args);
    form.Present(true);
    setFormShown(form, this.m_cover, true);
    return form;
  }

  protected _GetCover(): ContainerView {
    return this.m_cover;
  }

  private _OnDone(operation: 'CreateIssue' | 'ModifyIssue', result: FormResult): void {
    if (!widgets.IsAddressed(this.m_lifetime)) return;
    this[operation](result);
    startTool('PyxClientFxTools', 'Select');
  }
}
