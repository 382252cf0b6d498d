/*
 * Builds a backstage page around a feed view that reads a single configured address. The page
 * supplies what the feed view leaves open: toolbar, refresh button, colours, the alerts for
 * failures and the handling of the selection.
 */
import { Dialog } from '../../../pyxclientfx/popups/native/Dialog';
import { YarrowUiNewsFeedView } from '../../../yarrowui/community/YarrowUiNewsFeedView';
import { Toolbar } from '../../kit/bars/Toolbar';
import { BackstagePageViewGroup } from '../../kit/pages/BackstagePageViewGroup';
import { Theme } from '../../kit/theme/Theme';
import { HelpAddresses } from '../links';
import { newsStrings } from './strings';

/** Shows the app's news feed. */
export class NewsPageViewGroup extends BackstagePageViewGroup {
  override GetName(): string {
    return 'News';
  }

  override OnLoad(): void {
    const texts = newsStrings.Texts;
    this._BuildPage(newsStrings, 'BSTAB_LABEL_News', (toolbar) => {
      const refreshButton = { iconName: 'news_refresh.png' };
      // Spreading makes a copy, so the extra colour doesn't end up in the shared Theme.
      const theme = { ...Theme, articleBackgroundColor: Theme.contentBackgroundColor };
      const feed = new YarrowUiNewsFeedView([HelpAddresses.newsFeed], Toolbar, toolbar, refreshButton, theme);
      feed.OnFeedFailed = () => Dialog.Alert(texts.TEXT_NewsFeedFailed, null, texts.BSTAB_LABEL_News);
      feed.OnArticleFailed = () => {
        // Leaves the article that failed before the alert is raised.
        feed.OnPageBack();
        Dialog.Alert(texts.TEXT_NewsArticleFailed, null, texts.BSTAB_LABEL_News);
      };
      // Rows don't show their selection, and a press on a selected row would open nothing.
      const openArticle = feed.OnItemSelected.bind(feed);
      // The assignment hides the feed's own method, so the bound copy is needed: calling
      // feed.OnItemSelected in here would recurse without end.
      feed.OnItemSelected = (position) => {
        openArticle(position);
        feed.feedList.DeselectAll();
      };
      return feed;
    });
  }
}
