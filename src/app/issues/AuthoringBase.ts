import { Analytics } from '../../larkspur/Analytics';
import { ConfigurableUiEvent } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { PyxClientFx } from '../../pyxclientfx/core/bridge/PyxClientFx';
import { sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import type { View } from '../../pyxclientfx/views/View';
import { DismissKeyboard } from '../../yarrowui/helpers/device';
import { Addressees } from './Addressees';
import { followPictureStages } from './form/followPictureStages';
import { setFormShown } from './form/formCover';
import { type PunchListFormArguments, type PunchListFormBase, PunchListFormMode } from './form/PunchListFormBase';
import type { IssueSync } from './IssueSync';
import type { FormResult } from './messages';
import type { PickedImage } from './pictures/messages';
import type { Issue } from './records';
import { selectedElement } from './selectedElement';
import { PunchlistUi } from './strings';
import { trackIssueFeature } from './usage';

export const MODEL_STAGE = '3dModel';
const IS_CLASH_CONTEXT = 'ClashDetection.IsClashContext';

/** The list that shows what was saved. Both issues are marked as changed on this device. */
export interface AuthoredList {
  readonly Lifetime: Lifetime;
  OnIssueCreated(issue: Issue): void;
  OnIssueModified(issue: Issue): void;
}

const pictureReceivers = new Addressees();

/** Opens the form for a new or a listed issue, passes it the pictures that the user makes, and has the result stored. */
export abstract class AuthoringBase {
  punchListForm: PunchListFormBase | null = null;
  protected readonly m_lifetime: Lifetime;

  constructor(
    private readonly m_list: AuthoredList,
    protected readonly m_sync: IssueSync,
  ) {
    const lifetime = m_list.Lifetime;
    this.m_lifetime = lifetime;
    pictureReceivers.Add(lifetime);
    lifetime.OnMessage('Tessivane.Ui.Message.SelectImageForRedline.Completed', (image) => {
      // The image picker's frontstage marks up its own photos.
      const isForClash = getManager().Frontstage()?.GetFrontstageId() === 'imagePicker';
      if (!isForClash && pictureReceivers.IsAddressed(lifetime)) this.OnSelectImageForRedlineCompleted(image);
    });
    lifetime.OnMessage('Tessivane.Method.SaveRedline', (path) => this._RouteSavedRedline(path));
    // The clash review sets this state and never clears it.
    lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageOpened, (stage) => {
      if (stage.GetFrontstageId() === MODEL_STAGE) PyxClientFx.AbstractUiState.SetValue(IS_CLASH_CONTEXT, false);
      return false;
    });
    followPictureStages(lifetime, {
      homeStage: MODEL_STAGE,
      redlineFollowsKey: 'IssuesWidget.State.OpenRedlineFrontStage',
      setFormShown: (isShown) => setFormShown(this.punchListForm, this._GetCover(), isShown),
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

  AddImage(path: string): void {
    if (path) this.punchListForm?.GetAttachmentPanel().AddImage(path);
  }

  /** Called for a redline that does not belong to the clash review. */
  protected abstract OnSaveRedline(path: string): void;
  /** Creates the form and presents it. */
  protected abstract _PresentForm(...args: PunchListFormArguments): PunchListFormBase;
  /** The layer that darkens the screen behind the form. */
  protected abstract _GetCover(): View | null | undefined;

  private _Open(...args: PunchListFormArguments): void {
    // The host keeps one prepared form.
    if (this.punchListForm) return;
    pictureReceivers.Prefer(this.m_lifetime);
    this.punchListForm = this.m_lifetime.Own(this._PresentForm(...args));
    this.punchListForm.Lifetime.Add(() => {
      this.punchListForm = null;
    });
  }

  private _Save(operation: 'CreateIssue' | 'ModifyIssue', result: FormResult, show: (issue: Issue) => void): void {
    const { FormDefId, SelectedElementId, NewComments, NewAttachments } = result;
    const form = this.punchListForm;
    const onSaved = this.m_lifetime.Bind((issue: Issue) => {
      if (form === this.punchListForm) form?.Dismiss();
      show({ ...issue, LocalEdit: true });
    });
    const onRefused = form?.Lifetime.Bind((reason: unknown) => form.OnSaveRefused(reason));
    this.m_sync.Controller[operation](FormDefId, SelectedElementId, NewComments, NewAttachments, onSaved, onRefused);
  }

  private _RouteSavedRedline(path: string): void {
    if (!pictureReceivers.IsAddressed(this.m_lifetime)) return;
    const isClashContext = PyxClientFx.AbstractUiState.GetValue(IS_CLASH_CONTEXT, false);
    this.m_lifetime.Guard(isClashContext).Then((isForClash) => isForClash || this.OnSaveRedline(path));
  }
}

function alertWrongSelection(): void {
  const kind = selectedElement.isOneOfSeveral ? 'SelectedElementsForIssue' : 'SelectElementForIssue';
  Dialog.Alert(PunchlistUi.l10n[`ALERT_${kind}_Message`], null, PunchlistUi.l10n[`ALERT_${kind}_Title`]);
}

function ShowFormDefinitionMissingAlert(): void {
  Dialog.Alert(PunchlistUi.l10n.ALERT_IssueFormMissing_Message, null, PunchlistUi.l10n.ALERT_IssueFormMissing_Title);
}
