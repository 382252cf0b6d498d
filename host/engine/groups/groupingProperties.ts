import type { GroupingProperty } from '../../../src/app/groups/messages';
import { IdKind, idAt } from '../model/ids';
import type { OpenModel } from '../model/OpenModel';
import type { ElementClass, Property } from '../model/types';
import { alternativesIn } from '../presentation/groupings';
import { groupTexts } from './strings';

/** Stands for the elements of every class, except for those that give way to their parts. */
export const ANY_CLASS = { className: 'Element', label: groupTexts.anyElement };

/** Stands for the class itself, and sorts all elements that have geometry. No property of a model has an empty name. */
export const CLASS_PROPERTY: GroupingProperty = {
  ...ANY_CLASS,
  name: '',
  displayLabel: groupTexts.elementClass,
  priority: 0,
};

/** Lists each property once for any class, and once for each class that has it. */
export function offeredProperties(model: OpenModel): GroupingProperty[] {
  const offer = (owner: typeof ANY_CLASS, properties: Property[]) =>
    properties.map(({ name, label }) => ({ ...owner, name, displayLabel: label, priority: 0 }));
  return [
    ...offer(ANY_CLASS, model.properties()),
    ...model.classes().flatMap((owner) => {
      const properties = model.properties(model.classIdsOf(owner.schema, owner.name));
      return offer({ className: nameOf(owner), label: owner.label }, properties);
    }),
  ];
}

/** The members of a generated group: the elements that have a value for one of its properties, and are of its class. */
export function membersOf(model: OpenModel, properties: readonly GroupingProperty[]): number[] {
  const classIds = new Map(model.classes().map((owner) => [nameOf(owner), model.classIdsOf(owner.schema, owner.name)]));
  const members = properties.flatMap(({ name, className }) => {
    if (name === CLASS_PROPERTY.name) return [...model.elements].filter((element) => model.hasGeometry(element));
    const withValue = elementsWithValue(model, name);
    if (className === ANY_CLASS.className) return withoutAssemblies(model, withValue);
    const ids = classIds.get(className) ?? [];
    return withValue.filter((element) => ids.includes(model.elementClasses[element]));
  });
  return [...new Set(members)];
}

/** Leaves out the elements that have their whole shape in parts that are among them, too. An opening has no shape. */
function withoutAssemblies(model: OpenModel, elements: number[]): number[] {
  const all = new Set(elements);
  const hasShape = (element: number) => model.withDescendants([element]).some((each) => model.hasGeometry(each));
  const givesWay = (element: number): boolean => {
    const parts = model.hasGeometry(element) ? [] : model.childrenOf(element).filter(hasShape);
    return parts.length > 0 && parts.every((part) => all.has(part) || givesWay(part));
  };
  return elements.filter((element) => !givesWay(element));
}

function elementsWithValue({ database }: OpenModel, propertyName: string): number[] {
  const [json] = database.column<string>(
    `SELECT json_group_array(DISTINCT elementId - ?) FROM propertyValue
     WHERE propertyId IN (SELECT id FROM property WHERE name IN (SELECT value FROM json_each(?))) AND value <> ''`,
    [idAt(IdKind.element, 0), JSON.stringify(alternativesIn(propertyName))],
  );
  return JSON.parse(json);
}

function nameOf({ schema, name }: ElementClass): string {
  return `${schema}:${name}`;
}
