/*
 * Fills a builder with a grid of equally large units, each an assembly of 250 elements, and then
 * adds two views. A unit has paving, tanks and a steel frame whose levels carry vessels and pipes.
 * Places within a unit are relative: the `at` function that is handed down adds the unit's origin.
 * Heights and pipe colours vary with the unit's number, not by chance.
 */
import { box, cylinder, unitCylinder } from '../model/geometry/parts';
import { add } from '../model/geometry/vectors';
import type { ModelBuilder } from '../model/ModelBuilder';
import type { Point } from '../model/types';
import { addView, addWideView, lookAt, seeAll } from '../thumbnails/views';
import { SHELL } from './plant/equipment';
import { Color, Kinds } from './plant/kinds';
import { pairs, SampleKit, steps } from './SampleKit';
import { bar } from './sharedParts';

/**
 * Must match what `addUnit` adds. The assembly, its paving and 8 tanks make 10; each of the 4
 * levels has 9 columns, 12 beams, a grating, 2 vessels, 24 pipes and 12 valves, which make 60. So
 * 10 + 4 * 60 = 250.
 */
const ELEMENTS_PER_UNIT = 250;
const [UNIT_WIDTH, UNIT_DEPTH] = [20, 28];
const GRID = [2, 8, 14];
const PIPE = unitCylinder(8);
const PIPE_COLORS = [0x55a868ff, 0xe8c547ff, 0x3ba7dbff, 0xd23b2fff, 0xdfe3e8ff];

/** Builds a field of plain process units for measuring. The number of elements is a multiple of 250. */
export function buildLargePlant(builder: ModelBuilder, elementCount: number): void {
  const kit = new SampleKit(builder, 'ProcessPlant');
  const unitCount = elementCount / ELEMENTS_PER_UNIT;
  // Gives about twice as many units per row as there are rows: 200 units make 10 rows of 20, a
  // field of 400 by 280.
  const perRow = Math.ceil(Math.sqrt(2 * unitCount));
  for (const unit of steps(0, 1, unitCount)) {
    const origin: Point = [(unit % perRow) * UNIT_WIDTH, Math.floor(unit / perRow) * UNIT_DEPTH, 0];
    kit.assembly(Kinds.area, `U${unit + 1}`, {}, () => addUnit(kit, (...offset) => add(origin, offset), unit));
  }
  addView(builder, 'Corner Units', lookAt([-28, -36, 38], [22, 22, 6]));
  addWideView(builder, 'Entire Complex', seeAll(builder, [-0.9, -0.8, 0.7], { margin: 0.62 }));
}

type Place = (x: number, y: number, z: number) => Point;

function addUnit(kit: SampleKit, at: Place, unit: number): void {
  kit.add(Kinds.paving, [box(at(0, 0, -0.3), at(UNIT_WIDTH, UNIT_DEPTH, 0), Color.paving)]);
  for (const i of steps(0, 1, 8)) {
    const [x, y] = [2.5 + (i % 4) * 4, 19 + Math.floor(i / 4) * 4.5];
    const height = 4 + ((unit * 7 + i * i * 5) % 19);
    kit.add(Kinds.tank, [cylinder(at(x, y, 0), at(x, y, height), 3.2, Color.tank, SHELL)], { Height: height });
  }
  // Five heights make four levels. Unit 1 has levels of 3.5 + 3 / 3 = 4.5, so its heights are 0,
  // 4.5, 9, 13.5 and 18.
  for (const [bottom, top] of pairs(steps(0, 3.5 + ((unit * 3) % 7) / 3, 5))) {
    addFrame(kit, at, bottom, top);
    addContents(kit, at, bottom, top, unit);
  }
}

function addFrame(kit: SampleKit, at: Place, bottom: number, top: number): void {
  const z = top - 0.2;
  for (const a of GRID) {
    for (const b of GRID)
      kit.add(Kinds.column, [bar(at(a, b, bottom), at(a, b, top - 0.05), Color.steel, 0.3)], { Length: top - bottom });
    for (const [from, to] of pairs(GRID)) {
      // Grid lines are 6 apart and a beam stops 0.15 short of both, hence the fixed length of 5.7.
      kit.add(Kinds.beam, [bar(at(from + 0.15, a, z), at(to - 0.15, a, z), Color.steel, 0.3)], { Length: 5.7 });
      kit.add(Kinds.beam, [bar(at(a, from + 0.15, z), at(a, to - 0.15, z), Color.steel, 0.3)], { Length: 5.7 });
    }
  }
  // Covers x 2 to 14 and y 8 to 14, so 12 * 6 = 72. The pipes run beside it, at y 2.6 to 7.44.
  kit.add(Kinds.grating, [box(at(GRID[0], GRID[1], top - 0.05), at(GRID[2], GRID[2], top), Color.grating)], {
    Area: 72,
  });
}

function addContents(kit: SampleKit, at: Place, bottom: number, top: number, unit: number): void {
  for (const x of [3, 9]) {
    kit.add(Kinds.vessel, [cylinder(at(x, 11, bottom + 1), at(x + 4, 11, bottom + 1), 2, Color.vessel)], {
      Diameter: 2,
    });
  }
  steps(2.6, 0.44, 12).forEach((y, line) => {
    const color = PIPE_COLORS[(line + unit) % PIPE_COLORS.length];
    const along = (from: number, to: number, diameter: number, partColor: number) => [
      cylinder(at(from, y, top + 0.15), at(to, y, top + 0.15), diameter, partColor, PIPE),
    ];
    // Staggers the valves of neighbouring lines. With 15, the three pieces measure 15 + 0.5 + 4.5
    // = 20, the width of the unit.
    const valveX = 15 + (line % 4);
    kit.add(Kinds.pipe, along(0, valveX, 0.25, color), { Length: valveX, 'Nominal Size': 250 });
    kit.add(Kinds.valve, along(valveX, valveX + 0.5, 0.4, Color.valve), { 'Nominal Size': 250 });
    kit.add(Kinds.pipe, along(valveX + 0.5, UNIT_WIDTH, 0.25, color), {
      Length: UNIT_WIDTH - valveX - 0.5,
      'Nominal Size': 250,
    });
  });
}
