import { type Entity, type IfcFile, numbersOf, references } from '../IfcFile';
import { type Fineness, FULL_TURN, linesOfArc } from './arcs';
import type { CurveReader } from './CurveReader';
import { type Corner, type Outline, rounded, thickened, toCorners, unit, withoutRepeats } from './outlines';
import { type Measures, SECTIONS } from './sections';

/**
 * In metres. The hole of a thinner wall has its corners beside those of the outside, so that the wall is never cut. Walls of
 * 5 mm are common, and count as thin in every unit, however they are rounded.
 */
const THIN_WALL = 0.005001;
const LEAST_SHARE = 0.05;

/** Reads cross sections as polygons that follow their arcs and fillets closely enough. */
export class ProfileReader {
  readonly #file: IfcFile;

  constructor(readonly curves: CurveReader) {
    this.#file = curves.file;
  }

  /** Returns undefined for sections of other kinds, and for damaged ones. */
  read(id: number, fineness: Fineness): Outline | undefined {
    const loops = this.#loopsOf(id, fineness)?.map((loop) => withoutRepeats(loop, fineness));
    if (!loops?.every((loop) => loop.length > 2 && loop.flat().every(Number.isFinite))) return undefined;
    return { outer: loops[0], holes: loops.slice(1) };
  }

  #loopsOf(id: number, fineness: Fineness): Corner[][] | undefined {
    const profile = this.#file.get(id);
    const { Curve, OuterCurve, Thickness } = profile;
    if (Curve && Thickness) {
      const line = this.#readLoop(references(Curve)[0], { ...fineness, isOutside: true });
      return line && [thickened(line, numbersOf(Thickness)[0])];
    }
    if (OuterCurve) return this.#drawnLoops(profile, fineness);
    const measures = this.#measuresOf(profile);
    const sharp = SECTIONS.get(this.#file.step.typeOf(id))?.(measures);
    const loops = sharp?.map((loop) => rounded(loop, fineness)) ?? roundSection(measures, fineness);
    return loops?.map((loop) => loop.map(this.#placeOf(profile)));
  }

  #drawnLoops(profile: Entity, fineness: Fineness): Corner[][] | undefined {
    const outer = this.#readLoop(references(profile.OuterCurve)[0], fineness);
    const holes = references(profile.InnerCurves)
      .map((curve) => this.#readLoop(curve, { ...fineness, isOutside: true }))
      .filter((loop) => loop !== undefined);
    if (!outer) return undefined;
    const wall = Math.min(...holes.map((hole) => gapBetween(hole, outer))) * fineness.metres;
    const share = Math.max(wall / THIN_WALL, LEAST_SHARE);
    // The corners of the hole in a thin wall would otherwise reach through its outside.
    return share < (fineness.share ?? 1) ? this.#drawnLoops(profile, { ...fineness, share }) : [outer, ...holes];
  }

  #readLoop(curve: number, fineness: Fineness): Corner[] | undefined {
    const path = this.curves.read(curve, fineness);
    return path && toCorners(path.corners);
  }

  #measuresOf(profile: Entity): Measures {
    const numbers = Object.entries(profile).filter(([, value]) => Number.isFinite(value?.[0].value));
    return Object.fromEntries(
      numbers.map(([name, value]) => [
        name,
        Number(value![0].value) * (name.endsWith('Slope') ? this.curves.radians : 1),
      ]),
    );
  }

  #placeOf({ Position }: Entity): (corner: Corner) => Corner {
    const { Location, RefDirection } = this.#file.follow(Position);
    const [left = 0, low = 0] = numbersOf(this.#file.follow(Location).Coordinates);
    const [east = 1, north = 0] = numbersOf(this.#file.follow(RefDirection).DirectionRatios);
    const [cos, sin] = unit([east, north]);
    return ([x, y]) => [left + x * cos - y * sin, low + x * sin + y * cos];
  }
}

/** How far apart two loops are at the sides. */
function gapBetween(hole: Corner[], outer: Corner[]): number {
  const sides = [0, 1].flatMap((axis) => {
    const [inside, outside] = [hole, outer].map((loop) => loop.map((corner) => corner[axis]));
    return [Math.min(...inside) - Math.min(...outside), Math.max(...outside) - Math.max(...inside)];
  });
  return Math.min(...sides);
}

/** The outline of a disc, a pipe or an ellipse. */
export function roundSection(measures: Measures, fineness: Fineness): Corner[][] | undefined {
  const { Radius, SemiAxis1: x = Radius, SemiAxis2: y = Radius, WallThickness: wall } = measures;
  if (!x || !y) return undefined;
  const lines = linesOfArc(Math.max(x, y), FULL_TURN, fineness);
  const ring = (size: number) =>
    Array.from({ length: lines }, (_, i): Corner => {
      const angle = (FULL_TURN * i) / lines;
      return [Math.cos(angle) * x * size, Math.sin(angle) * y * size];
    });
  const reach = 1 / Math.cos(Math.PI / lines);
  const outer = ring(fineness.isOutside ? reach : 1);
  if (!wall) return [outer];
  // A hole has its corners outside, so that what fits into it exactly doesn't collide with it.
  return [outer, ring((1 - wall / x) * (wall * fineness.metres > THIN_WALL ? reach : 1))];
}
