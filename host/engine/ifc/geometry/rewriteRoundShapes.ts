import { type IfcFile, references } from '../IfcFile';
import type { IfcUnits } from '../IfcUnits';
import { type Fineness, finenessAt } from './arcs';
import { CurveReader, SPLINES } from './CurveReader';
import type { DrawnSizes } from './DrawnSizes';
import type { MesherInput } from './MesherInput';
import { enlarged, toCorners, withoutRepeats } from './outlines';
import { ProfileReader } from './ProfileReader';
import { RoundSolids } from './RoundSolids';
import { SECTIONS } from './sections';
import { addPoints, type Profile, profileOf } from './writeShapes';

/** Sections that web-ifc draws as they are. */
const ANGULAR = ['IFCRECTANGLEPROFILEDEF', 'IFCTRAPEZIUMPROFILEDEF'];
const PARAMETRIC = [...SECTIONS.keys(), 'IFCCIRCLEPROFILEDEF', 'IFCCIRCLEHOLLOWPROFILEDEF', 'IFCELLIPSEPROFILEDEF'];
const DRAWN = ['IFCARBITRARYCLOSEDPROFILEDEF', 'IFCARBITRARYPROFILEDEFWITHVOIDS', 'IFCCENTERLINEPROFILEDEF'];
const COMPOSITE = ['IFCCOMPOSITECURVE', 'IFC2DCOMPOSITECURVE'];
const CURVED = [...COMPOSITE, 'IFCTRIMMEDCURVE', 'IFCINDEXEDPOLYCURVE', 'IFCCIRCLE', 'IFCELLIPSE', ...SPLINES];
/**
 * In metres. What is cut off a round wall reaches this far beyond its boundary. Where their arcs begin at different angles,
 * the lines of the two cross, and would leave a skin.
 */
const CUT_MARGIN = 0.001;
/** Some part of a curve is round if its type or its content has one of these words. */
const ROUND = /ARC|CIRCLE|ELLIPSE|SPLINE|BEZIER/;
/** The attributes by which a curve or an edge follows a part of another curve. */
const BASES = new Map([
  ['IFCCOMPOSITECURVESEGMENT', 'ParentCurve'],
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
  const finenessOf = (id: number) => finenessAt(sizes.metresOf(id));
  rewriteCurves(input, profiles.curves, finenessOf);
  const sections = rewriteProfiles(input, profiles, finenessOf);
  new RoundSolids(input, profiles, finenessOf).rewrite();
  return sections;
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
    const content = `${file.step.typeOf(id)} ${fineness.metres} ${input.contentOf(id)}`;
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
  const referredBy = (type: string, attribute: string) =>
    input.idsOf(type).flatMap((id) => references(file.get(id)[attribute]));
  const bases = new Set([...BASES].flatMap(([type, attribute]) => referredBy(type, attribute)));
  const boundaries = new Set(referredBy('IFCPOLYGONALBOUNDEDHALFSPACE', 'PolygonalBoundary'));
  const curved = CURVED.flatMap((type) => input.idsOf(type));
  input.rewriteEach(curved, (id) => {
    if (bases.has(id) || isStraight(file, id)) return;
    const fineness = finenessOf(id);
    const path = curves.read(id, fineness);
    if (!path) return;
    const flat = toCorners(path.corners);
    let corners = path.corners.every(([, , z]) => z === 0) ? flat : path.corners;
    if (boundaries.has(id) && ROUND.test(file.step.typeOf(id) + input.contentOf(id)))
      corners = enlarged(withoutRepeats(flat, fineness), CUT_MARGIN / fineness.metres);
    if (!corners.flat().every(Number.isFinite)) return;
    input.replace(id, 'IFCINDEXEDPOLYCURVE', addPoints(input, corners), '$', '$');
  });
}

function isStraight({ step }: IfcFile, curve: number): boolean {
  const type = step.typeOf(curve);
  return type === 'IFCPOLYLINE' || (type === 'IFCINDEXEDPOLYCURVE' && !step.argumentsOf(curve).includes('ARC'));
}
