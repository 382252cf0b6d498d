import { Analytics } from '../../larkspur/Analytics';
import { StageType } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { FrontstageImpl } from '../../pyxclientfx/configurableui/stages/FrontstageImpl';
import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import { keepWhile } from '../../pyxclientfx/views/helpers/neededViews';
import type { View } from '../../pyxclientfx/views/View';
import { DismissKeyboard } from '../../yarrowui/helpers/device';
import { MODEL_STAGE } from '../kit/stageIds';
import { catchUpWithOpenModel } from '../shell/catchUpWithOpenModel';
import { Addressees } from './Addressees';
import { FormPresence } from './form/FormPresence';
import { type PunchListFormArguments, type PunchListFormBase, PunchListFormMode } from './form/PunchListFormBase';
import type { IssueSync } from './IssueSync';
import type { FormResult } from './messages';
import type { PickedImage } from './pictures/messages';
import type { Issue, IssueSettings } from './records';
import { selectedElement } from './selectedElement';
import { PunchlistUi } from './strings';
import { trackIssueFeature } from './usage';

const IS_CLASH_CONTEXT = 'ClashDetection.IsClashContext';

/** The list that shows what was saved. Both issues are marked as changed on this device. */
export interface AuthoredList extends View {
  OnModelOpened(): void;
  OnIssueCreated(issue: Issue): void;
  OnIssueModified(issue: Issue): void;
  /** The settings hide the issue from now on. */
  RemoveIssue(issue: Issue): void;
  /** Of several lists, only the one that was used last is told about pictures. */
  OnSelectImageForRedlineCompleted(message: Message<'Tessivane.Ui.Message.SelectImageForRedline.Completed'>): void;
  OnSaveRedline(message: Message<'Tessivane.Method.SaveRedline'>): void;
}

const pictureReceivers = new Addressees();

/** Opens the form for a new or a listed issue, passes it the pictures that the user makes, and has the result stored. */
export abstract class AuthoringBase {
  punchListForm: PunchListFormBase | null = null;
  protected readonly m_lifetime: Lifetime;
  private m_isOutdated = false;
  private readonly m_presence: FormPresence<PunchListFormBase>;

  constructor(
    private readonly m_list: AuthoredList,
    protected readonly m_sync: IssueSync,
  ) {
    const lifetime = m_list.Lifetime;
    this.m_lifetime = lifetime;
    this.m_presence = new FormPresence(
      {
        homeStage: MODEL_STAGE,
        redlineFollowsKey: 'IssuesWidget.State.OpenRedlineFrontStage',
        getForm: () => this.punchListForm,
        setForm: (form) => {
          this.punchListForm = form;
        },
        getCover: () => this._GetCover(),
      },
      lifetime,
    );
    // The forms end with their list.
    keepWhile(m_list, () => this.punchListForm !== null || this.m_presence.HasWaitingForm());
    pictureReceivers.Add(lifetime);
    lifetime.OnWholeMessage('Tessivane.Ui.Message.SelectImageForRedline.Completed', (message) => {
      // The image picker's frontstage marks up its own photos.
      const isForClash = getManager().Frontstage()?.GetFrontstageId() === 'imagePicker';
      if (!isForClash && pictureReceivers.IsAddressed(lifetime)) m_list.OnSelectImageForRedlineCompleted(message);
    });
    lifetime.OnWholeMessage('Tessivane.Method.SaveRedline', (message) => {
      if (pictureReceivers.IsAddressed(lifetime)) m_list.OnSaveRedline(message);
    });
  }

  FrontstageOpened(stage: FrontstageImpl): void {
    // The clash review sets this state and never clears it.
    if (stage.GetFrontstageId() === MODEL_STAGE) PyxClientFx.AbstractUiState.SetValue(IS_CLASH_CONTEXT, false);
    this.m_presence.FrontstageOpened(stage);
    if (stage.GetFrontstageId() !== MODEL_STAGE) this.m_isOutdated ||= stage.Type === StageType.Primary;
    else if (this.m_isOutdated) this._BringUpToDate();
  }

  FrontstageClosed(stage: FrontstageImpl): void {
    this.m_presence.FrontstageClosed(stage);
  }

  /** A list that has outlived its frontstage for the sake of a form may be back with another user or model. */
  private _BringUpToDate(): void {
    this.m_isOutdated = false;
    catchUpWithOpenModel(this.m_lifetime, () => this.m_list.OnModelOpened());
  }

  /** Records the open form until it closes. It closes with the list at the latest. */
  SetPunchListform(form: PunchListFormBase): void {
    this.punchListForm = this.m_lifetime.Own(form);
    form.Lifetime.Add(() => {
      if (this.punchListForm === form) this.punchListForm = null;
    });
  }

  /** A new issue gets the first of the host's forms. */
  StartNewIssue(subject: string | undefined): void {
    trackIssueFeature();
    Analytics.log('ISSUES_CREATE');
    DismissKeyboard();
    const [definition] = this.m_sync.FormDefinitions;
    if (selectedElement.id === null) alertWrongSelection();
    else if (definition) this._Open(definition, PunchListFormMode.CREATE, { Subject: subject }, selectedElement.id);
    else ShowFormDefinitionMissingAlert();
  }

  OnEditIssueButtonPress(issue: Issue | null | undefined): void {
    trackIssueFeature();
    DismissKeyboard();
    if (!issue) return;
    const definition = this.m_sync.FindFormDefinition(issue.FormDefinitionId);
    if (definition) this._Open(definition, PunchListFormMode.MODIFY, issue);
    else ShowFormDefinitionMissingAlert();
  }

  CreateIssue(result: FormResult): void {
    this._Save('CreateIssue', result, (issue) => this.m_list.OnIssueCreated(issue));
  }

  ModifyIssue(result: FormResult): void {
    this._Save('ModifyIssue', result, (issue) => this.m_list.OnIssueModified(issue));
  }

  OnSelectImageForRedlineCompleted(image: PickedImage): void {
    sendWithoutReply('Tessivane.Method.CreateRedline', image);
  }

  /** Ignores a redline that belongs to the clash review. */
  OnSaveRedline(path: string): void {
    const isClashContext = PyxClientFx.AbstractUiState.GetValue(IS_CLASH_CONTEXT, false);
    this.m_lifetime.Guard(isClashContext).Then((isForClash) => isForClash || this._TakeRedline(path));
  }

  AddImage(path: string): void {
    if (path) this.punchListForm?.GetAttachmentPanel().AddImage(path);
  }

  /** Leaves the redline's frontstage and attaches the picture. */
  protected abstract _TakeRedline(path: string): void;
  /** Creates the form, records it with `SetPunchListform` and presents it. */
  protected abstract _PresentForm(...args: PunchListFormArguments): void;
  /** The layer that darkens the screen behind the form. */
  protected abstract _GetCover(): View | null | undefined;

  private _Open(...args: PunchListFormArguments): void {
    if (this.punchListForm) return;
    pictureReceivers.Prefer(this.m_lifetime);
    this._PresentForm(...args);
  }

  private _Save(operation: 'CreateIssue' | 'ModifyIssue', result: FormResult, show: (issue: Issue) => void): void {
    const { FormDefId, SelectedElementId, NewComments, NewAttachments } = result;
    const form = this.punchListForm;
    const onSaved = this.m_lifetime.Bind((issue: Issue) => {
      if (!form?.Lifetime.IsEnded) form?.Dismiss();
      show({ ...issue, LocalEdit: true });
      if (issue.Closed) this._RemoveIfHidden(issue);
    });
    const onRefused = form?.Lifetime.Bind((reason: unknown) => form.OnSaveRefused(reason));
    this.m_sync.Controller[operation](FormDefId, SelectedElementId, NewComments, NewAttachments, onSaved, onRefused);
  }

  /** The host leaves closed issues out of the lists that it delivers, but not out of the answer to a save. */
  private _RemoveIfHidden(closedIssue: Issue): void {
    const onSettings = this.m_lifetime.Bind((settings: Partial<IssueSettings>) => {
      const hidesClosed =
        settings['AppSettings.Issues.HideClosedItems'] || settings['AppSettings.Issues.Filter'] === 'allopen';
      if (hidesClosed) this.m_list.RemoveIssue(closedIssue);
    });
    this.m_sync.Controller.LoadSettings(onSettings);
  }
}

function alertWrongSelection(): void {
  const kind = selectedElement.isOneOfSeveral ? 'SelectedElementsForIssue' : 'SelectElementForIssue';
  Dialog.Alert(PunchlistUi.l10n[`ALERT_${kind}_Message`], null, PunchlistUi.l10n[`ALERT_${kind}_Title`]);
}

function ShowFormDefinitionMissingAlert(): void {
  Dialog.Alert(PunchlistUi.l10n.ALERT_IssueFormMissing_Message, null, PunchlistUi.l10n.ALERT_IssueFormMissing_Title);
}
