import { TessivaneToolbar } from '../../kit/bars/TessivaneToolbar';
import { TessivaneTextToolButton } from '../../kit/buttons/TessivaneTextToolButton';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { MarkupAttachmentsPage } from '../form/MarkupAttachmentsPage';
import { type PunchListFormArguments, PunchListFormBase } from '../form/PunchListFormBase';
import type { FormResult } from '../messages';
import type { PunchListsPane } from './PunchListsPane';

class PaneAttachmentsPage extends MarkupAttachmentsPage {
  /** A mode that a clash's screenshot has left behind would lead from the redline to the clash review. */
  override OnAddScreenshotButtonPress(): void {
    TessivaneUi.markupMode = undefined;
    super.OnAddScreenshotButtonPress();
  }
}

/** The issue form of the drawer pane. It calls the pane directly, and makes room for a phone's keyboard. */
export class PaneForm extends PunchListFormBase {
  constructor(
    readonly pane: PunchListsPane,
    ...args: PunchListFormArguments
  ) {
    const attachmentsPanel = new PaneAttachmentsPage({ logsUsage: true });
    super(
      pane.punchListController,
      { Toolbar: TessivaneToolbar, TextButton: TessivaneTextToolButton, attachmentsPanel },
      ...args,
    );
    this.LoadForm();
  }

  override OnKeyboardShow(): void {
    if (this._IsDetailsShown()) this._ShiftPages(true);
  }

  override OnKeyboardHide(): void {
    this._ShiftPages(false);
  }

  protected _Create({ FormDefId, SelectedElementId, NewComments, NewAttachments }: FormResult): void {
    this.pane.CreateIssue(FormDefId, SelectedElementId, NewComments, NewAttachments);
  }

  protected _Modify({ NewComments, NewAttachments }: FormResult): void {
    this.pane.ModifyIssue(NewComments, NewAttachments);
  }
}
