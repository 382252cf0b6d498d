import { describe, expect, test } from 'vitest';
import { IfcWriter } from '../../../test/IfcWriter';
import type { OpenModel } from '../model/OpenModel';
import { readTestModel } from '../model/testModel';
import { readIfc } from './readIfc';

const read = async (file: IfcWriter | Uint8Array) =>
  readTestModel(await readIfc(file instanceof IfcWriter ? file.finish() : file, 'Test'));
const indexOf = (model: OpenModel, label: string) => model.indexOf(model.findByLabel(label)[0]);
const addWall = (ifc: IfcWriter, name = 'Wall') =>
  ifc.element('IFCWALL', name, [0, 0, 0], ifc.body(ifc.block([4000, 200, 3000])));

function boxOf(model: OpenModel, label: string): number[] {
  const { min, max } = model.boxOf([indexOf(model, label)])!;
  return [...min, ...max].map((value) => Math.round(value * 1e4) / 1e4 + 0);
}

function pathOf(model: OpenModel, label: string): string {
  const parent = model.parents[indexOf(model, label)];
  return parent < 0 ? label : `${pathOf(model, model.detailsOf(model.ids[parent])!.label)}/${label}`;
}

function valuesOf(model: OpenModel, label: string) {
  const values = model.valuesOf(model.findByLabel(label)[0]);
  return Object.fromEntries(
    values.map(({ group, label, value, unit }) => [`${group}/${label}`, unit ? `${value} ${unit}` : value]),
  );
}

describe.each(['IFC2X3', 'IFC4'] as const)('a file in %s', (schema) => {
  test('has its structure, classes, colours and sizes, with Z up', async () => {
    const ifc = new IfcWriter(schema);
    const glass = ifc.body(ifc.paint(ifc.block([4000, 200, 3000]), [1, 0, 0], 0.5));
    const wall = ifc.element('IFCWALLSTANDARDCASE', 'Wall', [1000, 2000, 3000], glass);
    ifc.aggregate(wall, ifc.product('IFCBUILDINGELEMENTPART', 'Layer', [0, 0, 0], ifc.body(ifc.block([1, 1, 1]))));
    const model = await read(ifc);
    expect(pathOf(model, 'Layer')).toBe('Project/Site/Building/Level 1/Wall/Layer');
    expect(boxOf(model, 'Wall')).toEqual([1, 2, 3, 5, 2.2, 6]);
    expect(model.geometry.partColors[model.geometry.firstParts[indexOf(model, 'Wall')]]).toBe(0xff000080);
    expect(model.categories[model.elementCategories[indexOf(model, 'Wall')]].name).toBe('Wall');
    expect(model.classes().map(({ name }) => name)).toContain('IfcWallStandardCase');
    expect(model.facts).toMatchObject({
      lengthUnit: { symbol: 'mm', metres: 0.001 },
      creationDate: Date.UTC(2024, 4, 6, 7, 8, 9),
    });
  });

  test('has every kind of property value, and those of the type unless the element overrides them', async () => {
    const ifc = new IfcWriter(schema);
    const wall = addWall(ifc);
    const single = (name: string, value: string, unit = '$') => `IFCPROPERTYSINGLEVALUE('${name}',$,${value},${unit})`;
    const ofType = ifc.propertySet('Common', [single('Fire', "IFCLABEL('F30')"), single('Shared', 'IFCBOOLEAN(.T.)')]);
    ifc.root(
      'IFCRELDEFINESBYTYPE',
      `$,$,(${wall}),${ifc.root('IFCWALLTYPE', `'Brick',$,$,(${ofType}),$,$,$,.STANDARD.`)}`,
    );
    ifc.define(
      wall,
      ifc.propertySet('Common', [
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
    ifc.define(
      wall,
      ifc.root('IFCELEMENTQUANTITY', `'Quantities',$,$,(${ifc.add("IFCQUANTITYAREA('Side',$,$,12.)")})`),
    );
    const layer = ifc.add(`IFCMATERIALLAYER(${ifc.add("IFCMATERIAL('Clay')")},200.,$)`);
    ifc.root('IFCRELASSOCIATESMATERIAL', `$,$,(${wall}),${ifc.add(`IFCMATERIALLAYERSET((${layer}),$)`)}`);
    expect(valuesOf(await read(ifc), 'Wall')).toMatchObject({
      'Type/Name': 'Brick',
      'Common/Shared': true,
      'Common/Fire': 90,
      'Common/Width': '200 mm',
      'Common/Mass': '7.5 kg',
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

test('a site in feet and far from zero keeps its precision', async () => {
  const ifc = new IfcWriter('IFC4', 'ft', [1e6, 2e7, 0]);
  ifc.element('IFCCOLUMN', 'Column', [0, 0, 0], ifc.body(ifc.block([1, 1, 10])));
  const model = await read(ifc);
  expect(model.facts).toMatchObject({ lengthUnit: { symbol: 'ft', metres: 0.3048 }, origin: [304_800, 6_096_000, 0] });
  expect(boxOf(model, 'Column')).toEqual([0, 0, 0, 0.3048, 0.3048, 3.048]);
});

test('openings are cut out and not drawn, spaces start hidden, and repeated shapes are shared', async () => {
  const ifc = new IfcWriter();
  const opening = ifc.product(
    'IFCOPENINGELEMENT',
    'Opening',
    [3000, -100, -100],
    ifc.body(ifc.block([2000, 400, 4000])),
  );
  ifc.root('IFCRELVOIDSELEMENT', `$,$,${addWall(ifc)},${opening}`);
  const map = ifc.add(`IFCREPRESENTATIONMAP(${ifc.axes()},${ifc.body(ifc.block([500, 500, 500]))})`);
  for (const x of [0, 1000]) {
    const item = ifc.add(
      `IFCMAPPEDITEM(${map},${ifc.add(`IFCCARTESIANTRANSFORMATIONOPERATOR3D($,$,${ifc.point([x, 0, 0])},$,$)`)})`,
    );
    ifc.element('IFCSPACE', `Room ${x}`, [0, 0, 0], ifc.body(item, 'MappedRepresentation'));
  }
  const model = await read(ifc);
  expect(boxOf(model, 'Wall')).toEqual([0, 0, 0, 3, 0.2, 3]);
  expect(model.boxOf([indexOf(model, 'Opening')])).toBeNull();
  expect(boxOf(model, 'Room 1000')).toEqual([1, 0, 0, 1.5, 0.5, 0.5]);
  expect(model.geometry.shapes).toHaveLength(2);
  expect(model.savedViews[0].hiddenCategories).toEqual([model.categories.find(({ name }) => name === 'Space')!.id]);
});

test('tessellated, faceted, swept and mirrored bodies arrive, and a material gives its colour', async () => {
  const ifc = new IfcWriter();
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
  const loops = faces.map((face) => ifc.add(`IFCPOLYLOOP((${face.map((i) => ifc.point(corners[i - 1]))}))`));
  const shell = ifc.add(
    `IFCCLOSEDSHELL((${loops.map((loop) => ifc.add(`IFCFACE((${ifc.add(`IFCFACEOUTERBOUND(${loop},.T.)`)}))`))}))`,
  );
  const map = ifc.add(`IFCREPRESENTATIONMAP(${ifc.axes()},${ifc.body(ifc.block([1000, 1000, 1000]))})`);
  const [west, north, up] = ['-1.,0.,0.', '0.,1.,0.', '0.,0.,1.'].map((axis) => ifc.add(`IFCDIRECTION((${axis}))`));
  const mirror = ifc.add(`IFCCARTESIANTRANSFORMATIONOPERATOR3D(${west},${north},${ifc.point([1000, 0, 0])},$,${up})`);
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
  const look = ifc.add(`IFCSTYLEDREPRESENTATION(${ifc.context},'Style','Material',(${ifc.styled('$', [0, 0, 1])}))`);
  ifc.add(`IFCMATERIALDEFINITIONREPRESENTATION($,$,(${look}),${material})`);
  ifc.root('IFCRELASSOCIATESMATERIAL', `$,$,(${elements}),${material}`);
  const model = await read(ifc);
  for (const name of Object.keys(bodies)) expect(boxOf(model, name).map(Math.round), name).toEqual([0, 0, 0, 1, 1, 1]);
  expect(new Set(model.geometry.partColors)).toEqual(new Set([0x0000ffff]));
});

test('a byte order mark, comments and line breaks inside entities are allowed', async () => {
  const ifc = new IfcWriter();
  addWall(ifc);
  const text = new TextDecoder()
    .decode(ifc.finish())
    .replace('HEADER;', "HEADER;\n/* #1= it's; */")
    .replaceAll('=', '= ')
    .replaceAll(',#', ',\r\n  #');
  expect(boxOf(await read(new TextEncoder().encode(`\ufeff${text}`)), 'Wall')).toEqual([0, 0, 0, 4, 0.2, 3]);
});

test('circles, dangling references and a Western code page spoil nothing else', async () => {
  const ifc = new IfcWriter();
  const [a, b] = ['A', 'B'].map((name) => addWall(ifc, name));
  ifc.aggregate(a, b);
  ifc.aggregate(b, a);
  ifc.define(a, '#99999');
  ifc.element('IFCBEAM', 'Broken', [0, 0, 0], ifc.body('#99998'));
  ifc.product('IFCDOOR', 'T~r', [0, 0, 0], ifc.body(ifc.block([1, 1, 1])));
  const model = await read(ifc.finish().map((byte) => (byte === '~'.charCodeAt(0) ? 0xfc : byte)));
  expect(['A', 'Broken', 'Tür'].map((label) => pathOf(model, label))).toEqual([
    'Project/B/A',
    'Project/Site/Building/Level 1/Broken',
    'Project/Tür',
  ]);
  expect(boxOf(model, 'A')).toEqual([0, 0, 0, 4, 0.2, 3]);
});

test('an empty, foreign, cut or blank file is refused with a reason', async () => {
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
