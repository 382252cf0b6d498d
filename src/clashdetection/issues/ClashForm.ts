/*
 * Shows one clash issue in a modal form and saves the user's additions through the pane that
 * opened it. Construction builds the pages, puts the form into the slots of the pane and its UI
 * manager, and loads the data; the base class works with the host and the pane through the
 * overridden hooks. When the Lifetime ends, the slots are emptied and a message reports whether a
 * save succeeded, so that the presenter can drop the form.
 */
import { IssueFormBase, KEYBOARD_SHIFT } from '../../app/issues/form/IssueFormBase';
import type { Issue, IssueAttachment } from '../../app/issues/records';
import { TessivaneToolbar } from '../../app/kit/bars/TessivaneToolbar';
import { TessivaneTextToolButton } from '../../app/kit/buttons/TessivaneTextToolButton';
import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { sendRequest, sendToUiThread, sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import type { IssueComment } from '../../yarrowui/issues/records';
import { ClashIssuesAttachmentsPage } from './ClashIssuesAttachmentsPage';
import { ClashIssuesDetailsPage } from './ClashIssuesDetailsPage';
import type { ClashIssuesOwner } from './ClashIssuesOwner';

/** The form of a clash always modifies: the host keeps an issue for every result. */
export enum ClashFormMode {
  CREATE = 0,
  MODIFY = 1,
}

const HEIGHT = 670;

/** The modal form in which the user gives a clash its status, comments and pictures. */
export class ClashForm extends IssueFormBase {
  /**
   * With `declare`, no field is set up after super() returns, which could otherwise replace the
   * page that the base class keeps.
   */
  declare readonly detailsPanel: ClashIssuesDetailsPage;
  private detailsPanelScrolled = false;
  private m_isSaved = false;

  constructor(
    readonly pane: ClashIssuesOwner,
    formData: Issue,
  ) {
    super({
      formData,
      isNew: false,
      height: HEIGHT,
      bottomInset: 0,
      Toolbar: TessivaneToolbar,
      TextButton: TessivaneTextToolButton,
      detailsPanel: new ClashIssuesDetailsPage(),
      attachmentsPanel: new ClashIssuesAttachmentsPage(),
    });
    this._FillSlots();
    // A slot is emptied only while it still holds this form. If a second form has taken it, the
    // end of the first leaves the second in place.
    this.Lifetime.Add(() => {
      for (const holder of this._SlotHolders) if (holder.clashIssuesForm === this) holder.clashIssuesForm = null;
    });
    this.Lifetime.Add(() => {
      sendToUiThread('ClashIssues.Message.HideModalViewResetClashForm', { refreshResultsTable: this.m_isSaved });
    });
    this.LoadForm();
  }

  private get imagePaths(): readonly IssueAttachment[] {
    return this.attachmentsPanel.imagePaths;
  }

  /** The definition is not used: the host holds the one form of all clashes. */
  override LoadForm(_formDefinition?: object, formData = this.formData): void {
    this.formData = formData;
    super.LoadForm();
  }

  override Resume(): void {
    super.Resume();
    // Another form may have filled the slots while this one waited, so they are claimed again.
    this._FillSlots();
  }

  AddImage(message?: Message<'Tessivane.Method.SaveRedline'> | null): void {
    const path = message?.GetData();
    if (path) this.attachmentsPanel.AddImage(path);
  }

  override OnKeyboardShow(): void {
    if (!this._IsDetailsShown()) return;
    this.detailsPanel.ScrollBy(-KEYBOARD_SHIFT);
    this._ShiftPages(true);
    this.detailsPanelScrolled = true;
  }

  override OnKeyboardHide(): void {
    // The flag decides, not the page shown now: if the user changed pages while the keyboard was
    // up, the details page is still scrolled the other way.
    if (this.detailsPanelScrolled) this.detailsPanel.ScrollBy(KEYBOARD_SHIFT);
    this.detailsPanelScrolled = false;
    this._ShiftPages(false);
  }

  OnSaveButtonPress(): void {
    const additions = this._BeginSave();
    if (!additions) return;
    const onSaved = () => {
      // Set before Dismiss, since the release that runs at the end of the Lifetime sends this flag
      // as refreshResultsTable.
      this.m_isSaved = true;
      // The form may have ended before the answer came. The pane is reloaded all the same, if it
      // can.
      if (!this.Lifetime.IsEnded) this.Dismiss();
      this.pane.Reload?.();
    };
    // The refusal is bound to the Lifetime, as it concerns the open form; the success is not.
    this.pane.UpdateClashIssue(additions).Then(
      onSaved,
      this.Lifetime.Bind((reason) => this.OnSaveRefused(reason)),
    );
  }

  protected _MakeReady(onReady: () => void, onRefused: (reason: unknown) => void): void {
    // Comments and attachments are requested without waiting for the host to be ready.
    sendRequest('ClashIssues.Message.ReadyForm', { data: this.formData }).Then(onReady, onRefused);
    this.LoadAttachments();
    this.LoadComments();
  }

  protected _TellResumed(): void {
    sendWithoutReply('ClashIssues.Message.ResumeForm', {});
  }

  protected _OnReady(): void {
    this._LoadBuilder(this.detailsPanel.m_scrollView);
  }

  protected _FetchAttachments(callback: (attachments: IssueAttachment[]) => void): void {
    this.pane.GetIssueAttachments(this.issueId, callback);
  }

  protected _FetchComments(callback: (comments: IssueComment[]) => void): void {
    this.pane.GetIssueComments(this.issueId, callback);
  }

  private get _SlotHolders() {
    const { pane } = this;
    return pane.uiManager ? [pane, pane.uiManager] : [pane];
  }

  /** Pictures go to the form in these slots. */
  private _FillSlots(): void {
    for (const holder of this._SlotHolders) holder.clashIssuesForm = this;
  }
}
