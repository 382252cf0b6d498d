import type { OpenModel } from '../model/OpenModel';
import type { Property, PropertyType } from '../model/types';

const ALL_CLASSES_ID = -2;
/** The numbers by which the scripts know the types of properties. */
const PRIMITIVE_TYPES: Record<PropertyType, number> = {
  boolean: 0x201,
  dateTime: 0x301,
  double: 0x401,
  int: 0x501,
  string: 0x901,
};

/** The classes and properties that a search can ask for. The entry for all classes comes first. */
export function searchCriteria(model: OpenModel) {
  const all = model.properties();
  const labelCounts = new Map<string, number>();
  for (const { label } of all) labelCounts.set(label, (labelCounts.get(label) ?? 0) + 1);
  const describe = ({ id, name, label, group, type }: Property, isOfAllClasses: boolean) => ({
    DisplayLabel: labelCounts.get(label) === 1 ? label : `${label} (${group})`,
    QxPropertyId: id,
    QxPropertyName: name,
    QxPrimitiveType: PRIMITIVE_TYPES[type],
    AllClasses: isOfAllClasses,
  });
  const allClasses = { id: ALL_CLASSES_ID, schema: '', name: '', label: 'All Classes' };
  return [allClasses, ...model.classes()].map(({ id, schema, name, label }) => ({
    DisplayLabel: label,
    QxClassId: id,
    QxClassName: name,
    QxSchemaName: schema,
    Properties: (id === ALL_CLASSES_ID ? all : model.properties(id)).map((p) => describe(p, id === ALL_CLASSES_ID)),
  }));
}
