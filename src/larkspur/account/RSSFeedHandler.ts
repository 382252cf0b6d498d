import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks } from '../BaseHandler';
import type { FeedArticle } from './records';

/** Fetches the articles of news feeds. */
export class RSSFeedHandler extends BaseHandler {
  GetFeedData(
    dataSource: unknown,
    ...callbacks: Callbacks<{ articles: FeedArticle[] }>
  ): Promise<{ articles: FeedArticle[] }> {
    return this._Request('GetRSSData', { dataSource }, callbacks);
  }

  /** Returns the address of a sign-in page. Append the percent-encoded address of an article to it. */
  GetLoginUrl(...callbacks: Callbacks<{ loginUrl: string }>): Promise<{ loginUrl: string }> {
    return this._Request('GetLoginUrl', {}, callbacks);
  }
}
