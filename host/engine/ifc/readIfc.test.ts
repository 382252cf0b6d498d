/*
 * Writes small IFC files, reads them through the whole import and checks the model that comes out.
 * `IfcWriter` builds the text of a file, `read` turns it into an open model, and the helpers below
 * look up boxes, paths and values by label. Where a test needs something the writer does not
 * produce, it finishes the file first, edits the text and passes the bytes on. Expected boxes are
 * in metres, as minimum and then maximum, whatever unit the file has.
 */
import { describe, expect, test } from 'vitest';
import { IfcWriter } from '../../../test/data/IfcWriter';
import { checkModel } from '../model/checks/checkModel';
import { OpenModel } from '../model/OpenModel';
import { readTestModel } from '../model/testModel';
import { listLostElements } from './lostGeometry';
import { readIfc, readIfcFiles } from './readIfc';

/**
 * Finishes a writer itself, so tests pass bytes only when they have changed the text.
 */
const read = async (file: IfcWriter | Uint8Array<ArrayBuffer>) =>
  readTestModel(await readIfc(file instanceof IfcWriter ? file.finish() : file, 'Test'));
/**
 * Takes the first element with the label, so a test that looks at a certain element has to give it
 * a label of its own.
 */
const indexOf = (model: OpenModel, label: string) => model.indexOf(model.findByLabel(label)[0]);
/**
 * In millimetres, so an uncut wall has the box [0, 0, 0, 4, 0.2, 3] that many tests expect.
 */
const addWall = (ifc: IfcWriter, name = 'Wall') =>
  ifc.element('IFCWALL', name, [0, 0, 0], ifc.body(ifc.block([4000, 200, 3000])));

function boxOf(model: OpenModel, label: string): number[] {
  const { min, max } = model.boxOf([indexOf(model, label)])!;
  // Rounds to a tenth of a millimetre. Adding 0 turns -0, which a tiny negative number is rounded
  // to, into 0, because `toEqual` tells the two apart.
  return [...min, ...max].map((value) => Math.round(value * 1e4) / 1e4 + 0);
}

/**
 * Climbs by label, not by index: the label of the parent is looked up again at each step. The path
 * is therefore right only if the labels on it are unique.
 */
function pathOf(model: OpenModel, label: string): string {
  const parent = model.parents[indexOf(model, label)];
  return parent < 0 ? label : `${pathOf(model, model.detailsOf(model.ids[parent])!.label)}/${label}`;
}

function valuesOf(model: OpenModel, label: string) {
  // A value with a unit becomes a text such as "200 mm", while one without keeps its type, so the
  // tests can tell 90 from "90".
  const values = model.valuesOf(model.findByLabel(label)[0]);
  return Object.fromEntries(
    values.map(({ group, label, value, unit }) => [`${group}/${label}`, unit ? `${value} ${unit}` : value]),
  );
}

describe.each(['IFC2X3', 'IFC4'] as const)('a file in %s', (schema) => {
  test('has its structure, classes, colours and sizes, with Z up', async () => {
    const ifc = new IfcWriter(schema);
    // Red and half transparent, to be found again in the colour of the part.
    const glass = ifc.body(ifc.paint(ifc.block([4000, 200, 3000]), [1, 0, 0], 0.5));
    const wall = ifc.element('IFCWALLSTANDARDCASE', 'Wall', [1000, 2000, 3000], glass);
    ifc.aggregate(wall, ifc.product('IFCBUILDINGELEMENTPART', 'Layer', [0, 0, 0], ifc.body(ifc.block([1, 1, 1]))));
    const model = await read(ifc);
    expect(pathOf(model, 'Layer')).toBe('Project/Site/Building/Level 1/Wall/Layer');
    // The corner of the block lies at the placement: 1000 + 4000 mm gives 5 m, 2000 + 200 gives
    // 2.2 and 3000 + 3000 gives 6.
    expect(boxOf(model, 'Wall')).toEqual([1, 2, 3, 5, 2.2, 6]);
    // Red, green, blue and opacity take one byte each. The last one, 0x80, is 128, about half of
    // 255.
    expect(model.geometry.partColors[model.geometry.firstParts[indexOf(model, 'Wall')]]).toBe(0xff000080);
    expect(model.categories[model.elementCategories[indexOf(model, 'Wall')]].name).toBe('Wall');
    expect(model.classes().map(({ label }) => label)).toEqual(expect.arrayContaining(['Wall', 'Wall Standard Case']));
    // Asking for walls has to find the more special class as well, so its ids are among those of
    // the general one.
    expect(model.classIdsOf('IFC', 'IfcWall')).toEqual(
      expect.arrayContaining([...model.classIdsOf('IFC', 'IfcWallStandardCase')]),
    );
    // `Date.UTC` counts months from 0, so the 4 means May.
    expect(model.facts).toMatchObject({
      lengthUnit: { symbol: 'mm', metres: 0.001 },
      creationDate: Date.UTC(2024, 4, 6, 7, 8, 9),
    });
  });

  test('has every kind of property value, and those of the type unless the element overrides them', async () => {
    const ifc = new IfcWriter(schema);
    const wall = addWall(ifc);
    const single = (name: string, value: string, unit = '$') => `IFCPROPERTYSINGLEVALUE('${name}',$,${value},${unit})`;
    // The wall has a set with the same name below. Its Fire replaces the one given here, while
    // Shared is found only here and has to come through.
    const ofType = ifc.propertySet('Common', [single('Fire', "IFCLABEL('F30')"), single('Shared', 'IFCBOOLEAN(.T.)')]);
    ifc.root(
      'IFCRELDEFINESBYTYPE',
      `$,$,(${wall}),${ifc.root('IFCWALLTYPE', `'Brick',$,$,(${ofType}),$,$,$,.STANDARD.`)}`,
    );
    // The index picks the exponent: the metre comes first and gets -3, the kilogram gets 1.
    // Together they are the kg·m⁻³ expected for the density.
    const [metre, kilogram] = ['LENGTHUNIT.,$,.METRE', 'MASSUNIT.,.KILO.,.GRAM'].map((unit, index) =>
      ifc.add(`IFCDERIVEDUNITELEMENT(${ifc.add(`IFCSIUNIT(*,.${unit}.)`)},${index ? 1 : -3})`),
    );
    // Two notes with different values test the numbering, so the second becomes "Note (2)". The
    // unknown entity in the middle must not stop those after it. The lower bound is 0, to show
    // that zero does not count as a missing value.
    ifc.define(
      wall,
      ifc.propertySet('Common', [
        single('Density', 'IFCREAL(1.8)', ifc.add(`IFCDERIVEDUNIT((${metre},${kilogram}),.MASSDENSITYUNIT.,$)`)),
        single('Fire', 'IFCINTEGER(90)'),
        single('Width', 'IFCPOSITIVELENGTHMEASURE(2.E2)'),
        single('Mass', 'IFCMASSMEASURE(7.5)', ifc.add('IFCSIUNIT(*,.MASSUNIT.,.KILO.,.GRAM.)')),
        single('Note', "IFCTEXT('W\\X2\\00E4\\X0\\nde, it''s')"),
        single('Note', 'IFCLOGICAL(.U.)'),
        'IFCNOSUCHTHING(1)',
        "IFCPROPERTYENUMERATEDVALUE('State',$,(IFCLABEL('NEW')),$)",
        "IFCPROPERTYLISTVALUE('Sizes',$,(IFCREAL(1.5),IFCREAL(2.)),$)",
        "IFCPROPERTYBOUNDEDVALUE('Range',$,IFCREAL(9.),IFCREAL(0.),$)",
        `IFCCOMPLEXPROPERTY('Core',$,'',(${ifc.add(single('Dry', 'IFCBOOLEAN(.F.)'))}))`,
      ]),
    );
    // The quantity names no unit, so the m² has to come from the units of the project.
    ifc.define(
      wall,
      ifc.root('IFCELEMENTQUANTITY', `'Quantities',$,$,(${ifc.add("IFCQUANTITYAREA('Side',$,$,12.)")})`),
    );
    const layer = ifc.add(`IFCMATERIALLAYER(${ifc.add("IFCMATERIAL('Clay')")},200.,$)`);
    ifc.root('IFCRELASSOCIATESMATERIAL', `$,$,(${wall}),${ifc.add(`IFCMATERIALLAYERSET((${layer}),$)`)}`);
    // `toMatchObject` ignores further values, such as the upper bound and the thickness of the
    // layer.
    expect(valuesOf(await read(ifc), 'Wall')).toMatchObject({
      'Type/Name': 'Brick',
      'Common/Shared': true,
      'Common/Fire': 90,
      'Common/Width': '200 mm',
      'Common/Mass': '7.5 kg',
      'Common/Density': '1.8 kg·m⁻³',
      'Common/Note': "Wände, it's",
      'Common/Note (2)': 'Unknown',
      'Common/State': 'NEW',
      'Common/Sizes': '1.5, 2',
      'Common/Range: Lower Bound Value': 0,
      'Common/Core: Dry': false,
      'Quantities/Side': '12 m²',
      'Material/Material': 'Clay',
    });
  });
});

test("an object's predefined type names its sub-category, or else the author's type, or else its category", async () => {
  const ifc = new IfcWriter();
  // Writes the slab by hand to set its object type and its predefined type.
  const addSlab = (name: string, objectType: string, predefinedType: string) => {
    const shape = ifc.add(`IFCPRODUCTDEFINITIONSHAPE($,$,(${ifc.body(ifc.block([1000, 1000, 200]))}))`);
    ifc.root('IFCSLAB', `'${name}',$,${objectType},${ifc.storeyPlacement},${shape},$,${predefinedType}`);
  };
  // A standard predefined type wins over the author's own text.
  addSlab('A', "'Precast'", '.LANDING.');
  // USERDEFINED says that the object type holds the answer, so "Precast" is used.
  addSlab('B', "'Precast'", '.USERDEFINED.');
  // With neither of them, the name of the category is left. The storey in the list below has no
  // sub-category at all.
  addSlab('C', '$', '$');
  const model = await read(ifc);
  const names = ['A', 'B', 'C', 'Level 1'].map((label) => model.subCategoryOf(indexOf(model, label))?.name);
  expect(names).toEqual(['Landing', 'Precast', 'Slab', undefined]);
});

test('places are called what people call them', async () => {
  const ifc = new IfcWriter();
  addWall(ifc);
  const text = new TextDecoder().decode(ifc.finish());
  // The project keeps a number as its name and gets a long name, which is preferred. The building
  // loses its name and is then called by its class.
  const named = text.replace("'Project',$,$,$", "'0001',$,$,'Mill Road'").replace("'Building'", '$');
  const model = await read(new TextEncoder().encode(named));
  expect(pathOf(model, 'Wall')).toBe('Mill Road/Site/Building/Level 1/Wall');
});

test('a site in feet and far from zero keeps its precision', async () => {
  // The site lies 2e7 feet, or 6,096,000 m, from zero. There, 32-bit numbers are half a metre
  // apart, too coarse for a column 0.3048 m wide. So the offset has to be kept apart, as the
  // origin.
  const ifc = new IfcWriter('IFC4', 'ft', [1e6, 2e7, 0]);
  ifc.element('IFCCOLUMN', 'Column', [0, 0, 0], ifc.body(ifc.block([1, 1, 10])));
  const model = await read(ifc);
  expect(model.facts).toMatchObject({ lengthUnit: { symbol: 'ft', metres: 0.3048 }, origin: [304_800, 6_096_000, 0] });
  expect(boxOf(model, 'Column')).toEqual([0, 0, 0, 0.3048, 0.3048, 3.048]);
});

test('openings are cut out and not drawn, spaces start hidden, and repeated shapes are shared', async () => {
  // The opening runs from x = 3000 to 5000 and sticks out of the wall on the other sides too. It
  // removes the last metre, so the wall ends at 3 m instead of 4.
  const ifc = new IfcWriter();
  const opening = ifc.product(
    'IFCOPENINGELEMENT',
    'Opening',
    [3000, -100, -100],
    ifc.body(ifc.block([2000, 400, 4000])),
  );
  ifc.root('IFCRELVOIDSELEMENT', `$,$,${addWall(ifc)},${opening}`);
  const map = ifc.add(`IFCREPRESENTATIONMAP(${ifc.axes()},${ifc.body(ifc.block([500, 500, 500]))})`);
  // Both rooms use the same mapped block and differ only in where the operator puts it.
  for (const x of [0, 1000]) {
    const item = ifc.add(
      `IFCMAPPEDITEM(${map},${ifc.add(`IFCCARTESIANTRANSFORMATIONOPERATOR3D($,$,${ifc.point([x, 0, 0])},$,$)`)})`,
    );
    ifc.element('IFCSPACE', `Room ${x}`, [0, 0, 0], ifc.body(item, 'MappedRepresentation'));
  }
  const model = await read(ifc);
  expect(boxOf(model, 'Wall')).toEqual([0, 0, 0, 3, 0.2, 3]);
  // The opening stays an element but has no geometry, so there is no box.
  expect(model.boxOf([indexOf(model, 'Opening')])).toBeNull();
  expect(boxOf(model, 'Room 1000')).toEqual([1, 0, 0, 1.5, 0.5, 0.5]);
  // Three bodies are drawn, but the two rooms share one shape.
  expect(model.geometry.shapes).toHaveLength(2);
  expect(model.savedViews[0].hiddenCategories).toEqual([model.categories.find(({ name }) => name === 'Space')!.id]);
});

test('walls that share a body keep their own openings, as do the parts of a wall', async () => {
  const ifc = new IfcWriter();
  const body = ifc.body(ifc.block([4000, 200, 3000]));
  // The assembly has no body of its own, so its opening can only show in its part. The other three
  // refer to the very same body.
  const [, halved, assembly, part] = ['Whole', 'Halved', 'Assembly', 'Part'].map((name) =>
    ifc.element('IFCWALL', name, [0, 0, 0], name === 'Assembly' ? '$' : body),
  );
  ifc.aggregate(assembly, part);
  const cut = (wall: string, x: number) => {
    const opening = ifc.product(
      'IFCOPENINGELEMENT',
      'Opening',
      [x, -100, -100],
      ifc.body(ifc.block([4000, 400, 4000])),
    );
    ifc.root('IFCRELVOIDSELEMENT', `$,$,${wall},${opening}`);
  };
  // Leaves the first 2 m of this wall.
  cut(halved, 2000);
  // Leaves the first metre of the part, although the opening belongs to the assembly.
  cut(assembly, 1000);
  // Comes after the cut walls and uses the same body, so it would be shorter if a cut had changed
  // the shared geometry.
  ifc.element('IFCWALL', 'Last', [0, 0, 0], body);
  const model = await read(ifc);
  const lengths = ['Whole', 'Halved', 'Part', 'Last'].map((name) => boxOf(model, name)[3]);
  expect(lengths).toEqual([4, 2, 1, 4]);
});

test('tessellated, faceted, swept and mirrored bodies arrive, and a material gives its colour', async () => {
  const ifc = new IfcWriter();
  // A tetrahedron that touches both ends of a cube of one metre on each axis, so its box is the
  // same as that of the other bodies.
  const corners = [
    [0, 0, 0],
    [1000, 0, 0],
    [0, 1000, 0],
    [0, 0, 1000],
  ];
  const faces = [
    [1, 3, 2],
    [1, 2, 4],
    [2, 3, 4],
    [1, 4, 3],
  ];
  const list = ifc.add(`IFCCARTESIANPOINTLIST3D((${corners.map((corner) => `(${corner.join('.,')}.)`)}))`);
  // Corners are numbered from 1 in IFC, but from 0 in the array.
  const loops = faces.map((face) => ifc.add(`IFCPOLYLOOP((${face.map((i) => ifc.point(corners[i - 1]))}))`));
  const shell = ifc.add(
    `IFCCLOSEDSHELL((${loops.map((loop) => ifc.add(`IFCFACE((${ifc.add(`IFCFACEOUTERBOUND(${loop},.T.)`)}))`))}))`,
  );
  const map = ifc.add(`IFCREPRESENTATIONMAP(${ifc.axes()},${ifc.body(ifc.block([1000, 1000, 1000]))})`);
  const [west, north, up] = ['-1.,0.,0.', '0.,1.,0.', '0.,0.,1.'].map((axis) => ifc.add(`IFCDIRECTION((${axis}))`));
  // The X axis points west from x = 1000, so x becomes 1000 - x. The cube lands on its own place,
  // but its faces are turned inside out unless the reader allows for the mirroring.
  const mirror = ifc.add(`IFCCARTESIANTRANSFORMATIONOPERATOR3D(${west},${north},${ifc.point([1000, 0, 0])},$,${up})`);
  // With a radius of 500 around (500, 500), the rod reaches from 0 to 1000 in X and Y.
  const axis = ifc.add(`IFCPOLYLINE((${ifc.point([500, 500, 0])},${ifc.point([500, 500, 1000])}))`);
  const bodies = {
    Triangles: `IFCTRIANGULATEDFACESET(${list},$,.T.,(${faces.map((face) => `(${face})`)}),$)`,
    Polygons: `IFCPOLYGONALFACESET(${list},.T.,(${faces.map((face) => ifc.add(`IFCINDEXEDPOLYGONALFACE((${face}))`))}),$)`,
    Facets: `IFCFACETEDBREP(${shell})`,
    Mirrored: `IFCMAPPEDITEM(${map},${mirror})`,
    Swept: `IFCSWEPTDISKSOLID(${axis},500.,$,$,$)`,
  };
  const elements = Object.entries(bodies).map(([name, item]) =>
    ifc.element('IFCMEMBER', name, [0, 0, 0], ifc.body(ifc.add(item))),
  );
  const material = ifc.add("IFCMATERIAL('Paint',$,$)");
  // The style names no item, so the blue can reach the elements only through their material.
  const look = ifc.add(`IFCSTYLEDREPRESENTATION(${ifc.context},'Style','Material',(${ifc.styled('$', [0, 0, 1])}))`);
  ifc.add(`IFCMATERIALDEFINITIONREPRESENTATION($,$,(${look}),${material})`);
  ifc.root('IFCRELASSOCIATESMATERIAL', `$,$,(${elements}),${material}`);
  const model = await read(ifc);
  // Rounded to whole metres, because flat sides only approximate a round rod. The name as second
  // argument shows which body failed.
  for (const name of Object.keys(bodies)) expect(boxOf(model, name).map(Math.round), name).toEqual([0, 0, 0, 1, 1, 1]);
  expect(new Set(model.geometry.partColors)).toEqual(new Set([0x0000ffff]));
});

test('a byte order mark, comments and line breaks inside entities are allowed', async () => {
  const ifc = new IfcWriter();
  addWall(ifc);
  // The comment holds what would mislead a simple search: the start of an entity, a single quote
  // and a semicolon. The other replacements put blanks after equals signs and line breaks before
  // references.
  const text = new TextDecoder()
    .decode(ifc.finish())
    .replace('HEADER;', "HEADER;\n/* #1= it's; */")
    .replaceAll('=', '= ')
    .replaceAll(',#', ',\r\n  #');
  // `TextEncoder` writes the first character as the three bytes of the mark.
  expect(boxOf(await read(new TextEncoder().encode(`\ufeff${text}`)), 'Wall')).toEqual([0, 0, 0, 4, 0.2, 3]);
});

test('circles, dangling references and a Western code page spoil nothing else', async () => {
  const ifc = new IfcWriter();
  const [a, b] = ['A', 'B'].map((name) => addWall(ifc, name));
  // Each wall is made a part of the other. The circle has to be opened somewhere, and B then hangs
  // from the project.
  ifc.aggregate(a, b);
  ifc.aggregate(b, a);
  // Refers to a property set that does not exist.
  ifc.define(a, '#99999');
  ifc.element('IFCBEAM', 'Broken', [0, 0, 0], ifc.body('#99998'));
  // Is added as a product only, not as an element of the storey, so it appears directly below the
  // project.
  ifc.product('IFCDOOR', 'T~r', [0, 0, 0], ifc.body(ifc.block([1, 1, 1])));
  // A single byte 0xFC is "ü" in the Western code page but is not valid UTF-8. The writer's text
  // cannot hold it, so the tilde marks its place until the bytes exist.
  const model = await read(ifc.finish().map((byte) => (byte === '~'.charCodeAt(0) ? 0xfc : byte)));
  expect(['A', 'Broken', 'Tür'].map((label) => pathOf(model, label))).toEqual([
    'Project/B/A',
    'Project/Site/Building/Level 1/Broken',
    'Project/Tür',
  ]);
  expect(boxOf(model, 'A')).toEqual([0, 0, 0, 4, 0.2, 3]);
});

test('values that tools write outside the standard, or under the same name, all arrive', async () => {
  const ifc = new IfcWriter('IFC2X3');
  const wall = addWall(ifc);
  // `String.raw` keeps the backslashes as they are in a file. After \S\ a character counts 128
  // more: d is 0x64 and becomes 0xE4, "ä". After \PE\ the same code is read from the Cyrillic page
  // and gives "ф".
  const cases = [
    [String.raw`IFCTEXT('\S\d \X\E4 \X2\00e4\X0\ \X4\0001F600\X0\ \PE\\S\d')`, 'ä ä ä 😀 ф'],
    [String.raw`IFCTEXT('Tu\X2\0308\X0\r')`, 'Tür'],
    [String.raw`IFCTEXT('\S\' 12; /* a */ \\')`, '§ 12; /* a */ \\'],
    [String.raw`IFCTEXT('C:\plans\new')`, 'C:\\plans\\new'],
    ["IFCDATE('2020-01-02')", '2020-01-02'],
    ["IFCTEXT('O'Brien; ''Jr''')", "O'Brien; 'Jr'"],
    ["'untyped'", 'untyped'],
    ['IFCREAL(-1.5E-07) /* , */', -1.5e-7],
  ] as const;
  // The sets share their name, and so do the properties. Because the values differ, they become
  // "A", "A (2)" and so on. Two equal ones would become one entry and shift the comparison below.
  for (const [value] of cases) ifc.define(wall, ifc.propertySet('Set', [`IFCPROPERTYSINGLEVALUE('A',$,${value},$)`]));
  const values = Object.entries(valuesOf(await read(ifc), 'Wall')).filter(([name]) => name.startsWith('Set/A'));
  expect(values.map(([, value]) => value)).toEqual(cases.map(([, value]) => value));
});

test('layers, the properties of materials, classifications, documents and referenced values arrive', async () => {
  const ifc = new IfcWriter();
  const wall = addWall(ifc);
  // The entities in square brackets stand where a reference belongs, which saves naming each of
  // them.
  const associate = (kind: string, entity: string) =>
    ifc.root(`IFCRELASSOCIATES${kind}`, `$,$,(${wall}),${ifc.nested(entity)}`);
  const clay = ifc.add("IFCMATERIAL('Clay',$,$)");
  // Describes the material, not the wall. Its group is therefore "Clay: Thermal", made of the name
  // of the owner and that of the set.
  ifc.nested(`IFCMATERIALPROPERTIES('Thermal',$,([IFCPROPERTYSINGLEVALUE('Lambda',$,IFCREAL(0.8),$)]),${clay})`);
  // The layer is three steps below the relation, behind the usage and the layer set.
  associate('MATERIAL', `IFCMATERIALLAYERSETUSAGE([IFCMATERIALLAYERSET(([IFCMATERIALLAYER(${clay},115.)]),'Brick')])`);
  const system = ifc.add("IFCCLASSIFICATION($,$,$,'Codes')");
  // The system is two steps up: from B20 to B and from there to Codes. Only the item itself gives
  // the value, "B20 Walls".
  associate(
    'CLASSIFICATION',
    `IFCCLASSIFICATIONREFERENCE($,'B20','Walls',[IFCCLASSIFICATIONREFERENCE($,'B',$,${system})])`,
  );
  // Has the same system and so the same label, but another value, hence "Codes (2)".
  associate('CLASSIFICATION', `IFCCLASSIFICATIONREFERENCE($,'F1',$,${system})`);
  associate('DOCUMENT', "IFCDOCUMENTREFERENCE('plans/a.pdf',$,'Plan')");
  // The property refers to an entity that refers to two others. Their texts are joined in that
  // order.
  const person = ifc.nested("IFCPERSONANDORGANIZATION([IFCPERSON($,'Doe')],[IFCORGANIZATION($,'Works')],$)");
  ifc.define(wall, ifc.propertySet('Set', [`IFCPROPERTYREFERENCEVALUE('Maker',$,$,${person})`]));
  expect(valuesOf(await read(ifc), 'Wall')).toMatchObject({
    'Material/Layer 1': 'Clay',
    'Material/Layer 1: Thickness': '115 mm',
    'Clay: Thermal/Lambda': 0.8,
    'Classification/Codes': 'B20 Walls',
    'Classification/Codes (2)': 'F1',
    'Documents/Plan': 'plans/a.pdf',
    'Set/Maker': 'Doe, Works',
  });
});

test('bodies that web-ifc alone would lose or misplace fill their boxes, and a lost one says so', async () => {
  const ifc = new IfcWriter();
  const [block, axes] = [ifc.block([1000, 1000, 1000]), ifc.axes()];
  const points = ifc.add('IFCCARTESIANPOINTLIST3D(((0.,0.,0.),(1000.,0.,0.),(0.,1000.,0.),(0.,0.,1000.)))');
  const extruded = (profile: string, position = axes) =>
    `IFCEXTRUDEDAREASOLID([${profile}],${position},[IFCDIRECTION((0.,0.,1.))],1000.)`;
  // A square of one metre whose middle is at x. The mirrored body starts at -500, so that
  // mirroring brings it to 500.
  const square = (x: number) => `IFCRECTANGLEPROFILEDEF(.AREA.,$,[IFCAXIS2PLACEMENT2D(<${x},500>,$)],1000.,1000.)`;
  // Each body fills the cube only if it is read rightly. In the renumbered ones, (4,2,3) maps
  // corner 1 to point 4, which is 1000 high; without this step the triangle would lie flat at z =
  // 0. The clipped block is 3000 high until the half space takes away what is above 1000. The
  // centre line of the sheet runs 5 inside the edge, and a thickness of 10 adds 5 on each side.
  const bodies = {
    Renumbered: `IFCTRIANGULATEDFACESET(${points},$,$,((1,2,3)),(4,2,3))`,
    RenumberedPolygon: `IFCPOLYGONALFACESET(${points},$,([IFCINDEXEDPOLYGONALFACE((1,2,3))]),(4,2,3))`,
    Clipped: `IFCBOOLEANCLIPPINGRESULT(.DIFFERENCE.,${ifc.block([1000, 1000, 3000])},[IFCBOXEDHALFSPACE([IFCPLANE(${ifc.axes([0, 0, 1000])})],.F.,$)])`,
    Box: 'IFCBOUNDINGBOX(<0,0,0>,1000.,1000.,1000.)',
    Bar: 'IFCSWEPTDISKSOLIDPOLYGONAL([IFCPOLYLINE((<500,500,0>,<500,500,1000>))],500.,$,$,$,$)',
    Girder: extruded(
      'IFCASYMMETRICISHAPEPROFILEDEF(.AREA.,$,[IFCAXIS2PLACEMENT2D(<500,500>,$)],1000.,1000.,6.,9.,$,60.,9.)',
    ),
    Sheet: extruded('IFCCENTERLINEPROFILEDEF(.AREA.,$,[IFCPOLYLINE((<0,5>,<995,5>,<995,1000>))],10.)'),
    Outline: extruded(
      'IFCARBITRARYCLOSEDPROFILEDEF(.AREA.,$,[IFC2DCOMPOSITECURVE(([IFCCOMPOSITECURVESEGMENT(.CONTINUOUS.,.T.,[IFCPOLYLINE((<0,0>,<1000,0>,<1000,1000>))])],[IFCCOMPOSITECURVESEGMENT(.CONTINUOUS.,.T.,[IFCPOLYLINE((<1000,1000>,<0,1000>,<0,0>))])]),.F.)])',
    ),
    Mirrored: extruded(`IFCMIRROREDPROFILEDEF(.AREA.,$,[${square(-500)}],*,$)`),
    AlongX: extruded(square(500), '[IFCAXIS2PLACEMENT3D(<0,0,0>,[IFCDIRECTION((1.,0.,0.))],$)]'),
  };
  for (const [name, item] of Object.entries(bodies))
    ifc.element('IFCMEMBER', name, [0, 0, 0], ifc.body(ifc.nested(item)));
  // A box of 9 m that is not the body. If it were drawn, the element would not fit the expected
  // cube.
  const clearance = ifc.add(
    `IFCSHAPEREPRESENTATION(${ifc.context},'Clearance','SweptSolid',(${ifc.block([9000, 9000, 9000])}))`,
  );
  // The class is newer than the schema that the file names.
  ifc.element('IFCKERB', 'Later Version', [0, 0, 0], `${clearance},${ifc.body(block)}`);
  const lines = ['<5000,0>,<5000,9000>', '<0,3000>,<9000,3000>'].map((ends) =>
    ifc.nested(`IFCGRIDAXIS($,[IFCPOLYLINE((${ends}))],.T.)`),
  );
  ifc.nested(
    `IFCGRID('1',$,$,$,$,[IFCLOCALPLACEMENT($,${ifc.axes([-4900, -3000, 0])})],$,(${lines[0]}),(${lines[1]}),$)`,
  );
  // The axes cross at (5000, 3000). The first one runs along +Y, so an offset of 100 to its left
  // gives x = 4900. The placement of the grid at (-4900, -3000) then brings the column to zero.
  const crossing = `[IFCGRIDPLACEMENT([IFCVIRTUALGRIDINTERSECTION((${lines}),(100.,0.))],$)]`;
  ifc.nested(`IFCCOLUMN('2',$,'On Grid',$,$,${crossing},[IFCPRODUCTDEFINITIONSHAPE($,$,(${ifc.body(block)}))],$)`);
  // Its body refers to an item that does not exist.
  ifc.element('IFCMEMBER', 'Lost', [0, 0, 0], ifc.body('#99999'));
  const model = await read(ifc);
  for (const name of [...Object.keys(bodies), 'Later Version', 'On Grid'])
    expect(boxOf(model, name), name).toEqual([0, 0, 0, 1, 1, 1]);
  expect(valuesOf(model, 'Lost')['Import/Problem']).toMatch(/could not be read/);
  expect(listLostElements(model)).toEqual(['Lost']);
});

test('a small triangle with a fourth corner on one side keeps its face, wherever its outline begins', async () => {
  const ifc = new IfcWriter('IFC4', 'ft');
  // The first corner lies on the side between the second and the fourth. These three in a row span
  // no area, so a normal taken from them alone would be zero.
  const corners = ['0.,0.,0.', '0.,0.,0.04', '0.02,0.,0.', '0.,0.,-0.04'];
  // Begins the same outline at each corner in turn, so that the three corners in line stand at
  // other places in the list.
  for (const start of [0, 1, 2, 3]) {
    const outline = [...corners.slice(start), ...corners.slice(0, start)];
    const loop = `IFCPOLYLOOP((${outline.map((corner) => `[IFCCARTESIANPOINT((${corner}))]`)}))`;
    const shell = `IFCCLOSEDSHELL(([IFCFACE(([IFCFACEOUTERBOUND([${loop}],${start === 0 ? '.T.' : '.F.'})]))]))`;
    const points = `IFCCARTESIANPOINTLIST3D((${outline.map((corner) => `(${corner})`)}))`;
    const bodies = [
      `IFCFACETEDBREP([${shell}])`,
      `IFCPOLYGONALFACESET([${points}],$,([IFCINDEXEDPOLYGONALFACE((1,2,3,4))]),$)`,
    ];
    for (const item of bodies) ifc.element('IFCMEMBER', 'Face', [0, 0, 0], ifc.body(ifc.nested(item)));
  }
  // Checks that none of the eight faces counts as lost, although the longest side is only about 24
  // mm.
  expect(listLostElements(await read(ifc))).toEqual([]);
});

test('a boolean operation on its own result is refused, by itself or through others, and costs no other element', async () => {
  const ifc = new IfcWriter();
  const block = ifc.block([1000, 1000, 1000]);
  // Takes any text as operand. A result that refers to itself needs an id that is not known yet,
  // so a word is written first and replaced in the finished text.
  const cut = (operand: string) => ifc.add(`IFCBOOLEANRESULT(.DIFFERENCE.,${operand},${block})`);
  const ownResult = cut('#own');
  // Two operations that lead to each other: the inner one gets the id of the outer one below.
  const circle = cut(cut('#circle'));
  // Is not part of the circle but starts from it, so it cannot be computed either.
  const outside = cut(circle);
  for (const [name, item] of Object.entries({ Own: ownResult, Circle: circle, Outside: outside }))
    ifc.element('IFCWALL', name, [0, 0, 0], ifc.body(item, 'CSG'));
  const opening = ifc.product('IFCOPENINGELEMENT', 'Opening', [0, 0, 0], ifc.body(ownResult, 'CSG'));
  ifc.root('IFCRELVOIDSELEMENT', `$,$,${addWall(ifc)},${opening}`);
  // `replace` changes the first match only, which is enough as each word is written once.
  const text = new TextDecoder().decode(ifc.finish()).replace('#own', ownResult).replace('#circle', circle);
  const model = await read(new TextEncoder().encode(text));
  expect(listLostElements(model)).toEqual(['Own', 'Circle', 'Outside']);
  // The opening of this wall is one of the impossible results. The wall stays whole rather than
  // getting lost with it.
  expect(boxOf(model, 'Wall')).toEqual([0, 0, 0, 4, 0.2, 3]);
});

test('colour maps and styles paint single faces, and a pen does not paint a surface', async () => {
  const ifc = new IfcWriter();
  const faces = ifc.nested(
    'IFCTRIANGULATEDFACESET([IFCCARTESIANPOINTLIST3D(((0.,0.,0.),(90.,0.,0.),(0.,90.,0.),(0.,0.,90.)))],$,$,((1,3,2),(1,2,4),(2,3,4)),$)',
  );
  // Gives colour 1 to the first and third triangle and colour 2 to the second, at half opacity.
  // This makes two parts, red and green.
  ifc.nested(`IFCINDEXEDCOLOURMAP(${faces},0.5,[IFCCOLOURRGBLIST(((1.,0.,0.),(0.,1.,0.)))],(1,2,1))`);
  const block = ifc.block([100, 100, 100]);
  const blue = '[IFCSURFACESTYLE($,.BOTH.,([IFCSURFACESTYLESHADING([IFCCOLOURRGB($,0.,0.,1.)],$)]))]';
  // The black pen comes first in the list, so taking simply the first style would make the block
  // black.
  ifc.nested(`IFCSTYLEDITEM(${block},([IFCCURVESTYLE($,$,$,[IFCCOLOURRGB($,0.,0.,0.)])],${blue}),$)`);
  const sides = ['<0,90,0>', '<0,0,90>'].map((tip) =>
    ifc.nested(`IFCFACE(([IFCFACEOUTERBOUND([IFCPOLYLOOP((<0,0,0>,<90,0,0>,${tip}))],.T.)]))`),
  );
  const solid = ifc.paint(ifc.nested(`IFCFACETEDBREP([IFCCLOSEDSHELL((${sides}))])`), [1, 1, 1]);
  // The colour of the face overrides the white of the solid around it, so the solid falls into a
  // yellow and a white part.
  ifc.paint(sides[0], [1, 1, 0]);
  ifc.element('IFCMEMBER', 'Painted', [0, 0, 0], ifc.body(`${faces},${block},${solid}`));
  expect([...(await read(ifc)).geometry.partColors]).toEqual([
    0xff000080, 0x00ff0080, 0x0000ffff, 0xffff00ff, 0xffffffff,
  ]);
});

test.each([
  ['a blank instead of the dimensions', '(,.LENGTHUNIT.,.MILLI.,.METRE.)'],
  ['nothing in their place', '(.LENGTHUNIT.,.MILLI.,.METRE.)'],
  ['small letters', '(*,.LengthUnit.,.Milli.,.Metre.)'],
  ['a second unit', '(*,.LENGTHUNIT.,.MILLI.,.METRE.);\n#99=IFCSIUNIT(*,.LENGTHUNIT.,.KILO.,.METRE.)'],
  ['a second project', "(*,.LENGTHUNIT.,.MILLI.,.METRE.);\n#98=IFCPROJECT('98',$,'Other',$,$,$,$,$,$)"],
])('a unit of length with %s has its size in the picture too', async (_, unit) => {
  const ifc = new IfcWriter();
  addWall(ifc);
  // The replaced text ends without a semicolon, because the one of the original line follows. The
  // second replacement adds #99 to the units of the project, after the millimetre, which has to
  // win.
  const text = new TextDecoder()
    .decode(ifc.finish())
    .replace('(*,.LENGTHUNIT.,.MILLI.,.METRE.)', unit)
    .replace(/(?<=IFCUNITASSIGNMENT\(\()#\d+/, unit.includes('#99') ? '$&,#99' : '$&');
  const model = await read(new TextEncoder().encode(text));
  // The stated unit and the size of the wall are checked together, as one could be right without
  // the other.
  expect(model.facts.lengthUnit).toEqual({ symbol: 'mm', metres: 0.001 });
  expect(boxOf(model, 'Wall')).toEqual([0, 0, 0, 4, 0.2, 3]);
});

test.each([',', ', ', ',/* none */'])(
  'an argument that is left blank as in "%s," does not shift the others',
  async (blank) => {
    const ifc = new IfcWriter();
    addWall(ifc);
    // Replaces the comma and the name with a comma and perhaps a blank or a comment. The comma of
    // the next argument follows, so the place stays but is empty.
    const text = new TextDecoder().decode(ifc.finish()).replace(",'Body'", blank);
    expect(boxOf(await read(new TextEncoder().encode(text)), 'Wall')).toEqual([0, 0, 0, 4, 0.2, 3]);
  },
);

test('a foot may be defined in inches, and a schema may be named with its addendum', async () => {
  const ifc = new IfcWriter();
  ifc.element('IFCCOLUMN', 'Column', [0, 0, 0], ifc.body(ifc.block([1, 1, 10])));
  // One inch is 25.4 mm and the foot below is 12 of these, so the reader has to multiply through
  // both steps: 12 × 25.4 = 304.8 mm.
  const inch =
    "IFCCONVERSIONBASEDUNIT($,.LENGTHUNIT.,'INCH',[IFCMEASUREWITHUNIT(IFCREAL(25.4),[IFCSIUNIT(*,.LENGTHUNIT.,.MILLI.,.METRE.)])])";
  const foot = ifc.nested(`IFCCONVERSIONBASEDUNIT($,.LENGTHUNIT.,'FOOT',[IFCMEASUREWITHUNIT(IFCREAL(12.),[${inch}])])`);
  // Puts the foot in the place of the first unit in the project's list.
  const text = new TextDecoder().decode(ifc.finish()).replace(/(?<=IFCUNITASSIGNMENT\(\()#\d+/, foot);
  const model = await read(new TextEncoder().encode(text.replace("'IFC4'", "'IFC4_ADD2'")));
  expect(boxOf(model, 'Column')).toEqual([0, 0, 0, 0.3048, 0.3048, 3.048]);
});

test('a survey marker far from the building is left out of the views, and a long pipeline is not', async () => {
  const ifc = new IfcWriter();
  for (let i = 0; i < 50; i++) addWall(ifc);
  // Takes metres. The member is 1 m long, so the one at 3000 ends at 3001.
  const addAt = (x: number) => ifc.element('IFCMEMBER', 'Far', [x * 1000, 0, 0], ifc.body(ifc.block([1000, 200, 200])));
  // The first three are spread out like a pipeline and stay in the extent. The last one is 500 km
  // away on the other side and has to be left out.
  for (const x of [200, 900, 3000, -500_000]) addAt(x);
  const { extent } = await read(ifc);
  expect([extent.min[0], extent.max[0]].map(Math.round)).toEqual([0, 3001]);
});

test('an element that crashes web-ifc, or a quote that is not doubled, costs no other element', async () => {
  const ifc = new IfcWriter();
  addWall(ifc, "Architect's Wall");
  // The item shows a map whose body is the item again, so following it never ends.
  const item = ifc.add('IFCMAPPEDITEM(#self,$)');
  const map = ifc.add(`IFCREPRESENTATIONMAP(${ifc.axes()},${ifc.body(item)})`);
  // Many of them, so that coping with a single failure is not enough.
  for (let i = 0; i < 40; i++) ifc.element('IFCWALL', 'Endless', [0, 0, 0], ifc.body(item));
  const shared = ifc.body(ifc.block([4000, 200, 3000]));
  // Here only the openings are endless. The walls share a sound body, which the uncut wall after
  // them needs as well.
  for (let i = 0; i < 4; i++) {
    const opening = ifc.product('IFCOPENINGELEMENT', 'Endless opening', [0, 0, 0], ifc.body(item));
    ifc.root('IFCRELVOIDSELEMENT', `$,$,${ifc.element('IFCWALL', 'Cut', [0, 0, 0], shared)},${opening}`);
  }
  ifc.element('IFCWALL', 'Like the cut ones', [0, 0, 0], shared);
  addWall(ifc, 'Last');
  const model = await read(new TextEncoder().encode(new TextDecoder().decode(ifc.finish()).replace('#self', map)));
  for (const name of ["Architect's Wall", 'Like the cut ones', 'Last'])
    expect(boxOf(model, name)).toEqual([0, 0, 0, 4, 0.2, 3]);
  expect(valuesOf(model, 'Endless')).toHaveProperty('Import/Problem');
});

test('a damaged shape costs no other element its own, and leaves a model that can be opened again', async () => {
  const ifc = new IfcWriter();
  const axes = ifc.axes();
  // The first lacks a height. 1.E400 is beyond the largest double, about 1.8E308, and so becomes
  // infinite. The last two are finite but far too big for a building.
  const damaged = {
    'Without height': `IFCRIGHTCIRCULARCYLINDER(${axes},$,300.)`,
    'Without size': `IFCSPHERE(${axes},1.E400)`,
    'Too large': `IFCBLOCK(${axes},1.E30,1.,1.)`,
    'Too far away': `IFCBLOCK([IFCAXIS2PLACEMENT3D([IFCCARTESIANPOINT((1.E20,0.,0.))],$,$)],1.,1.,1.)`,
  };
  // The arc names its first point twice and so has no circle. The outline still closes as a
  // triangle, which fills the cube when extruded.
  const segments = 'IFCARCINDEX((1,1,2)),IFCLINEINDEX((2,3,1))';
  const outline = `[IFCINDEXEDPOLYCURVE([IFCCARTESIANPOINTLIST2D(((0.,0.),(0.,1000.),(1000.,0.)))],(${segments}),$)]`;
  const profile = `[IFCARBITRARYCLOSEDPROFILEDEF(.AREA.,$,${outline})]`;
  const repeated = `IFCEXTRUDEDAREASOLID(${profile},${axes},[IFCDIRECTION((0.,0.,1.))],1000.)`;
  for (const [name, item] of Object.entries({ ...damaged, 'Repeated point': repeated }))
    ifc.element('IFCMEMBER', name, [0, 0, 0], ifc.body(ifc.nested(item)));
  // Lies 6e9 m away. It is not expected among the lost ones.
  ifc.element('IFCMEMBER', 'On the map, in a wrong unit', [6e12, 0, 0], ifc.body(ifc.block([1000, 1000, 1000])));
  addWall(ifc);
  // Does not use `read`, because the written file itself is to be checked and opened again.
  const file = await (await readIfc(ifc.finish(), 'Test')).write();
  await checkModel(file);
  const model = await OpenModel.read(file);
  expect(boxOf(model, 'Wall')).toEqual([0, 0, 0, 4, 0.2, 3]);
  expect(boxOf(model, 'Repeated point')).toEqual([0, 0, 0, 1, 1, 1]);
  // The order counts too: the query sorts by id, and the elements were added in the order of the
  // keys.
  expect(listLostElements(model)).toEqual(Object.keys(damaged));
});

test('what a type consists of is no element', async () => {
  const ifc = new IfcWriter();
  const wall = addWall(ifc);
  // The pump type takes one more argument than the others.
  const [type, port, panel, nail] = ['IFCPUMPTYPE', 'IFCDISTRIBUTIONPORT', 'IFCBUILDINGELEMENTPART', 'IFCFASTENER'].map(
    (kind) => ifc.root(kind, `'${kind}',$,$,$,$,$,$${kind === 'IFCPUMPTYPE' ? ',.NOTDEFINED.' : ''}`),
  );
  ifc.root('IFCRELNESTS', `$,$,${type},(${port})`);
  ifc.aggregate(type, panel);
  // The nail belongs to the type only through the panel, so leaving out the direct parts would not
  // be enough.
  ifc.aggregate(panel, nail);
  ifc.root('IFCRELDEFINESBYTYPE', `$,$,(${wall}),${type}`);
  expect((await read(ifc)).labels).toEqual(['Project', 'Site', 'Building', 'Level 1', 'Wall']);
});

/** A cube with edges of one metre, at a place in the coordinates of the file. */
function cubeFile(name: string, unit: 'mm' | 'ft', siteAt: number[], [x, y, z]: number[], mapConversion?: string) {
  const ifc = new IfcWriter('IFC4', unit, siteAt);
  // One metre in the unit of the file, about 3.28 for feet. Size and place of the cube are
  // multiplied by it.
  const metre = unit === 'mm' ? 1000 : 1 / 0.3048;
  const cube = ifc.body(ifc.block([metre, metre, metre]));
  ifc.element('IFCWALL', `Cube of ${name}`, [x * metre, y * metre, z * metre], cube);
  if (mapConversion) {
    // The map counts in metres even if the file is in millimetres or feet, so its numbers must not
    // be scaled with the rest.
    const crs = `[IFCPROJECTEDCRS('EPSG:25832',$,$,$,$,$,[IFCSIUNIT(*,.LENGTHUNIT.,$,.METRE.)])]`;
    ifc.nested(`IFCMAPCONVERSION(${ifc.context},${crs},${mapConversion},$)`);
  }
  return { name, content: new Blob([ifc.finish()]) };
}

/** Like `cubeFile`, for a version of IFC that has no entities for maps. */
function olderCubeFile(name: string, at: number[], [eastings, northings, height, abscissa, ordinate]: number[]) {
  const ifc = new IfcWriter('IFC2X3', 'mm');
  // Here the place is in millimetres, unlike in `cubeFile`.
  ifc.element('IFCWALL', `Cube of ${name}`, at, ifc.body(ifc.block([1000, 1000, 1000])));
  const property = (label: string, type: string, value: string | number) =>
    `IFCPROPERTYSINGLEVALUE('${label}',$,${type}(${value}),$)`;
  const conversion = Object.entries({
    Eastings: eastings,
    Northings: northings,
    OrthogonalHeight: height,
    XAxisAbscissa: abscissa,
    XAxisOrdinate: ordinate,
  }).map(([label, value]) => property(label, 'IFCREAL', `${value}.`));
  // The names of the two sets differ in their capitals, which the search for them has to ignore.
  ifc.define(ifc.site, ifc.propertySet('ePset_MapConversion', conversion));
  ifc.define(ifc.site, ifc.propertySet('ePSet_ProjectedCRS', [property('MapUnit', 'IFCLABEL', "'METRE'")]));
  return { name, content: new Blob([ifc.finish()]) };
}

// The turned cases put the X axis of the file towards the map's north, so a point lies at (500005
// - y, 3999998 + x). The cube from (2, 2) to (3, 3) then covers 500002 to 500003 and 4000000 to
// 4000001, which is 2 m east of the first file's zero. In the last case the map is a thousand
// times off, so the plain coordinates have to count.
test.each([
  ['the same coordinates in other units', cubeFile('B', 'ft', [0, 0, 0], [2, 0, 0])],
  ['a site of its own', cubeFile('B', 'mm', [-5000, 0, 0], [7, 0, 0])],
  ['the same place on the map', cubeFile('B', 'mm', [0, 0, 0], [2, 0, 0], '500000.,4000000.,100.,1.,0.')],
  ['another zero and north on the map', cubeFile('B', 'ft', [0, 0, 0], [2, 2, 1], '500005.,3999998.,99.,0.,1.')],
  ['property sets for the map', olderCubeFile('B', [2000, 2000, 1000], [500_005, 3_999_998, 99, 0, 1])],
  ['coordinates of the map', cubeFile('B', 'mm', [5e8, 4e9, 1e5], [2, 0, 0])],
  ['a wrong place on the map', cubeFile('B', 'mm', [0, 0, 0], [2, 0, 0], '500.,4000.,0.1,1.,0.')],
])('a file with %s lies where it does in the first file', async (_, other) => {
  const first = cubeFile('A', 'mm', [0, 0, 0], [0, 0, 0], '500000.,4000000.,100.,1.,0.');
  const model = await readTestModel(await readIfcFiles([first, other], 'House'));
  expect(boxOf(model, 'Cube of A')).toEqual([0, 0, 0, 1, 1, 1]);
  expect(boxOf(model, 'Cube of B')).toEqual([2, 0, 0, 3, 1, 1]);
});

test.each([
  ['1.,1.', 45],
  ['-1.,0.,0.', -90],
  // The first number is the count of the others.
  ['2.,0.,1.', undefined],
])('true north (%s) becomes an angle from +Y', async (ratios, degrees) => {
  const ifc = new IfcWriter();
  // Is needed because a file without geometry is refused.
  addWall(ifc);
  const direction = ifc.add(`IFCDIRECTION((${ratios}))`);
  ifc.add(`IFCGEOMETRICREPRESENTATIONCONTEXT($,'Model',3,1.E-5,${ifc.axes()},${direction})`);
  const { north } = (await read(ifc)).facts;
  // The angle grows clockwise: (1, 1) gives 45 and (-1, 0) gives -90. An expected `undefined`
  // passes through unchanged.
  expect(north && (north * 180) / Math.PI).toEqual(degrees && expect.closeTo(degrees));
});

test('north on the map counts where no file has a direction of its own, also from a file that is turned', async () => {
  // Its X axis points to the map's north, which is 90 degrees clockwise from its +Y.
  const turned = cubeFile('B', 'mm', [0, 0, 0], [2, 0, 0], '5.,4.,0.,0.,1.');
  const north = async (...files: Parameters<typeof readIfcFiles>[0]) =>
    ((await readTestModel(await readIfcFiles(files, 'House'))).facts.north! * 180) / Math.PI;
  expect(await north(turned)).toBeCloseTo(90);
  // The first file sets the axes of the model. Its Y is already north, so the turned one adds
  // nothing.
  expect(await north(cubeFile('A', 'mm', [0, 0, 0], [0, 0, 0], '5.,4.,0.,1.,0.'), turned)).toBeCloseTo(0);
  // Now the first file knows no map, and the north of the second one is used.
  expect(await north(cubeFile('A', 'mm', [0, 0, 0], [0, 0, 0]), turned)).toBeCloseTo(90);
});

test('a file that draws nothing changes neither the place nor the unit of the others', async () => {
  // Comes first, so it would set the unit and the origin if files without elements counted.
  const blank = { name: 'A', content: new Blob([new IfcWriter('IFC2X3', 'ft', [1e6, 0, 0]).finish()]) };
  const model = await readTestModel(await readIfcFiles([blank, cubeFile('B', 'mm', [0, 0, 0], [2, 0, 0])], 'House'));
  expect(boxOf(model, 'Cube of B')).toEqual([2, 0, 0, 3, 1, 1]);
  expect(model.facts.lengthUnit.symbol).toBe('mm');
  expect(pathOf(model, 'Cube of B')).toBe('Project/Site/Building/Level 1/Cube of B');
});

test('an empty, foreign, cut or blank file is refused with a reason', async () => {
  // Has the full structure but no element, so only the lack of geometry is wrong. Cutting it or
  // changing its schema gives two of the other cases.
  const blank = new TextDecoder().decode(new IfcWriter().finish());
  const cases = [
    ['', /empty/],
    ['%PDF-1.7', /not an IFC file/],
    ['PK\x03\x04', /ZIP/],
    [blank.slice(0, 600), /incomplete/],
    [blank.replace("'IFC4'", "'AUTOMOTIVE_DESIGN'"), /version of IFC/],
    ['ISO-10303-21; (((; END-ISO-10303-21;', /version of IFC/],
    [blank, /no 3D geometry/],
  ] as const;
  for (const [text, reason] of cases) await expect(read(new TextEncoder().encode(text))).rejects.toThrow(reason);
});

// Number and name are joined unless one already contains the other as whole words. So 12 and 2
// stay apart, as do 1 and "Meeting room 12", where the digit is only part of a number.
test.each([
  ['A203', 'Bedroom', 'A203 Bedroom'],
  ['A203', 'A203', 'A203'],
  ['12', '2', '12 2'],
  ['1 - Living room', 'Living room', '1 - Living room'],
  ['A203', 'A203 Bedroom', 'A203 Bedroom'],
  ['1', 'Meeting room 12', '1 Meeting room 12'],
])('a room with the number "%s" and the name "%s" is listed as "%s"', async (number, name, label) => {
  const ifc = new IfcWriter();
  addWall(ifc);
  // The number is the name of the space in IFC, and what people call the room is its long name. It
  // has no body, so the wall supplies the geometry.
  ifc.root('IFCSPACE', `'${number}',$,$,$,$,'${name}',$,$`);
  expect((await read(ifc)).labels).toContain(label);
});
