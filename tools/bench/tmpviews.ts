import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import { rootView, startApp } from '../../test/startApp';
import { usedHeap } from './support/figure';
export default function measure() {
  const host = startApp();
  const run = (n: number) => {
    const t = performance.now();
    const box = new ContainerView();
    rootView().AddView(box);
    for (let i = 0; i < n; i++) {
      const v = new ContainerView();
      v.SetDimensions(10, 10);
      v.AlignLeftToLeft(box, i);
      box.AddView(v);
    }
    const t1 = performance.now();
    host.run();
    const t2 = performance.now();
    box.RemoveAllViews();
    const t3 = performance.now();
    rootView().RemoveView(box);
    host.run();
    return [t1 - t, t2 - t1, t3 - t2].map((x) => Math.round(x));
  };
  run(1000);
  run(1000);
  const h = usedHeap();
  for (const n of [10000, 20000, 10000, 20000, 10000, 20000]) console.log(n, run(n), usedHeap() - h, host.views.size);
  return [];
}
