import { FormBuilder, type FormContainer } from '../../../forms/FormBuilder';
import { FORM_BUILDER_NATIVE_PATH } from '../../../forms/scriptPath';
import { recordsIn } from '../../../pyxclientfx/core/bridge/recordsIn';
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { Dialog } from '../../../pyxclientfx/popups/native/Dialog';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { noteClosableView } from '../../../pyxclientfx/views/helpers/closableViews';
import { noteUnsavedInput } from '../../../pyxclientfx/views/helpers/unsavedInput';
import { View } from '../../../pyxclientfx/views/View';
import type { ToolbarArguments, ToolbarBase } from '../../../yarrowui/bars/ToolbarBase';
import type { TextToolButtonArguments, TextToolButtonBase } from '../../../yarrowui/buttons/TextToolButtonBase';
import { screenContainer, uiContext } from '../../../yarrowui/core/uiContext';
import { DeviceIsPhone, GetDeviceScreenHeight, GetDeviceScreenWidth } from '../../../yarrowui/helpers/device';
import { CommentsTab } from '../../../yarrowui/issues/CommentsTab';
import type { IssueComment } from '../../../yarrowui/issues/records';
import type { PageEntry } from '../../../yarrowui/pages/MultiPageViewBase';
import { MultiPageView } from '../../kit/pages/MultiPageView';
import { withReason } from '../../kit/withReason';
import { unfinishedForms } from '../../shell/unfinishedForms';
import type { FormRefusal, Issue, IssueAdditions, IssueAttachment, IssueKey } from '../records';
import { PunchlistUi } from '../strings';
import type { AttachmentsPageBase } from './AttachmentsPageBase';
import { FormOrigin } from './FormOrigin';

const WIDTH = 480;
const TOP_INSET = 30;
/** On a lower screen, Android's soft keyboard would cover the end of the form. */
const TALL_SCREEN = 768;
const WHITE = 0xffffffff;
/** How far the pages move up for a phone's soft keyboard. */
export const KEYBOARD_SHIFT = 30;

/** What tells the forms of issues and clashes apart. */
export interface IssueFormParts {
  formData: Issue;
  isNew: boolean;
  /** Except on phones, whose screen the form fills. */
  height: number;
  /** The room below the pages. */
  bottomInset: number;
  Toolbar: new (...args: ToolbarArguments) => ToolbarBase;
  TextButton: new (...args: TextToolButtonArguments) => TextToolButtonBase;
  detailsPanel: ContainerView;
  attachmentsPanel: AttachmentsPageBase;
  morePages?: PageEntry[];
}

/**
 * The modal form of one issue: Cancel and Done above the pages Details, Attachments and Comments. A subclass calls
 * `LoadForm` at the end of its constructor. The form stays open until the host has stored the issue, so that a refused
 * save loses nothing.
 */
export abstract class IssueFormBase extends ContainerView {
  formData: Issue;
  readonly issueId: IssueKey;
  readonly toolbar: ToolbarBase;
  private m_cancelButton: View;
  private readonly multiPageView: MultiPageView;
  readonly detailsPanel: ContainerView;
  readonly attachmentsPanel: AttachmentsPageBase;
  readonly commentsPanel = new CommentsTab();
  readonly Origin = new FormOrigin();
  /** The form that the host works on. */
  private static s_latest: IssueFormBase | null = null;
  private m_builder: FormBuilder | null = null;
  private m_areDetailsEdited = false;
  private m_state: 'preparing' | 'refused' | 'ready' | 'saving' = 'preparing';
  private readonly m_fullHeight: number;
  private readonly m_keyboardListeners = this.Lifetime.CreateChild();

  constructor(parts: IssueFormParts) {
    super();
    const { formData, detailsPanel, attachmentsPanel } = parts;
    const { l10n } = PunchlistUi;
    this.formData = formData;
    this.issueId = { $QxClassKey: formData.$QxClassKey, $QxInstanceId: formData.$QxInstanceId };
    this.detailsPanel = detailsPanel;
    this.attachmentsPanel = attachmentsPanel;
    this.m_fullHeight = parts.height;
    this._SetSize();
    for (const view of [this, detailsPanel, attachmentsPanel, this.commentsPanel]) view.SetBackgroundColor(WHITE);

    this.toolbar = this._CreateToolbar(parts);
    this.multiPageView = new MultiPageView([
      { name: l10n.ISSUES_LABEL_Details, page: detailsPanel },
      { name: l10n.ISSUES_LABEL_Attachments, page: attachmentsPanel },
      { name: l10n.ISSUES_LABEL_Comments, page: this.commentsPanel },
      ...(parts.morePages ?? []),
    ]);
    this.FillV([this.toolbar, this.multiPageView], 0, 0, 0, parts.bottomInset);
    this.multiPageView.SelectPage(detailsPanel);
    if (DeviceIsPhone()) this._SetUpForPhone();
    noteUnsavedInput(this, () => this._HasChanges());
  }

  /** Whether the user has entered something since the form was opened. */
  private _HasChanges(): boolean {
    const { commentsPanel: comments, attachmentsPanel: attachments } = this;
    const additions = [...comments.GetNewComments(), ...attachments.GetNewAttachments()];
    return this.m_areDetailsEdited || additions.length > 0 || comments.newCommentTextbox.IsEdited();
  }

  /** Shows the form over the screen. An owner that has a cover of its own hides the presentation's. */
  Present(hideModalBackingView = false): void {
    const screen = screenContainer();
    const top = DeviceIsPhone() ? 0 : Math.max(TOP_INSET, uiContext().GetApplicationStatusBarHeightIos());
    this.PresentCentered(screen, top, true, null, false, hideModalBackingView);
    noteClosableView(this, () => this._AskToCancel());
    unfinishedForms.add(this.Origin);
    this.Lifetime.Add(() => {
      unfinishedForms.delete(this.Origin);
      if (IssueFormBase.s_latest === this) IssueFormBase.s_latest = null;
    });
    if (!DeviceIsPhone() && screen.GetHeight() < TOP_INSET + this.m_fullHeight) this._ReachBottomOfScreen();
  }

  /** On Android, lets a presented form on a low screen shrink when the soft keyboard opens. */
  MakeRoomForAndroidKeyboard(): void {
    if (uiContext().IsAndroidPlatform() && screenContainer().GetHeight() < TALL_SCREEN) this._ReachBottomOfScreen();
  }

  /** A form that closes does this itself. */
  public UnregisterKeyboardListeners(): void {
    this.m_keyboardListeners.End();
  }

  // Loading

  LoadForm(): void {
    const onReady = this.Lifetime.Bind(() => {
      this.m_state = 'ready';
      this._OnReady();
    });
    const onRefused = this.Lifetime.Bind((reason: unknown) => {
      this.m_state = 'refused';
      this._OnNotPrepared(reason);
    });
    uiContext().ExecuteJavaScript(FORM_BUILDER_NATIVE_PATH, () => {
      IssueFormBase.s_latest = this;
      this._MakeReady(onReady, onRefused);
    });
  }

  /** To be called when the form shows again after others may have been open: the host works on one form at a time. */
  Resume(): void {
    if (IssueFormBase.s_latest !== this) this._TellResumed();
    IssueFormBase.s_latest = this;
  }

  LoadAttachments(): void {
    const show = this.Lifetime.Bind((stored: IssueAttachment[]) =>
      this.attachmentsPanel.ShowStored(recordsIn(stored, 'FileName').reverse()),
    );
    this._FetchAttachments(show);
  }

  LoadComments(): void {
    this._FetchComments(this.Lifetime.Bind((stored) => this.commentsPanel.SetComments(recordsIn(stored).reverse())));
  }

  // The buttons

  /** Has the host store the issue. After `_BeginSave`, it must end with `Dismiss` or `OnSaveRefused`. */
  abstract OnSaveButtonPress(): void;

  /** During a save this only closes the form: the host still stores the issue, and needs its pictures. */
  OnCancelButtonPress(): void {
    const redlineImagePaths = this.attachmentsPanel.imagePaths;
    const isSaving = this.m_state === 'saving';
    this.Dismiss();
    if (isSaving) return;
    sendWithoutReply('Tessivane.Method.RemoveTemporaryRedlineImages', { redlineImagePaths });
  }

  /** Tells the user why, then leads them to the field that has to be put right, if there is one. */
  OnSaveRefused(reason: unknown): void {
    this.m_state = 'ready';
    const onClosed = this.Lifetime.Bind(() => {
      const field = (reason as FormRefusal | null)?.field;
      if (!field) return;
      this.multiPageView.SelectPage(this.detailsPanel);
      this.m_builder?.ShowField(field);
    });
    tellNotSaved(reason, onClosed);
  }

  // Hooks

  /** Has the host prepare the form. */
  protected abstract _MakeReady(onReady: () => void, onRefused: (reason: unknown) => void): void;
  /** Has the host go back to this form. */
  protected abstract _TellResumed(): void;
  /** The host has prepared the form, so `_LoadBuilder` may be called. */
  protected abstract _OnReady(): void;
  protected abstract _FetchAttachments(callback: (oldestFirst: IssueAttachment[]) => void): void;
  protected abstract _FetchComments(callback: (oldestFirst: IssueComment[]) => void): void;
  /** Called on phones only. */
  OnKeyboardShow(_pageView: MultiPageView): void {}
  OnKeyboardHide(_pageView: MultiPageView): void {}

  // For subclasses

  /** Returns null during a save, and until the form is ready: the host would store whichever form it prepared before. */
  protected _BeginSave(): IssueAdditions | null {
    if (this.m_state === 'refused') tellNotSaved({ message: PunchlistUi.l10n.ALERT_IssueNotLoaded_Message });
    if (this.m_state !== 'ready') return null;
    this.m_state = 'saving';
    // A field reports its text when it loses the focus.
    uiContext().ClearFocus();
    // A comment that the user has typed but not added would be lost.
    this.commentsPanel.OnAddCommentButtonTap();
    return { comments: this.commentsPanel.GetNewComments(), attachments: this.attachmentsPanel.GetNewAttachments() };
  }

  protected _LoadBuilder(container: FormContainer = this.detailsPanel): void {
    container.OnFormEdited = () => {
      this.m_areDetailsEdited = true;
    };
    container.LoadViewGroup(FormBuilder);
    this.m_builder = container.GetLoadedViewGroup() as FormBuilder | null;
    // When the form opened, Cancel was all that the host could focus for a user of the keyboard.
    this.Lifetime.OnMessage('LoadComplete', () => {
      if (View.GetFocusedView() === this.m_cancelButton) this.m_builder?.FocusFirstField();
    });
  }

  protected _IsDetailsShown(): boolean {
    return this.detailsPanel.IsVisible();
  }

  /** Moves the pages up behind the title bar, or back. */
  protected _ShiftPages(isShifted: boolean): void {
    const views: View[] = [this.multiPageView, this.multiPageView.m_pagesContainer];
    for (const view of views) {
      view.SetTopOffset(isShifted ? -KEYBOARD_SHIFT : 0);
      if (isShifted) view.SendToBack();
    }
  }

  /** Escape and Back are easily pressed by accident, so they ask before the user's input is lost. */
  protected _AskToCancel(): void {
    if (this.m_state === 'saving') return;
    if (!this._HasChanges()) {
      this.OnCancelButtonPress();
      return;
    }
    const { ALERT_CloseForm_Message, ALERT_CloseForm_Title } = PunchlistUi.l10n;
    const onAnswer = this.Lifetime.Bind((isConfirmed: unknown) => {
      if (isConfirmed) this.OnCancelButtonPress();
    });
    Dialog.Confirm(ALERT_CloseForm_Message, onAnswer, ALERT_CloseForm_Title);
  }

  private _OnNotPrepared(reason: unknown): void {
    const { ALERT_IssueNotLoaded_Message, ALERT_IssueFormMissing_Title } = PunchlistUi.l10n;
    if ((reason as FormRefusal | null)?.isCancelled) this.OnCancelButtonPress();
    else Dialog.Alert(withReason(ALERT_IssueNotLoaded_Message, reason), null, ALERT_IssueFormMissing_Title);
  }

  private _CreateToolbar({ Toolbar, TextButton, isNew, formData }: IssueFormParts): ToolbarBase {
    const { l10n } = PunchlistUi;
    const title = isNew ? l10n.ISSUES_LABEL_AddItem : String(formData.IdNumber || l10n.ISSUES_LABEL_EditItem);
    const cancel = new TextButton(() => this.OnCancelButtonPress(), l10n.ISSUES_LABEL_Cancel);
    const done = new TextButton(() => this.OnSaveButtonPress(), l10n.ISSUES_LABEL_Done);
    // A phone's form begins at the top of the screen.
    const toolbar = new Toolbar(title, [cancel], [done], DeviceIsPhone());
    this.m_cancelButton = cancel;
    toolbar.EnableDragHandlers();
    return toolbar;
  }

  private _SetSize(): void {
    if (DeviceIsPhone()) this.SetDimensions(GetDeviceScreenWidth(), GetDeviceScreenHeight());
    else this.SetDimensions(WIDTH, this.m_fullHeight);
  }

  private _SetUpForPhone(): void {
    this.toolbar.BringToFront();
    this.m_keyboardListeners.Listen(uiContext(), 'EKS', () => this.OnKeyboardShow(this.multiPageView));
    this.m_keyboardListeners.Listen(uiContext(), 'EKH', () => this.OnKeyboardHide(this.multiPageView));
    this.Lifetime.Listen(uiContext(), 'CSC', () => this._SetSize());
  }

  private _ReachBottomOfScreen(): void {
    this.UnsetHeight();
    this.AlignBottomToBottom(screenContainer());
  }
}

function tellNotSaved(reason: unknown, onClosed: (() => void) | null = null): void {
  const { ALERT_IssueNotSaved_Message, ALERT_IssueNotSaved_Title } = PunchlistUi.l10n;
  Dialog.Alert(withReason(ALERT_IssueNotSaved_Message, reason), onClosed, ALERT_IssueNotSaved_Title);
}
