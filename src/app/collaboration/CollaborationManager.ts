/*
 * Reacts to host messages by opening or closing the collaboration dialog and by turning incoming
 * requests into questions. The open dialog and its content are held in `TessivaneUi`, where other
 * screens can reach them, and the dialog's own lifetime clears both again. Placement depends on
 * the device: tablets other than Android centre the dialog, while phones and Android hosts get a
 * fixed top that is worked out anew when the view context reports a change.
 */
import { Analytics } from '../../larkspur/Analytics';
import { screenContainer, uiContext } from '../../yarrowui/core/uiContext';
import { BUTTON_ROW_HEIGHT } from '../../yarrowui/dialogs/ButtonDialogBase';
import { DeviceIsPhone } from '../../yarrowui/helpers/device';
import { Dialog } from '../kit/dialogs/Dialog';
import { followScreenSize } from '../kit/followScreenSize';
import { TessivaneUi } from '../shell/TessivaneUi';
import { CollaborationAlertDialogs } from './CollaborationAlertDialogs';
import { CollaborationDialogUi } from './dialog/CollaborationDialogUi';
import { followSessionWithoutWidget } from './followSessionWithoutWidget';
import type { ServiceMessage } from './messages';
import { readSessionRequest } from './records';
import { mainDialogStrings } from './strings';

/** Opens and closes the collaboration dialog, and passes incoming requests on. It exists for the whole run. */
export class CollaborationManager {
  private readonly m_initSessionAlert = new CollaborationAlertDialogs();

  constructor() {
    // The handlers live as long as the alert view, which this object holds and doesn't destroy.
    const run = this.m_initSessionAlert.Lifetime;
    run.OnMessage('Tessivane.Message.CollaborationTool', () => this.LaunchCollaboration());
    run.OnMessage('Tessivane.Message.RemoveCollabMainDialog', () => this.RemoveCollabMainDialog());
    run.OnWholeMessage('Tessivane.Message.Collabration.InitSessionRequestReceive', (message) =>
      this.InitSessionRequestRecevied(message),
    );
    followSessionWithoutWidget(run);
  }

  /** Replaces a dialog that is still open, as after a double press. */
  public LaunchCollaboration(): void {
    // This comes before the new dialog is stored. The old dialog's lifetime sets both
    // `TessivaneUi` fields to null, which would otherwise wipe out the new references.
    this.RemoveCollabMainDialog();
    const { TITLE_Collaboration, Text_Cancel } = mainDialogStrings.Texts;
    const content = new CollaborationDialogUi();
    const dialog = new Dialog(TITLE_Collaboration, content, Text_Cancel, [content.startSessionButton]);
    TessivaneUi.CollabDialogUi = content;
    TessivaneUi.CollabDialog = dialog;
    dialog.Lifetime.Add(() => {
      TessivaneUi.CollabDialog = null;
      TessivaneUi.CollabDialogUi = null;
    });
    Analytics.trackFeature('COLLABORATION');
    present(dialog, content);
    content.searchBox.SetFocus();
  }

  private InitSessionRequestRecevied(message: ServiceMessage<'InitSessionRequestReceive'>): void {
    const request = readSessionRequest(message.GetData());
    // Data that can't be read as a request is dropped without a question.
    if (request) this.m_initSessionAlert.ShowIncomingRequestDialog(request);
  }

  RemoveCollabMainDialog(): void {
    TessivaneUi.CollabDialog?.Dismiss();
  }
}

function present(dialog: Dialog, content: CollaborationDialogUi): void {
  const screen = screenContainer();
  const isAndroid = uiContext().IsAndroidPlatform();
  // Once the dialog is bound to both edges, its height follows the screen's.
  const fullHeight = dialog.GetHeight();
  // Gives the gap above the dialog. On a screen 800 high, a dialog of 500 gets (800 - 500) / 2 =
  // 150. If the keyboard leaves 400, the result would be -50 and is raised to 0.
  const inset = () =>
    DeviceIsPhone()
      ? uiContext().GetApplicationStatusBarHeightIos()
      : Math.max(0, (screen.GetHeight() - fullHeight) / 2);
  const place = () => {
    dialog.AlignTopToTop(screen, inset());
    if (!isAndroid) return;
    // Android's keyboard shrinks the screen. The dialog shrinks with it, so that its buttons stay within reach.
    dialog.AlignBottomToBottom(screen);
    content.AlignBottomToBottom(dialog, BUTTON_ROW_HEIGHT);
  };
  const isCentred = !isAndroid && !DeviceIsPhone();
  dialog.PresentCentered(screen, isCentred ? null : inset(), true);
  followScreenSize(dialog, () => {
    content.FitToScreen();
    dialog.FitToContent();
  });
  // A centred dialog needs no edges of its own, so the alignment below is left to phones and
  // Android.
  if (isCentred) return;
  place();
  dialog.Lifetime.Listen(uiContext().GetDefaultViewContext(), 'VLC', place);
}
