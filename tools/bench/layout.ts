import type { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import { ContainerView as Container } from '../../src/pyxclientfx/views/ContainerView';
import { rootView } from '../../test/screen';
import { startFramework } from '../../test/startFramework';
import { type Figure, timeOf } from './support/figure';

const PANELS = 20;
const ROWS = 50;
const CHANGES = 100;

/** Times the layout of 2,000 views after a row changes its height, and after the window changes its size. */
export default function measure(): Figure[] {
  const host = startFramework();
  const panels = Array.from({ length: PANELS }, (_, i) => addPanel(rootView(), i));
  const row = panels[PANELS / 2].GetViews()[ROWS / 2];
  host.run();

  let height = 20;
  const afterOneChange = timeOf(() => {
    for (let i = 0; i < CHANGES; i++) {
      row.SetHeight(height++);
      host.run();
    }
  });
  const whole = timeOf(() => {
    for (let i = 0; i < CHANGES; i++) {
      host.resize(1000 + (i % 2), 700 + (i % 2));
      host.run();
    }
  });

  return [
    {
      what: `${CHANGES} changes of one row in a screen of ${2 * PANELS * ROWS} views`,
      value: afterOneChange,
      unit: 'ms',
      beside: { what: 'laying the whole screen out as often', value: whole },
      aim: 0.1,
    },
  ];
}

/** A panel in its own part of the window, with rows one below the other and a cell in each row. */
function addPanel(root: ContainerView, index: number): ContainerView {
  const panel = new Container();
  panel.SetWidth(100);
  panel.AlignLeftToLeft(root, (100 * index) / PANELS, true);
  panel.AlignTopToTop(root, 5, true);
  root.AddView(panel);
  panel.RequestLayoutChangedCallback();
  panel.FillV(Array.from({ length: ROWS }, addRow), 0, 0, 0, null);
  return panel;
}

function addRow(): ContainerView {
  const row = new Container();
  const cell = new Container();
  row.SetHeight(20);
  cell.FitInView(row, 2, 2, 2, 2);
  return row;
}
