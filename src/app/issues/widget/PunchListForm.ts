/*
 * Connects the shared issue form to the issues widget by messages instead of direct calls. The
 * extra pages are built first and passed to the base constructor, and LoadForm runs once that has
 * returned. Creating and modifying send the form's result along, while cancelling and dismissal
 * send messages without content.
 */
import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import { Toolbar } from '../../kit/bars/Toolbar';
import { TextToolButton } from '../../kit/buttons/TextToolButton';
import { type PunchListFormArguments, PunchListFormBase } from '../form/PunchListFormBase';
import type { FormResult } from '../messages';
import type { PunchListController } from '../PunchListController';
import { PunchlistUi } from '../strings';
import { PunchListAttachmentsPage } from './PunchListAttachmentsPage';
import { PunchListAttributesPage } from './PunchListAttributesPage';

/** The form of the issues widget. It has a page of attributes too, and reports to the widget by messages. */
export class PunchListForm extends PunchListFormBase {
  constructor(controller: PunchListController, ...args: PunchListFormArguments) {
    // The record is the third of the form's arguments; the attributes page needs it before super()
    // can be called.
    const [, , formData] = args;
    const morePages = [{ name: PunchlistUi.l10n.ISSUES_LABEL_Attributes, page: new PunchListAttributesPage(formData) }];
    const attachmentsPanel = new PunchListAttachmentsPage();
    super(controller, { Toolbar, TextButton: TextToolButton, attachmentsPanel, morePages }, ...args);
    this.LoadForm();
  }

  override OnCancelButtonPress(): void {
    super.OnCancelButtonPress();
    sendToUiThread('Tessivane.IssuesWidget.Message.HideModalView', {});
  }

  override DidDismiss(): void {
    sendToUiThread('Yarrow.PunchlistForm.Message.Dismissed', {});
  }

  /**
   * WidgetAuthoring listens for this message and passes the result to CreateIssue, provided that
   * its widget is addressed.
   */
  protected _Create(result: FormResult): void {
    sendToUiThread('Tessivane.IssuesWidget.Message.CreateIssue', result);
  }

  protected _Modify(result: FormResult): void {
    sendToUiThread('Tessivane.IssuesWidget.Message.ModifyIssue', result);
  }
}
