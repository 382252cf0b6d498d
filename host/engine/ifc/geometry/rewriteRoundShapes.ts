import { IFCBOOLEANRESULT, IFCFEATUREELEMENTSUBTRACTION } from 'web-ifc';
import { type Entity, type IfcFile, references, textOf } from '../IfcFile';
import type { IfcUnits } from '../IfcUnits';
import type { Fineness } from './arcs';
import { CurveReader, SPLINES } from './CurveReader';
import type { DrawnSizes } from './DrawnSizes';
import type { MesherInput } from './MesherInput';
import { toCorners } from './outlines';
import { ProfileReader } from './ProfileReader';
import { RoundSolids } from './RoundSolids';
import { SECTIONS } from './sections';
import { addPoints, type Profile, profileOf } from './writeShapes';

/** Sections that web-ifc draws as they are. */
const ANGULAR = ['IFCRECTANGLEPROFILEDEF', 'IFCTRAPEZIUMPROFILEDEF'];
const PARAMETRIC = [...SECTIONS.keys(), 'IFCCIRCLEPROFILEDEF', 'IFCCIRCLEHOLLOWPROFILEDEF', 'IFCELLIPSEPROFILEDEF'];
const DRAWN = ['IFCARBITRARYCLOSEDPROFILEDEF', 'IFCARBITRARYPROFILEDEFWITHVOIDS', 'IFCCENTERLINEPROFILEDEF'];
const CURVED = ['IFCTRIMMEDCURVE', 'IFCINDEXEDPOLYCURVE', 'IFCCIRCLE', 'IFCELLIPSE', ...SPLINES];
/** The attributes by which a curve or an edge follows a part of another curve. */
const BASES = new Map([
  ['IFCTRIMMEDCURVE', 'BasisCurve'],
  ['IFCEDGECURVE', 'EdgeGeometry'],
  ['IFCSURFACECURVE', 'Curve3D'],
  ['IFCSEAMCURVE', 'Curve3D'],
  ['IFCINTERSECTIONCURVE', 'Curve3D'],
  ['IFCCURVESEGMENT', 'ParentCurve'],
]);

/**
 * Replaces everything round by straight lines, whose number follows from the size in the model. web-ifc would draw all
 * circles with the same number. It also lacks some sections, and the fillets of most. Returns the sections that have
 * changed.
 */
export function rewriteRoundShapes(input: MesherInput, units: IfcUnits, sizes: DrawnSizes): Set<number> {
  const profiles = new ProfileReader(new CurveReader(input.file, units.radians));
  const cutters = findCutters(input.file);
  const finenessOf = (id: number) => ({ metres: sizes.metresOf(id), isOutside: cutters.has(id) });
  rewriteCurves(input, profiles.curves, finenessOf);
  const sections = rewriteProfiles(input, profiles, finenessOf);
  new RoundSolids(input, profiles, finenessOf).rewrite();
  return sections;
}

/** All that draws what is cut out of elements. It is drawn from outside, so that what fits into a hole fits there too. */
function findCutters(file: IfcFile): Set<number> {
  const openings = file.all(IFCFEATUREELEMENTSUBTRACTION).flatMap(({ Representation }) => references(Representation));
  const operands = file
    .all(IFCBOOLEANRESULT)
    .flatMap(({ Operator, SecondOperand }) => (textOf(Operator) === 'DIFFERENCE' ? references(SecondOperand) : []));
  return file.step.reachedFrom([...openings, ...operands]);
}

function rewriteProfiles(
  input: MesherInput,
  profiles: ProfileReader,
  finenessOf: (id: number) => Fineness,
): Set<number> {
  const { file } = input;
  const isCurved = (curve: number) => !isStraight(file, curve);
  const ids = [
    ...PARAMETRIC.filter((type) => !ANGULAR.includes(type)).flatMap((type) => input.idsOf(type)),
    ...DRAWN.flatMap((type) => input.idsOf(type)).filter((id) => {
      const { Curve, OuterCurve, InnerCurves } = file.get(id);
      return Curve || [OuterCurve, InnerCurves].flatMap((curve) => references(curve)).some(isCurved);
    }),
  ];
  const made = new Map<string, Profile | undefined>();
  const rewritten = new Set<number>();
  input.rewriteEach(ids, (id) => {
    const fineness = finenessOf(id);
    const content = `${file.step.typeOf(id)} ${fineness.metres} ${fineness.isOutside} ${input.contentOf(id)}`;
    if (!made.has(content)) {
      const outline = profiles.read(id, fineness);
      made.set(content, outline && profileOf(input, outline, input.argumentsOf(id)[0]));
    }
    const profile = made.get(content);
    if (!profile) return;
    input.replace(id, ...profile);
    rewritten.add(id);
  });
  return rewritten;
}

function rewriteCurves(input: MesherInput, curves: CurveReader, finenessOf: (id: number) => Fineness): void {
  const { file } = input;
  const bases = new Set(
    [...BASES].flatMap(([type, attribute]) => input.idsOf(type).flatMap((id) => references(file.get(id)[attribute]))),
  );
  const curved = CURVED.flatMap((type) => input.idsOf(type));
  input.rewriteEach(curved, (id) => {
    if (bases.has(id) || isStraight(file, id)) return;
    const path = curves.read(id, finenessOf(id));
    if (!path?.corners.flat().every(Number.isFinite)) return;
    const corners = isFlat(file, file.get(id)) ? toCorners(path.corners) : path.corners;
    input.replace(id, 'IFCINDEXEDPOLYCURVE', addPoints(input, corners), '$', '$');
  });
}

function isStraight({ step }: IfcFile, curve: number): boolean {
  const type = step.typeOf(curve);
  return type === 'IFCPOLYLINE' || (type === 'IFCINDEXEDPOLYCURVE' && !step.argumentsOf(curve).includes('ARC'));
}

/** Whether a curve has two coordinates. */
function isFlat(file: IfcFile, { BasisCurve, Position, Points, ControlPointsList }: Entity): boolean {
  if (BasisCurve) return isFlat(file, file.follow(BasisCurve));
  if (ControlPointsList) return file.get(references(ControlPointsList)[0]).Coordinates?.length === 2;
  return file.step.typeOf(references(Position ?? Points)[0]).endsWith('2D');
}
