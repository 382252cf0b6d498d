import { IdKind, idAt } from '../../model/ids';
import type { OpenModel } from '../../model/OpenModel';
import type { LengthUnit, Property, PropertyType, PropertyValue } from '../../model/types';
import { formatPropertyValue } from '../../properties/formatPropertyValue';
import { presentationTexts } from '../strings';

/** A column of a table, or a row of a property pane. */
export interface Field {
  name: string;
  label: string;
  /** The heading in a property pane. */
  group: string;
  type: PropertyType;
  /** Returns the value of each element, or undefined where it has none. */
  read(elements: readonly number[]): (PropertyValue | undefined)[];
  format(value: PropertyValue, chosenUnit: LengthUnit | null): string;
}

const ELEMENT_GROUP = presentationTexts.element;
/** The columns of a table share its width, so there is room for only a few. */
const MAX_TABLE_PROPERTIES = 4;

/** The name, the class, and the first few properties that the classes of all elements have in common. */
export function tableFields(model: OpenModel, elements: readonly number[]): Field[] {
  if (elements.length === 0) return [];
  const classIds = new Set(elements.map((element) => model.elementClasses[element]));
  const common = [...classIds]
    .map((classId) => model.properties(classId))
    .reduce((kept, properties) => kept.filter(({ id }) => properties.some((property) => property.id === id)));
  const properties = common.slice(0, MAX_TABLE_PROPERTIES);
  return [...identityFields(model), ...properties.map((property) => propertyField(model, property))];
}

/** What the model knows of every element, and all properties of this one's class. */
export function paneFields(model: OpenModel, element: number | undefined): Field[] {
  if (element === undefined) return [];
  return [
    ...identityFields(model),
    elementField(
      'Category',
      presentationTexts.category,
      (index) => model.categories[model.elementCategories[index]]?.name,
    ),
    elementField('Model', presentationTexts.model, (index) => model.models[model.elementModels[index]]?.name),
    ...model.properties(model.elementClasses[element]).map((property) => propertyField(model, property)),
  ];
}

function identityFields(model: OpenModel): Field[] {
  const classLabels = new Map(model.classes().map(({ id, label }) => [id, label]));
  return [
    elementField('Name', presentationTexts.name, (index) => model.labels[index]),
    elementField('Class', presentationTexts.class, (index) => classLabels.get(model.elementClasses[index])),
  ];
}

function elementField(name: string, label: string, textOf: (element: number) => string | undefined): Field {
  const read = (elements: readonly number[]) => elements.map(textOf);
  return { name: `element.${name}`, label, group: ELEMENT_GROUP, type: 'string', read, format: String };
}

/** The prefix keeps a property from taking the name of another field, or of the table's image column. */
function propertyField(model: OpenModel, property: Property): Field {
  return {
    ...property,
    name: `property.${property.name}`,
    read: (elements) => readValues(model, property, elements),
    format: (value, chosenUnit) => formatPropertyValue(property, value, chosenUnit),
  };
}

function readValues({ database }: OpenModel, { id, type }: Property, elements: readonly number[]) {
  const [json] = database.column<string>(
    `SELECT json_group_array(json_array(chosen.key, propertyValue.value))
     FROM json_each(?) AS chosen CROSS JOIN propertyValue ON elementId = ? + chosen.value AND propertyId = ?`,
    [JSON.stringify(elements), idAt(IdKind.element, 0), id],
  );
  const byPosition = new Map<number, PropertyValue | null>(JSON.parse(json));
  return elements.map((_, position) => {
    const value = byPosition.get(position) ?? undefined;
    return type === 'boolean' && value !== undefined ? value === 1 : value;
  });
}
