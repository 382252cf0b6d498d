/*
 * Writes small IFC files in memory, reads them into models and runs rules on these through
 * `RuleRun`. The property and class tests share one model of a wall, a door and a partition, while
 * the tests on pipes and storeys build their own. A rule does its work either in the constructor,
 * after which `ignores` and `ignoresPair` tell what it left out, or when `statusOf` is asked about
 * a pair. The log callbacks expect nothing but traces, so that an error a rule reports does not
 * pass for an empty result.
 */
import { expect, test } from 'vitest';
import { IfcWriter } from '../../../../test/data/IfcWriter';
import { readIfc, readIfcFiles } from '../../ifc/readIfc';
import type { OpenModel } from '../../model/OpenModel';
import { readTestModel } from '../../model/testModel';
import { RuleRun } from './RuleRun';
import { describeRelatedItems } from './relatedItems';

/**
 * Holds characters that end a JSON string or a bracketed SQL name. The property must still be
 * offered under this label and compared as plain data.
 */
const HOSTILE_LABEL = '"]; DROP TABLE element; <b>';

const ifc = new IfcWriter();
const value = (name: string, typed: string) => `IFCPROPERTYSINGLEVALUE('${name}',$,${typed},$)`;
const add = (type: string, name: string, setName: string, properties: string[]) =>
  ifc.define(
    ifc.element(type, name, [0, 0, 0], ifc.body(ifc.block([100, 100, 100]))),
    ifc.propertySet(setName, properties),
  );
add('IFCWALL', 'Wall', 'Walls', [
  value('IsExternal', 'IFCBOOLEAN(.T.)'),
  value('Mark', "IFCLABEL('W')"),
  value('Category ID', "IFCLABEL('C7')"),
  value('Built', "IFCDATE('2024-05-06')"),
  value(HOSTILE_LABEL, "IFCLABEL('x')"),
]);
// `IsExternal` also occurs in the wall's set, and `MARK` differs from the wall's `Mark` only in
// case, yet the properties must stay apart. The letters ö and ß are written as the code units 00F6
// and 00DF, since STEP files escape what is not ASCII.
add('IFCDOOR', 'Door', 'Doors', [
  value('IsExternal', 'IFCBOOLEAN(.T.)'),
  value('MARK', "IFCLABEL('D')"),
  value('Größe', 'IFCLENGTHMEASURE(900.)').replace('öß', '\\X2\\00F600DF\\X0\\'),
  value('Checked', "IFCDATETIME('2024-05-06T12:00:00+02:00')"),
]);
// Has no properties, so no property case may find it. It is there for the test on class variants.
add('IFCWALLSTANDARDCASE', 'Partition', 'Partitions', []);
const model = await readTestModel(await readIfc(ifc.finish(), 'House'));
const offered = Object.values(describeRelatedItems(model).ClassInfoMap['pyx.SpatialElement'].Properties);

// Expected values are in stored form: true is 1, and 12:00 at +02:00 becomes 10:00 UTC. A name
// that occurs in two sets is told apart by the set in its label. The case with `<` on the exact
// date shows that the bound itself is left out.
test.each<[string, string, unknown, string[]]>([
  ['IsExternal (Walls)', '=', 1, ['Wall']],
  ['IsExternal (Doors)', '=', 1, ['Door']],
  ['Mark', 'IS NOT NULL', null, ['Wall']],
  ['MARK', 'IS NOT NULL', null, ['Door']],
  ['Category ID', '=', 'C7', ['Wall']],
  ['Größe (mm)', '>', 800, ['Door']],
  ['Built', '=', '2024-05-06T00:00:00.000Z', ['Wall']],
  ['Built', '<', '2024-05-06T00:00:00.000Z', []],
  ['Checked', '=', '2024-05-06T10:00:00.000Z', ['Door']],
  [HOSTILE_LABEL, '=', 'x', ['Wall']],
])('a rule on an imported model finds the elements for which %s %s %s', (label, operator, propertyValue, expected) => {
  // Cases name a property by its label, but rules need its internal name. A label that is not
  // offered gives undefined, which `JSON.stringify` drops from the parameters.
  const propertyName = offered.find(({ DisplayLabel }) => DisplayLabel === label)?.Name;
  const first = { relationshipPath: 'pyx:SpatialElement', propertyName, operator, propertyValue };
  const rule = { definition: 'PropertyValueSuppressionRule', isActive: true, parameters: JSON.stringify({ first }) };
  const run = new RuleRun(model, [rule], (level, message) => expect(level, message).toBe('trace'));
  expect(model.labels.filter((_, element) => run.ignores(element))).toEqual(expected);
});

test('a rule for a class holds for its variants too', () => {
  // Names only `IfcWall`, though the partition was written as `IFCWALLSTANDARDCASE`.
  const parameters = JSON.stringify({ first: { schemaName: 'IFC', className: 'IfcWall' } });
  const rule = { definition: 'ItemTypeSuppressionRule', isActive: true, parameters };
  const run = new RuleRun(model, [rule], (level, message) => expect(level, message).toBe('trace'));
  expect(model.labels.filter((_, element) => run.ignores(element))).toEqual(['Wall', 'Partition']);
});

/**
 * The rule has no parameters; `RuleRun` then passes an empty object to the script.
 */
const startPipelineRule = (on: OpenModel) =>
  new RuleRun(on, [{ definition: 'EquipmentAndConnectedPipes', isActive: true }], (level, message) =>
    expect(level, message).toBe('trace'),
  );

test('the rule for pipelines does not fail on a model that has none', () => {
  // Constructing the run already applies the rule, so the log callback is the whole check.
  startPipelineRule(model);
});

test('equipment is not checked against the pipes that are connected to its ports', async () => {
  const piping = new IfcWriter();
  const [pump, pipe, elbow] = ['IFCPUMP', 'IFCPIPESEGMENT', 'IFCPIPEFITTING'].map((type) =>
    piping.element(type, type, [0, 0, 0], piping.body(piping.block([100, 100, 100]))),
  );
  // The pipe gets two ports, one for each neighbour, which makes a chain of pump, pipe and elbow.
  for (const ends of [
    [pump, pipe],
    [pipe, elbow],
  ]) {
    const ports = ends.map((end) => {
      const port = piping.root('IFCDISTRIBUTIONPORT', `'Port',$,$,$,$,$,$,$`);
      piping.root('IFCRELNESTS', `$,$,${end},(${port})`);
      return port;
    });
    // An array in a template string is joined by a comma, so the two ports fill two attributes.
    piping.root('IFCRELCONNECTSPORTS', `$,$,${ports},$`);
  }
  const plant = await readTestModel(await readIfc(piping.finish(), 'Plant'));
  const run = startPipelineRule(plant);
  const of = (label: string) => plant.labels.indexOf(label);
  const pairs = [
    ['IFCPUMP', 'IFCPIPESEGMENT'],
    ['IFCPIPEFITTING', 'IFCPIPESEGMENT'],
    ['IFCPUMP', 'IFCPIPEFITTING'],
  ];
  // Only the first pair is equipment joined directly to a pipe. The second is joined but has no
  // equipment, and the pump reaches the elbow only through the pipe.
  expect(pairs.map(([one, other]) => run.ignoresPair(of(one), of(other)))).toEqual([true, false, false]);
});

test('a rule can tell whether elements of two files are on the same storey', async () => {
  const fileOf = (name: string, schema: 'IFC2X3' | 'IFC4') => {
    const file = new IfcWriter(schema);
    const body = () => file.body(file.block([100, 100, 100]));
    file.element('IFCBUILDINGELEMENTPROXY', `${name} below`, [0, 0, 0], body());
    // Both files name their upper storey alike. These are two separate elements, so the rule has
    // to match them by label.
    const upper = file.root('IFCBUILDINGSTOREY', "'Level 2',$,$,$,$,$,.ELEMENT.,3000.");
    file.aggregate(file.building, upper);
    const above = file.product('IFCBUILDINGELEMENTPROXY', `${name} above`, [0, 0, 3000], body());
    file.root('IFCRELCONTAINEDINSPATIALSTRUCTURE', `$,$,(${above}),${upper}`);
    return { name, content: new Blob([file.finish()]) };
  };
  const house = await readTestModel(await readIfcFiles([fileOf('Wall', 'IFC2X3'), fileOf('Pipe', 'IFC4')], 'House'));
  // Direction 1 follows the ownership from child to parent, so the path climbs from an element to
  // its storey.
  const relationshipPath = 'pyx:SpatialElement.pyx:ElementOwnsChildElements:1:IFC:IfcBuildingStorey';
  const parameters = JSON.stringify({
    property: { relationshipPath, propertyName: 'UserLabel' },
    operator: { value: '=' },
  });
  const rule = { definition: 'ComparePropertyValuesSuppressionRule', isActive: true, parameters };
  const run = new RuleRun(house, [rule], (level, message) => expect(level, message).toBe('trace'));
  const accepts = (one: string, other: string) =>
    run.statusOf(house.labels.indexOf(one), house.labels.indexOf(other)) === 1;
  expect([accepts('Wall above', 'Pipe above'), accepts('Wall above', 'Pipe below')]).toEqual([true, false]);
});
