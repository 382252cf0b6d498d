/*
 * Carries an issue form from its construction to the hand-over of what the user has entered. The
 * mode decides three things: whether the base treats the issue as new, whether room is made for
 * the Android keyboard, and which abstract method receives the result of a save. Preparing the
 * form and fetching its attachments and comments go through the controller, while a subclass
 * decides what happens to a saved result.
 */
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { LOGI } from '../../../pyxclientfx/core/log';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { findTopmostClosableView } from '../../../pyxclientfx/views/helpers/closableViews';
import { uiContext } from '../../../yarrowui/core/uiContext';
import type { CommentsTab } from '../../../yarrowui/issues/CommentsTab';
import type { IssueComment } from '../../../yarrowui/issues/records';
import type { ElementId } from '../../selection/messages';
import type { FormResult } from '../messages';
import type { PunchListController } from '../PunchListController';
import type { Issue, IssueAttachment, IssueFormDefinition } from '../records';
import type { AttachmentsPageBase } from './AttachmentsPageBase';
import { IssueFormBase, type IssueFormParts } from './IssueFormBase';

export enum PunchListFormMode {
  CREATE = 0,
  MODIFY = 1,
}

/** Only a new issue has an element id. */
export type PunchListFormArguments = [
  formDefinition: IssueFormDefinition,
  mode: PunchListFormMode,
  formData: Issue,
  selectedElementId?: ElementId,
];

const HEIGHT = { wpf: 600, other: 700 };
const BOTTOM_INSET = 5;
const LOAD_DELAY_MS = 10;

/** What the forms of the issues widget and of the drawer pane share. It loads through its owner's controller. */
export abstract class PunchListFormBase extends IssueFormBase {
  readonly formDefinition: IssueFormDefinition;
  readonly mode: PunchListFormMode;
  readonly selectedElementId?: ElementId;

  constructor(
    private readonly m_controller: PunchListController,
    parts: Pick<IssueFormParts, 'Toolbar' | 'TextButton' | 'attachmentsPanel' | 'morePages'>,
    ...[formDefinition, mode, formData, selectedElementId]: PunchListFormArguments
  ) {
    // `isNew` comes from the parameter because the fields of this class, `m_controller` included,
    // get their values only after `super` returns. A hook that the base constructor called would
    // still find them undefined.
    super({
      ...parts,
      formData,
      isNew: mode === PunchListFormMode.CREATE,
      height: uiContext().IsWpfPlatform() ? HEIGHT.wpf : HEIGHT.other,
      bottomInset: BOTTOM_INSET,
      detailsPanel: new ContainerView(),
    });
    this.formDefinition = formDefinition;
    this.mode = mode;
    this.selectedElementId = selectedElementId;
    if (uiContext().IsWpfPlatform()) this._CloseOnEscape();
  }

  public GetDetailsPanel(): ContainerView {
    return this.detailsPanel;
  }
  GetAttachmentPanel(): AttachmentsPageBase {
    return this.attachmentsPanel;
  }
  public GetCommentsPanel(): CommentsTab {
    return this.commentsPanel;
  }

  override Present(hideModalBackingView?: boolean): void {
    super.Present(hideModalBackingView);
    // Modifying an issue skips this step. It follows `super.Present`, so the form has been
    // presented by then.
    if (this.mode === PunchListFormMode.CREATE) this.MakeRoomForAndroidKeyboard();
  }

  /**
   * Without arguments, a save uses the form's own mode and ids. An argument replaces one of them
   * for this save only; the fields stay as they are.
   */
  OnSaveButtonPress(
    mode = this.mode,
    FormDefId = this.formDefinition.$RemoteId,
    SelectedElementId = this.selectedElementId,
  ): void {
    const additions = this._BeginSave();
    // Without additions the save ends here, so nothing is logged and neither `_Create` nor
    // `_Modify` runs. Empty lists of comments or attachments do not stop it.
    if (!additions) return;
    LOGI(`Saving an issue with ${additions.comments.length} new comments`);
    const result = { NewComments: additions.comments, NewAttachments: additions.attachments };
    // The two ids go along only when an issue is created. A modified issue passes on just its new
    // comments and attachments.
    if (mode === PunchListFormMode.MODIFY) this._Modify(result);
    else this._Create({ FormDefId, SelectedElementId, ...result });
  }

  protected abstract _Create(result: FormResult): void;
  protected abstract _Modify(result: FormResult): void;

  protected _MakeReady(onReady: () => void, onRefused: (reason: unknown) => void): void {
    this.m_controller.ReadyForm(this.formDefinition, this.formData, onReady, onRefused);
  }

  protected _TellResumed(): void {
    sendWithoutReply('Issues.Message.ResumeForm', {});
  }

  protected _OnReady(): void {
    // The builder, the attachments and the comments start to load in this order, 10 ms after the
    // form is ready.
    this.Lifetime.Delay(LOAD_DELAY_MS, () => {
      this._LoadBuilder();
      this.LoadAttachments();
      this.LoadComments();
    });
  }

  protected _FetchAttachments(callback: (attachments: IssueAttachment[]) => void): void {
    this.m_controller.GetIssueAttachments(this.issueId, callback);
  }

  protected _FetchComments(callback: (comments: IssueComment[]) => void): void {
    this.m_controller.GetIssueComments(this.issueId, callback);
  }

  /** A list or window that lies over the form keeps it open. */
  private _CloseOnEscape(): void {
    this.Lifetime.Listen(uiContext(), 'EKD', ({ Code }) => {
      // The form must be the topmost closable view. With a drop-down list open over it, the search
      // finds the list, the result is false, and the form neither asks nor claims the key.
      const isForForm = Code === uiContext().Keyboard.KeyCodes.Escape && findTopmostClosableView() === this;
      if (isForForm) this._AskToCancel();
      return isForForm;
    });
  }
}
