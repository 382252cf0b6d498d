import { numbersOf, references } from '../IfcFile';
import { splitList } from '../step/values';
import { type MesherInput, real } from './MesherInput';

/** For each type of face set, the positions of its list of faces and of its optional list of point numbers. */
const LAYOUTS = new Map([
  ['IFCTRIANGULATEDFACESET', { faces: 3, pointNumbers: 4 }],
  ['IFCTRIANGULATEDIRREGULARNETWORK', { faces: 3, pointNumbers: 4 }],
  ['IFCPOLYGONALFACESET', { faces: 2, pointNumbers: 3 }],
]);
/** Each colour of a face set is meshed separately, so the rarest ones join the most frequent. */
const MOST_COLOURS = 64;

/** A corner at which the outline of a face turns by less, in radians, lies on a straight line. */
const STRAIGHT = 1e-4;
/** So many are kept at a time. Neighbouring faces share them. */
const MOST_POINTS = 100_000;
const NUMBER = /[-+.\dE]+/gi;

/** Rewrites what web-ifc ignores about sets of faces: renumbered points, and colours or styles by face. */
export function rewriteFaceSets(input: MesherInput): void {
  for (const [type, { pointNumbers }] of LAYOUTS)
    input.rewriteEach(input.idsOf(type), (id) => reorderPoints(input, id, type, pointNumbers));
  turnLoops(input);
  turnIndexedFaces(input);
  const replacements = new Map([
    ...input.idsOf('IFCINDEXEDCOLOURMAP').flatMap((id) => splitByColour(input, id)),
    ...splitByStyle(input),
  ]);
  if (replacements.size === 0) return;
  for (const id of input.idsOf('IFCSHAPEREPRESENTATION')) {
    const [context, purpose, type, list = ''] = input.argumentsOf(id);
    const items = splitList(list);
    if (!items.some((item) => replacements.has(item))) continue;
    input.replace(
      id,
      'IFCSHAPEREPRESENTATION',
      context,
      purpose,
      type,
      items.flatMap((item) => replacements.get(item) ?? item),
    );
  }
}

function reorderPoints(input: MesherInput, id: number, type: string, position: number): void {
  // Most face sets end without point numbers, and are too long to be parsed just to find that out.
  if (input.file.step.argumentsOf(id).endsWith('$);')) return;
  const values = input.argumentsOf(id);
  const numbers = splitList(values[position] ?? '').map(Number);
  // The first edition of IFC 4 has lists of normal numbers in this place.
  if (numbers.length === 0 || numbers.some(Number.isNaN)) return;
  const points = splitList(input.argumentsOf(idOf(values[0]))[0] ?? '');
  values[0] = input.add(
    'IFCCARTESIANPOINTLIST3D',
    numbers.map((number) => points[number - 1] ?? '(0.,0.,0.)'),
  );
  values[position] = '$';
  input.replace(id, type, ...values);
}

/**
 * web-ifc loses many small triangles with a fourth corner on one side, if their outline begins or ends there. This lets
 * it begin at the second corner after that.
 */
function turnLoops(input: MesherInput): void {
  const { step } = input.file;
  const points = new Map<number, number[]>();
  const pointOf = (id: number) => {
    const known = points.get(id);
    if (known) return known;
    const point = numbersIn(step.argumentsOf(id));
    points.set(id, point);
    return point;
  };
  input.rewriteEach(input.idsOf('IFCPOLYLOOP'), (id) => {
    const corners = step.referencesOf(id);
    if (points.size > MOST_POINTS) points.clear();
    if (corners.length !== 4 || !beginsOnSide(corners.map(pointOf))) return;
    input.replace(id, 'IFCPOLYLOOP', turned(corners.map((corner) => `#${corner}`)));
  });
}

/** Like `turnLoops`, for faces that refer to their points by numbers. */
function turnIndexedFaces(input: MesherInput): void {
  input.rewriteEach(input.idsOf('IFCPOLYGONALFACESET'), (id) => {
    const [pointList, , faces = ''] = input.argumentsOf(id);
    let coordinates: number[] | undefined;
    for (const face of splitList(faces).map(idOf)) {
      if (input.file.step.typeOf(face) !== 'IFCINDEXEDPOLYGONALFACE') continue;
      const corners = numbersIn(input.file.step.argumentsOf(face));
      if (corners.length !== 4) continue;
      coordinates ??= numbersIn(input.argumentsOf(idOf(pointList))[0] ?? '');
      if (beginsOnSide(corners.map((corner) => coordinates!.slice(corner * 3 - 3, corner * 3))))
        input.replace(face, 'IFCINDEXEDPOLYGONALFACE', turned(corners));
    }
  });
}

function beginsOnSide([a, b, c, d]: number[][]): boolean {
  return isStraight(d, a, b) || isStraight(c, d, a);
}

function isStraight(last: number[], corner: number[], next: number[]): boolean {
  const x = corner[0] - last[0];
  const y = corner[1] - last[1];
  const z = corner[2] - last[2];
  const u = next[0] - corner[0];
  const v = next[1] - corner[1];
  const w = next[2] - corner[2];
  const along = x * u + y * v + z * w;
  // Most corners turn by a right angle or more, which is found out faster.
  return along > 0 && Math.hypot(y * w - z * v, z * u - x * w, x * v - y * u) < STRAIGHT * along;
}

function turned<Item>([a, b, c, d]: Item[]): Item[] {
  return [c, d, a, b];
}

function numbersIn(text: string): number[] {
  return (text.match(NUMBER) ?? []).map(Number);
}

/** Adds one painted face set for each colour of a map. Returns the reference to the original with those to the new. */
function splitByColour(input: MesherInput, mapId: number): [original: string, painted: string[]][] {
  const { MappedTo, Opacity, Colours, ColourIndex } = input.file.get(mapId);
  const [faceSet] = references(MappedTo);
  const type = input.file.step.typeOf(faceSet);
  const layout = LAYOUTS.get(type);
  const channels = numbersOf(input.file.follow(Colours).ColourList);
  if (!layout || channels.length === 0) return [];
  const values = input.argumentsOf(faceSet);
  const colours = numbersOf(ColourIndex).map((number) =>
    channels
      .slice(number * 3 - 3, number * 3)
      .map(real)
      .join(),
  );
  const painted = groupFaces(splitList(values[layout.faces] ?? ''), colours).map(([colour, faces]) => {
    const part = input.add(type, ...values.map((value, position) => (position === layout.faces ? faces : value)));
    if (colour) paint(input, part, colour, numbersOf(Opacity)[0] ?? 1);
    return part;
  });
  return [[`#${faceSet}`, painted]];
}

/** Like `splitByColour`, for all solids whose faces have styles of their own. */
function splitByStyle(input: MesherInput): [original: string, painted: string[]][] {
  const { step } = input.file;
  const styledItems = input.idsOf('IFCSTYLEDITEM').map((id) => input.argumentsOf(id));
  if (!styledItems.some(([item = '']) => /FACE$/.test(step.typeOf(idOf(item))))) return [];
  const stylesOf = new Map(styledItems.map(([item, styles]) => [item, styles]));
  const solids = ['IFCFACETEDBREP', 'IFCADVANCEDBREP'].flatMap((type) => input.idsOf(type));
  return solids.flatMap((id): [string, string[]][] => {
    const [shell = ''] = input.argumentsOf(id);
    const faces = splitList(input.argumentsOf(idOf(shell))[0] ?? '');
    if (!faces.some((face) => stylesOf.has(face))) return [];
    const styles = faces.map((face) => stylesOf.get(face) ?? stylesOf.get(`#${id}`) ?? '');
    const painted = groupFaces(faces, styles).map(([style, group]) => {
      const part = input.add(step.typeOf(id), input.add('IFCCLOSEDSHELL', group));
      if (style) input.add('IFCSTYLEDITEM', part, style, '$');
      return part;
    });
    return [[`#${id}`, painted]];
  });
}

function idOf(reference: string): number {
  return Number(reference.slice(1));
}

function groupFaces(faces: string[], colours: string[]): [colour: string, faces: string[]][] {
  const byColour = new Map<string, string[]>();
  for (const [i, face] of faces.entries()) {
    const colour = colours[i] ?? colours[0];
    if (!byColour.get(colour)?.push(face)) byColour.set(colour, [face]);
  }
  const groups = [...byColour].sort(([, a], [, b]) => b.length - a.length);
  for (const [, rare] of groups.splice(MOST_COLOURS)) for (const face of rare) groups[0][1].push(face);
  return groups;
}

function paint(input: MesherInput, item: string, colour: string, opacity: number): void {
  const shading = input.add('IFCSURFACESTYLESHADING', input.add('IFCCOLOURRGB', '$', colour), real(1 - opacity));
  input.add('IFCSTYLEDITEM', item, [input.add('IFCSURFACESTYLE', '$', '.BOTH.', [shading])], '$');
}
