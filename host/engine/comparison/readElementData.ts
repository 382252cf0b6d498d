import { partsOf } from '../model/geometry/packGeometry';
import type { OpenModel } from '../model/OpenModel';
import type { Property } from '../model/types';
import { toBaseUnit } from './baseUnits';

/** How many elements one statement reads. */
const BATCH_SIZE = 500;

/** One JSON text crosses from SQLite much faster than a row for each element. */
const BATCH = `
  SELECT json_group_array(json_array(globalId, label, classId, json(propertyValues))) FROM (
    SELECT *, (
      SELECT json_group_array(json_array(propertyId, value)) FROM propertyValue WHERE elementId = element.id
    ) AS propertyValues
    FROM element WHERE id >= ? ORDER BY id LIMIT ${BATCH_SIZE})`;

type Value = string | number;
type Row = [globalId: string, label: string, classId: number, values: [propertyId: number, value: Value][]];

/** As the file has it. `unit` is the size of its unit in base units, if that is not 1. */
export type SummaryValue = [key: number, value: Value, unit?: number];

/** What an element is besides its shape and its place in the hierarchy. The values are sorted by their keys. */
export type Summary = [label: string, className: string, category: string, colors: number[], values: SummaryValue[]];

/** By element index. */
export interface ElementData {
  /** An element to which its file gives no id has the empty text. */
  globalIds: string[];
  classNames: string[];
  /** A `Summary` as JSON text. Equal texts mean equal data. */
  summaries: string[];
}

/** A newer schema asks for this value where an older one had none. */
const NOT_DEFINED = 'NOTDEFINED';
/** An older schema asks for this one where a newer one has none. */
const DEFAULT_COMPOSITION = 'ELEMENT';
/** What later schemas call the attributes of objects. */
const RENAMED = new Map([
  ['InteriorOrExteriorSpace', 'PredefinedType'],
  ['ShapeType', 'PredefinedType'],
  ['BarRole', 'PredefinedType'],
  ['NumberOfRiser', 'NumberOfRisers'],
]);
/** Later schemas have one class for the standard case and all others. */
const SPECIAL_CASE = /(Standard|Elemented)Case$/;
const LINE_NUMBER = /^#\d+$/;
/** What the import adds to a property whose name is repeated, in the order of the file. */
const REPETITION = / \(\d+\)$/;

/**
 * Reads what a comparison needs to know besides the geometry, and yields after each batch. Each file numbers its
 * properties differently, so both versions take their numbers from the same `propertyKeys`.
 */
export function* readElementData(model: OpenModel, propertyKeys: Map<string, number>): Generator<void, ElementData> {
  const classNames = new Map(model.classes().map(({ id, name }) => [id, name.replace(SPECIAL_CASE, '')]));
  const properties = new Map(model.properties().map((property) => [property.id, readProperty(property, propertyKeys)]));
  const data: ElementData = { globalIds: [], classNames: [], summaries: [] };
  for (let start = 0; start < model.elementCount; start += BATCH_SIZE) {
    const rows: Row[] = JSON.parse(model.database.column<string>(BATCH, [model.ids[start]])[0]);
    rows.forEach(([globalId, label, classId, allValues], index) => {
      const element = start + index;
      const category = model.categories[model.elementCategories[element]].name;
      const values: SummaryValue[] = [];
      for (const [id, value] of allValues) {
        const { key, factor, unsaid } = properties.get(id)!;
        // An element that was drawn anew has another id, which is no change of its data.
        if (value === unsaid || value === '' || value === globalId) continue;
        values.push(factor === 1 ? [key, value] : [key, value, factor]);
      }
      values.sort(([a, x], [b, y]) => a - b || (x < y ? -1 : 1));
      const className = classNames.get(classId)!;
      const summary: Summary = [
        withoutLineNumber(label, category),
        className,
        category,
        colorsOf(model, element),
        values,
      ];
      data.globalIds.push(globalId[0] === '#' && LINE_NUMBER.test(globalId) ? '' : globalId);
      data.classNames.push(className);
      data.summaries.push(JSON.stringify(summary));
    });
    yield;
  }
  return data;
}

/** The values are to be multiplied by the `factor`, and one that is `unsaid` is the same as none. */
function readProperty({ group, label, unit }: Property, keys: Map<string, number>) {
  const base = unit ? toBaseUnit(unit) : { unit, factor: 1 };
  const isAttribute = group === 'Attributes';
  const plainLabel = label.replace(REPETITION, '');
  const name = JSON.stringify([group, (isAttribute && RENAMED.get(plainLabel)) || plainLabel, base.unit]);
  if (!keys.has(name)) keys.set(name, keys.size);
  const unsaid = isAttribute && label === 'CompositionType' ? DEFAULT_COMPOSITION : NOT_DEFINED;
  return { key: keys.get(name)!, factor: base.factor, unsaid };
}

/** An element without a name is called after its category and its line in the file, such as "Wall #45". */
function withoutLineNumber(label: string, category: string): string {
  return label.startsWith(`${category} #`) && LINE_NUMBER.test(label.slice(category.length + 1)) ? category : label;
}

/** Each colour once, so that a further part in the same colour changes only the geometry. */
function colorsOf({ geometry }: OpenModel, element: number): number[] {
  return [...new Set(partsOf(geometry, element).map(({ color }) => color))].sort((a, b) => a - b);
}
