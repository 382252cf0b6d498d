import { partsOf } from '../model/geometry/packGeometry';
import type { OpenModel } from '../model/OpenModel';

/** How many elements one statement reads. */
const BATCH_SIZE = 500;

/** One JSON text crosses from SQLite much faster than a row for each element. */
const BATCH = `
  SELECT json_group_array(json_array(globalId, label, classId, json(propertyValues))) FROM (
    SELECT *, (
      SELECT json_group_array(json_array(propertyId, value)) FROM propertyValue WHERE elementId = element.id
    ) AS propertyValues
    FROM element WHERE id >= ? ORDER BY id LIMIT ${BATCH_SIZE})`;

type Row = [globalId: string, label: string, classId: number, values: [propertyId: number, value: unknown][]];

/** By element index. */
interface ElementData {
  globalIds: string[];
  /** Equal in two versions if the element has the same label, class, category, colours and property values in both. */
  summaries: string[];
}

/**
 * Reads what a comparison needs to know besides the geometry, and yields after each batch. Each file numbers its
 * properties differently, so both versions take their numbers from the same `propertyKeys`.
 */
export function* readElementData(model: OpenModel, propertyKeys: Map<string, number>): Generator<void, ElementData> {
  const classNames = new Map(model.classes().map(({ id, name }) => [id, name]));
  const keys = new Map<number, number>();
  for (const { id, group, label, unit } of model.properties()) {
    const name = JSON.stringify([group, label, unit]);
    if (!propertyKeys.has(name)) propertyKeys.set(name, propertyKeys.size);
    keys.set(id, propertyKeys.get(name)!);
  }
  const data: ElementData = { globalIds: [], summaries: [] };
  for (let start = 0; start < model.elementCount; start += BATCH_SIZE) {
    const rows: Row[] = JSON.parse(model.database.column<string>(BATCH, [model.ids[start]])[0]);
    rows.forEach(([globalId, label, classId, values], index) => {
      const element = start + index;
      const category = model.categories[model.elementCategories[element]].name;
      const sortedValues = values.map(([id, value]) => [keys.get(id)!, value] as const).sort(([a], [b]) => a - b);
      data.globalIds.push(globalId);
      data.summaries.push(
        JSON.stringify([label, classNames.get(classId), category, colorsOf(model, element), sortedValues]),
      );
    });
    yield;
  }
  return data;
}

/** Each colour once, so that a further part in the same colour changes only the geometry. */
function colorsOf({ geometry }: OpenModel, element: number): number[] {
  return [...new Set(partsOf(geometry, element).map(({ color }) => color))].sort((a, b) => a - b);
}
