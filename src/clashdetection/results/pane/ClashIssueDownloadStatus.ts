/*
 * Reports a synchronization by switching one text line between a height of 0 and 32. The start
 * opens it empty, messages and errors fill it, and the end closes it unless something came in
 * between that has to stay readable. ResultsPaneBase drives start and end from SetLoading, which
 * drops repeated calls with the same state.
 */
import { describeSyncError } from '../../../app/issues/IssueSync';
import type { SyncError, SyncProgress } from '../../../app/issues/records';
import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { LOGI } from '../../../pyxclientfx/core/log';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';

const HEIGHT = 32;
const TEXT_SIZE = 16;
const TEXT_INSET = 12;

/** The line in which a results pane reports on the synchronization of issues. It has no height while it is closed. */
export class ClashIssueDownloadStatus extends TextView {
  /** Keeps the line open after the synchronization has ended. */
  private displaySyncError = false;

  constructor() {
    super();
    this.Configure({
      height: 0,
      text: {
        size: TEXT_SIZE,
        color: ColorScheme.Current.ForegroundColor,
        verticalAlignment: VerticalAlignment.Middle,
        padding: [TEXT_INSET, 0, TEXT_INSET, 0],
      },
    });
  }

  OnSyncStarted(): void {
    this.displaySyncError = false;
    this._Open('');
  }

  OnSyncEnded(): void {
    // The flag spares the line for one end only: after a message without is_progress, the first
    // end leaves its text standing, and a second end with no new message would close it.
    if (!this.displaySyncError) this._Close();
    this.displaySyncError = false;
  }

  ShowMessage({ message = '', is_progress }: SyncProgress): void {
    if (!is_progress) this.displaySyncError = true;
    this._Open(message);
  }

  ShowError(data: SyncError): void {
    LOGI(`The service for clash issues reported error ${data.error}`);
    this.displaySyncError = true;
    const text = describeSyncError(data);
    // An error without a description closes the line, so that no earlier progress text stays
    // behind.
    if (text) this._Open(text);
    else this._Close();
  }

  private _Open(text: string): void {
    this.SetText(text);
    this.SetTooltip(text);
    this.SetHeight(HEIGHT);
  }

  private _Close(): void {
    this.SetText('');
    this.SetHeight(0);
  }
}
