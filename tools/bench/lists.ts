import { ListView } from '../../src/pyxclientfx/lists/ListView';
import { View } from '../../src/pyxclientfx/views/View';
import { rootView } from '../../test/screen';
import { startFramework } from '../../test/startFramework';
import { type Figure, timesOf, usedHeap } from './support/figure';

const FEW_ROWS = 1_000;
const MANY_ROWS = 1_000_000;
/** Equal, allowing for measurement noise. */
const SAME = 1.2;
/** Enough lists for their memory use to stand out from the noise. */
const OPEN_LISTS = 20;

const FEW_SELECTED = 10_000;
const MANY_SELECTED = 100_000;
/** At most twice linear growth. */
const NEARLY_LINEAR = 2 * (MANY_SELECTED / FEW_SELECTED);

/** A long list costs as much as a short one, and selecting all of its rows takes linear time. */
export default function measure(): Figure[] {
  const host = startFramework();

  function open(count: number): ListView {
    const list = new ListView();
    list.CreateItemView = () => new View();
    list.SetRowHeight(20);
    list.SetItemCount(count);
    rootView().AddView(list);
    host.run();
    return list;
  }

  function openAndScroll(count: number): void {
    const list = open(count);
    list.ScrollToVerticalOffset(count * 10);
    host.run();
  }

  function close(): void {
    rootView().RemoveAllViews();
    host.run();
  }

  function memoryOf(count: number): number {
    const before = usedHeap();
    for (let i = 0; i < OPEN_LISTS; i++) openAndScroll(count);
    const memory = usedHeap() - before;
    close();
    return memory;
  }

  function selectAll(count: number): void {
    const list = open(count);
    list.SelectionLimit = null;
    list.SelectAllItems();
    close();
  }

  const openingOf = (count: number) => () => {
    openAndScroll(count);
    close();
  };
  const [few, many] = timesOf([openingOf(FEW_ROWS), openingOf(MANY_ROWS)], 50);
  const fewMemory = memoryOf(FEW_ROWS);
  const manyMemory = memoryOf(MANY_ROWS);
  const [fewSelected, manySelected] = timesOf([() => selectAll(FEW_SELECTED), () => selectAll(MANY_SELECTED)]);

  return [
    {
      what: `opening a list of ${MANY_ROWS} rows and scrolling to its middle`,
      value: many,
      unit: 'ms',
      beside: { what: `${FEW_ROWS} rows`, value: few },
      aim: SAME,
    },
    {
      what: `the memory of ${OPEN_LISTS} such lists`,
      value: manyMemory,
      unit: 'MB',
      beside: { what: `${FEW_ROWS} rows each`, value: fewMemory },
      aim: SAME,
    },
    {
      what: `selecting all of ${MANY_SELECTED} rows`,
      value: manySelected,
      unit: 'ms',
      beside: { what: `${FEW_SELECTED} rows`, value: fewSelected },
      aim: NEARLY_LINEAR,
    },
  ];
}
