import type { OpenModel } from '../model/OpenModel';
import type { LengthUnit, Property, PropertyType } from '../model/types';
import { unitText } from '../units/lengthUnits';
import { impliedUnit } from './readNumber';
import { isShared, sharedProperties } from './sharedProperties';
import { searchTexts } from './strings';

const ALL_CLASSES_ID = -2;
/** The numbers by which the scripts know the types of properties. */
const PRIMITIVE_TYPES: Record<PropertyType, number> = {
  boolean: 0x201,
  dateTime: 0x301,
  double: 0x401,
  int: 0x501,
  string: 0x901,
};
const TYPE_NAMES: Record<PropertyType, string> = {
  boolean: 'true or false',
  dateTime: 'date',
  double: 'number',
  int: 'whole number',
  string: 'text',
};

const ofEveryElement = (id: number, name: string, label: string): Property => ({
  id,
  name,
  label,
  group: '',
  type: 'string',
  unit: '',
});

// Two criteria for searching by text. No property of a model has such a name, and the parentheses sort them first.
/** Stands for the element's label and all of its text values. */
export const ANY_TEXT = ofEveryElement(-2, '$anyText', searchTexts.anyText);
export const ELEMENT_LABEL = ofEveryElement(-3, '$label', searchTexts.elementLabel);

/** The properties that a search can test, of some classes or of all. */
export function searchableProperties(model: OpenModel, classIds?: readonly number[]): Property[] {
  const properties = model.properties(classIds);
  const ids = new Set(properties.map(({ id }) => id));
  const shared = sharedProperties(model).filter(({ members }) => members.some(({ id }) => ids.has(id)));
  return [ANY_TEXT, ELEMENT_LABEL, ...shared, ...properties];
}

/** Returns labels by property id. Equal labels get their group; an imported file can repeat one even within a group. */
export function distinctLabels(properties: Property[]): Map<number, string> {
  const formsOf = ({ label, group, type, unit }: Property) => [
    label,
    `${label} (${group})`,
    `${label} (${group}, ${unit || TYPE_NAMES[type]})`,
  ];
  const counts = new Map<string, number>();
  for (const form of properties.flatMap(formsOf)) counts.set(form, (counts.get(form) ?? 0) + 1);
  const shortestUnique = (forms: string[]) => forms.find((form) => counts.get(form) === 1) ?? forms.at(-1)!;
  return new Map(properties.map((property) => [property.id, shortestUnique(formsOf(property))]));
}

/** Whether a shared property is listed by its label alone. No other may be shared, or have the same type and unit. */
function isMeant(property: Property, offered: Property[]): boolean {
  const namesakes = offered.filter((other) => other !== property && other.label === property.label);
  const isOther = ({ type, unit }: Property) => type !== property.type || unit !== property.unit;
  return isShared(property) && namesakes.every((other) => !isShared(other) && isOther(other));
}

/**
 * The classes and properties that a search can ask for. The entry for all classes comes first. A length has the unit in
 * which the search reads a number for it.
 */
export function searchCriteria(model: OpenModel, chosen: LengthUnit | null = null) {
  const all = searchableProperties(model);
  const included = all.filter(isShared).flatMap(({ members }) => members);
  const searchOnly = new Set([ANY_TEXT, ...included].map(({ id }) => id));
  const offered = all.filter(({ id }) => !searchOnly.has(id));
  const labels = new Map([
    ...distinctLabels(all.filter((property) => !isShared(property))),
    ...distinctLabels(offered),
    ...offered.filter((property) => isMeant(property, offered)).map(({ id, label }) => [id, label] as const),
  ]);
  const describe = (property: Property, isOfAllClasses: boolean) => {
    const { id, name, type } = property;
    const unit = impliedUnit(property, '1', chosen);
    return {
      DisplayLabel: labels.get(id)!,
      QxPropertyId: id,
      QxPropertyName: name,
      QxPrimitiveType: PRIMITIVE_TYPES[type],
      AllClasses: isOfAllClasses,
      ...(unit && { Unit: unitText(unit) }),
      ...(searchOnly.has(id) && { IsSearchOnly: true }),
    };
  };
  const allClasses = { id: ALL_CLASSES_ID, schema: '', name: '', label: searchTexts.allClasses };
  return [allClasses, ...model.classes()].map(({ id, schema, name, label }) => ({
    DisplayLabel: label,
    QxClassId: id,
    QxClassName: name,
    QxSchemaName: schema,
    Properties: (id === ALL_CLASSES_ID ? all : searchableProperties(model, model.classIdsOf(schema, name))).map((p) =>
      describe(p, id === ALL_CLASSES_ID),
    ),
  }));
}
