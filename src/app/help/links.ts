import { sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import { uiContext } from '../../yarrowui/core/uiContext';

/** Settings, published as `Tessivane.HelpAddresses`. The defaults are the pages that the browser host serves. */
export const HelpAddresses = {
  whatsNew: 'help/whats-new.html',
  onlineHelp: 'help/index.html',
  documentation: 'help/index.html',
  community: 'help/community.html',
  newsFeed: 'https://news.localhost/feed',
};

/** Opens a web address outside the app. */
export function openLink(url: string): void {
  if (uiContext().IsUniversalWindowsPlatform())
    sendToUiThread('Tessivane.Method.OpenURLLink', { pyxLink: { Url: url } });
  else uiContext().OpenUrl(url);
}
