/*
 * Checks the size and alignment that a layout pass gives to each widget stack on one shared 900 by
 * 600 screen. A test fills some cells of a fresh grid with zones that have a state and a requested
 * size, runs the layout, and compares what the stacks recorded. The cases move from zones that
 * stay in their cell, through open zones that borrow from neighbours, to popups and merged zones.
 * A cell that a test leaves empty neither borrows nor lends, so a lender has to be added
 * explicitly, usually as `Off`.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { rootView } from '../../../../../test/screen';
import { startFramework } from '../../../../../test/startFramework';
import { openStage, PlainMergedZone, PlainZone, type Size } from '../../../../../test/widgets/zones';
import { HorizontalAlignment, VerticalAlignment } from '../../../core/enums';
import { uiContext } from '../../../core/shared';
import { ZoneState } from '../../enums';
import { ConfigurableUiZonesContainer } from '../ConfigurableUiZonesContainer';

const { Off, Minimized, Open, Popup, Floating } = ZoneState;
const { Left, Center, Right } = HorizontalAlignment;
const { Top, Middle, Bottom } = VerticalAlignment;

// Each cell is 300 x 200.
const host = startFramework({ width: 900, height: 600 });
openStage(null);

let container: ConfigurableUiZonesContainer;

/** Adds a zone in a state, whose stack requests a size in that state. Like real stacks, it is a child of the screen. */
function add(location: string, state: ZoneState, size: Size = [0, 0]): PlainZone {
  const zone = new PlainZone(container, location);
  zone.state = state;
  zone.stack!.wanted = size;
  // The same size serves both states, so a test can add an open or a minimized zone with one
  // argument.
  zone.stack!.minimized = size;
  container.AddZone(zone);
  rootView().AddView(zone.stack!);
  return zone;
}

/**
 * The members must already be in the grid. The merged zone brings its own stack, and theirs remain
 * for the minimized state.
 */
function merge(state: ZoneState, size: Size, members: PlainZone[]): PlainMergedZone {
  const merged = new PlainMergedZone(members);
  merged.state = state;
  merged.stack.wanted = size;
  merged.stack.minimized = size;
  container.OnZonesMerged(merged as never);
  return merged;
}

function layOut(): void {
  // The layout reads cell sizes from the zones' views, so pending framework work has to run before
  // the pass.
  host.run();
  container.UpdateLayout();
}

function outcome({ stack }: PlainZone | PlainMergedZone): unknown[] {
  // Width, height, horizontal and vertical alignment, in that order. A size stays null when the
  // layout never set one.
  return [...stack!.content, ...stack!.alignment];
}

beforeEach(() => {
  // The screen is shared by all tests and the stacks are its direct children, so replacing the
  // grid alone would leave old stacks behind.
  rootView().RemoveAllViews();
  container = new ConfigurableUiZonesContainer();
  rootView().AddView(container);
});

describe('zones that borrow nothing', () => {
  it('keep to their place in the grid', () => {
    const zones = [
      add('topLeft', Minimized, [44, 186]),
      add('topCenter', Off, [50, 50]),
      add('topRight', Minimized, [44, 500]),
      add('centerRight', Floating, [50, 50]),
      add('bottomCenter', Minimized, [186, 44]),
      add('bottomRight', Open, [100.5, 80]),
    ];
    layOut();
    // Zones that are off or floating are aligned but not sized. Tabs 500 high are cut to the
    // cell's 200, and a fractional width of 100.5 is rounded up to 101.
    expect(zones.map(outcome)).toEqual([
      [44, 186, Left, Top],
      [null, null, Center, Top],
      [44, 200, Right, Top],
      [null, null, Right, Middle],
      [186, 44, Center, Bottom],
      [101, 80, Right, Bottom],
    ]);
  });

  it('leave out a zone that has no stack yet', () => {
    const zone = add('topLeft', Open, [450, 100]);
    add('topCenter', Off).stack = null;
    layOut();
    // The request for 150 more is queued at the middle cell, but without a stack that cell has no
    // controller to grant it.
    expect(outcome(zone)).toEqual([300, 100, Left, Top]);
  });
});

describe('an open zone', () => {
  // The lender is 300 wide, so a zone that is off could bring the intruder to 600; it takes only
  // the 450 it asked for.
  it.each<[string, ZoneState, Size, number]>([
    ['all of a zone that is off', Off, [0, 0], 450],
    ['nothing of an open zone', Open, [10, 10], 300],
    // Its tabs are centred in the cell: 300 - (300 + 40) / 2 are free beside them.
    ['what the tabs of a minimized zone leave', Minimized, [40, 40], 430],
  ])('borrows %s', (_, state, size, width) => {
    const zone = add('topLeft', Open, [450, 150]);
    add('topCenter', state, size);
    layOut();
    expect(outcome(zone)).toEqual([width, 150, Left, Top]);
  });

  it('shares the zone between itself and another open zone with that zone', () => {
    const left = add('topLeft', Open, [9999, 150]);
    const right = add('topRight', Open, [400, 150]);
    add('topCenter', Off);
    layOut();
    // Each side is offered half of the 300 between them. The left one uses its whole 150, the
    // right one only 100.
    expect([left, right].map(outcome)).toEqual([
      [450, 150, Left, Top],
      [400, 150, Right, Top],
    ]);
  });

  it('stays clear of tabs that are longer than their own cell', () => {
    add('topRight', Minimized, [44, 250]);
    add('centerRight', Off);
    const zone = add('bottomRight', Open, [200, 9999]);
    layOut();
    // The tabs reach 50 into the middle cell, which leaves 150 of its 200 to lend: 200 + 150.
    expect(outcome(zone)).toEqual([200, 350, Right, Bottom]);
  });

  it('shares a corner along its diagonal', () => {
    add('topLeft', Off);
    const top = add('topCenter', Open, [9999, 100]);
    const side = add('centerLeft', Open, [250, 9999]);
    layOut();
    // 300 - 100 * 300 / 200 for the one, 200 - 250 * 200 / 300 for the other.
    expect([top, side].map(outcome)).toEqual([
      [450, 100, Right, Top],
      [250, 233, Left, Bottom],
    ]);
  });

  // One unit of width turns the choice. At 500 by 500 the zone grows down, and gets 400 because
  // the cell below has just 200 to lend; at 501 by 500 it grows sideways.
  it.each<[Size, Size, VerticalAlignment]>([
    [[500, 500], [300, 400], Top],
    [[501, 500], [501, 200], Top],
  ])('that asks for %s grows along one axis: %s', (wanted, granted, vertical) => {
    const zone = add('topLeft', Open, wanted);
    add('topCenter', Off);
    add('centerLeft', Off);
    layOut();
    expect(outcome(zone)).toEqual([...granted, Left, vertical]);
  });

  it('grows to both sides, between the neighbours’ tabs', () => {
    add('topLeft', Minimized, [44, 186]);
    add('topRight', Off);
    const zone = add('topCenter', Open, [9999, 100]);
    layOut();
    expect(outcome(zone)).toEqual([300 + 256 + 300, 100, Center, Top]);
    // It gains 256 on the left and 300 on the right, so its middle lies (300 - 256) / 2 to the
    // right of the cell's middle.
    expect(zone.stack!.offset).toEqual([22, 0]);
  });

  it('never takes room from the content in the centre', () => {
    const zone = add('topCenter', Open, [100, 500]);
    layOut();
    expect(outcome(zone)).toEqual([100, 200, Center, Top]);
  });
});

describe('a popup', () => {
  it.each<[number, number]>([
    [10, 335],
    [400, 400],
    [800, 565],
  ])('with its centre at %s is moved to %s', (left, expected) => {
    const zone = add('topLeft', Popup, [700, 300]);
    zone.stack!.Midpoint().Align(rootView().LeftTopCorner(), left, false, 300, false);
    layOut();
    expect(zone.stack!.content).toEqual([640, 300]);
    // A popup 640 wide keeps 15 free at either edge, so its centre stays between 15 + 320 = 335
    // and 900 - 15 - 320 = 565.
    expect([zone.stack!.GetLeftInset(), zone.stack!.GetTopInset()]).toEqual([expected, 300]);
  });

  it.each<[number, number]>([
    [24, 189],
    [0, 165],
  ])('stays below a status bar of %i', (height, expected) => {
    vi.spyOn(uiContext(), 'GetApplicationStatusBarHeightIos').mockReturnValue(height);
    const zone = add('topLeft', Popup, [700, 300]);
    zone.stack!.Midpoint().Align(rootView().LeftTopCorner(), 400, false, 10, false);
    layOut();
    // The top edge stops 15 below the status bar, and half the height is 150: 24 + 15 + 150 = 189.
    expect(zone.stack!.GetTopInset()).toBe(expected);
  });

  it('is no wider than its screen', () => {
    host.resize(390, 600);
    const zone = add('topLeft', Popup, [700, 300]);
    layOut();
    // Restored before the expectation, so that a failure does not leave the later tests with a
    // narrow screen.
    host.resize(900, 600);
    expect(zone.stack!.content).toEqual([360, 300]);
  });

  it('without a point stays in its cell', () => {
    const zone = add('topLeft', Popup, [200, 100]);
    zone.stack!.AlignLeftToLeft(zone);
    layOut();
    expect([zone.stack!.GetLeftInset(), zone.stack!.GetTopInset()]).toEqual([0, 0]);
  });
});

describe('a merged zone', () => {
  it('has the room of all its cells at once, and borrows along its line', () => {
    const members = [add('topLeft', Off), add('centerLeft', Off)];
    add('topCenter', Off);
    add('bottomLeft', Off);
    // Runs before the merge, so only the members have a size during the pass; the merged zone's
    // room must be derived from them.
    host.run();
    const merged = merge(Open, [9999, 500], members);
    container.UpdateLayout();
    // The two cells give 400 and the cell below lends 100. The width stays at 300 although the
    // zone beside it is off, because a vertical merge borrows only vertically.
    expect(outcome(merged)).toEqual([300, 500, Left, Top]);
  });

  it('that spans a whole side is centred or top-aligned', () => {
    const row = merge(
      Open,
      [700, 100],
      ['topLeft', 'topCenter', 'topRight'].map((location) => add(location, Off)),
    );
    layOut();
    expect(outcome(row)).toEqual([700, 100, Center, Top]);
  });

  it('lends its room as one zone', () => {
    merge(Off, [0, 0], [add('centerLeft', Off), add('bottomLeft', Off)]);
    const zone = add('topLeft', Open, [100, 9999]);
    layOut();
    expect(outcome(zone)).toEqual([100, 600, Left, Top]);
  });

  it('lays out the tabs of each member while it is minimized, and lends what is free beside those in the centre', () => {
    const members = [add('centerLeft', Minimized, [44, 126]), add('bottomLeft', Minimized, [44, 66])];
    const merged = merge(Minimized, [44, 126], members);
    const zone = add('topLeft', Open, [100, 9999]);
    layOut();
    expect(members.map(outcome)).toEqual([
      [44, 126, Left, Middle],
      [44, 66, Left, Bottom],
    ]);
    expect(merged.stack.content).toEqual([null, null]);
    // The centre member keeps (126 + 200) / 2 = 163 and the bottom one its full 200, so 400 - 363
    // = 37 is added to the zone's own 200.
    expect(outcome(zone)).toEqual([100, 237, Left, Top]);
  });
});
