/*
 * Turns the bundled news into a feed on the channel and into HTML pages on a local origin. The
 * links in the feed are made of the same origin and article id that the page handler looks for, so
 * both have to change together.
 */
import { type NewsArticle, news } from '../assets/news';
import { language } from '../language/language';
import type { LocalCloud } from './LocalCloud';
import { ServiceFailure } from './ServiceFailure';
import { serviceTexts } from './strings';

const ORIGIN = 'https://news.localhost';
const FEED = `${ORIGIN}/feed`;
/**
 * Goes into a double-quoted attribute, so it can't contain double quotes itself.
 */
const STYLE =
  'max-width: 40em; margin: 24px auto; padding: 0 24px; font: 12pt/1.5 sans-serif; color: #1f2933; background: #fff';

/** Serves the app's own news feed and its articles. It needs no network, and no other feed can be reached. */
export function serveNews({ host, channel }: LocalCloud): void {
  channel.serve('GetRSSData', ({ dataSource }) => {
    if (dataSource !== FEED) throw new ServiceFailure(serviceTexts.notAvailable, serviceTexts.noNetworkFeeds);
    return { articles: news.map(({ id, title, summary }) => ({ title, desc: summary, link: `${ORIGIN}/${id}` })) };
  });
  host.sites.serve(ORIGIN, ({ url }) => {
    // The whole path has to match: for the id `a`, `/a` finds the article, but `/a/` gives null.
    const article = news.find(({ id }) => url.pathname === `/${id}`);
    return article ? { html: toPage(article) } : null;
  });
}

function toPage({ title, paragraphs }: NewsArticle): string {
  const body = paragraphs.map((paragraph) => `<p>${paragraph}</p>`).join('');
  return `<html lang="${language.textCode}"><meta charset="utf-8"><body style="${STYLE}"><h2>${title}</h2>${body}</body></html>`;
}
