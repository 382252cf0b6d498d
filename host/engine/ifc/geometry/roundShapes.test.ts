import { Matrix4, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { IfcWriter } from '../../../../test/data/IfcWriter';
import { edgesOf } from '../../model/geometry/edges';
import { partsOf } from '../../model/geometry/packGeometry';
import type { OpenModel } from '../../model/OpenModel';
import { readTestModel } from '../../model/testModel';
import type { Point } from '../../model/types';
import { readIfc } from '../readIfc';

const [flatPlace, place] = ['[IFCAXIS2PLACEMENT2D(<0,0>,$)]', '[IFCAXIS2PLACEMENT3D(<0,0,0>,$,$)]'];
const extruded = (profile: string) => `IFCEXTRUDEDAREASOLID([${profile}],${place},[IFCDIRECTION((0.,0.,1.))],1000.)`;

/** How far a point lies from the nearest of some surfaces. */
const nearest = (...distances: number[]) => Math.min(...distances.map(Math.abs));

/** A part of a circle, beginning on the X axis, as a spline with a parameter for each quarter. */
function splineOf(quarters: 1 | 2, radius: number, dimensions: 2 | 3): string {
  const places = [
    [radius, 0, 0],
    [radius, radius, 0],
    [0, radius, 0],
    [-radius, radius, 0],
    [-radius, 0, 0],
  ];
  const points = places.slice(0, quarters * 2 + 1);
  const weights = points.map((_, i) => (i % 2 ? Math.SQRT1_2 : '1.'));
  const knots = quarters === 1 ? '(3,3),(0.,1.)' : '(3,2,3),(0.,1.,2.)';
  return `[IFCRATIONALBSPLINECURVEWITHKNOTS(2,(${points.map((point) => `<${point.slice(0, dimensions)}>`)}),.UNSPECIFIED.,.F.,.F.,${knots},.UNSPECIFIED.,(${weights}))]`;
}

/** For shapes with a radius in millimetres: how they are written, and how far a point lies from their true surfaces. */
const SHAPES: Record<string, [item: (radius: number) => string, distance: (point: Point, metres: number) => number]> = {
  Pipe: [
    (r) => extruded(`IFCCIRCLEHOLLOWPROFILEDEF(.AREA.,$,${flatPlace},${r}.,${r / 10}.)`),
    ([x, y, z], r) => nearest(z, z - 1, Math.hypot(x, y) - r, Math.hypot(x, y) - 0.9 * r),
  ],
  Sector: [
    (r) =>
      extruded(
        `IFCARBITRARYCLOSEDPROFILEDEF(.AREA.,$,[IFCCOMPOSITECURVE(([IFCCOMPOSITECURVESEGMENT(.CONTINUOUS.,.T.,[IFCTRIMMEDCURVE([IFCCIRCLE(${flatPlace},${r}.)],(IFCPARAMETERVALUE(0.)),(<0,${r}>),.T.,.CARTESIAN.)])],[IFCCOMPOSITECURVESEGMENT(.CONTINUOUS.,.T.,[IFCPOLYLINE((<0,${r}>,<0,0>,<${r},0>))])]),.F.)])`,
      ),
    ([x, y, z], r) => nearest(x, y, z, z - 1, Math.hypot(x, y) - r),
  ],
  Arch: [
    (r) =>
      extruded(
        `IFCARBITRARYCLOSEDPROFILEDEF(.AREA.,$,[IFCINDEXEDPOLYCURVE([IFCCARTESIANPOINTLIST2D(((-${r}.,0.),(0.,${r}.),(${r}.,0.)))],(IFCARCINDEX((1,2,3)),IFCLINEINDEX((3,1))),$)])`,
      ),
    ([x, y, z], r) => nearest(y, z, z - 1, Math.hypot(x, y) - r),
  ],
  Elbow: [
    (r) =>
      `IFCREVOLVEDAREASOLID([IFCCIRCLEPROFILEDEF(.AREA.,$,[IFCAXIS2PLACEMENT2D(<${2 * r},0>,$)],${r}.)],${place},[IFCAXIS1PLACEMENT(<0,0,0>,[IFCDIRECTION((0.,1.,0.))])],1.5707963267948966)`,
    ([x, y, z], r) => nearest(x, z, Math.hypot(Math.hypot(x, z) - 2 * r, y) - r),
  ],
  Bar: [
    (r) =>
      `IFCSWEPTDISKSOLID([IFCTRIMMEDCURVE([IFCCIRCLE(${place},${3 * r}.)],(<${3 * r},0,0>),(<0,${3 * r},0>),.T.,.CARTESIAN.)],${r}.,$,$,$)`,
    ([x, y, z], r) => nearest(x, y, Math.hypot(Math.hypot(x, y) - 3 * r, z) - r),
  ],
  Hose: [
    (r) =>
      `IFCSWEPTDISKSOLID([IFCTRIMMEDCURVE(${splineOf(2, 3 * r, 3)},(<${3 * r},0,0>),(IFCPARAMETERVALUE(1.)),.T.,.UNSPECIFIED.)],${r}.,$,$,$)`,
    ([x, y, z], r) => nearest(x, y, Math.hypot(Math.hypot(x, y) - 3 * r, z) - r),
  ],
  Vault: [
    (r) =>
      extruded(
        `IFCARBITRARYCLOSEDPROFILEDEF(.AREA.,$,[IFCCOMPOSITECURVE(([IFCCOMPOSITECURVESEGMENT(.CONTINUOUS.,.T.,${splineOf(1, r, 2)})],[IFCCOMPOSITECURVESEGMENT(.CONTINUOUS.,.T.,[IFCPOLYLINE((<0,${r}>,<0,0>,<${r},0>))])]),.F.)])`,
      ),
    ([x, y, z], r) => nearest(x, y, z, z - 1, Math.hypot(x, y) - r),
  ],
  Dome: [
    (r) =>
      `IFCREVOLVEDAREASOLID([IFCARBITRARYCLOSEDPROFILEDEF(.AREA.,$,[IFCINDEXEDPOLYCURVE([IFCCARTESIANPOINTLIST2D(((${r}.,0.),(${r * Math.SQRT1_2},${r * Math.SQRT1_2}),(0.,${r}.),(0.,0.)))],(IFCARCINDEX((1,2,3)),IFCLINEINDEX((3,4,1))),$)])],${place},[IFCAXIS1PLACEMENT(<0,0,0>,[IFCDIRECTION((0.,1.,0.))])],6.283185)`,
    (point, r) => nearest(point[1], Math.hypot(...point) - r),
  ],
  Ball: [(r) => `IFCSPHERE(${place},${r}.)`, (point, r) => Math.hypot(...point) - r],
  Enlarged: [
    (r) =>
      `IFCMAPPEDITEM([IFCREPRESENTATIONMAP(${place},[IFCSHAPEREPRESENTATION($,'Body','CSG',([IFCRIGHTCIRCULARCYLINDER(${place},100.,${r / 10}.)]))])],[IFCCARTESIANTRANSFORMATIONOPERATOR3D($,$,<0,0,0>,10.,$)])`,
    ([x, y, z], r) => nearest(z, z - 1, Math.hypot(x, y) - r),
  ],
};

/** The triangles of an element, each with its three corners. */
function trianglesOf(model: OpenModel, label: string): Point[][] {
  const parts = partsOf(model.geometry, model.indexOf(model.findByLabel(label)[0]));
  return parts.flatMap(({ shape: { positions, indices }, matrix }) => {
    const toWorld = new Matrix4().fromArray(matrix);
    const corners = Array.from(indices, (i) =>
      new Vector3()
        .fromArray(positions, i * 3)
        .applyMatrix4(toWorld)
        .toArray(),
    );
    return Array.from({ length: corners.length / 3 }, (_, i) => corners.slice(i * 3, i * 3 + 3));
  });
}

test.each([10, 300, 2500])('round surfaces of a radius of %d mm lie within 1 mm of the true ones', async (radius) => {
  const ifc = new IfcWriter();
  for (const [name, [item]] of Object.entries(SHAPES))
    ifc.element('IFCMEMBER', name, [0, 0, 0], ifc.body(ifc.nested(item(radius))));
  const model = await readTestModel(await readIfc(ifc.finish(), 'Test'));
  const deviations = Object.entries(SHAPES).map(([name, [, distance]]) => {
    const [part] = partsOf(model.geometry, model.indexOf(model.findByLabel(name)[0]));
    expect(edgesOf(part.shape).isClosed, name).toBe(true);
    const triangles = trianglesOf(model, name);
    // The middles of the sides lie furthest from a round surface.
    const middles = triangles.flatMap((corners) =>
      corners.map((corner, i) => corner.map((value, axis) => (value + corners[(i + 1) % 3][axis]) / 2) as Point),
    );
    const deviationAt = (point: Point) => Math.abs(distance(point, radius / 1000));
    return [name, middles.reduce((most, point) => Math.max(most, deviationAt(point)), 0)] as const;
  });
  expect(deviations.filter(([, deviation]) => !(deviation < 0.001))).toEqual([]);
});

/** A part of a ring, from one angle to another. Its inner arc is written forwards, and used backwards. */
function sector(outside: number, inside: number, from: number, to: number): string {
  const at = (radius: number, angle: number) =>
    `[IFCCARTESIANPOINT((${(radius * Math.cos(angle)).toFixed(6)},${(radius * Math.sin(angle)).toFixed(6)}))]`;
  const arc = (radius: number) =>
    `[IFCTRIMMEDCURVE([IFCCIRCLE(${flatPlace},${radius}.)],(${at(radius, from)}),(${at(radius, to)}),.T.,.CARTESIAN.)]`;
  const line = (start: string, end: string) => `[IFCPOLYLINE((${start},${end}))]`;
  const segments = [
    `.T.,${arc(outside)}`,
    `.T.,${line(at(outside, to), at(inside, to))}`,
    `.F.,${arc(inside)}`,
    `.T.,${line(at(inside, from), at(outside, from))}`,
  ];
  return `[IFCCOMPOSITECURVE((${segments.map((segment) => `[IFCCOMPOSITECURVESEGMENT(.CONTINUOUS.,${segment})]`)}),.F.)]`;
}

test.each([
  ['its own outline', 0.1, 1.2],
  ['a longer part of its ring', 0, 1.4],
])('a round wall that is cut along %s has no skin above the roof', async (_, from, to) => {
  const ifc = new IfcWriter();
  const wall = extruded(`IFCARBITRARYCLOSEDPROFILEDEF(.AREA.,$,${sector(4000, 3600, 0.1, 1.2)})`);
  const roof = '[IFCPLANE([IFCAXIS2PLACEMENT3D(<0,0,500>,[IFCDIRECTION((-0.1,0.,1.))],[IFCDIRECTION((1.,0.,0.1))])])]';
  const cut = `[IFCPOLYGONALBOUNDEDHALFSPACE(${roof},.F.,${place},${sector(4000, 3600, from, to)})]`;
  ifc.element(
    'IFCWALL',
    'Wall',
    [0, 0, 0],
    ifc.body(ifc.nested(`IFCBOOLEANCLIPPINGRESULT(.DIFFERENCE.,[${wall}],${cut})`)),
  );
  const model = await readTestModel(await readIfc(ifc.finish(), 'Test'));
  const heights = trianglesOf(model, 'Wall').flatMap((corners) => corners.map(([x, , z]) => z - 0.1 * x));
  expect(Math.max(...heights)).toBeCloseTo(0.5);
});

test.each([
  [
    'of straight segments',
    `[IFCCOMPOSITECURVE(([IFCCOMPOSITECURVESEGMENT(.CONTINUOUS.,.T.,[IFCPOLYLINE((<0,-900>,<2000,-900>,<2000,900>))])],[IFCCOMPOSITECURVESEGMENT(.CONTINUOUS.,.T.,[IFCPOLYLINE((<2000,900>,<0,900>,<0,-900>))])]),.F.)]`,
  ],
  [
    'with a sharp tip',
    '[IFCINDEXEDPOLYCURVE([IFCCARTESIANPOINTLIST2D(((0.,0.),(1000.,-4.),(2000.,0.),(1000.,4.)))],(IFCARCINDEX((1,2,3)),IFCARCINDEX((3,4,1))),$)]',
  ],
])('a wall keeps its height beyond a boundary %s', async (_, boundary) => {
  const ifc = new IfcWriter();
  const roof = '[IFCPLANE([IFCAXIS2PLACEMENT3D(<0,0,500>,$,$)])]';
  const cut = `[IFCPOLYGONALBOUNDEDHALFSPACE(${roof},.F.,${place},${boundary})]`;
  const wall = `[${extruded(`IFCRECTANGLEPROFILEDEF(.AREA.,$,${flatPlace},3000.,300.)`)}]`;
  ifc.element(
    'IFCWALL',
    'Wall',
    [0, 0, 0],
    ifc.body(ifc.nested(`IFCBOOLEANCLIPPINGRESULT(.DIFFERENCE.,${wall},${cut})`)),
  );
  const model = await readTestModel(await readIfc(ifc.finish(), 'Test'));
  const low = trianglesOf(model, 'Wall').flatMap((corners) => corners.filter(([, , z]) => Math.abs(z - 0.5) < 1e-5));
  expect(Math.min(...low.map(([x]) => x))).toBeCloseTo(0, 4);
});

const circle = (radius: number, turn = 0) =>
  `[IFCCIRCLE([IFCAXIS2PLACEMENT2D(<0,0>,[IFCDIRECTION((${Math.cos(turn)},${Math.sin(turn).toFixed(9)}))])],${radius})]`;

// By themselves, circles with these radii would get 28 and 24 lines.
test.each([
  ['drawn by two circles', `IFCARBITRARYPROFILEDEFWITHVOIDS(.AREA.,$,${circle(111.3)},(${circle(110.8)}))`],
  [
    'drawn by circles that begin at different angles',
    `IFCARBITRARYPROFILEDEFWITHVOIDS(.AREA.,$,${circle(111.3)},(${circle(110.8, 0.11)}))`,
  ],
  [
    'cut in half',
    'IFCARBITRARYCLOSEDPROFILEDEF(.AREA.,$,[IFCINDEXEDPOLYCURVE([IFCCARTESIANPOINTLIST2D(((111.3,0.),(0.,111.3),(-111.3,0.),(-110.8,0.),(0.,110.8),(110.8,0.)))],(IFCARCINDEX((1,2,3)),IFCLINEINDEX((3,4)),IFCARCINDEX((4,5,6)),IFCLINEINDEX((6,1))),$)])',
  ],
])('a tube of 0.5 mm sheet is hollow, %s', async (_, profile) => {
  const ifc = new IfcWriter();
  ifc.element('IFCDUCTSEGMENT', 'Duct', [0, 0, 0], ifc.body(ifc.nested(extruded(profile))));
  const model = await readTestModel(await readIfc(ifc.finish(), 'Test'));
  const middles = trianglesOf(model, 'Duct').map((corners) =>
    Math.hypot(...[0, 1].map((axis) => corners.reduce((sum, corner) => sum + corner[axis], 0) / 3)),
  );
  expect(Math.min(...middles)).toBeGreaterThan(0.108);
});

test('a pipe and the insulation around it have the same corners where they touch', async () => {
  const ifc = new IfcWriter();
  const profiles = { Pipe: 'IFCCIRCLEPROFILEDEF', Insulation: 'IFCCIRCLEHOLLOWPROFILEDEF' };
  const sizes = { Pipe: '84.', Insulation: '124.,40.' };
  for (const name of ['Pipe', 'Insulation'] as const) {
    const solid = ifc.nested(extruded(`${profiles[name]}(.AREA.,$,${flatPlace},${sizes[name]})`));
    ifc.element('IFCPIPESEGMENT', name, [0, 0, 0], ifc.body(solid));
  }
  const model = await readTestModel(await readIfc(ifc.finish(), 'Test'));
  const [pipe, insulation] = ['Pipe', 'Insulation'].map(
    (name) =>
      new Set(
        trianglesOf(model, name)
          .flat()
          .map((corner) => corner.map((value) => value.toFixed(5)).join()),
      ),
  );
  expect([...pipe].filter((corner) => !insulation.has(corner))).toEqual([]);
});

test('thin pipes have few corners, and thick ones as many as they need', async () => {
  const ifc = new IfcWriter();
  const radii = { Wire: 5, Pipe: 150, Tank: 10_000 };
  for (const [name, radius] of Object.entries(radii)) {
    const disc = ifc.nested(extruded(`IFCCIRCLEPROFILEDEF(.AREA.,$,${flatPlace},${radius}.)`));
    ifc.element('IFCPIPESEGMENT', name, [0, 0, 0], ifc.body(disc));
  }
  const model = await readTestModel(await readIfc(ifc.finish(), 'Test'));
  const corners = Object.keys(radii).map((name) => new Set(trianglesOf(model, name).flat().map(String)).size / 2);
  expect(corners).toEqual([12, 28, 228]);
  // Each side has four vertices of its own, and each end one for each corner.
  const vertices = model.geometry.shapes.map(({ positions }) => positions.length / 3);
  expect(vertices).toEqual(corners.map((count) => count * 6));
});

test('a pipe with a wall of 5 mm is drawn alike in every unit', async () => {
  const drawIn = async (unit: 'mm' | 'ft', measures: string) => {
    const ifc = new IfcWriter('IFC4', unit);
    const pipe = ifc.nested(extruded(`IFCCIRCLEHOLLOWPROFILEDEF(.AREA.,$,${flatPlace},${measures})`));
    ifc.element('IFCPIPESEGMENT', 'Pipe', [0, 0, 0], ifc.body(pipe));
    const model = await readTestModel(await readIfc(ifc.finish(), 'Test'));
    return Math.min(...trianglesOf(model, 'Pipe').map(([[x, y]]) => Math.hypot(x, y)));
  };
  expect(await drawIn('ft', '0.16404199475,0.0164041994751')).toBeCloseTo(await drawIn('mm', '50.,5.'), 6);
});

test('a Z section is as wide as both its flanges, less the web that they share', async () => {
  const ifc = new IfcWriter();
  const zed = ifc.nested(extruded(`IFCZSHAPEPROFILEDEF(.AREA.,$,${flatPlace},200.,100.,10.,20.,$,$)`));
  ifc.element('IFCMEMBER', 'Zed', [0, 0, 0], ifc.body(zed));
  const model = await readTestModel(await readIfc(ifc.finish(), 'Test'));
  const { min, max } = model.boxOf([model.indexOf(model.findByLabel('Zed')[0])])!;
  expect([...min, ...max].map((value) => Math.round(value * 1000) + 0)).toEqual([-95, -100, 0, 95, 100, 1000]);
  // The lower flange points to +X.
  const lowest = trianglesOf(model, 'Zed')
    .flat()
    .filter(([, y]) => y < -0.0999);
  expect(Math.min(...lowest.map(([x]) => x))).toBeCloseTo(-0.005);
});

test.each([
  ['one axis', '[IFCDIRECTION((0.,1.,0.))],$,<0,0,0>,$,$', '', [-500, 0, 0, 0, 1000, 200]],
  ['one slanting axis', '[IFCDIRECTION((3.,4.,0.))],$,<0,0,0>,$,$', '', [-400, 0, 0, 600, 1100, 200]],
  ['the third axis', '$,$,<0,0,0>,$,[IFCDIRECTION((1.,0.,0.))]', '', [0, 0, 0, 200, 1000, 500]],
  ['one of three scales', '$,$,<0,0,0>,2.,$,$,$', 'NONUNIFORM', [0, 0, 0, 2000, 1000, 400]],
  ['two of three scales', '$,$,<0,0,0>,2.,$,$,3.', 'NONUNIFORM', [0, 0, 0, 2000, 1000, 600]],
])('a mapped item for which the file gives only %s keeps its right angles', async (_, values, kind, expected) => {
  const ifc = new IfcWriter();
  const map = ifc.add(`IFCREPRESENTATIONMAP(${ifc.axes()},${ifc.body(ifc.block([1000, 500, 200]))})`);
  const item = ifc.nested(`IFCMAPPEDITEM(${map},[IFCCARTESIANTRANSFORMATIONOPERATOR3D${kind}(${values})])`);
  ifc.element('IFCMEMBER', 'Mapped', [0, 0, 0], ifc.body(item, 'MappedRepresentation'));
  const model = await readTestModel(await readIfc(ifc.finish(), 'Test'));
  const { min, max } = model.boxOf([model.indexOf(model.findByLabel('Mapped')[0])])!;
  expect([...min, ...max].map((value) => Math.round(value * 1000) + 0)).toEqual(expected);
});

test.each([
  ['alone', ['-1.']],
  ['twice in an element', ['-1.', '-1.']],
  ['before one that is not', ['-1.', '1.']],
  ['after one that is not', ['1.', '-1.']],
])('the faces of a mapped item that is mirrored look outwards, %s', async (_, directions) => {
  const ifc = new IfcWriter();
  const map = ifc.add(`IFCREPRESENTATIONMAP(${ifc.axes()},${ifc.body(ifc.block([1000, 500, 200]))})`);
  const items = directions.map((x) =>
    ifc.nested(
      `IFCMAPPEDITEM(${map},[IFCCARTESIANTRANSFORMATIONOPERATOR3D([IFCDIRECTION((${x},0.,0.))],[IFCDIRECTION((0.,1.,0.))],<0,0,0>,1.,[IFCDIRECTION((0.,0.,1.))])])`,
    ),
  );
  ifc.element('IFCDOOR', 'Door', [0, 0, 0], ifc.body(items.join(), 'MappedRepresentation'));
  const model = await readTestModel(await readIfc(ifc.finish(), 'Test'));
  const parts = partsOf(model.geometry, model.indexOf(model.findByLabel('Door')[0]));
  expect(parts.map(({ shape }) => edgesOf(shape).isClosed)).toEqual(directions.map(() => true));
});

test.each([
  ['between equal points', 100, '(<1200,500>),(<1200,500>)'],
  ['between equal parameters', 100, '(IFCPARAMETERVALUE(0.)),(IFCPARAMETERVALUE(0.))'],
  ['without a radius', 0, '(<1200,500>),(<1200,500>)'],
])('an arc %s adds nothing to an outline', async (_, radius, ends) => {
  const ifc = new IfcWriter();
  const arc = `IFCTRIMMEDCURVE([IFCCIRCLE([IFCAXIS2PLACEMENT2D(<${1200 - radius},500>,$)],${radius}.)],${ends},.T.,.CARTESIAN.)`;
  const curves = ['IFCPOLYLINE((<0,0>,<1200,0>,<1200,500>))', arc, 'IFCPOLYLINE((<1200,500>,<0,500>,<0,0>))'];
  const segments = curves.map((curve) => `[IFCCOMPOSITECURVESEGMENT(.CONTINUOUS.,.T.,[${curve}])]`);
  const plate = extruded(`IFCARBITRARYCLOSEDPROFILEDEF(.AREA.,$,[IFCCOMPOSITECURVE((${segments}),.F.)])`);
  ifc.element('IFCPLATE', 'Plate', [0, 0, 0], ifc.body(ifc.nested(plate)));
  const model = await readTestModel(await readIfc(ifc.finish(), 'Test'));
  expect(new Set(trianglesOf(model, 'Plate').flat().map(String)).size).toBe(8);
});

test('an arc that ends where it begins is a whole circle if nothing else in the outline has a length', async () => {
  const arc = `IFCTRIMMEDCURVE([IFCCIRCLE(${flatPlace},100.)],(<100,0>),(<100,0>),.T.,.CARTESIAN.)`;
  const segments = [arc, 'IFCPOLYLINE((<100,0>,<100,0>))'].map(
    (curve) => `[IFCCOMPOSITECURVESEGMENT(.CONTINUOUS.,.T.,[${curve}])]`,
  );
  const ifc = new IfcWriter();
  const disc = extruded(`IFCARBITRARYCLOSEDPROFILEDEF(.AREA.,$,[IFCCOMPOSITECURVE((${segments}),.F.)])`);
  ifc.element('IFCPLATE', 'Disc', [0, 0, 0], ifc.body(ifc.nested(disc)));
  const corners = trianglesOf(await readTestModel(await readIfc(ifc.finish(), 'Test')), 'Disc').flat();
  expect(Math.min(...corners.map(([x]) => x))).toBeCloseTo(-0.1);
});

test('a girder with fillets tapers to half its size', async () => {
  const ifc = new IfcWriter();
  const section = ifc.nested(`IFCISHAPEPROFILEDEF(.AREA.,$,${flatPlace},200.,400.,10.,20.,30.,$,$)`);
  const end = `[IFCDERIVEDPROFILEDEF(.AREA.,$,${section},[IFCCARTESIANTRANSFORMATIONOPERATOR2D($,$,<0,0>,0.5)],$)]`;
  const girder = `IFCEXTRUDEDAREASOLIDTAPERED(${section},${place},[IFCDIRECTION((0.,0.,1.))],1000.,${end})`;
  ifc.element('IFCBEAM', 'Girder', [0, 0, 0], ifc.body(ifc.nested(girder)));
  const corners = trianglesOf(await readTestModel(await readIfc(ifc.finish(), 'Test')), 'Girder').flat();
  const heightAt = (end: number) => Math.max(...corners.filter(([, , z]) => Math.round(z) === end).map(([, y]) => y));
  expect([0, 1].map(heightAt)).toEqual([expect.closeTo(0.2), expect.closeTo(0.1)]);
});

test.each([
  ['from 3 to 1', 3, 1, 'T', [0, -1010, 1010, 1010]],
  ['from 1 to 3', 1, 3, 'T', [-1010, -1010, 0, 1010]],
  ['backwards from 1 to 3', 1, 3, 'F', [0, -1010, 1010, 1010]],
])('a part of a closed spline goes %s the way that the file says', async (_, from, to, isForward, expected) => {
  const corners = [
    [1, 0],
    [1, 1],
    [0, 1],
    [-1, 1],
    [-1, 0],
    [-1, -1],
    [0, -1],
    [1, -1],
    [1, 0],
  ];
  const points = corners.map(([x, y]) => `<${x * 1000},${y * 1000},0>`);
  const weights = corners.map((_, i) => (i % 2 ? Math.SQRT1_2 : '1.'));
  const circle = `[IFCRATIONALBSPLINECURVEWITHKNOTS(2,(${points}),.UNSPECIFIED.,.T.,.F.,(3,2,2,2,3),(0.,1.,2.,3.,4.),.UNSPECIFIED.,(${weights}))]`;
  const ends = [from, to].map((parameter) => `(IFCPARAMETERVALUE(${parameter}.))`);
  const ifc = new IfcWriter();
  const hose = `IFCSWEPTDISKSOLID([IFCTRIMMEDCURVE(${circle},${ends},.${isForward}.,.PARAMETER.)],10.,$,$,$)`;
  ifc.element('IFCMEMBER', 'Hose', [0, 0, 0], ifc.body(ifc.nested(hose)));
  const model = await readTestModel(await readIfc(ifc.finish(), 'Test'));
  const { min, max } = model.boxOf([model.indexOf(model.findByLabel('Hose')[0])])!;
  const sides = [min[0], min[1], max[0], max[1]];
  expect(sides.map((value) => Math.round(value * 100) * 10 + 0)).toEqual(expected);
});
