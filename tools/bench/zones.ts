import type { Host } from '../../host/createHost';
import type { ConfiguredUi } from '../../host/ui/ConfiguredUi';
import { ZoneState } from '../../src/pyxclientfx/configurableui/enums';
import { startFramework } from '../../test/startFramework';
import { configureStages, configureZones, openStageOf, type SizedWidget } from '../../test/widgets/zonedStage';
import { type Figure, processorTime, timeOf, usedHeap } from './support/figure';

const FRAME = 16;
/** A single pass is too fast to measure. */
const PASSES = 100;
const OPENINGS = 10;
/** Equal, allowing for measurement noise. */
const SAME = 1.05;

const ZONES = {
  ...{ topLeft: 3, topCenter: 3, topRight: 3, centerLeft: 3 },
  ...{ centerRight: 3, bottomLeft: 3, bottomCenter: 3, bottomRight: 3 },
};

/** For a stage with 8 zones and 24 widgets, measures the opening time, leaked memory and the zone layout time. */
export default async function measure(): Promise<Figure[]> {
  const host = startFramework();
  const ui = configureStages(host, configureZones('Full', ZONES), { id: 'Empty' });
  return [...(await measureOpenings(host, ui)), await measureLayout(host, ui)];
}

async function measureOpenings(host: Host, ui: ConfiguredUi): Promise<Figure[]> {
  const times: number[] = [];
  const heaps: number[] = [];
  for (let i = 0; i < OPENINGS; i++) {
    const start = processorTime();
    await openStageOf(host, ui, 'Full');
    times.push(processorTime() - start);
    await openStageOf(host, ui, 'Empty');
    // The host records every message, which would count as a leak.
    host.sent.length = 0;
    host.log.length = 0;
    heaps.push(usedHeap());
  }
  return [
    {
      what: `opening a stage with 8 zones and 24 widgets for the ${OPENINGS}th time`,
      value: times[OPENINGS - 1],
      unit: 'ms',
      beside: { what: 'the first time', value: times[0] },
      aim: 1,
    },
    {
      what: `the heap after ${OPENINGS} openings`,
      value: heaps[OPENINGS - 1],
      unit: 'MB',
      beside: { what: 'after two', value: heaps[1] },
      aim: SAME,
    },
  ];
}

/** Every other zone is open and borrows from its neighbours. */
async function measureLayout(host: Host, ui: ConfiguredUi): Promise<Figure> {
  const stage = await openStageOf(host, ui, 'Full');
  for (const widget of stage.GetWidgets().values()) (widget as SizedWidget).wanted = [500, 400];
  for (const [i, location] of Object.keys(ZONES).entries()) {
    stage.GetZone(location)!.ChangeZoneState(i % 2 ? ZoneState.Open : ZoneState.Minimized, null, null, true);
  }
  await host.settle();
  const time = timeOf(() => {
    for (let i = 0; i < PASSES; i++) stage.UpdateZonesLayout();
    host.run();
  });
  return {
    what: 'one layout pass over them',
    value: time / PASSES,
    unit: 'ms',
    beside: { what: 'a frame', value: FRAME },
    aim: 0.1,
  };
}
