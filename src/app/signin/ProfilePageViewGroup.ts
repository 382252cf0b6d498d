/*
 * Builds the profile page once its texts have loaded, and clears the open project when the user
 * has signed out. A confirmation from the host that arrives while the page is loaded is handled by
 * the page, which also returns to the sign-in. If the dialog has already led away from the page, a
 * separate listener with a lifetime of its own takes over. The two check the page's lifetime so
 * that one sign-out clears the project once.
 */
import { WeftlineSignInHandler } from '../../larkspur/account/WeftlineSignInHandler';
import { sendToUiThread, sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { LOGI } from '../../pyxclientfx/core/log';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { returnToSignIn } from '../../yarrowui/signin/account';
import { WeftlineProfileDialog } from '../../yarrowui/signin/WeftlineProfileDialog';
import { TessivaneOpenBackstageButton } from '../kit/aliases';
import { TessivaneToolbar } from '../kit/bars/TessivaneToolbar';
import { AFTER_SIGN_OUT } from './destinations';

const SIGNED_OUT = 'Yarrow.Message.Weftline.SignOut_Succeeded';
const strings = new StringTable('Tessivane', { BSTAB_LABEL_Profile: 'Profile' });

/** Shows the signed-in user, and leads back to the sign-in page after a sign-out. */
export class ProfilePageViewGroup extends ViewGroup {
  static readonly l10n = strings.Texts;

  private backButton?: TessivaneOpenBackstageButton;
  toolbar?: TessivaneToolbar;
  private m_profileDialog?: WeftlineProfileDialog;

  override GetName(): string {
    return 'Profile';
  }

  override OnLoad(): void {
    this.Lifetime.Guard(strings.Load()).Then(() => {
      this._AddViews();
      // Subscribed after the views are built, so the handlers find the dialog in place. The page's
      // lifetime ends both subscriptions.
      this.Lifetime.OnMessage('WeftlineSpaces.Message.SetCredentials', () => this.OnSetCredentials());
      this.Lifetime.OnMessage(SIGNED_OUT, () => this.OnSignOutSucceeded());
    });
  }

  override OnUnload(): void {
    this.GetContainerView().RemoveAllViews();
  }

  private OnSetCredentials(): void {
    LOGI('Set Credentials');
    this.m_profileDialog?.UpdateUserName();
  }

  public OnSignOutSucceeded(): void {
    LOGI('WEFTLINE sign out SUCCEED!');
    clearProject();
    returnToSignIn(AFTER_SIGN_OUT);
  }

  private _AddViews(): void {
    const container = this.GetContainerView();
    this.backButton = new TessivaneOpenBackstageButton();
    this.toolbar = new TessivaneToolbar(null, [this.backButton, strings.Texts.BSTAB_LABEL_Profile], null, true);
    this.toolbar.Attach(container);
    this.m_profileDialog = new WeftlineProfileDialog(AFTER_SIGN_OUT);
    this.m_profileDialog.OnSignOutSucceeded = () => this._AwaitSignOutConfirmation();
    this.m_profileDialog.UpdateUserName();
    container.AddView(this.m_profileDialog);
  }

  /** The dialog leaves this page at once, and the host may confirm only when somebody else has signed in. */
  private _AwaitSignOutConfirmation(): void {
    // Not the page's own lifetime, because that one ends when the dialog leaves the page, before
    // the confirmation has come.
    const wait = new Lifetime();
    wait.OnMessage(SIGNED_OUT, () => {
      // Ends the wait first, so that a second confirmation does not clear the project again.
      wait.End();
      // While the page is still loaded, `OnSignOutSucceeded` hears the same message and does the
      // clearing.
      if (!this.Lifetime.IsEnded) return;
      WeftlineSignInHandler.IsSignedIn((isSignedIn) => {
        // Any answer other than true counts as signed out. If somebody has signed in meanwhile,
        // the project may be theirs and is kept.
        if (isSignedIn !== true) clearProject();
      });
    });
  }
}

function clearProject(): void {
  sendToUiThread('Tessivane.FrontStage.Message.OnSignedOut', {});
  sendWithoutReply('Tessivane.Message.ClearProject', {});
}
