/*
 * Builds an office as four assemblies, the site, two levels and the roof, and then adds the views
 * of it. Both levels go through the same storey function, which differs only in the height and in
 * the openings of the hall's front; slabs, stair and gallery railing are added around it. x runs
 * from west to east, y from south to north, and z is the height above the ground floor. Walls,
 * furniture and railings come from helpers that take such coordinates.
 */
import { box, cylinder, member, UNIT_BOX } from '../../model/geometry/parts';
import type { ModelBuilder } from '../../model/ModelBuilder';
import { addView, addWideView, lookAt } from '../../thumbnails/views';
import { SampleKit, steps } from '../SampleKit';
import { bar, railing } from '../sharedParts';
import { addDeskPair, addLounge, addMeetingTable, addPottedPlant, addReception, addShelf, addTree } from './furniture';
import { Color, Kinds } from './kinds';
import { addOuterWall, addPartition, type Opening, ROOM_HEIGHT } from './walls';

/** The building is centred on zero. Its hall lies between two wings, with a gallery along its north side. */
const [HALF_WIDTH, HALF_DEPTH, HALL] = [13, 7, 4];
/**
 * The y at which the gallery begins. The upper slab, the railing and the top of the stair all
 * depend on it, so they move together.
 */
const GALLERY_EDGE = 2.5;
const SLAB = 0.3;
/**
 * The top of the upper slab. Its underside is then at ROOM_HEIGHT, where the rooms below end.
 */
const UPPER_FLOOR = ROOM_HEIGHT + SLAB;
const EAVES = UPPER_FLOOR + ROOM_HEIGHT;
const EYE_HEIGHT = 1.65;

/** Builds a two-storey office to walk through. */
export function buildOffice(builder: ModelBuilder): void {
  const kit = new SampleKit(builder, 'Building');
  kit.assembly(Kinds.zone, 'Site', {}, () => addGrounds(kit));
  kit.assembly(Kinds.zone, 'Level 1', {}, () => {
    addSlab(kit, [-HALF_WIDTH - 0.15, -HALF_DEPTH - 0.15], [HALF_WIDTH + 0.15, HALF_DEPTH + 0.15], 0);
    addStorey(kit, 0, [
      ['glazing', -HALL, -1.2],
      ['passage', -1.2, 1.2],
      ['glazing', 1.2, HALL],
    ]);
    addHall(kit);
  });
  kit.assembly(Kinds.zone, 'Level 2', {}, () => {
    addUpperSlabs(kit);
    addStorey(kit, UPPER_FLOOR, [['glazing', -HALL, HALL]]);
    // The railing ends at x 2.4 because the stair arrives from x 2.5 on; a longer one would bar
    // the way up.
    kit.add(
      Kinds.railing,
      railing([-HALL + 0.1, GALLERY_EDGE + 0.05, UPPER_FLOOR], [2.4, GALLERY_EDGE + 0.05, UPPER_FLOOR], Color.frame),
    );
    addLounge(kit, [-0.5, 5, UPPER_FLOOR]);
  });
  kit.assembly(Kinds.zone, 'Roof', {}, () => addRoof(kit));

  addWideView(builder, 'Building', lookAt([26, -38, 17], [0, -1, 2]));
  addView(builder, 'Entrance', lookAt([0, -17, EYE_HEIGHT], [0, -7, EYE_HEIGHT + 0.6], 60));
  addView(builder, 'Hall', lookAt([-0.8, -6.3, EYE_HEIGHT], [0.4, 3, EYE_HEIGHT + 0.6], 65));
  addView(builder, 'Open Office', lookAt([-4.8, 5.6, UPPER_FLOOR + EYE_HEIGHT], [-10, -2, UPPER_FLOOR + 1.1], 60));
  // The name must be the one that the kinds use as their category. The canopy and the solar panels
  // have it too, not just the roof itself.
  addWideView(builder, 'Without Roof', lookAt([-14, -24, 33], [0, 0, 2]), [builder.category('Roof')]);
}

function addSlab(kit: SampleKit, [west, south]: number[], [east, north]: number[], top: number): void {
  const part = box([west, south, top - SLAB], [east, north, top], Color.floor);
  // The ground floor measures 26.3 by 14.3, so its area is 376.09.
  kit.add(Kinds.slab, [part], { Area: (east - west) * (north - south) });
}

/** The upper floor leaves the front of the hall open. */
function addUpperSlabs(kit: SampleKit): void {
  const [x, y] = [HALF_WIDTH + 0.15, HALF_DEPTH + 0.15];
  addSlab(kit, [-x, -y], [-HALL + 0.06, y], UPPER_FLOOR);
  addSlab(kit, [HALL - 0.06, -y], [x, y], UPPER_FLOOR);
  addSlab(kit, [-HALL + 0.06, GALLERY_EDGE], [HALL - 0.06, y], UPPER_FLOOR);
  // A strip only 0.3 deep along the front, under the upper outer wall. The hall behind it stays
  // open up to the gallery.
  addSlab(kit, [-HALL + 0.06, -y], [HALL - 0.06, -y + 0.3], UPPER_FLOOR);
}

function addStorey(kit: SampleKit, z: number, hallFront: Opening[]): void {
  // Windows are 2 wide and 0.8 apart: from -12.3, three of them cover -12.3 to -10.3, -9.5 to -7.5
  // and -6.7 to -4.7, which ends before the hall at -4.
  const windows = (start: number, count: number) =>
    steps(start, 2.8, count).map((at): Opening => ['window', at, at + 2]);
  const facade = (hall: Opening[]) => ({
    along: 'x' as const,
    from: -HALF_WIDTH - 0.15,
    to: HALF_WIDTH + 0.15,
    openings: [...windows(-12.3, 3), ...hall, ...windows(4.7, 3)],
  });
  // The long facades take the corners, so walls across the building stop 0.15 short of the
  // facades' centre lines and don't overlap them.
  const across = { along: 'y' as const, from: -HALF_DEPTH + 0.15, to: HALF_DEPTH - 0.15 };
  // The last argument is the sign of the direction into the building: 1 for the south wall, -1 for
  // the north wall, and the opposite of `side` for the other two.
  addOuterWall(kit, { ...facade(hallFront), at: -HALF_DEPTH }, z, 1);
  addOuterWall(kit, { ...facade([['glazing', -3, 3]]), at: HALF_DEPTH }, z, -1);
  for (const side of [-1, 1])
    addOuterWall(kit, { ...across, at: side * HALF_WIDTH, openings: windows(-5.8, 2).concat(windows(1, 2)) }, z, -side);
  addPartition(
    kit,
    {
      ...across,
      at: -HALL,
      openings: [
        ['window', -5.5, 1.5],
        ['passage', 3.4, 5.8],
      ],
    },
    z,
  );
  // The door, like the passage in the west partition, lies north of GALLERY_EDGE. Further south it
  // would open into the void on the upper level.
  addPartition(kit, { ...across, at: HALL, openings: [['door', 4, 5.1]] }, z, Color.featureWall);
  addPartition(
    kit,
    {
      along: 'x',
      at: 0,
      from: HALL + 0.06,
      to: HALF_WIDTH - 0.15,
      openings: [
        ['door', 4.8, 5.9],
        ['glazing', 6.5, 11],
      ],
    },
    z,
  );

  for (const y of [-2.1, 2.1])
    kit.add(Kinds.column, [cylinder([-8.5, y, z], [-8.5, y, z + ROOM_HEIGHT], 0.35, Color.plaster)]);
  for (const y of [-4.4, 0, 4.2]) for (const x of [-11.4, -9.7, -6.6]) addDeskPair(kit, [x, y, z]);
  addMeetingTable(kit, [8.7, -3.6, z], 5);
  for (const x of [8, 10.8]) addDeskPair(kit, [x, 4, z]);
  // The two shelves stand back to back, one on each side of the partition at y 0, and clear of its
  // openings, which end at x 11.
  addShelf(kit, [11.95, 0.3, z]);
  addShelf(kit, [11.95, -0.3, z]);
  for (const [x, y] of [
    [-4.7, -6.2],
    [12.2, -6.2],
    [4.8, 6.2],
    [-3.4, 6.3],
  ])
    addPottedPlant(kit, [x, y, z]);
}

function addHall(kit: SampleKit): void {
  const [treads, going, west, east] = [20, 0.29, 2.5, HALL - 0.1];
  // Counts back from the gallery, so that the last tread ends at its edge: 2.5 - 20 * 0.29 = -3.3.
  // The treads' tops rise evenly, and the twentieth is level with the upper floor.
  const foot = GALLERY_EDGE - treads * going;
  const stepParts = steps(0, 1, treads).map((i) => {
    const top = ((i + 1) * UPPER_FLOOR) / treads;
    return box([west, foot + i * going, top - 0.07], [east, foot + (i + 1) * going, top], Color.wood);
  });
  const spine = member(UNIT_BOX, [3.2, foot + 0.2, 0], [3.2, GALLERY_EDGE, UPPER_FLOOR - 0.2], 0.3, 0.2, Color.frame);
  kit.add(Kinds.stair, [...stepParts, spine], { Height: UPPER_FLOOR });
  kit.add(Kinds.railing, railing([west, foot + 0.1, 0.15], [west, GALLERY_EDGE - 0.1, UPPER_FLOOR], Color.frame));
  addReception(kit, [-0.6, 3.6, 0]);
  addLounge(kit, [-2.5, -2.2, 0]);
  addPottedPlant(kit, [3.2, -6.1, 0]);
  // The posts end at 2.9, where the canopy's slab begins. Its rear edge touches the outer face of
  // the front wall.
  const posts = [-2.3, 2.3].map((x) => bar([x, -9.7, 0], [x, -9.7, 2.9], Color.frame, 0.12));
  kit.add(Kinds.canopy, [box([-2.6, -10, 2.9], [2.6, -HALF_DEPTH - 0.15, 3.1], Color.frame), ...posts]);
}

function addRoof(kit: SampleKit): void {
  const [x, y, top] = [HALF_WIDTH + 0.5, HALF_DEPTH + 0.5, EAVES + SLAB];
  const edges = [-1, 1].flatMap((side) => [
    box([-x - 0.2, side * y, EAVES], [x + 0.2, side * (y + 0.2), top + 0.25], Color.frame),
    box([side * x, -y, EAVES], [side * (x + 0.2), y, top + 0.25], Color.frame),
  ]);
  const layers = [
    box([-x, -y, EAVES], [x, y, top - 0.1], Color.plaster),
    box([-x, -y, top - 0.1], [x, y, top], Color.roof),
  ];
  kit.add(Kinds.roof, [...layers, ...edges], { Area: 4 * x * y });
  // Two blocks of four columns and four rows make 32 panels and leave the middle of the roof free.
  // A panel is 2 wide in steps of 2.1, and its north edge is the higher one, so it tilts to the
  // south.
  for (const east of [...steps(-11, 2.1, 4), ...steps(4.7, 2.1, 4)]) {
    for (const north of steps(-5.5, 3, 4)) {
      const [low, high] = [top + 0.1, top + 0.7];
      kit.add(Kinds.solarPanel, [
        member(UNIT_BOX, [east, north, low], [east, north + 1.7, high], 2, 0.05, Color.solar),
        bar([east, north + 1.6, top], [east, north + 1.6, high - 0.06], Color.frame),
      ]);
    }
  }
}

function addGrounds(kit: SampleKit): void {
  // The lawn lies 0.1 below the paving, whose top is level with the ground floor at 0.
  const lawn = -0.1;
  kit.add(Kinds.ground, [box([-21, -19, -0.6], [21, 13, lawn], Color.lawn)], { Description: 'Lawn' });
  const paving = [
    box([-2.6, -19, lawn], [2.6, -11, 0], Color.paving),
    box([-8, -11, lawn], [8, -HALF_DEPTH - 0.15, 0], Color.paving),
  ];
  kit.add(Kinds.ground, paving, { Description: 'Forecourt' });
  for (const [x, y, height] of [
    [-17.5, -13, 7],
    [-11, -15.5, 5],
    [-17.5, 2, 8],
    [-16.5, 9.5, 6.5],
    [17.5, 8.5, 8],
    [18, 0, 6],
    [6.5, -16, 3.5],
    [-6, -15.5, 3.5],
  ]) {
    addTree(kit, [x, y, lawn], height);
  }
  for (const x of [-7, -4.5, 4.5, 7]) addPottedPlant(kit, [x, -10.3, 0]);
}
