import type { ScrollingView } from '../../host/views/containers/scroll';
import { installFramework } from '../../src/pyxclientfx/install';
import { TextView } from '../../src/pyxclientfx/text/TextView';
import { YarrowUiGridListView } from '../../src/yarrowui/collections/YarrowUiGridListView';
import { installYarrowUi } from '../../src/yarrowui/install';
import { rootView } from '../../test/screen';
import { startLayers } from '../../test/startLayers';
import { type Figure, timesOf } from './support/figure';

const FEW = 1_000;
const MANY = 100_000;
const KINDS = ['Pump', 'Valve', 'Pipe Support', 'Pipe Elbow', 'Beam', 'Vessel'];
const SEARCH_TEXT = 'p';
const SCROLL_STEPS = 100;
const SCROLL_STEP = 30;

interface Item {
  name: string;
}

/** The multiplier is a prime, so the numbers come in no order. */
function createItems(count: number): Item[] {
  return Array.from({ length: count }, (_, i) => ({ name: `${KINDS[i % KINDS.length]} ${(i * 7919) % count}` }));
}

/** A grid list view searches and sorts nearly as fast as bare array functions, and a long one scrolls like a short one. */
export default function measure(): Figure[] {
  const host = startLayers([installFramework, installYarrowUi]);

  function show(items: Item[]) {
    const list = new YarrowUiGridListView<Item, TextView>();
    list.CreateItemView = () => new TextView();
    list.ConfigureItemView = (view, position) => view.SetText(list.GetItem(position)?.name);
    list.FitInView(rootView());
    list.SetItems(items);
    list.ShowItems(true);
    host.run();
    return list;
  }

  const items = createItems(MANY);
  const [shortList, longList] = [show(createItems(FEW)), show(items)];
  const scrollingOf = (list: typeof longList) => () => {
    const middle = host.nativeOf<ScrollingView>(list.m_gridView!).largestOffset / 2;
    for (let step = 0; step < SCROLL_STEPS; step++) {
      list.ScrollToVerticalOffset(middle + step * SCROLL_STEP);
      host.run();
    }
  };
  const [fewScrolled, manyScrolled] = timesOf([scrollingOf(shortList), scrollingOf(longList)], 21);

  const { compare } = new Intl.Collator(undefined, { sensitivity: 'base' });
  const searchBare = () =>
    items.filter(({ name }) => name.toLowerCase().includes(SEARCH_TEXT)).sort((a, b) => compare(a.name, b.name));
  const searchList = () => {
    longList.SetSearchText(SEARCH_TEXT);
    host.run();
  };
  const [bare, searched] = timesOf([searchBare, searchList]);

  return [
    {
      what: `filtering, sorting and showing ${MANY} items`,
      value: searched,
      unit: 'ms',
      beside: { what: 'a bare filter and sort', value: bare },
      aim: 2,
    },
    {
      what: `scrolling ${MANY} tiles in ${SCROLL_STEPS} steps`,
      value: manyScrolled,
      unit: 'ms',
      beside: { what: `${FEW} tiles`, value: fewScrolled },
      aim: 1.2,
    },
  ];
}
