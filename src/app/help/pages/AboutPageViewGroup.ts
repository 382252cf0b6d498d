/*
 * Switches a page between two states: the information with its links, or a web view with one of
 * three texts. The information view is built once and afterwards only hidden and shown, while the
 * views for a text are made anew each time and removed on the way back. Both changes also replace
 * the toolbar, from which the content hangs. Each Show method first opens the sub page and then
 * loads its text; the licence waits in between for the active language.
 */
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { WebView } from '../../../pyxclientfx/viewport/content/WebView';
import { noteClosableView } from '../../../pyxclientfx/views/helpers/closableViews';
import type { View } from '../../../pyxclientfx/views/View';
import { ViewGroup } from '../../../pyxclientfx/views/ViewGroup';
import { WebViewContainer } from '../../../pyxclientfx/views/WebViewContainer';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { getLicenceDocument } from '../../../yarrowui/licence/eulaText';
import { Toolbar } from '../../kit/bars/Toolbar';
import { fitWidgetTitle } from '../../kit/bars/widgetFrame';
import { OpenBackstageButton } from '../../kit/buttons/OpenBackstageButton';
import { AboutBackButton } from './AboutBackButton';
import { AboutInfoView } from './AboutInfoView';
import { decodeEscapes, withUtf8Charset } from './aboutTexts';
import { AboutUi } from './strings';

/**
 * There is no top inset, because the text starts right under the toolbar.
 */
const TEXT_INSETS = { phone: { side: 10, bottom: 0 }, other: { side: 30, bottom: 30 } };

/** Shows the app's version, and leads to its licence, privacy notice and acknowledgements. */
export class AboutPageViewGroup extends ViewGroup {
  initialized = false;
  toolbar: Toolbar | null = null;
  private infoContainer: AboutInfoView | null = null;
  /** These two exist only while a text shows. */
  private webViewContainer: WebViewContainer | null = null;
  private webView: WebView | null = null;
  private readonly m_languageQuery = new LatestRequest(this.Lifetime);

  override GetName(): string {
    return 'About';
  }

  /**
   * Later activations leave the page as it is, so a text that was open stays open.
   */
  override OnActivate(): void {
    if (!this.initialized) this.Initialize();
  }

  override OnUnload(): void {
    this.m_languageQuery.Cancel();
    this.GetContainerView().RemoveAllViews();
  }

  /**
   * The information view must exist before OnPageBack, which aligns it under the new toolbar and
   * shows it.
   */
  Initialize(): void {
    this.initialized = true;
    this.InitializeInfoContainer();
    this.OnPageBack();
  }

  private InitializeInfoContainer(): void {
    // The group itself serves as the links object, since it has the three Show methods.
    this.infoContainer = new AboutInfoView(this);
    this.infoContainer.FitInView(this.GetContainerView());
  }

  ShowEula(): void {
    if (!this._OpenSubPage(AboutUi.Texts.BSTAB_LABEL_EULA)) return;
    // A failed query, an empty reply and a reply without a language code all pass undefined here,
    // so the default 'en' applies to each of them.
    const show = (languageCode = 'en') => this.LoadAboutText(getLicenceDocument(languageCode));
    this.m_languageQuery.Send('Tessivane.Query.GetActiveLanguageCode', {}).Then(
      (reply) => show(reply?.languageCode),
      () => show(),
    );
  }

  ShowPrivacy(): void {
    const { BSTAB_LABEL_PrivacyPolicy: title, TEXT_PrivacyPolicy: text } = AboutUi.Texts;
    if (this._OpenSubPage(title)) this.LoadAboutText(text);
  }

  ShowAcknowledgements(): void {
    const { BSTAB_LABEL_Acknowledgements: title, TEXT_AboutPageAcknowledgementsHtml: text } = AboutUi.Texts;
    if (this._OpenSubPage(title)) this.LoadAboutText(decodeEscapes(text));
  }

  /** Shows the information. */
  public OnPageBack(): void {
    // Without this, a late language reply would put the licence over the information after the
    // user has gone back.
    this.m_languageQuery.Cancel();
    this.UnloadAboutText();
    this.ReplaceToolbar(createToolbar(new OpenBackstageButton(), AboutUi.Texts.BSTAB_LABEL_About));
    this.infoContainer?.Show();
  }

  private LoadAboutText(html: string): void {
    // Removes an earlier text first, so that at most one container is on the page and the fields
    // refer to it.
    this.UnloadAboutText();
    const { side, bottom } = DeviceIsPhone() ? TEXT_INSETS.phone : TEXT_INSETS.other;
    this.webViewContainer = new WebViewContainer();
    this.webViewContainer.FitInView(this.GetContainerView(), side, 0, side, bottom);
    // Moves the top edge from the page to the bottom of the toolbar. The sub page's toolbar must
    // be in place by now, which _OpenSubPage sees to.
    if (this.toolbar) this.webViewContainer.AlignTopToBottom(this.toolbar);
    this.webView = new WebView();
    this.webView.LoadHTMLString(withUtf8Charset(html));
    this.webViewContainer.AddView(this.webView);
  }

  private UnloadAboutText(): void {
    if (this.webViewContainer) this.GetContainerView().RemoveView(this.webViewContainer);
    this.webViewContainer = null;
    this.webView = null;
  }

  /**
   * The information view is tied to the new toolbar before the old one is removed, so it never
   * hangs from a view that has left the page. On the first call there is no old toolbar to remove.
   */
  private ReplaceToolbar(toolbar: Toolbar): void {
    const page = this.GetContainerView();
    page.FillH([toolbar], 0, 0, 0, null);
    this.infoContainer?.AlignTopToBottom(toolbar);
    if (this.toolbar) page.RemoveView(this.toolbar);
    this.toolbar = toolbar;
  }

  public ConfigureToolbarForPage(pageName: string): void {
    const { BSTAB_LABEL_About, TOOLTIP_OpenAbout } = AboutUi.Texts;
    const backButton = new AboutBackButton(() => this.OnPageBack(), BSTAB_LABEL_About, TOOLTIP_OpenAbout);
    this.ReplaceToolbar(createToolbar(backButton, pageName));
    noteClosableView(backButton, () => this.OnPageBack());
  }

  /** Returns false if a text shows already. */
  private _OpenSubPage(title: string): boolean {
    // The visibility of the information view doubles as the page's state. The result is also false
    // before Initialize has run, and callers then load nothing.
    if (!this.infoContainer?.IsVisible()) return false;
    this.ConfigureToolbarForPage(title);
    this.infoContainer.Hide();
    return true;
  }
}

function createToolbar(button: View, title: string): Toolbar {
  const toolbar = new Toolbar(null, [button, title], [], true);
  fitWidgetTitle(toolbar);
  return toolbar;
}
