/*
 * Leads a user from the sign-in to the next page. Loading fetches the texts and the single sign-on
 * organisation, then shows the sign-in dialog, which reports either success or terms that are
 * still to be accepted. Accepting the terms joins the same path as a plain sign-in, which
 * synchronises the projects and moves on; declining returns to the sign-in, and the demo skips
 * both steps. `m_mode` tells which views are up, and entering a mode first clears those of the
 * other.
 */
import { Analytics } from '../../larkspur/Analytics';
import { Messenger } from '../../larkspur/Messenger';
import { ProjectHandler } from '../../larkspur/projects/ProjectHandler';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { Cursor } from '../../pyxclientfx/core/enums';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { overlayStrings, StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { LOGI } from '../../pyxclientfx/core/log';
import type { Promise } from '../../pyxclientfx/core/Promise';
import { closeMessageCenter } from '../../pyxclientfx/statusbar/messagecenter/MessageCenterContainer';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import type { LoadingView } from '../../yarrowui/busy/LoadingView';
import { uiContext } from '../../yarrowui/core/uiContext';
import { updateBackstageItem } from '../../yarrowui/helpers/backstageItems';
import { DeviceIsPhone, DismissKeyboard } from '../../yarrowui/helpers/device';
import { EulaAcceptDialog } from '../../yarrowui/signin/EulaAcceptDialog';
import { OlvikSignInDialog } from '../../yarrowui/signin/OlvikSignInDialog';
import { DismissSpinner, ShowSpinner } from '../../yarrowui/signin/spinner';
import { TessivaneToolbar } from '../kit/bars/TessivaneToolbar';
import { fitWidgetTitle } from '../kit/bars/widgetFrame';
import { TessivaneTextToolButton } from '../kit/buttons/TessivaneTextToolButton';
import { LayoutScheme } from '../kit/theme/LayoutScheme';
import { TessivaneUi } from '../shell/TessivaneUi';
import { AFTER_SIGN_OUT, continueAfterSignIn } from './destinations';

const modes = { Undefined: 0, SignIn: 1, Eula: 2 } as const;
const SIGN_IN_BACKGROUND = 0xe7e9ecff;
const EULA_BACKGROUND = 0xffffffff;
/**
 * In the order left, top, right, bottom, in which `EnterEulaAgreementDialogMode` takes them apart.
 */
const EULA_INSETS = { phone: [0, 0, 0, 0], other: [30, 10, 30, 30] } as const;

const strings = new StringTable('Tessivane', { BSTAB_LABEL_Weftline: 'Vantrel Tessivane', TEXT_Demo: 'Demo' });

/** The page of a user who is not signed in: the sign-in, then the terms of use if they are due, or the demo. */
export class WeftlinePageViewGroup extends ViewGroup {
  static readonly modes = modes;
  static readonly l10n = strings.Texts;
  /**
   * Shared by all instances, so the texts are loaded once and a page that is opened again reuses
   * the same promise.
   */
  private static s_localization?: Promise<void>;

  private m_mode: (typeof modes)[keyof typeof modes] = modes.Undefined;
  /** The organisation for automatic single sign-on; empty for none. */
  private m_olvikAutoSsoOrganization = '';
  toolbar: TessivaneToolbar | null = null;
  m_signInDialog: OlvikSignInDialog | null = null;
  m_eula: EulaAcceptDialog | null = null;
  private Eula_container: ContainerView | null = null;
  m_spinner?: LoadingView;
  private readonly m_projectHandler = new ProjectHandler(Messenger.global);

  override GetName(): string {
    return 'Weftline';
  }

  override OnLoad(): void {
    closeMessageCenter();
    const page = WeftlinePageViewGroup;
    // Bound to the page's lifetime, since the answers may come after the user has left.
    const begin = this.Lifetime.Bind((organization: string) => {
      this.m_olvikAutoSsoOrganization = organization;
      // Without this reset `EnterSignInDialogMode` would return at once if the sign-in were
      // already the current mode.
      this.m_mode = modes.Undefined;
      this.EnterSignInDialogMode();
    });
    page.s_localization ??= TessivaneUi.isBwView ? overlayStrings('BwView', page.l10n) : strings.Load();
    page.s_localization.Then(() => {
      // If the organisation cannot be read, the page goes on with an empty one, so the sign-in
      // appears in either case.
      PyxClientFx.AbstractUiState.GetValue('Tessivane.State.AutoSsoOrganization', '').Then(begin, () => begin(''));
    });
  }

  override OnUnload(): void {
    this.m_projectHandler.Detach();
    this._Clear();
  }

  private EnterSignInDialogMode(): void {
    // Entering the same mode twice would build a second dialog, and a page that is destroyed no
    // longer owns its container.
    if (this.m_mode === modes.SignIn || this.__destroyed) return;
    this.LeaveEulaAgreementDialogMode();
    // Set after the clearing above, because `_Clear` puts the mode back to `Undefined`.
    this.m_mode = modes.SignIn;
    const container = this.GetContainerView();
    this.toolbar = this._CreateToolbar();
    this.m_signInDialog = this._CreateSignInDialog();
    // Added before the toolbar and the area, so it lies behind them.
    if (!uiContext().IsWpfPlatform()) createKeyboardDismissButton().FitInView(container);
    const area = new ContainerView();
    area.SetBackgroundColor(SIGN_IN_BACKGROUND);
    const topInset = DeviceIsPhone() ? LayoutScheme.smallMargin : LayoutScheme.mediumMargin;
    area.FillV([this.m_signInDialog], null, topInset, null, null);
    container.FillV([this.toolbar, area], 0, 0, 0, 0);
    // The dialog scrolls up behind the title bar.
    this.toolbar.BringToFront();
  }

  private LeaveSignInDialogMode(): void {
    this._Clear();
  }

  private EnterEulaAgreementDialogMode(eula: string): void {
    if (this.m_mode === modes.Eula || this.__destroyed) return;
    this.LeaveSignInDialogMode();
    this.m_mode = modes.Eula;
    // Otherwise a sign-out would sign the user straight back in.
    TessivaneUi.ClearAutomaticSingleSignOn();
    // `_CreateSignInDialog` reads this field, so a user who declines the terms gets a dialog
    // without automatic sign-on.
    this.m_olvikAutoSsoOrganization = '';

    this.m_eula = new EulaAcceptDialog(AFTER_SIGN_OUT);
    // Accepting the terms completes the sign-in that the dialog has left open, through the same
    // handler as a sign-in without terms.
    this.m_eula.OnSignIn = () => this.OnSignInSucceeded();
    this.m_eula.OnAbortEula = () => this.OnAbortEula();
    this.Eula_container = new ContainerView();
    this.Eula_container.SetBackgroundColor(EULA_BACKGROUND);
    const [left, top, right, bottom] = DeviceIsPhone() ? EULA_INSETS.phone : EULA_INSETS.other;
    const statusBarHeight = uiContext().GetApplicationStatusBarHeightIos();
    // The status bar height comes on top of the inset: with a height of 20, the top is 30 on a
    // tablet and 20 on a phone.
    this.Eula_container.FillV([this.m_eula], left, top + statusBarHeight, right, bottom);
    this.GetContainerView().FillV([this.Eula_container], 0, 0, 0, 0);
    this.m_eula.ShowEulaAcceptDialog(eula);
    this.Eula_container.BringToFront();
  }

  private LeaveEulaAgreementDialogMode(): void {
    this._Clear();
  }

  /**
   * Reached from the sign-in dialog or from the accepted terms. The host and the backstage learn
   * of the new user before the page is emptied and the projects are synchronised.
   */
  public OnSignInSucceeded(): void {
    LOGI('WEFTLINE sign in SUCCEEDED!');
    Analytics.log('WEFTLINE_SIGNIN_SUCCESS');
    Analytics.trackFeature('SIGN_IN');
    sendWithoutReply('Tessivane.Message.Weftline_SignIn_Succeeded', {});
    getManager().Backstage().Update();
    updateBackstageItem('profile');
    // Clears the views of the terms as well, since both ways of leaving a mode end in `_Clear`.
    this.LeaveSignInDialogMode();
    this.SyncAndGoToNextPage();
  }

  public OnDisplayEulaDialog(eula: string): void {
    this.EnterEulaAgreementDialogMode(eula);
  }

  /**
   * The mode is still `Eula` here, so the guard in `EnterSignInDialogMode` lets the change
   * through.
   */
  public OnAbortEula(): void {
    this.EnterSignInDialogMode();
  }

  /**
   * Goes straight to the next page. No sign-in is reported and no projects are synchronised,
   * because there is no user.
   */
  public OnProductDemo(): void {
    LOGI('Product DEMO!');
    Analytics.log('DEMO_MODE');
    this.GotoNextPage();
  }

  /** Moves on whether the projects could be synchronised or not. */
  private SyncAndGoToNextPage(): void {
    // The spinner helpers work on the page that they are given as `this`.
    ShowSpinner.call(this);
    const moveOn = () => this.GotoNextPage();
    this.m_projectHandler.SyncProjects(moveOn, moveOn);
  }

  private GotoNextPage(): void {
    // The demo comes here too, without a spinner having been shown.
    DismissSpinner.call(this);
    continueAfterSignIn();
  }

  /** Removes the views of either mode. Once the page is unloaded, its container belongs to the next page. */
  private _Clear(): void {
    if (this.__destroyed) return;
    // The dialog is shut down while the reference to it still exists; the next line drops it.
    this.m_signInDialog?.Uninitialize();
    this.toolbar = this.m_signInDialog = this.m_eula = this.Eula_container = null;
    this.GetContainerView().RemoveAllViews();
    this.m_mode = modes.Undefined;
  }

  private _CreateToolbar(): TessivaneToolbar {
    const { BSTAB_LABEL_Weftline, TEXT_Demo } = WeftlinePageViewGroup.l10n;
    const demoButton = new TessivaneTextToolButton(() => this.OnProductDemo(), TEXT_Demo);
    demoButton.FixWidthOnAndroid();
    const toolbar = new TessivaneToolbar(null, [BSTAB_LABEL_Weftline], [demoButton], true);
    fitWidgetTitle(toolbar);
    return toolbar;
  }

  private _CreateSignInDialog(): OlvikSignInDialog {
    const organization = this.m_olvikAutoSsoOrganization;
    const dialog = new OlvikSignInDialog(organization);
    // With an organisation set, the cache is left alone, so that the automatic sign-on can use
    // what it holds.
    if (uiContext().IsUniversalWindowsPlatform() && organization === '') dialog.SetClearAuthenticationCache(true);
    dialog.OnSignInSucceeded = () => this.OnSignInSucceeded();
    dialog.OnDisplayEulaDialog = (eula) => this.OnDisplayEulaDialog(eula);
    return dialog;
  }
}

/**
 * Makes an empty button behind the sign-in that puts the keyboard away when pressed. It cannot
 * take the focus itself.
 */
function createKeyboardDismissButton(): Button {
  const button = new Button();
  button.SetFocusable(false);
  button._Describe = () => ({});
  button.SetCursor(Cursor.Wait);
  button.OnPressed(() => DismissKeyboard());
  return button;
}
