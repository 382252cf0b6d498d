/*
 * Carries requests about clash issues to the host and holds the current clash form. DisplayForm
 * loads the data, creates the form and shows it over a cover; a message sent when the form's
 * Lifetime ends leads to HideModalViewResetClashForm, which refreshes the results if needed and
 * clears form and cover. Host messages about progress and errors go to one replaceable handler
 * each. FormPresence works on the same form and cover when frontstages open or close. The
 * listeners hang on m_lifetime, which Destroy ends.
 */
import { deliverResult } from '../../app/issues/deliverResult';
import { FormPresence } from '../../app/issues/form/FormPresence';
import { createFormCover } from '../../app/issues/form/formCover';
import type {
  Issue,
  IssueAdditions,
  IssueAttachment,
  IssueFilter,
  IssueFormDefinition,
  IssueKey,
} from '../../app/issues/records';
import { CLASH_REVIEW_STAGE } from '../../app/kit/stageIds';
import { ConfigurableUiEvent } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { FrontstageImpl } from '../../pyxclientfx/configurableui/stages/FrontstageImpl';
import type { Message } from '../../pyxclientfx/core/bridge/Message';
import type { AnswerData, RequestData, SameTypeRequest } from '../../pyxclientfx/core/bridge/messageTypes';
import { sendSameTypeRequest } from '../../pyxclientfx/core/bridge/sameTypeRequest';
import { sendRequest, sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { LOGW } from '../../pyxclientfx/core/log';
import type { Promise } from '../../pyxclientfx/core/Promise';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { IssueComment } from '../../yarrowui/issues/records';
import { refreshResults } from '../core/refreshResults';
import { ClashForm } from './ClashForm';
import type { ClashIssuesOwner } from './ClashIssuesOwner';
import type { ClashIssueSettings, SelectedResult } from './messages';

export type ProgressHandler = (message: Message<'ClashIssues.Message.OnMessage'>) => void;
export type ErrorHandler = (message: Message<'ClashIssues.Message.OnError'>) => void;

/** The channel to the host's service for the issues of clashes. It also presents their form. */
export class ClashIssuesController {
  /**
   * While this is set, DisplayForm opens no other form. FormPresence can replace it through
   * setForm.
   */
  clashForm: ClashForm | null = null;
  /**
   * Blocks a second Sync. The host's answer, its refusal and an error message each clear it.
   */
  private m_syncInAction = false;
  private m_progressHandler?: ProgressHandler | null;
  private m_errorHandler?: ErrorHandler | null;
  private m_modalPresentationBackingView: ContainerView | null = null;
  /**
   * Owns the current cover, so that a new container can end the old cover without ending the
   * controller.
   */
  private m_coverLifetime: Lifetime | null = null;
  private readonly m_lifetime = new Lifetime();
  private readonly m_presence = new FormPresence<ClashForm>(
    {
      homeStage: CLASH_REVIEW_STAGE,
      redlineFollowsKey: 'Tessivane.State.OpenRedlineFrontStage',
      // Functions rather than values, because form and cover are replaced while the presence stays
      // the same.
      getForm: () => this.clashForm,
      setForm: (form) => {
        this.clashForm = form;
      },
      getCover: () => this.m_modalPresentationBackingView,
    },
    this.m_lifetime,
  );

  constructor() {
    const lifetime = this.m_lifetime;
    // The handler is looked up when a message arrives, so one set later takes effect, and null
    // turns the messages off.
    lifetime.OnWholeMessage('ClashIssues.Message.OnMessage', (message) => this.m_progressHandler?.(message));
    lifetime.OnWholeMessage('ClashIssues.Message.OnError', (message) => {
      // Cleared before the handler runs, so that the handler could start the next synchronization
      // itself.
      this.m_syncInAction = false;
      this.m_errorHandler?.(message);
    });
    lifetime.OnWholeMessage('ClashIssues.Message.HideModalViewResetClashForm', (message) =>
      this.HideModalViewResetClashForm(message),
    );
    lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageOpened, (stage) => this.FrontstageOpened(stage));
    lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageClosed, (stage) => this.FrontstageClosed(stage));
  }

  public Destroy(): void {
    this.m_lifetime.End();
  }

  SetProgressHandler(handler: ProgressHandler | null): void {
    this.m_progressHandler = handler;
  }

  SetErrorHandler(handler: ErrorHandler | null): void {
    this.m_errorHandler = handler;
  }

  SetScope(ProjectId: string, KelvraFileName: string, callback?: (reply: unknown) => void): void {
    deliverResult('SetScope', sendRequest('ClashIssues.Message.SetScope', { ProjectId, KelvraFileName }), callback);
  }

  // Synchronization

  IsSyncInAction(): boolean {
    return this.m_syncInAction;
  }

  /**
   * Synchronizes everything, unless a synchronization is running. `onDone` runs once the host answers or refuses. An error
   * message does not end it, but lets the next one start. The first three arguments only match those of the issues'
   * controller.
   */
  Sync(_autoSync: boolean, _onFormDefinitions: unknown, _onIssues: unknown, onDone: () => void): void {
    if (this.m_syncInAction) return;
    this.m_syncInAction = true;
    const end = () => {
      // Unless an error message has cleared it, the flag is still set while onDone runs, so a Sync
      // called from inside it is ignored. The finally clears it even if onDone throws, which would
      // otherwise block later synchronizations.
      try {
        onDone();
      } finally {
        this.m_syncInAction = false;
      }
    };
    // Answer and refusal end in the same way, so onDone runs for a failed synchronization too.
    sendSameTypeRequest('ClashIssues.Message.SyncIssues', {}).Then(end, () => {
      LOGW('The clashes could not be synchronized');
      end();
    });
  }

  // The form

  SetModalContainerView(container?: ContainerView | null): void {
    if (!container) return;
    this.m_coverLifetime?.End();
    // As a child of m_lifetime, it also ends with the controller.
    this.m_coverLifetime = this.m_lifetime.CreateChild();
    this.m_modalPresentationBackingView = this.m_coverLifetime.Own(createFormCover(container));
  }

  LoadFormDataForResult(selectedResult: SelectedResult): Promise<{ formData: Issue }> {
    return sendRequest('ClashIssues.Message.LoadFormDataForResult', selectedResult);
  }

  /** Does nothing while a form is open, or if the user leaves the screen meanwhile. Rejects without the result's data. */
  DisplayForm(resultsView: ClashIssuesOwner, selectedResult: SelectedResult): Promise<void> {
    // Remembered before the request, because the user may open another frontstage before the
    // answer arrives.
    const stage = getManager().Frontstage();
    return this.LoadFormDataForResult(selectedResult).Then(({ formData }) => {
      // The form is tested here and not before the request: two quick calls both load data, but
      // the first answer sets clashForm and the second finds it taken.
      if (getManager().Frontstage() !== stage || this.clashForm) return;
      const form = new ClashForm(resultsView, formData);
      this.clashForm = form;
      // If no container was set earlier, there is no cover, and the form is presented without it.
      this.m_modalPresentationBackingView?.Show();
      this.m_modalPresentationBackingView?.BringToFront();
      form.Present(true);
      form.MakeRoomForAndroidKeyboard();
    });
  }

  HideModalViewResetClashForm(message: Message<'ClashIssues.Message.HideModalViewResetClashForm'>): void {
    // Runs before the check below: a saved form refreshes the results even if a newer form is open
    // by then.
    if (message.GetData()?.refreshResultsTable) refreshResults();
    // The message may be about an earlier form.
    if (this.clashForm?.Lifetime.IsEnded === false) return;
    // Reached if the form has ended or there is none, as the comparison with false fails for
    // undefined as well.
    this.m_modalPresentationBackingView?.Hide();
    this.clashForm = null;
  }

  /** The form is hidden while the user is elsewhere. */
  public FrontstageOpened(stage: FrontstageImpl): void {
    this.m_presence.FrontstageOpened(stage);
  }

  public FrontstageClosed(stage: FrontstageImpl): void {
    this.m_presence.FrontstageClosed(stage);
  }

  AddImage(message?: Message<'Tessivane.Method.SaveRedline'> | null): void {
    // Without an open form the picture is dropped.
    this.clashForm?.AddImage(message);
  }

  // One issue

  ReadyForm({ Definition }: IssueFormDefinition, data: Issue, callback?: (answer: unknown) => void): void {
    this.SendMessage('ClashIssues.Message.ReadyForm', { definition: Definition, data }, callback);
  }

  /** Stores the form that was made ready last. */
  UpdateClashIssue(data: IssueAdditions): Promise<unknown> {
    return sendRequest('ClashIssues.Message.SaveFormData', data);
  }

  ModifyIssue(comments: IssueComment[], attachments: IssueAttachment[], callback?: (issue: Issue) => void): void {
    this.SendMessage('ClashIssues.Message.ModifyIssue', { comments, attachments }, callback);
  }

  GetIssueComments(issueId: IssueKey, callback: (comments: IssueComment[]) => void): void {
    // The answer is an object; the callback gets just its list.
    this.SendMessage('ClashIssues.Message.GetIssueComments', { issueId }, ({ comments }) => callback(comments));
  }

  GetIssueAttachments(issueId: IssueKey, callback: (attachments: IssueAttachment[]) => void): void {
    this.SendMessage('ClashIssues.Message.GetIssueAttachments', { issueId }, (answer) => callback(answer.attachments));
  }

  // Settings

  LoadSettings(callback: (settings: Partial<ClashIssueSettings>) => void): void {
    deliverResult('LoadSettings', sendRequest('ClashIssues.Message.Settings.Load', {}), callback);
  }

  SetFilter(filter: IssueFilter): void {
    sendWithoutReply('ClashIssues.Message.Settings.SetFilter', { 'AppSettings.ClashIssues.Filter': filter });
  }

  SetHideClosedItems(hide: boolean): void {
    const data = { 'AppSettings.ClashIssues.HideClosedItems': hide };
    sendWithoutReply('ClashIssues.Message.Settings.SetHideClosedItems', data);
  }

  SetSyncOnStartup(isOn: boolean): void {
    const data = { 'AppSettings.ClashIssues.SyncOnStartup': isOn };
    sendWithoutReply('ClashIssues.Message.Settings.SetSyncOnStartup', data);
  }

  /** Sends a request that a message of the same type answers. */
  SendMessage<Type extends SameTypeRequest>(
    type: Type,
    data: RequestData<Type>,
    callback?: (answer: AnswerData<Type>) => void,
  ): void {
    // The callback is optional, and the caller gets no promise: the outcome is left to
    // deliverResult.
    deliverResult(type, sendSameTypeRequest(type, data), callback);
  }
}
