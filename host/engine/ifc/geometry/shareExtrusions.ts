/*
 * Replaces straight extrusions by mapped items that point to a shared bar and stretch it along its
 * z axis. The first solid with a given section adds the bar, and later ones only add an operator
 * with their own place and length. Solids that lean, have no positive depth or take part in
 * cutting stay as they are.
 */
import { IFCBOOLEANRESULT, IFCFEATUREELEMENT } from 'web-ifc';
import { type IfcFile, numbersOf, references } from '../IfcFile';
import { axesOfPlace } from './axesOfPlace';
import { type MesherInput, real } from './MesherInput';

/**
 * Has web-ifc mesh one bar of 1 m for all that have the same section, and stretch it to their lengths. Plants have
 * thousands of pipes, and the corners of each would take time and memory. What is cut keeps solids of its own.
 */
export function shareExtrusions(
  input: MesherInput,
  metres: number,
  sections: ReadonlySet<number>,
  cutElements: ReadonlySet<number>,
): void {
  const { file } = input;
  const solids = sections.size > 0 ? input.idsOf('IFCEXTRUDEDAREASOLID') : [];
  if (solids.length === 0) return;
  const cut = [...cutElements, ...file.idsOf(IFCFEATUREELEMENT)].flatMap((id) =>
    references(file.get(id).Representation),
  );
  // Follows references all the way down, so solids nested in a cut shape are found as well.
  // Operands of a boolean result must stay solids, which a mapped item is not.
  const kept = file.step.reachedFrom([...cut, ...file.idsOf(IFCBOOLEANRESULT)]);
  const [up, origin] = [input.add('IFCDIRECTION', '(0.,0.,1.)'), input.add('IFCCARTESIANPOINT', '(0.,0.,0.)')];
  const start = input.add('IFCAXIS2PLACEMENT3D', origin, '$', '$');
  const bars = new Map<string, string>();
  const places = new Map<string, string[]>();
  input.rewriteEach(solids, (id) => {
    const [section, position, direction, depth] = input.argumentsOf(id);
    // Written as a negation so that a depth that isn't a number is left alone too.
    if (!sections.has(idOf(section)) || kept.has(id) || !isUpward(file, idOf(direction)) || !(Number(depth) > 0))
      return;
    // Compares the arguments rather than the id, so sections written several times with the same
    // values share one bar.
    const outline = input.argumentsOf(idOf(section)).join();
    if (!bars.has(outline)) {
      // `metres` is the length of one unit of the file: in millimetres, 1 / 0.001 gives a depth of
      // 1000.
      const bar = input.add('IFCEXTRUDEDAREASOLID', section, start, up, real(1 / metres));
      const shape = input.add('IFCSHAPEREPRESENTATION', '$', "'Body'", "'SweptSolid'", [bar]);
      bars.set(outline, input.add('IFCREPRESENTATIONMAP', start, shape));
    }
    // Solids with the same placement share its axes.
    if (!places.has(position)) places.set(position, addAxes(input, idOf(position)));
    const [x, y, z] = places.get(position)!;
    const location = file.step.referencesOf(idOf(position))[0];
    // The scales apply to x, y and z in turn, with the third axis between the first two. A depth
    // of 2500 mm gives a z scale of 2.5.
    const values = [x, y, location ? `#${location}` : origin, '1.', z, '1.', real(Number(depth) * metres)];
    const operator = input.add('IFCCARTESIANTRANSFORMATIONOPERATOR3DNONUNIFORM', ...values);
    input.replace(id, 'IFCMAPPEDITEM', bars.get(outline)!, operator);
  });
}

function addAxes(input: MesherInput, place: number): string[] {
  return axesOfPlace(input.file, input.file.get(place)).map((axis) => input.add('IFCDIRECTION', axis.map(real)));
}

/**
 * The bar is only stretched along z, so a slanted or downward extrusion can't come from it. The
 * length of the direction doesn't matter.
 */
function isUpward(file: IfcFile, direction: number): boolean {
  const [x, y, z] = numbersOf(file.get(direction).DirectionRatios);
  return x === 0 && y === 0 && z > 0;
}

function idOf(reference: string): number {
  return Number(reference.slice(1));
}
