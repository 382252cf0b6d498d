import { ZoneState } from '../../src/pyxclientfx/configurableui/enums';
import { ConfigurableUiZonesContainer } from '../../src/pyxclientfx/configurableui/zones/ConfigurableUiZonesContainer';
import { rootView, startApp } from '../../test/startApp';
import { openStage, PlainZone } from '../../test/zones';
import { type Figure, timeOf } from './support/figure';

const FRAME = 16;
/** One pass is too short for the clock. */
const PASSES = 100;
const LOCATIONS = [
  ...['topLeft', 'topCenter', 'topRight', 'centerLeft', 'centerRight'],
  ...['bottomLeft', 'bottomCenter', 'bottomRight'],
];

/**
 * A layout pass over a full zone grid, in which every other zone is open and borrows from its neighbours. The stacks are
 * plain ones: what the widgets do with their new sizes is not in the figure.
 */
export default function measure(): Figure[] {
  const host = startApp();
  openStage(null);
  const container = new ConfigurableUiZonesContainer();
  rootView().AddView(container);
  for (const [i, location] of LOCATIONS.entries()) {
    const zone = new PlainZone(container, location);
    zone.state = i % 2 ? ZoneState.Open : ZoneState.Minimized;
    zone.stack!.wanted = [500, 400];
    zone.stack!.minimized = [44, 186];
    container.AddZone(zone);
    rootView().AddView(zone.stack!);
  }
  host.run();

  const time = timeOf(() => {
    for (let i = 0; i < PASSES; i++) container.UpdateLayout();
    host.run();
  });
  return [
    {
      what: `one layout pass over ${LOCATIONS.length} zones`,
      value: time / PASSES,
      unit: 'ms',
      beside: { what: 'a frame', value: FRAME },
      aim: 0.1,
    },
  ];
}
