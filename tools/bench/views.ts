import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import { View } from '../../src/pyxclientfx/views/View';
import { rootView } from '../../test/screen';
import { startFramework } from '../../test/startFramework';
import { type Figure, timesOf, usedHeap } from './support/figure';

const FEW = 10_000;
const MANY = 20_000;
/** Twice the views take twice the time, plus a margin for the garbage collector, which has more to scan. */
const LINEAR = 2.5;

/** Creating and destroying views takes linear time and leaks nothing. */
export default function measure(): Figure[] {
  const host = startFramework();

  function makeAndDestroy(count: number): void {
    const container = new ContainerView();
    rootView().AddView(container);
    for (let i = 0; i < count; i++) container.AddView(new View());
    host.run();
    rootView().RemoveView(container);
    host.run();
  }

  makeAndDestroy(MANY);
  const before = usedHeap();
  const [few, many] = timesOf([() => makeAndDestroy(FEW), () => makeAndDestroy(MANY)]);
  const after = usedHeap();

  return [
    {
      what: `making and destroying ${MANY} views`,
      value: many,
      unit: 'ms',
      beside: { what: `${FEW} views`, value: few },
      aim: LINEAR,
    },
    {
      what: 'the heap after views were made and destroyed',
      value: after,
      unit: 'MB',
      beside: { what: 'the heap before', value: before },
      aim: 1.05,
    },
  ];
}
