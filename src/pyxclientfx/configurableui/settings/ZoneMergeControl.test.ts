/*
 * Exercises the miniature zone map against a real stage in a simulated host: which neighbours it
 * offers, how its buttons look and which requests a press sends. A test first calls openZones,
 * which fills the shared stage variable, then showControl, which builds the control from that
 * stage's current zones. The lookup helpers read both variables, so they work only after those two
 * calls. Zones are looked up afresh by location, because merging replaces the zone objects.
 */
import { beforeEach, describe, expect, it, test } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { configureStages, configureZones, openStageOf } from '../../../../test/widgets/zonedStage';
import { ColorScheme } from '../../theming/ColorScheme';
import type { FrontstageImpl } from '../stages/FrontstageImpl';
import { type MergeableZone, ZoneMergeButton } from './ZoneMergeButton';
import { ZoneMergeControl } from './ZoneMergeControl';

const host = startFramework({ width: 1200, height: 900 });
const EIGHT = {
  topLeft: 1,
  topCenter: 1,
  topRight: 1,
  centerLeft: 1,
  centerRight: 1,
  bottomLeft: 1,
  bottomCenter: 1,
  bottomRight: 1,
};

/**
 * Grows with each opened stage, so that stages on the shared host get distinct ids: Stage 1, Stage
 * 2 and so on.
 */
let stageCount = 0;
let stage: FrontstageImpl;
let control: ZoneMergeControl;

/** Opens a stage with all eight zones, some of them merged. */
async function openZones({ merged = [], closed = [] }: { merged?: string[]; closed?: string[] } = {}): Promise<void> {
  const configuration = configureZones(`Stage ${++stageCount}`, EIGHT);
  for (const zone of configuration.zones!) zone.allowsMerging = !closed.includes(zone.location);
  const ui = configureStages(host, configuration);
  stage = await openStageOf(host, ui, configuration.id);
  const [first, ...others] = merged;
  // Both zones are looked up again in each round. After the first merge, the first location yields
  // the merged zone, so a third location would be added to it. With no or one location nothing is
  // merged.
  for (const other of others) {
    const zones = stage.GetZones()!;
    zones.MergeZones(zoneAt(first), zoneAt(other));
    await host.settle();
  }
  // Drops what was sent while opening and merging, so that requests() sees only what a press
  // causes.
  host.sent.length = 0;
}

/** The zone at a location; the merged one, when it is a member. */
function zoneAt(location: string): MergeableZone {
  const zones = stage.GetZones()!;
  return zones.GetZone(zones.GetColumnIndex(location), zones.GetRowIndex(location)) as MergeableZone;
}

function showControl(activeLocation: string): void {
  control = new ZoneMergeControl(zoneAt(activeLocation));
  control.SetDimensions(270, 150);
  control.LeftTopCorner().Align(rootView().LeftTopCorner());
  rootView().AddView(control);
  // The stage is on screen too; the control must be above it to receive the taps.
  control.BringToFront();
  host.run();
}

function buttons(): ZoneMergeButton[] {
  return control.GetViews().filter((view) => view instanceof ZoneMergeButton);
}

function buttonOf(location: string): ZoneMergeButton {
  // Compares zone objects, not names, so any member location finds the button of its merged zone.
  return buttons().find((button) => button.m_zone === zoneAt(location))!;
}

function offered(): string[] {
  // The order is that in which the control adds its buttons, row by row from the left. For
  // topLeft, topCenter therefore comes before centerLeft.
  return buttons().flatMap((button) => (button.IsMergeTarget() ? button.GetLocation() : []));
}

function requests(): unknown[] {
  return host.sent.flatMap(({ type, data }) => (type === 'handleUiControlRequest' ? [data] : []));
}

// The control of the previous test would otherwise stay on the shared root view. Before the first
// test there is none.
beforeEach(() => control?._RemoveFromParent());

describe('the neighbours that are offered', () => {
  test.each([
    ['topLeft', ['topCenter', 'centerLeft']],
    ['topCenter', ['topLeft', 'topRight']],
    ['centerRight', ['topRight', 'bottomRight']],
    ['bottomCenter', ['bottomLeft', 'bottomRight']],
  ])('to %s', async (active, expected) => {
    await openZones();
    showControl(active);
    // Eight buttons, one for each zone; a cell without a zone gets no button and is not offered,
    // such as the one below topCenter.
    expect([buttons().length, offered()]).toEqual([8, expected]);
    expect(buttonOf(active).m_button.IsActive()).toBe(true);
  });

  // A neighbour must match the active zone along the whole shared side. The merged topLeft and
  // topCenter is two columns wide, so centerLeft is left out. The merged topLeft and centerLeft is
  // two rows high, so topCenter cannot take it. A merged pair in the same row is offered as one
  // target.
  test.each([
    { active: 'topLeft', merged: ['topLeft', 'topCenter'], expected: ['topRight'] },
    { active: 'topCenter', merged: ['topLeft', 'centerLeft'], expected: ['topRight'] },
    { active: 'topLeft', merged: ['topCenter', 'topRight'], expected: ['topCenter_topRight', 'centerLeft'] },
  ])('to $active while $merged are merged', async ({ active, merged, expected }) => {
    await openZones({ merged });
    showControl(active);
    expect([buttons().length, offered()]).toEqual([7, expected]);
  });

  it('leave out those that must not merge', async () => {
    await openZones({ closed: ['topCenter'] });
    showControl('topLeft');
    expect([offered(), buttonOf('topCenter').m_button.IsEnabled()]).toEqual([['centerLeft'], false]);
  });
});

describe('the appearance', () => {
  it('marks targets with an icon and an arrow to the active zone; others are flat, not dimmed', async () => {
    await openZones();
    showControl('topLeft');
    const { ZoneMergeActiveBackground, ZoneMergeDisabledBackground, ZoneMergeForeground } = ColorScheme.Current;
    const active = buttonOf('topLeft').m_button;
    expect([active.GetBackgroundColor(), active.GetIconView()]).toEqual([ZoneMergeActiveBackground, null]);
    const other = buttonOf('bottomRight').m_button;
    expect([other.GetBackgroundColor(), other.m_opacity]).toEqual([ZoneMergeDisabledBackground, 1]);

    const [right, below] = [buttonOf('topCenter'), buttonOf('centerLeft')];
    expect(right.m_button.GetIconView()!.GetPathObject()!.GetPath()).toContain('widget_zoneadd_24');
    expect(right.m_arrowIcon!.GetColor()).toBe(ZoneMergeForeground);
    // Both arrows point back at topLeft: from the right neighbour to the left, from the lower one
    // upwards. Each lies on the edge nearest to topLeft, as the frames below show.
    expect([host.nativeOf(right.m_arrowIcon!).rotation, host.nativeOf(below.m_arrowIcon!).rotation]).toEqual([90, 180]);
    expect(host.nativeOf(right.m_arrowIcon!).frame.left).toBe(host.nativeOf(right.m_button).frame.left);
    expect(host.nativeOf(below.m_arrowIcon!).frame.top).toBe(host.nativeOf(below.m_button).frame.top);
  });

  it('gives a merged zone one button over all its cells, with the unmerge icon', async () => {
    await openZones({ merged: ['topLeft', 'topCenter'] });
    showControl('topCenter');
    const { m_button } = buttonOf('topLeft');
    expect(host.nativeOf(m_button).frame).toEqual({ left: 3, top: 3, width: 176, height: 46 });
    expect(m_button.GetIconView()!.GetPathObject()!.GetPath()).toContain('widget_zoneremove_24');
    // This point is over the topCenter half, yet the button found through topLeft reacts, so one
    // button covers both cells.
    host.input.down({ x: 150, y: 25 });
    expect(m_button.GetBackgroundColor()).toBe(ColorScheme.Current.ZoneSplitHoverBackground);
    host.input.cancel();
    expect(m_button.GetBackgroundColor()).toBe(ColorScheme.Current.ZoneMergeActiveBackground);
  });
});

describe('a press', () => {
  // Two single zones are both named. If the neighbour is already merged, the active zone is the
  // one added, although the press is on the neighbour. Pressing the active merged zone splits it.
  test.each([
    { on: 'topCenter', merged: [], request: { requestId: 'mergeZones', zoneA: 'topLeft', zoneB: 'topCenter' } },
    { on: 'topCenter', merged: ['topCenter', 'topRight'], request: { requestId: 'addZoneToMerge', zone: 'topLeft' } },
    { on: 'topLeft', merged: ['topLeft', 'topCenter'], request: { requestId: 'unmergeZones' } },
  ])('on $on while $merged are merged asks for $request.requestId', async ({ on, merged, request }) => {
    await openZones({ merged });
    showControl('topLeft');
    // The id of a merged zone exists only once the stage is open, so it cannot be in the table
    // above.
    const mergedZone = merged.length > 0 ? { merge: zoneAt(merged[0]).GetUniqueId() } : {};
    host.input.tap(buttonOf(on).m_button);
    // Exactly one request may be sent, but it may have further fields.
    expect(requests()).toEqual([expect.objectContaining({ ...request, ...mergedZone })]);
  });

  it('asks for nothing on the active zone alone, on a zone out of reach, or when the active zone must not merge', async () => {
    await openZones({ closed: ['topLeft'] });
    showControl('topLeft');
    for (const location of ['topLeft', 'bottomRight', 'topCenter']) host.input.tap(buttonOf(location).m_button);
    // Neighbours are still offered when only the active zone refuses to merge, but pressing one
    // sends nothing.
    expect([offered(), requests()]).toEqual([['topCenter', 'centerLeft'], []]);
  });
});
