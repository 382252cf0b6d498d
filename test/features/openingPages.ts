/*
 * Loads a view group by name into the browser of the "open" stage, then reads and taps what the
 * window shows. `load` first clears what an earlier page left, so it comes before the other
 * helpers, which work on the current state at each call.
 */
import type { PageParams } from '../../src/app/opening/pageParams';
import { getManager } from '../../src/pyxclientfx/configurableui/getManager';
import type { ViewGroupBrowser } from '../../src/pyxclientfx/viewport/content/ViewGroupBrowser';
import type { ViewGroup } from '../../src/pyxclientfx/views/ViewGroup';
import { YarrowUiGridListView } from '../../src/yarrowui/collections/YarrowUiGridListView';
import type { AppHost } from '../startApp';
import { tapText, visibleTexts } from '../visibleTexts';

/** Drives the pages that lead to a model. */
export function openingPages(host: AppHost) {
  const browser = () => getManager().Frontstage('open')!.GetControl('openBrowser') as ViewGroupBrowser;
  const page = <Page extends ViewGroup>() => browser().GetLoadedViewGroup() as Page;
  return {
    browser,
    page,
    async load<Page extends ViewGroup>(name: 'Open' | keyof PageParams, params?: PageParams[keyof PageParams]) {
      getManager().Frontstage('open')?.Open();
      await host.settle();
      browser().UnloadLoadedViewGroup();
      YarrowUiGridListView.LastSettings.clear();
      // Iterates over a copy, so the loop holds even if a press changes the list of shown dialogs.
      for (const dialog of [...host.dialogs.shown]) dialog.press('OK');
      // Emptied after the clearing and before the load, so `sent` finds only messages from here
      // on.
      host.sent.length = 0;
      browser().LoadViewGroupByName(name, params);
      await host.settle(100);
      return page<Page>();
    },
    async tap(text: string, milliseconds = 0) {
      tapText(host, text);
      await host.settle(milliseconds);
    },
    texts: () => visibleTexts(host),
    sent: (type: string) => host.sent.filter((message) => message.type === type),
    alerts: () => host.dialogs.shown.map(({ title }) => title),
  };
}
