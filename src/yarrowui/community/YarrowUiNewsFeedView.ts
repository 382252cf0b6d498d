/*
 * Fetches articles from each feed source, lists them with the latest arrival on top, and opens a
 * chosen one in a web view laid over the list. `UpdateRSSFeed` starts a refresh, and its replies
 * append to `items` through `_SetItems`, which redraws the list. A press on a row goes through the
 * list's selection hook to `OnItemSelected`, which closes an open article, adds a toolbar and a
 * web view, and hides the list; `OnPageBack` undoes this. `items` stays in order of arrival, so
 * rows and articles count in opposite directions and each crossing between them needs the same
 * conversion.
 */
import { RSSFeedHandler } from '../../larkspur/account/RSSFeedHandler';
import type { FeedArticle } from '../../larkspur/account/records';
import { Messenger } from '../../larkspur/Messenger';
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { LatestRequest } from '../../pyxclientfx/core/lifetime/LatestRequest';
import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { LOGI, LOGW } from '../../pyxclientfx/core/log';
import { ListView } from '../../pyxclientfx/lists/ListView';
import { WebView } from '../../pyxclientfx/viewport/content/WebView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { noteClosableView } from '../../pyxclientfx/views/helpers/closableViews';
import { setAccessibleName } from '../../pyxclientfx/views/helpers/setAccessibleName';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import type { View } from '../../pyxclientfx/views/View';
import { WebViewContainer } from '../../pyxclientfx/views/WebViewContainer';
import type { ToolbarArguments, ToolbarBase } from '../bars/ToolbarBase';
import { paintState, twoStateColors } from '../buttons/stateColors';
import { GridListSelectionType } from '../core/enums';
import { LayoutScheme } from '../core/LayoutScheme';
import { l10n } from '../core/l10n';
import { PyxClientFxUiSpinnerView } from '../native/PyxClientFxUiSpinnerView';
import { setSelectionHooks } from '../selection/pressSelection';
import { ArticleRow } from './ArticleRow';
import { DEFAULT_NEWS_FEED_THEME, type NewsFeedTheme } from './NewsFeedTheme';
import { RSSBackButton } from './RSSBackButton';

const INSET = LayoutScheme.Default.MediumMargin;
const ROW_HEIGHT = 80;
const LIST_BORDER_COLOR = 0x104e8bff;
const REFRESH_ICON = { name: 'trash.png', size: 24, inset: 10 };
const INITIAL_BACK_BUTTON_WIDTH = 100;
const WEB_ADDRESS = /^https?:\/\//i;

/**
 * Empty and zero values count as left out, because `_AddRefreshButton` picks its defaults with
 * `||`. A colour of 0 therefore gives the theme's colour.
 */
interface RefreshButtonOptions {
  iconName?: string;
  iconSize?: number;
  /** The colour at rest, and the colour while pressed or under the mouse. */
  iconColor1?: PackedColor;
  iconColor2?: PackedColor;
}

/** Lists the articles of news feeds, the last one received at the top, and shows the chosen one in a web view. */
export class YarrowUiNewsFeedView extends ContainerView {
  /** In the order in which they arrived. */
  items: FeedArticle[] = [];
  readonly feedList: ListView;
  private readonly updateButton: Button;
  /** The first article that is opened after this address has arrived is loaded through it. */
  loginUrl: string | null = null;
  /**
   * True once `loginUrl` has been used. `_SetLoginUrl` clears it, so each new address serves one
   * article.
   */
  private loggedInOnce = false;
  private articleTitle = '';
  private m_toolbar: ToolbarBase | null = null;
  private m_webViewContainer: WebViewContainer | null = null;
  m_webView: WebView | null = null;
  private readonly m_theme: NewsFeedTheme;
  private readonly m_feedHandler = new RSSFeedHandler(Messenger.global);
  private readonly m_refresh = new LatestRequest(this.Lifetime);

  /** A page toolbar must already stand above the view. It gets the refresh button, and an open article covers it. */
  constructor(
    private readonly m_feedSources: readonly unknown[],
    private readonly m_articleToolbarClass: new (...args: ToolbarArguments) => ToolbarBase,
    private readonly m_pageToolbar?: ToolbarBase | null,
    refreshButtonOptions?: RefreshButtonOptions | null,
    theme?: NewsFeedTheme | null,
    private readonly m_signsIn = false,
  ) {
    super();
    // The order counts: the button reads the theme, the list hangs below the button when there is
    // no page toolbar, and the first refresh writes to the list.
    this.m_theme = theme ?? DEFAULT_NEWS_FEED_THEME;
    this.updateButton = this._AddRefreshButton(refreshButtonOptions ?? {});
    this.feedList = this._AddList();
    this.Lifetime.Add(() => this.m_feedHandler.Detach());
    this.UpdateRSSFeed();
  }

  /** Empties the list and fetches all feeds again. Replies to an earlier refresh are dropped. */
  UpdateRSSFeed(): void {
    const refresh = this.m_refresh.Begin();
    this._SetItems([]);
    const endSpinner = this._ShowSpinner(refresh);
    // An article opened before this reply arrives is loaded by its plain link, unless an earlier
    // address is still unused.
    if (this.m_signsIn) this.m_feedHandler.GetLoginUrl(refresh.Bind(({ loginUrl }) => this._SetLoginUrl(loginUrl)));
    // Without sources, no reply would come to end the spinner.
    if (this.m_feedSources.length === 0) endSpinner();
    for (const source of this.m_feedSources) {
      const onArticles = refresh.Bind((reply: { articles?: FeedArticle[] } | null) => {
        // The first reply, good or bad, ends the spinner, though others may still be on their way:
        // with three sources, the last two arrive without one.
        endSpinner();
        // Reads `items` when the reply comes, so feeds append in order of arrival, not in that of
        // `m_feedSources`. A null reply, or one without articles, adds nothing.
        this._SetItems([...this.items, ...(reply?.articles ?? [])]);
      });
      const onError = refresh.Bind(() => {
        endSpinner();
        LOGW('A news feed could not be read');
        this.OnFeedFailed();
      });
      this.m_feedHandler.GetFeedData(source, onArticles, onError);
    }
  }

  private updateButtonPressed(): void {
    this.UpdateRSSFeed();
  }

  /** Closes the open article. */
  OnPageBack(): void {
    this.UnloadWebView();
    if (this.m_toolbar) (this.m_pageToolbar ?? this).RemoveView(this.m_toolbar);
    this.m_toolbar = null;
    this._SetFeedVisible(true);
  }

  /** What an article covers must not be read out, nor take the focus. */
  private _SetFeedVisible(isVisible: boolean): void {
    const page = this.m_pageToolbar;
    for (const view of [this.feedList, page?.leftItemsPane, page?.rightItemsPane]) if (view) setShown(view, isVisible);
  }

  private UnloadWebView(): void {
    if (this.m_webViewContainer) this.RemoveView(this.m_webViewContainer);
    this.m_webViewContainer = null;
    this.m_webView = null;
  }

  // Hooks

  /** The view itself does not tell the user. */
  OnFeedFailed(): void {}

  /** The view itself does not tell the user. */
  OnArticleFailed(): void {}

  // The list's callbacks

  CreateItemView(): ArticleRow {
    return new ArticleRow(this.m_theme);
  }

  /**
   * Position 0 is the top row and shows the last article: with three items, position 0 gives index
   * 2 and position 2 gives index 0. Position 3 gives -1, so the row is left as it was and the
   * request is only logged.
   */
  ConfigureItemView(row: ArticleRow, position: number): void {
    const index = this.items.length - 1 - position;
    if (index >= 0) row.ShowArticle(this.items[index], index);
    else LOGI(`Request (${position}) beyond bounds (${this.items.length})!`);
  }

  OnItemSelected(position: number): void {
    const article = this.items[this.items.length - 1 - position];
    if (!article) return;
    // The link comes from outside. Other schemes could run a script, read a file or talk to the app.
    if (!WEB_ADDRESS.test(article.link)) {
      LOGW('The link of an article is not a web address');
      this.OnArticleFailed();
      return;
    }
    // An open article is closed only after the checks, so a rejected link leaves it in place. Its
    // toolbar and container must go before the fields that hold them are overwritten.
    this.OnPageBack();
    // Must be set before `ConfigureToolbarForPage`, which reads it for the toolbar.
    this.articleTitle = article.title;
    const toolbar = this.ConfigureToolbarForPage(l10n.TOOLTIP_Back, l10n.TOOLTIP_ReturnToFeed);
    this._AddWebView(toolbar).LoadWebPage(this._TakeAddress(article.link));
    this._SetFeedVisible(false);
  }

  private ConfigureToolbarForPage(pageName: string, tooltip: string): ToolbarBase {
    const backButton = new RSSBackButton(this.m_theme, pageName, tooltip);
    backButton.SetWidth(INITIAL_BACK_BUTTON_WIDTH);
    backButton.OnPressed(() => this.OnPageBack());
    this.m_toolbar = this.Lifetime.Own(new this.m_articleToolbarClass(this.articleTitle, [backButton], [], true));
    // Goes into the page toolbar, or into this view when there is none. `OnPageBack` must remove
    // it from the same parent.
    (this.m_pageToolbar ?? this).FillH([this.m_toolbar], 0, 0, 0, null);
    noteClosableView(backButton, () => this.OnPageBack());
    return this.m_toolbar;
  }

  private _SetItems(items: FeedArticle[]): void {
    this.items = items;
    // Each new article moves the others down, so the selected position would stand for another one.
    this.feedList.SetSelectionType(GridListSelectionType.SingleSelectionWithDeselect);
    this.feedList.SetItemCount(items.length);
    this.feedList.Update();
  }

  private _SetLoginUrl(loginUrl: string): void {
    this.loginUrl = loginUrl;
    this.loggedInOnce = false;
  }

  private _TakeAddress(link: string): string {
    if (!this.loginUrl || this.loggedInOnce) return link;
    this.loggedInOnce = true;
    // The link becomes the tail of the login address, so its own `?` and `&` are escaped to `%3F`
    // and `%26`. Otherwise they would be read as parts of the outer address.
    return this.loginUrl + encodeURIComponent(link);
  }

  /** Returns the function that removes the spinner. The end of the refresh removes it too. */
  private _ShowSpinner(refresh: Lifetime): () => void {
    // A child of the refresh ends with it, yet can end earlier without cutting off the replies
    // that are still awaited.
    const shown = refresh.CreateChild();
    const spinner = shown.Own(new PyxClientFxUiSpinnerView());
    spinner.Midpoint().Align(this.Midpoint());
    spinner.SetDark(true);
    spinner.StartAnimating();
    this.AddView(spinner);
    shown.Add(() => {
      if (!spinner.Lifetime.IsEnded) spinner.StopAnimating();
    });
    return () => shown.End();
  }

  private _AddRefreshButton({ iconName, iconSize, iconColor1, iconColor2 }: RefreshButtonOptions): Button {
    const size = iconSize || REFRESH_ICON.size;
    const color = iconColor1 || this.m_theme.foregroundColor;
    const colors = twoStateColors(color, iconColor2 || this.m_theme.activeForegroundColor);
    const button = this.Lifetime.Own(new Button());
    button.Configure({ width: size, icon: { icon: iconName || REFRESH_ICON.name, color, width: size, height: size } });
    button.OnApplyStyle((state) => {
      paintState(colors, state, (stateColor) => button.GetIconView()?.SetIconColor(stateColor));
      return false;
    });
    button.OnPressed(() => this.updateButtonPressed());
    setAccessibleName(button, l10n.TOOLTIP_Refresh);
    if (this.m_pageToolbar) {
      this.m_pageToolbar.SetRightItems([button], REFRESH_ICON.inset);
    } else {
      // Without a page toolbar the button stands at the top centre of this view, and `_AddList`
      // starts the list below it.
      button.SetHeight(size);
      button.TopEdgeMidpoint().Align(this.TopEdgeMidpoint());
      this.AddView(button);
    }
    return button;
  }

  private _AddList(): ListView {
    const list = new ListView();
    list.Configure({ rowHeight: ROW_HEIGHT, border: { color: LIST_BORDER_COLOR } });
    list.AlignLeftToLeft(this, INSET);
    list.AlignRightToRight(this, INSET);
    list.AlignTopToBottom(this.m_pageToolbar ?? this.updateButton);
    // Goes through the view's own method, so an override of `CreateItemView` still gets the press
    // handler.
    list.CreateItemView = () => {
      const row = this.CreateItemView();
      // Worked out at the press, not when the row is made: a row with index 2 is at position 0 of
      // three items, but at position 2 once two more have arrived.
      row.OnPressed(() => list.OnItemPressed(row, this.items.length - 1 - row.index));
      return row;
    };
    list.ConfigureItemView = (row, position) => this.ConfigureItemView(row as ArticleRow, position);
    setSelectionHooks(list, { SelectItem: (_row, position) => this.OnItemSelected(position), DeselectItem() {} });
    this.AddView(list);
    return list;
  }

  private _AddWebView(articleToolbar: View): WebView {
    const background = this.m_theme.articleBackgroundColor ?? this.m_theme.foregroundColor;
    const container = new WebViewContainer();
    container.SetBackgroundColor(background);
    container.FitInView(this);
    // Without a page toolbar the article's toolbar lies in this view, so the web view has to start
    // below it.
    if (!this.m_pageToolbar) container.AlignTopToBottom(articleToolbar);
    const webView = WebView.GetPreloadedWebView(0);
    webView.SetBackgroundColor(background);
    // Wrapped so that `OnArticleFailed` is looked up when the error occurs, and an override is the
    // one that runs.
    webView.OnError = () => this.OnArticleFailed();
    container.AddView(webView);
    this.m_webViewContainer = container;
    this.m_webView = webView;
    return webView;
  }
}
