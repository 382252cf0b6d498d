import { type NewsArticle, news } from '../assets/news';
import type { LocalCloud } from './LocalCloud';
import { ServiceFailure } from './ServiceFailure';

const ORIGIN = 'https://news.localhost';
const FEED = `${ORIGIN}/feed`;
const STYLE =
  'max-width: 40em; margin: 24px auto; padding: 0 24px; font: 12pt/1.5 sans-serif; color: #1f2933; background: #fff';

/** Serves the app's own news feed and its articles. It needs no network, and no other feed can be reached. */
export function serveNews({ host, channel }: LocalCloud): void {
  channel.serve('GetRSSData', ({ dataSource }) => {
    if (dataSource !== FEED)
      throw new ServiceFailure('Not Available', 'In the browser, the app reaches no feeds on the network.');
    return { articles: news.map(({ id, title, summary }) => ({ title, desc: summary, link: `${ORIGIN}/${id}` })) };
  });
  host.sites.serve(ORIGIN, ({ url }) => {
    const article = news.find(({ id }) => url.pathname === `/${id}`);
    return article ? { html: toPage(article) } : null;
  });
}

function toPage({ title, paragraphs }: NewsArticle): string {
  const body = paragraphs.map((paragraph) => `<p>${paragraph}</p>`).join('');
  return `<html lang="en"><meta charset="utf-8"><body style="${STYLE}"><h2>${title}</h2>${body}</body></html>`;
}
