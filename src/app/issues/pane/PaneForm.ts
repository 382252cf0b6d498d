import { TessivaneToolbar } from '../../kit/bars/TessivaneToolbar';
import { TessivaneTextToolButton } from '../../kit/buttons/TessivaneTextToolButton';
import { TessivaneUi } from '../../shell/TessivaneUi';
import type { AuthoringBase } from '../AuthoringBase';
import { MarkupAttachmentsPage } from '../form/MarkupAttachmentsPage';
import { type PunchListFormArguments, PunchListFormBase, PunchListFormMode } from '../form/PunchListFormBase';
import type { PunchListController } from '../PunchListController';
import type { IssueAdditions } from '../records';

class PaneAttachmentsPage extends MarkupAttachmentsPage {
  /** A mode that a clash's screenshot has left behind would lead from the redline to the clash review. */
  override OnAddScreenshotButtonPress(): void {
    TessivaneUi.markupMode = undefined;
    super.OnAddScreenshotButtonPress();
  }
}

/** The issue form of the drawer pane. It calls its owner directly, and makes room for a phone's keyboard. */
export class PaneForm extends PunchListFormBase {
  constructor(
    private readonly m_owner: AuthoringBase,
    controller: PunchListController,
    ...args: PunchListFormArguments
  ) {
    const attachmentsPanel = new PaneAttachmentsPage({ logsUsage: true });
    super(controller, { Toolbar: TessivaneToolbar, TextButton: TessivaneTextToolButton, attachmentsPanel }, ...args);
    this.LoadForm();
  }

  override OnKeyboardShow(): void {
    if (this._IsDetailsShown()) this._ShiftPages(true);
  }

  override OnKeyboardHide(): void {
    this._ShiftPages(false);
  }

  protected _Save(additions: IssueAdditions): void {
    const result = this._GetResult(additions);
    if (this.mode === PunchListFormMode.CREATE) this.m_owner.CreateIssue(result);
    else this.m_owner.ModifyIssue(result);
  }
}
