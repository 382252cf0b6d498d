import { type Entity, type IfcFile, numbersOf } from '../IfcFile';
import { type MesherInput, real } from './MesherInput';
import { type Corner, cornersOf, unit } from './outlines';

/** Rewrites the cross sections and outlines that web-ifc does not know as ones that it does. Fillets are left out. */
export function rewriteProfiles(input: MesherInput): void {
  const { file } = input;
  for (const id of input.idsOf('IFC2DCOMPOSITECURVE')) input.replace(id, 'IFCCOMPOSITECURVE', ...input.argumentsOf(id));
  for (const id of input.idsOf('IFCMIRROREDPROFILEDEF')) {
    const axes = ['(-1.,0.)', '(0.,1.)'].map((ratios) => input.add('IFCDIRECTION', ratios));
    const mirror = input.add('IFCCARTESIANTRANSFORMATIONOPERATOR2D', ...axes, addPoint(input, [0, 0]), '1.');
    input.replace(id, 'IFCDERIVEDPROFILEDEF', ...input.argumentsOf(id).slice(0, 3), mirror, '$');
  }
  for (const id of input.idsOf('IFCASYMMETRICISHAPEPROFILEDEF'))
    replaceByOutline(input, id, placed(file, file.get(id), asymmetricBeam(file.get(id))));
  for (const id of input.idsOf('IFCCENTERLINEPROFILEDEF')) {
    const { Curve, Thickness } = file.get(id);
    replaceByOutline(input, id, thickened(cornersOf(file, file.follow(Curve)), numbersOf(Thickness)[0]));
  }
}

function replaceByOutline(input: MesherInput, id: number, corners: Corner[]): void {
  if (corners.length < 3 || !corners.flat().every(Number.isFinite)) return;
  const points = corners.map((corner) => addPoint(input, corner));
  input.replace(id, 'IFCARBITRARYCLOSEDPROFILEDEF', '.AREA.', '$', input.add('IFCPOLYLINE', [...points, points[0]]));
}

function addPoint(input: MesherInput, corner: Corner): string {
  return input.add('IFCCARTESIANPOINT', corner.map(real));
}

function asymmetricBeam(profile: Entity): Corner[] {
  // IFC 2x3 has other names for the bottom flange.
  const [bottomWidth, bottom, topWidth, top = bottom, depth, web] = [
    profile.BottomFlangeWidth ?? profile.OverallWidth,
    profile.BottomFlangeThickness ?? profile.FlangeThickness,
    profile.TopFlangeWidth,
    profile.TopFlangeThickness,
    profile.OverallDepth,
    profile.WebThickness,
  ].map((attribute) => numbersOf(attribute)[0]);
  const right: Corner[] = [
    [bottomWidth / 2, -depth / 2],
    [bottomWidth / 2, bottom - depth / 2],
    [web / 2, bottom - depth / 2],
    [web / 2, depth / 2 - top],
    [topWidth / 2, depth / 2 - top],
    [topWidth / 2, depth / 2],
  ];
  return [...right, ...right.map(([x, y]): Corner => [-x, y]).reverse()];
}

function placed(file: IfcFile, profile: Entity, corners: Corner[]): Corner[] {
  const { Location, RefDirection } = file.follow(profile.Position);
  const [left = 0, low = 0] = numbersOf(file.follow(Location).Coordinates);
  const [east = 1, north = 0] = numbersOf(file.follow(RefDirection).DirectionRatios);
  const [cos, sin] = unit([east, north]);
  return corners.map(([x, y]) => [left + x * cos - y * sin, low + x * sin + y * cos]);
}

/** The outline of a sheet along a line, with mitred bends. */
function thickened(line: Corner[], thickness: number): Corner[] {
  if (line.length < 2) return [];
  const directions = line.slice(1).map(([x, y], i) => unit([x - line[i][0], y - line[i][1]]));
  const side = (offset: number) =>
    line.map(([x, y], i): Corner => {
      const [before, after] = [directions[i - 1] ?? directions[i], directions[i] ?? directions[i - 1]];
      const reach = offset / (1 + before[0] * after[0] + before[1] * after[1]);
      return [x + (before[1] + after[1]) * reach, y - (before[0] + after[0]) * reach];
    });
  return [...side(thickness / 2), ...side(-thickness / 2).reverse()];
}
