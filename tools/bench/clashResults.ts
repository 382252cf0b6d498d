import type { ClashResultsPaneWithPageableView } from '../../src/clashdetection/results/paged/ClashResultsPaneWithPageableView';
import { addReport, configurationWithPagedPane, startReview } from '../../test/data/clashResults';
import { GREEN, RED } from '../../test/features/openViewport';
import { showModel } from '../../test/features/showModel';
import { runApp } from '../../test/startApp';
import { visibleTexts } from '../../test/visibleTexts';
import { type Figure, timesOfAsync } from './support/figure';

const RESULTS = 100_000;

/** A page of the paged pane costs the same wherever it is in the list. */
export default async function measure(): Promise<Figure[]> {
  const host = await runApp({ configuration: configurationWithPagedPane() });
  host.bridge.isRecording = false;
  await showModel(host);
  const pair: [number, number] = [RED, GREEN];
  const results = Array.from({ length: RESULTS }, (_, i) => ({ Name: `Clash ${i + 1}`, pair }));
  await addReport(host, { Name: 'Large' }, results);
  const pane = await startReview<ClashResultsPaneWithPageableView>(host);
  const rows = pane.listView.listView;

  // The two runs alternate, so each finds only the other's pages in the cache.
  const showing = (scroll: () => void, subject: string) => async () => {
    scroll();
    await host.settle();
    if (!visibleTexts(host, pane).includes(subject)) throw new Error(`"${subject}" is not shown`);
  };
  const [last, first] = await timesOfAsync(
    [showing(() => rows.ScrollToBottom(), `Clash ${RESULTS}`), showing(() => rows.ScrollToTop(), 'Clash 1')],
    21,
  );
  const beside = { what: 'the first page', value: first };
  return [{ what: `showing the last page of ${RESULTS} results`, value: last, unit: 'ms', beside, aim: 3 }];
}
