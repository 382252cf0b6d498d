import type { SignInReply } from '../../larkspur/account/records';
import { WeftlineSignInHandler } from '../../larkspur/account/WeftlineSignInHandler';
import type { ServiceError } from '../../larkspur/envelope';
import { Messenger } from '../../larkspur/Messenger';
import type { Button } from '../../pyxclientfx/controls/buttons/Button';
import { reportHostMistake } from '../../pyxclientfx/core/bridge/hostMistakes';
import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { LatestRequest } from '../../pyxclientfx/core/lifetime/LatestRequest';
import { LOGI, LOGW } from '../../pyxclientfx/core/log';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import type { TextField } from '../../pyxclientfx/text/TextField';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { WebView } from '../../pyxclientfx/viewport/content/WebView';
import { VerticalScrollView } from '../../pyxclientfx/views/scrolling/VerticalScrollView';
import { WebViewContainer } from '../../pyxclientfx/views/WebViewContainer';
import type { LoadingView } from '../busy/LoadingView';
import { TextToolButton } from '../buttons/TextToolButton';
import { uiContext } from '../core/uiContext';
import { DismissKeyboard, isWindowsHost } from '../helpers/device';
import { Confirm } from '../helpers/dialogs';
import { CredentialsForm } from './form/CredentialsForm';
import { DismissSpinner, ShowSpinner } from './spinner';
import { signInStrings } from './strings';
import { formatMessagePage } from './web/messagePage';
import { extractRelyingParty } from './web/signInAddress';
import { createTokenScripts } from './web/tokenScripts';
import { YarrowUiOlvikSignInWebView } from './YarrowUiOlvikSignInWebView';

/** Asks the identity service for a page without footer, links and registration. */
const NO_BRANDING = '&b=nbnr';
const RETRY = 'RETRY';
/** The message page shows its text in its centre, where a question covers the button. */
const RETRY_BUTTON_TOP_PERCENT = { belowMessage: 58, behindQuestion: 50 };
const texts = signInStrings.Texts;

/**
 * Signs the user in to the cloud: through the identity service's own page in a web view or, in credentials mode, through
 * a form. The owner sets `OnSignInSucceeded` and `OnDisplayEulaDialog` right after constructing it.
 */
export class OlvikSignInDialog extends VerticalScrollView {
  private readonly isCredentialsMode: boolean;
  private readonly weftlineSignInHandler = new WeftlineSignInHandler(Messenger.global);
  token: string | null = null;
  /** True from the arrival of a token until the dialog starts over. */
  private loginComplete = false;
  private m_willClearAuthenticationCache = false;
  /** The organisation for automatic single sign-on; empty for none. */
  private windowsDomainName = '';
  appRelyingPartyUri = '';
  /** Exists on the Windows hosts only. */
  private loginViewContainer?: WebViewContainer;
  loginView?: WebView | YarrowUiOlvikSignInWebView;
  m_spinner?: LoadingView;

  // Credentials mode
  credentialsForm?: CredentialsForm;
  m_email?: TextField;
  m_password?: TextField;
  m_showPasswordButton?: Button;
  public m_signInButton?: Button;

  private readonly m_addressRequest = new LatestRequest(this.Lifetime);
  private m_retryButton?: Button;
  /** Windows hosts: the address of the page that the sign-in has reached. */
  private m_reachedUrl = '';
  private m_wasLastTokenRefused = false;

  constructor(windowsDomainName = '', useCredentialsMode = false) {
    super();
    this.isCredentialsMode = useCredentialsMode;
    this.Lifetime.Add(() => this.weftlineSignInHandler.Detach());
    if (!uiContext().IsWpfPlatform()) this.AddBoundEventListener('Yarrow.Message.OnTokenFound', this.OnTokenFound);
    if (useCredentialsMode) this.InitializeCredentialsForm();
    else this.InitializeWebView(windowsDomainName);
  }

  // Hooks

  OnSignInSucceeded(): void {}
  /** The user is authenticated, but has yet to accept these terms (HTML). */
  OnDisplayEulaDialog(_eula: string): void {}

  // Lifecycle

  /** Takes effect on the Universal Windows host only. */
  SetClearAuthenticationCache(value: boolean): void {
    this.m_willClearAuthenticationCache = value;
  }

  Uninitialize(): void {
    this.RemoveAllBoundEventListeners();
  }

  override OnDestroy(): void {
    this._StopLoginSession();
    this.Uninitialize();
    super.OnDestroy();
  }

  // The sign-in page

  private InitializeWebView(windowsDomainName: string): void {
    this.windowsDomainName = windowsDomainName;
    this._CreateWebView();
    this.LoadSignInPage();
  }

  private LoadSignInPage(): void {
    const view = this.loginView;
    if (!view || view.__destroyed) return;
    this.m_retryButton?._RemoveFromParent();
    view.LoadHTMLString(this.FormatIntroWebPageAsString());
    const request = this.m_addressRequest.Begin();
    const openPage = request.Bind((address: string) => {
      this.appRelyingPartyUri = this.ExtractRelyingPartyUriFromSignInUrl(address);
      const signInUrl = this.AddBrandingParameterToFederatedSignInUrl(address);
      LOGI(`OlvikSignInDialog: signInUrl=${signInUrl}`);
      this.m_reachedUrl = signInUrl;
      if (view instanceof WebView) view.LoadWebPage(signInUrl);
      else view.StartOlvikLoginSession(signInUrl, this.appRelyingPartyUri);
    });
    const reportFailure = request.Bind((error: ServiceError) => {
      this._ShowFailure(texts.TEXT_CouldNotConnect);
      Messenger.global.DefaultErrorHandler(error);
    });
    this.weftlineSignInHandler.GetFederatedSignInUrl(this.windowsDomainName, openPage, reportFailure);
  }

  /** Starts over with a new web view. In credentials mode the form is still there. */
  private RefreshSignInPage(): void {
    this.loginComplete = false;
    if (!this.isCredentialsMode) this.InitializeWebView(this.windowsDomainName);
  }

  OnError(error?: string): void {
    const message = error || texts.TEXT_CouldNotConnect;
    this._ShowFailure(message);
    const buttons = [
      { key: RETRY, text: texts.BUTTON_Retry },
      { key: 'CANCEL', text: texts.BUTTON_Cancel, isCancel: true },
    ];
    Dialog.CustomDialog(JSON.stringify({ title: texts.LABEL_Error, message, buttons }), (key) => {
      if (key === RETRY) this.LoadSignInPage();
    });
  }

  private FormatIntroWebPageAsString(): string {
    return this.FormatMessageWebPageAsString(texts.YARROW_SignInConnecting);
  }

  private FormatMessageWebPageAsString(message: string): string {
    return formatMessagePage(message);
  }

  private ExtractRelyingPartyUriFromSignInUrl(url: string): string {
    return extractRelyingParty(url);
  }

  private AddBrandingParameterToFederatedSignInUrl(url: string): string {
    return url + NO_BRANDING;
  }

  // The token

  /** On the Windows hosts the dialog looks for the token itself, in every page that is loaded. */
  OnPageLoadFinished(): void {
    const view = this.loginView;
    if (this.loginComplete || !(view instanceof WebView)) return;
    this.m_reachedUrl = view.GetUrl();
    const clearsCache = this.m_willClearAuthenticationCache && uiContext().IsUniversalWindowsPlatform();
    for (const script of createTokenScripts(this.appRelyingPartyUri, clearsCache)) view.ExecuteJs(script);
  }

  OnTokenFound(event: Message<'Yarrow.Message.OnTokenFound'>): void {
    const token = event.GetData()?.token;
    if (typeof token !== 'string') reportHostMistake('Yarrow.Message.OnTokenFound has no "token"');
    this.OnJsonReceived(token);
  }

  /** Signs in with a token. After the first, only the same token is accepted, to confirm a change of user. */
  OnJsonReceived(token: unknown, ignoreLastUser = false): void {
    if (typeof token !== 'string' || !token) return;
    if (this.loginComplete && !(ignoreLastUser && token === this.token)) return;
    this.token = token;
    this.loginComplete = true;
    this.HideAfterSuccessfulSignIn();
    ShowSpinner.call(this, texts.YARROW_SigningInDotDotDot);
    this.weftlineSignInHandler.SignInWithToken(
      token,
      ignoreLastUser,
      (reply) => this._OnSignInReply(reply),
      (error) => this._OnTokenRefused(error),
    );
  }

  /** The credentials form stays: it is built once, and the user needs it if the token is refused. */
  private HideAfterSuccessfulSignIn(): void {
    if (this.isCredentialsMode) return;
    this.m_addressRequest.Cancel();
    this._StopLoginSession();
    this.RemoveAllViews();
  }

  public _OnSignInSucceeded(): void {
    this.OnSignInSucceeded();
  }

  // Credentials mode

  private InitializeCredentialsForm(): void {
    this.credentialsForm = new CredentialsForm(() => this.SignInWithCredentials());
    const { fields } = this.credentialsForm;
    this.m_email = fields.email;
    this.m_password = fields.password;
    this.m_showPasswordButton = fields.showPasswordButton;
    this.m_signInButton = fields.signInButton;
    this.credentialsForm.Attach(this);
    if (!uiContext().IsIosPlatform()) return;
    const { Lifetime } = this.credentialsForm;
    Lifetime.Listen(uiContext(), 'EKS', (width, height) => this.showKeyboardHandler(width, height));
    Lifetime.Listen(uiContext(), 'EKH', () => this.hideKeyboardHandler());
  }

  /** On iOS the dialog ends above the keyboard while that is shown. */
  private showKeyboardHandler(_width: number, height: number): void {
    this.SetBottomInset(height);
  }

  private hideKeyboardHandler(): void {
    this.SetBottomInset(0);
    this.credentialsForm?.ScrollToTop();
  }

  SignInWithCredentials(): void {
    const fields = this.credentialsForm?.fields;
    // The busy view blocks presses, but not the return key.
    if (!fields || this.m_spinner) return;
    DismissKeyboard();
    ShowSpinner.call(this, texts.YARROW_SigningInDotDotDot);
    this.weftlineSignInHandler.SignInWithCredentials(
      fields.email.GetText(),
      fields.GetPassword(),
      (reply) => this._OnSignInReply(reply),
      (error) => {
        DismissSpinner.call(this);
        Messenger.global.DefaultErrorHandler(error);
      },
    );
  }

  private _CreateWebView(): void {
    this.RemoveAllViews();
    this.loginView = isWindowsHost() ? this._AddWindowsWebView() : this._AddMobileWebView();
    this.loginView.OnError = (error?: string) => this.OnError(error);
  }

  private _AddMobileWebView(): YarrowUiOlvikSignInWebView {
    const view = new YarrowUiOlvikSignInWebView();
    this.AddView(view);
    return view;
  }

  private _AddWindowsWebView(): WebView {
    this.loginViewContainer = new WebViewContainer();
    this.loginViewContainer.FitInView(this);
    const view = new WebView();
    view.SetBackgroundColor(ColorScheme.Transparent);
    view.OnPageLoadFinished = () => this.OnPageLoadFinished();
    view.OnJsonReceived = (value) => {
      // An address that was let through, but has not become the page, belongs to an embedded frame. It may be of any
      // site, and could send a token of someone else's account.
      if (view.GetUrl() === this.m_reachedUrl) this.OnJsonReceived(value);
      else LOGW('OlvikSignInDialog: a token from an embedded frame was refused');
    };
    this.loginViewContainer.AddView(view);
    return view;
  }

  private _StopLoginSession(): void {
    const view = this.loginView;
    if (view instanceof YarrowUiOlvikSignInWebView && !view.__destroyed) view.StopOlvikLoginSession();
  }

  private _OnSignInReply(reply: SignInReply | null): void {
    DismissSpinner.call(this);
    if (reply?.Eula) this.OnDisplayEulaDialog(reply.Eula);
    else this._OnSignInSucceeded();
  }

  private _OnTokenRefused(error: ServiceError): void {
    DismissSpinner.call(this);
    const isRepeated = this.m_wasLastTokenRefused;
    this.m_wasLastTokenRefused = !error.AnotherUser;
    if (error.AnotherUser) {
      this._AskToChangeUser(error);
    } else if (isRepeated && !this.isCredentialsMode) {
      // Single sign-on delivers the next token without the user, so reloading each time would never end.
      this.loginComplete = false;
      this._CreateWebView();
      this.OnError(error.Message);
    } else {
      Messenger.global.DefaultErrorHandler(error);
      this.RefreshSignInPage();
    }
  }

  private _AskToChangeUser({ Message, MessageTitle }: ServiceError): void {
    const startOver = () => {
      // With the organisation, single sign-on would lead to the same question again.
      this.windowsDomainName = '';
      this.RefreshSignInPage();
    };
    // On Android the question can be closed without an answer, which would leave the dialog empty.
    if (this.isCredentialsMode) this.loginComplete = false;
    else this._OfferRetry(startOver, RETRY_BUTTON_TOP_PERCENT.behindQuestion);
    const onAnswer = (isConfirmed: boolean) => (isConfirmed ? this.OnJsonReceived(this.token, true) : startOver());
    Confirm(Message, this.Lifetime.Bind(onAnswer), MessageTitle);
  }

  /** Shows the text in place of the sign-in page, with a way back to that page. */
  private _ShowFailure(message: string): void {
    this.loginView?.LoadHTMLString(this.FormatMessageWebPageAsString(message));
    this._OfferRetry(() => this.LoadSignInPage(), RETRY_BUTTON_TOP_PERCENT.belowMessage);
  }

  /** Leaves the user a way back to the sign-in page once a question has been closed. */
  private _OfferRetry(retry: () => void, topPercent: number): void {
    this.m_retryButton?._RemoveFromParent();
    this.m_retryButton = new TextToolButton(retry, texts.BUTTON_Retry);
    this.m_retryButton.HorizontalAxisCenterline().Align(this.HorizontalAxisCenterline());
    this.m_retryButton.AlignTopToTop(this, topPercent, true);
    this.AddView(this.m_retryButton);
  }
}
