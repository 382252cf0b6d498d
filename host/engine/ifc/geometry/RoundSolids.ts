import { cross, distance, dot, normalize, scale, subtract } from '../../model/geometry/vectors';
import type { Point } from '../../model/types';
import { type Entity, type IfcFile, numbersOf, references } from '../IfcFile';
import { type Conic, type Fineness, FULL_TURN, followArc, roundCorners } from './arcs';
import { partOf } from './CurveReader';
import { type MesherInput, real } from './MesherInput';
import { type Corner, type Outline, toCorners, unit } from './outlines';
import { type ProfileReader, roundSection } from './ProfileReader';
import { ALL_DIGITS, addLines, profileOf } from './writeShapes';

/** Where a round section is swept along an arc, each of the two may use up half of the deviation. */
const HALF = 0.5;
/** In metres. A shorter line of a directrix has no sure direction. */
const SHORTEST = 0.00001;
/** A damaged file may have a radius of any size. web-ifc draws such a solid by itself, with few lines. */
const MOST_CORNERS = 1_000_000;
/** In radians. Many files round their angles, so this much of a full turn may be missing. */
const ROUNDING = 0.002;

/** An axis about which a section turns, and the direction in which that lies. */
interface Axis {
  centre: Point;
  along: Point;
  away: Point;
}

/** The type and the arguments of a solid, without its position, which comes second. */
type Solid = [type: string, section: string, ...others: string[]];

const UPRIGHT: Axis = { centre: [0, 0, 0], along: [0, 0, 1], away: [1, 0, 0] };

/** Rewrites solids with round surfaces as sections that are swept along lines, as finely as their sizes demand. */
export class RoundSolids {
  readonly #file: IfcFile;

  constructor(
    readonly input: MesherInput,
    private readonly profiles: ProfileReader,
    private readonly finenessOf: (id: number) => Fineness,
  ) {
    this.#file = input.file;
  }

  rewrite(): void {
    const kinds: [type: string, make: (solid: Entity, fineness: Fineness, id: number) => Solid | undefined][] = [
      ['IFCSWEPTDISKSOLID', this.#sweepDisk],
      ['IFCSWEPTDISKSOLIDPOLYGONAL', this.#sweepDisk],
      ['IFCSURFACECURVESWEPTAREASOLID', this.#refineSweep],
      ['IFCFIXEDREFERENCESWEPTAREASOLID', this.#refineSweep],
      ['IFCEXTRUDEDAREASOLIDTAPERED', this.#refineTaper],
      ['IFCREVOLVEDAREASOLID', this.#revolveArea],
      ['IFCSPHERE', this.#revolveSphere],
      ['IFCRIGHTCIRCULARCONE', this.#revolveCone],
      ['IFCRIGHTCIRCULARCYLINDER', this.#extrudeCylinder],
    ];
    for (const [type, make] of kinds) {
      const made = new Map<string, Solid | undefined>();
      this.input.rewriteEach(this.input.idsOf(type), (id) => {
        const solid = this.#file.get(id);
        const fineness = this.finenessOf(id);
        const [position] = references(solid.Position);
        const content = `${fineness.metres} ${this.input.contentOf(id, position)}`;
        if (!made.has(content)) made.set(content, make.call(this, solid, fineness, id));
        const [newType, section, ...others] = made.get(content) ?? [];
        if (newType) this.input.replace(id, newType, section!, position ? `#${position}` : '$', ...others);
      });
    }
  }

  #sweepDisk(solid: Entity, fineness: Fineness): Solid | undefined {
    const [Radius, inner = 0, fillet = 0] = [solid.Radius, solid.InnerRadius, solid.FilletRadius].map(
      (length) => numbersOf(length)[0],
    );
    const directrix = this.#readDirectrix(solid, { ...fineness, countedRadius: (radius) => radius + Radius }, fillet);
    if (!directrix) return undefined;
    const share = directrix.length > 2 ? HALF : 1;
    const section = roundSection({ Radius, WallThickness: inner && Radius - inner }, { ...fineness, share });
    if (!section) return undefined;
    const [outer, ...holes] = section;
    return this.#sweep({ outer, holes }, directrix, sideways(subtract(directrix[1], directrix[0])));
  }

  /** Only the outlines of the section and of the directrix change here. */
  #refineSweep(solid: Entity, fineness: Fineness, id: number): Solid | undefined {
    const outline = this.profiles.read(references(solid.SweptArea)[0], { ...fineness, share: HALF });
    if (!outline) return undefined;
    const reach = reachOf(outline);
    const directrix = this.#readDirectrix(solid, { ...fineness, countedRadius: (radius) => radius + reach });
    if (!directrix) return undefined;
    const { input } = this;
    const [reference] = input.argumentsOf(id).slice(5);
    const section = input.add(...profileOf(input, outline));
    const lines = addLines(input, directrix);
    return [this.#file.step.typeOf(id), section, lines, '$', '$', reference];
  }

  /** The straight lines that stand for the part of a directrix that is used. */
  #readDirectrix(solid: Entity, fineness: Fineness, fillet = 0): Point[] | undefined {
    const options = { ...fineness, share: HALF, isOutside: true };
    const path = this.profiles.curves.read(references(solid.Directrix)[0], options);
    if (!path) return undefined;
    const [from, to] = [solid.StartParam, solid.EndParam].map((parameter) => numbersOf(parameter)[0]);
    const lines = partOf(path, from, to).corners.filter(
      (corner, i, corners) => i === 0 || distance(corner, corners[i - 1]) * fineness.metres > SHORTEST,
    );
    const corners = roundCorners(
      lines,
      lines.map(() => fillet),
      false,
      options,
    );
    return corners.length > 1 && corners.flat().every(Number.isFinite) ? corners : undefined;
  }

  /** Both ends get equally many corners, which web-ifc joins one by one. An end may be derived, mostly from the other. */
  #refineTaper(solid: Entity, fineness: Fineness, id: number): Solid | undefined {
    const { input } = this;
    const ends = [solid.SweptArea, solid.EndSweptArea].map((area) => references(area)[0]);
    const sources = ends.map((end) => references(this.#file.get(end).ParentProfile)[0] ?? end);
    const metres = Math.max(...sources.map((source) => this.finenessOf(source).metres));
    const reach = Math.max(...sources.map((source) => reachOf(this.profiles.read(source, fineness))));
    const sections = sources.map((source, i) => {
      const outline = this.profiles.read(source, { ...fineness, metres, countedRadius: () => reach });
      if (!outline) return `#${ends[i]}`;
      const section = input.add(...profileOf(input, outline));
      if (source === ends[i]) return section;
      const [kind, name, , operator] = input.argumentsOf(ends[i]);
      return input.add('IFCDERIVEDPROFILEDEF', kind, name, section, operator, '$');
    });
    const [direction, depth] = input.argumentsOf(id).slice(2);
    return ['IFCEXTRUDEDAREASOLIDTAPERED', sections[0], direction, depth, sections[1]];
  }

  #revolveArea({ SweptArea, Axis, Angle }: Entity, fineness: Fineness): Solid | undefined {
    const axis = this.#file.follow(Axis);
    const [centreX = 0, centreY = 0] = numbersOf(this.#file.follow(axis.Location).Coordinates);
    const [alongX, alongY, alongZ] = numbersOf(this.#file.follow(axis.Axis).DirectionRatios);
    const outline = this.profiles.read(references(SweptArea)[0], { ...fineness, share: HALF });
    if (!outline || alongZ || !(Math.hypot(alongX, alongY) > 0)) return undefined;
    const [x, y] = unit([alongX, alongY]);
    const awayFrom = ([cornerX, cornerY]: Corner) => (cornerY - centreY) * x - (cornerX - centreX) * y;
    const side = Math.sign(outline.outer.reduce((sum, corner) => sum + awayFrom(corner), 0));
    const section = mapOutline(outline, (corner) => [
      (corner[0] - centreX) * x + (corner[1] - centreY) * y,
      awayFrom(corner) * side,
    ]);
    const angle = numbersOf(Angle)[0] * this.profiles.curves.radians;
    return this.#revolve(
      section,
      { centre: [centreX, centreY, 0], along: [x, y, 0], away: [-y * side, x * side, 0] },
      angle,
      fineness,
    );
  }

  #revolveSphere({ Radius }: Entity, fineness: Fineness): Solid | undefined {
    const [radius] = numbersOf(Radius);
    const circle: Conic = { centre: [0, 0, 0], x: [0, radius, 0], y: [radius, 0, 0] };
    const { corners } = followArc(circle, -FULL_TURN / 4, FULL_TURN / 2, { ...fineness, share: HALF });
    return this.#revolve({ outer: toCorners(corners), holes: [] }, UPRIGHT, FULL_TURN, fineness);
  }

  #revolveCone({ Height, BottomRadius }: Entity, fineness: Fineness): Solid | undefined {
    const [[height], [radius]] = [Height, BottomRadius].map(numbersOf);
    const outer: Corner[] = [
      [0, 0],
      [0, radius],
      [height, 0],
    ];
    return this.#revolve({ outer, holes: [] }, UPRIGHT, FULL_TURN, fineness);
  }

  #extrudeCylinder({ Height, Radius }: Entity, fineness: Fineness): Solid | undefined {
    const { input } = this;
    const [outer] = roundSection({ Radius: numbersOf(Radius)[0] }, fineness) ?? [];
    if (!outer) return undefined;
    const section = input.add(...profileOf(input, { outer, holes: [] }));
    const up = input.add('IFCDIRECTION', '(0.,0.,1.)');
    return ['IFCEXTRUDEDAREASOLID', section, up, real(numbersOf(Height)[0])];
  }

  /** Turns an outline about an axis. Its coordinates are those along the axis and away from it. */
  #revolve(outline: Outline, { centre, along, away }: Axis, angle: number, fineness: Fineness): Solid | undefined {
    const radius = Math.max(...outline.outer.map(([, distance]) => distance));
    if (!(radius > 0) || !angle || outline.outer.some(([, distance]) => distance < -SHORTEST / fineness.metres))
      return undefined;
    const axis = scale(along, Math.sign(angle));
    const circle = { centre, x: scale(away, radius), y: scale(cross(axis, away), radius) };
    const isFull = Math.abs(angle) > FULL_TURN - ROUNDING;
    const arc = { ...fineness, share: HALF, isOutside: !isFull };
    const { corners, turns } = followArc(circle, 0, isFull ? FULL_TURN : Math.abs(angle), arc);
    // Where two lines meet, the section is stretched away from the axis, unless its corners lie outside anyway.
    const stretch = isFull ? Math.cos(turns[1] / 2) : 1;
    const section = mapOutline(outline, ([length, distance]) => [
      length * Math.sign(angle),
      (distance - radius) * stretch,
    ]);
    return this.#sweep(section, corners, axis);
  }

  /** Sweeps a section along lines. Its X axis begins in the direction `up`. */
  #sweep(outline: Outline, directrix: Point[], up: Point): Solid | undefined {
    const { input } = this;
    if (outline.outer.length * directrix.length > MOST_CORNERS) return undefined;
    const section = input.add(...profileOf(input, outline, '.AREA.', ALL_DIGITS));
    const origin = input.add('IFCCARTESIANPOINT', '(0.,0.,0.)');
    const plane = input.add(
      'IFCPLANE',
      input.add('IFCAXIS2PLACEMENT3D', origin, input.add('IFCDIRECTION', up.map(real)), '$'),
    );
    return ['IFCSURFACECURVESWEPTAREASOLID', section, addLines(input, directrix, ALL_DIGITS), '$', '$', plane];
  }
}

/** How far a section reaches from its origin. */
function reachOf(outline: Outline | undefined): number {
  return Math.max(0, ...(outline?.outer.map(([x, y]) => Math.hypot(x, y)) ?? []));
}

function mapOutline({ outer, holes }: Outline, map: (corner: Corner) => Corner): Outline {
  return { outer: outer.map(map), holes: holes.map((hole) => hole.map(map)) };
}

/** The direction at right angles to another that comes closest to one of the axes. */
function sideways(direction: Point): Point {
  const axes: Point[] = [
    [1, 0, 0],
    [0, 1, 0],
    [0, 0, 1],
  ];
  const [axis] = axes.sort((a, b) => Math.abs(dot(a, direction)) - Math.abs(dot(b, direction)));
  return normalize(cross(cross(direction, axis), direction));
}
