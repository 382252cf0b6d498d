/*
 * Turns the entity of a section into an outer polygon with holes. The attributes present decide
 * how: a curve with a thickness is widened on both sides, an outer curve is read together with its
 * inner ones, and otherwise the loops are built from the numeric attributes and then moved by the
 * section's position. The loops of all three ways pass through the same removal of repeated
 * corners and the same check before they are returned.
 */
import { type Entity, type IfcFile, numbersOf, references } from '../IfcFile';
import { type Fineness, FULL_TURN, linesOfArc } from './arcs';
import type { CurveReader } from './CurveReader';
import { type Corner, isWithin, type Outline, rounded, thickened, toCorners, unit, withoutRepeats } from './outlines';
import { type Measures, SECTIONS } from './sections';

/** The share of the greatest deviation at which even sheet of 0.25 mm stays whole. */
const LEAST_SHARE = 0.25;

/** Reads cross sections as polygons that follow their arcs and fillets closely enough. */
export class ProfileReader {
  readonly #file: IfcFile;

  constructor(readonly curves: CurveReader) {
    this.#file = curves.file;
  }

  /** Returns undefined for sections of other kinds, and for damaged ones. */
  read(id: number, fineness: Fineness): Outline | undefined {
    const loops = this.#loopsOf(id, fineness)?.map((loop) => withoutRepeats(loop, fineness));
    // Repeats are gone by now, so three corners here are three that differ from their
    // predecessors. One loop that fails, even a hole, rejects the whole section.
    if (!loops?.every((loop) => loop.length > 2 && loop.flat().every(Number.isFinite))) return undefined;
    return { outer: loops[0], holes: loops.slice(1) };
  }

  #loopsOf(id: number, fineness: Fineness): Corner[][] | undefined {
    const profile = this.#file.get(id);
    const { Curve, OuterCurve, InnerCurves, Thickness } = profile;
    if (Curve && Thickness) {
      const line = this.#readLoop(references(Curve)[0], { ...fineness, isOutside: true });
      return line && [thickened(line, numbersOf(Thickness)[0])];
    }
    if (OuterCurve) {
      const curves = [OuterCurve, InnerCurves].flatMap(references);
      const [outer, ...others] = curves.map((curve) => this.#readLoop(curve, fineness));
      const holes = others.filter((hole) => hole !== undefined);
      const { share = 1 } = fineness;
      // Without holes the last test passes at once. The share falls to a quarter with each retry,
      // so 1 ends at 0.25 and 0.5 at 0.125.
      if (!outer || share <= LEAST_SHARE || holes.flat().every((corner) => isWithin(corner, outer)))
        return outer && [outer, ...holes];
      // The circles of thin sheet begin at different angles, so that their lines cross unless they are shorter.
      return this.#loopsOf(id, { ...fineness, share: share * LEAST_SHARE });
    }
    const measures = this.#measuresOf(profile);
    const sharp = SECTIONS.get(this.#file.step.typeOf(id))?.(measures);
    const loops = sharp?.map((loop) => rounded(loop, fineness)) ?? roundSection(measures, fineness);
    return loops?.map((loop) => loop.map(this.#placeOf(profile)));
  }

  #readLoop(curve: number, fineness: Fineness): Corner[] | undefined {
    const path = this.curves.read(curve, fineness);
    return path && toCorners(path.corners);
  }

  #measuresOf(profile: Entity): Measures {
    // Text isn't converted here, so only attributes that begin with a real number become measures.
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
    // With a direction of (0, 2) and a location of (10, 0), the corner (3, 1) goes to (9, 3).
    return ([x, y]) => [left + x * cos - y * sin, low + x * sin + y * cos];
  }
}

/** The outline of a disc, a pipe or an ellipse. */
export function roundSection(measures: Measures, fineness: Fineness): Corner[][] | undefined {
  // A circle has no semi-axes, so that its radius stands in for both.
  const { Radius, SemiAxis1: x = Radius, SemiAxis2: y = Radius, WallThickness: wall } = measures;
  if (!x || !y) return undefined;
  const ring = (x: number, y: number) => {
    const lines = linesOfArc(Math.max(x, y), FULL_TURN, fineness);
    return Array.from({ length: lines }, (_, i): Corner => {
      const angle = (FULL_TURN * i) / lines;
      return [Math.cos(angle) * x, Math.sin(angle) * y];
    });
  };
  // A pipe of radius 10 with a wall of 2 gets a second ring of radius 8. A wall of 0 means a full
  // disc.
  return wall ? [ring(x, y), ring(x - wall, y - wall)] : [ring(x, y)];
}
