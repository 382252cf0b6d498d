/*
 * Runs a real grid on a 900 by 600 screen and compares the resulting frames, occupants and
 * neighbours with expected values. Each test starts with a cleared root view and a new grid of
 * three by three cells, held in a shared variable that the helpers read. Frames are read after the
 * host has run, because that is when the layout is applied. The second group first fills the eight
 * named cells, then checks places, neighbours and merging.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { frameOf, rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { PlainMergedZone, PlainZone } from '../../../../test/widgets/zones';
import { Direction } from '../../core/enums';
import { ContainerView } from '../../views/ContainerView';
import { View } from '../../views/View';
import { AdjacentZoneHelper } from './AdjacentZoneHelper';
import { ZoneHelper } from './ZoneHelper';
import { ZonesContainer } from './ZonesContainer';

const host = startFramework({ width: 900, height: 600 });
/**
 * The order is row by row, which the first test relies on when it compares zones with frames by
 * position.
 */
const LOCATIONS = [
  ...['topLeft', 'topCenter', 'topRight', 'centerLeft', 'centerRight'],
  ...['bottomLeft', 'bottomCenter', 'bottomRight'],
];

let grid: ZonesContainer;

/**
 * A cell's size is a percentage such as 100 / 3, so the frames are rounded before they are
 * compared.
 */
const roundFrameOf = (view: View) => frameOf(view).map(Math.round);

/**
 * The zone is returned even when its location has no cell and the grid has ignored it.
 */
function addZone(location: string): PlainZone {
  const zone = new PlainZone(grid, location);
  grid.AddZone(zone);
  return zone;
}

beforeEach(() => {
  rootView().RemoveAllViews();
  grid = new ZonesContainer();
  rootView().AddView(grid);
});

describe('the grid', () => {
  it('has equal cells, before and after zones are put into them', () => {
    // 900 / 3 and 600 / 3 give cells of 300 by 200, listed by row in the order in which the
    // constructor adds them.
    const frames = [0, 200, 400].flatMap((y) => [0, 300, 600].map((x) => [x, y, 300, 200]));
    host.run();
    expect(grid.GetViews().map(roundFrameOf)).toEqual(frames);

    // The cells around a zone are bound to it from then on.
    const zones = LOCATIONS.map(addZone);
    host.run();
    // Index 4 is the middle cell, which no location name reaches, so it keeps its placeholder and
    // the grid still has nine views.
    const outer = frames.filter((_, i) => i !== 4);
    expect(zones.map(roundFrameOf)).toEqual(outer);
    expect(grid.GetViews()).toHaveLength(9);
  });

  it('puts a zone into the cell of its location and destroys the previous occupant', () => {
    // Index 2 is the last cell of the first row, since nothing has been replaced yet.
    const placeholder = grid.GetViews()[2];
    expect([placeholder.GetPlatformTargetId(), grid.GetRightTopZone()]).toEqual(['Zone_0_2', null]);
    const first = addZone('topRight');
    expect([placeholder.__destroyed, first.GetPlatformTargetId()]).toEqual([true, 'Zone_0_2']);
    const second = addZone('topRight');
    expect([first.__destroyed, grid.GetRightTopZone()]).toEqual([true, second]);
    // The grid returns early for a zone that is already its child. Without that, the zone would be
    // removed as its own previous occupant.
    grid.AddZone(second);
    expect(second.__destroyed).toBe(false);
  });

  it('does not return a destroyed zone', () => {
    const zone = addZone('topLeft');
    // Removing the view directly leaves it in the grid's table, so only its destroyed mark makes
    // the lookup return null.
    grid.RemoveView(zone);
    expect(grid.GetLeftTopZone()).toBeNull();
    addZone('topLeft');
    // Destroying the grid empties its table, so here the lookup finds no row at all.
    rootView().RemoveView(grid);
    expect(grid.GetLeftTopZone()).toBeNull();
  });

  it('has no cell for an unknown location', () => {
    expect([grid.GetColumnIndex('center'), grid.GetRowIndex('center')]).toEqual([-1, -1]);
    // Row -1 has no entry in the table, so the zone is dropped and the nine placeholders stay.
    addZone('center');
    expect(grid.GetViews()).toHaveLength(9);
  });

  it('places panels outside the edges of its parent, even when the parent is set later', () => {
    const screen = new ContainerView();
    // Margins of 100 leave an area from 100 to 800 across and from 100 to 500 down.
    screen.FitInView(rootView(), 100, 100, 100, 100);
    grid = new ZonesContainer();
    const panels = Array.from({ length: 4 }, () => new View());
    for (const panel of panels) {
      panel.SetDimensions(50, 40);
      rootView().AddView(panel);
    }
    const [left, right, top, bottom] = panels;
    // The left and top panels are attached while the grid has no parent, so their alignment waits
    // until the grid is added to the screen. The other two are aligned at once.
    grid.AttachLeftExternalPanel(left);
    grid.AttachTopExternalPanel(top);
    screen.AddView(grid);
    grid.AttachRightExternalPanel(right);
    grid.AttachBottomExternalPanel(bottom);
    host.run();
    // Each panel keeps its thickness and is stretched along its edge: the left one stays 50 wide,
    // ends at x = 100 and grows from 40 to 400 high.
    expect(panels.map(roundFrameOf)).toEqual([
      [50, 100, 50, 400],
      [800, 100, 50, 400],
      [100, 60, 700, 40],
      [100, 500, 700, 40],
    ]);
    expect(grid.GetLeftExternalPanel()).toBe(left);
    grid.DetachLeftExternalPanel();
    expect([grid.GetLeftExternalPanel(), left.__destroyed]).toEqual([null, false]);
  });
});

describe('places', () => {
  let zones: Map<string, PlainZone>;
  const get = (location: string) => zones.get(location)!;

  beforeEach(() => {
    zones = new Map(LOCATIONS.map((location) => [location, addZone(location)]));
  });

  it('covers every cell of a merged zone', () => {
    // The merged zone covers column 0, rows 1 and 2, so it is in the centre and bottom rows but
    // not in the top one.
    const merged = new PlainMergedZone([get('centerLeft'), get('bottomLeft')]);
    const covers = (['IsInTopRow', 'IsInCenterRow', 'IsInBottomRow', 'IsLeftBottomZone', 'IsCornerZone'] as const).map(
      (test) => ZoneHelper[test](merged),
    );
    expect(covers).toEqual([false, true, true, true, true]);
    expect(ZoneHelper.IsCornerZone(get('centerLeft'))).toBe(false);
    expect(ZoneHelper.IsZoneInMergedZone(get('bottomLeft'), merged)).toBe(true);
    expect(ZoneHelper.IsZoneInMergedZone(get('topLeft'), merged)).toBe(false);
  });

  it('finds neighbours, but none in the free centre or outside', () => {
    const neighbours = (location: string) =>
      AdjacentZoneHelper.GetAllAdjacentZones(get(location)).map((n) => [n.Direction, (n.Zone as PlainZone).location]);
    // Above topCenter the grid ends and below it lies the free centre, so only the sides remain.
    // Results come in the order up, down, left, right.
    expect(neighbours('topCenter')).toEqual([
      [Direction.Left, 'topLeft'],
      [Direction.Right, 'topRight'],
    ]);
    expect(neighbours('centerRight')).toEqual([
      [Direction.Up, 'topRight'],
      [Direction.Down, 'bottomRight'],
    ]);
    expect(AdjacentZoneHelper.GetAdjacentZone(get('topLeft'), Direction.None)).toBeNull();
  });

  // Two plain zones need a total distance of 1: topLeft and topRight are 2 apart, topLeft and
  // centerRight 3, and a zone is 0 from itself. With a merged zone, the other must continue its
  // row or column.
  it.each<[string[], string[], boolean]>([
    [['topLeft'], ['centerLeft'], true],
    [['topLeft'], ['topCenter'], true],
    [['topLeft'], ['topRight'], false],
    [['topLeft'], ['centerRight'], false],
    [['topLeft'], ['topLeft'], false],
    [['topLeft'], ['centerLeft', 'bottomLeft'], true],
    [['topLeft', 'centerLeft'], ['bottomLeft'], true],
    [['topLeft', 'topCenter'], ['topRight'], true],
    [['topLeft', 'topCenter'], ['centerLeft'], false],
    [['topLeft', 'centerLeft'], ['topCenter'], false],
  ])('%s and %s form a line: %s', (a, b, expected) => {
    // Two names make a merged zone, one name a plain zone.
    const [zoneA, zoneB] = [a, b].map((names) => (names[1] ? new PlainMergedZone(names.map(get)) : get(names[0])));
    expect(AdjacentZoneHelper.AreZonesAdjacentForMerge(zoneA, zoneB)).toBe(expected);
  });
});
