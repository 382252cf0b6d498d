import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import { Toolbar } from '../../kit/bars/Toolbar';
import { TextToolButton } from '../../kit/buttons/TextToolButton';
import { type PunchListFormArguments, PunchListFormBase, PunchListFormMode } from '../form/PunchListFormBase';
import type { PunchListController } from '../PunchListController';
import type { IssueAdditions } from '../records';
import { PunchlistUi } from '../strings';
import { PunchListAttachmentsPage } from './PunchListAttachmentsPage';
import { PunchListAttributesPage } from './PunchListAttributesPage';

/** The form of the issues widget. It has a page of attributes too, and reports to the widget by messages. */
export class PunchListForm extends PunchListFormBase {
  constructor(controller: PunchListController, ...args: PunchListFormArguments) {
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

  protected _Save(additions: IssueAdditions): void {
    const operation = this.mode === PunchListFormMode.CREATE ? 'CreateIssue' : 'ModifyIssue';
    sendToUiThread(`Tessivane.IssuesWidget.Message.${operation}`, this._GetResult(additions));
  }
}
