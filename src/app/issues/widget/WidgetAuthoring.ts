/*
 * Links one issues widget to its form through messages and keeps the cover that goes with that
 * form. Each instance listens for the same messages, so a shared set of addressees decides who
 * acts on starting, creating or modifying an issue. Pressing the button or presenting a form first
 * marks this instance as preferred. The cover and the listeners are tied to the inherited
 * lifetime.
 */
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { screenContainer } from '../../../yarrowui/core/uiContext';
import { MODEL_STAGE } from '../../kit/stageIds';
import { Addressees } from '../Addressees';
import { AuthoringBase } from '../AuthoringBase';
import { createFormCover, setFormShown } from '../form/formCover';
import type { PunchListFormArguments } from '../form/PunchListFormBase';
import type { IssueSync } from '../IssueSync';
import type { IssuesWidget } from './IssuesWidget';
import { PunchListForm } from './PunchListForm';

/**
 * Shared by the whole module: with one per instance, no widget could tell that another is
 * preferred.
 */
const widgets = new Addressees();

/** Writes issues for the issues widget. The form and its button talk to it through messages that reach every widget. */
export class WidgetAuthoring extends AuthoringBase {
  private readonly m_cover: ContainerView;

  constructor(
    private readonly m_widget: IssuesWidget,
    sync: IssueSync,
  ) {
    super(m_widget, sync);
    const lifetime = this.m_lifetime;
    this.m_cover = lifetime.Own(createFormCover(screenContainer()));
    widgets.Add(lifetime);
    const isAddressed = () => widgets.IsAddressed(lifetime);
    const on = lifetime.OnWholeMessage.bind(lifetime);
    on('Tessivane.IssuesWidget.Message.StartNewIssue', () => isAddressed() && m_widget.StartNewIssue());
    on('Tessivane.IssuesWidget.Message.CreateIssue', (message) => isAddressed() && m_widget.CreateIssue(message));
    on('Tessivane.IssuesWidget.Message.ModifyIssue', (message) => isAddressed() && m_widget.ModifyIssue(message));
    // These two skip the address check, so they reach each widget, whichever is preferred.
    on('Tessivane.IssuesWidget.Message.HideModalView', () => m_widget.HideModalView());
    on('Yarrow.PunchlistForm.Message.Dismissed', () => m_widget.PunchListFormDismissed());
    lifetime.Listen(getManager(), 'frontstage_opened', (stage) => m_widget.FrontstageOpened(stage));
    lifetime.Listen(getManager(), 'frontstage_closed', (stage) => m_widget.FrontstageClosed(stage));
  }

  OnNewIssueButtonPress(): void {
    // Must come before the message, whose handler asks whether this widget is addressed.
    widgets.Prefer(this.m_lifetime);
    sendToUiThread('Tessivane.IssuesWidget.Message.StartNewIssue', {});
  }

  /** The message may be about another widget's form. */
  HideModalView(): void {
    if (!this.punchListForm) this.m_cover.Hide();
  }

  protected _TakeRedline(path: string): void {
    // The stage opens before the image is added; if there is no such frontstage, the image is
    // added all the same.
    getManager().Frontstage(MODEL_STAGE)?.Open();
    this.AddImage(path);
  }

  protected _PresentForm(...args: PunchListFormArguments): void {
    // The form's results come back as messages, so this instance must be the preferred one by
    // then.
    widgets.Prefer(this.m_lifetime);
    const form = new PunchListForm(this.m_sync.Controller, ...args);
    this.m_widget.SetPunchListform(form);
    form.Present(true);
    setFormShown(form, this.m_cover, true);
  }

  protected _GetCover(): ContainerView {
    return this.m_cover;
  }
}
