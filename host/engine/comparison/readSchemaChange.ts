import type { OpenModel } from '../model/OpenModel';
import type { Summary } from './readElementData';

type Values = Summary[4];

/** What differs between two versions only because their files are written in different versions of IFC. */
export interface SchemaChange {
  /** Whether one class is a variant of the other: newer files have a light fixture where older ones have a terminal. */
  isSameClass(a: string, b: string): boolean;
  /** Leaves out the attributes that only one of two elements has because only one of the schemas has them. */
  withoutNewAttributes(a: Values, b: Values): [Values, Values];
}

/** The attributes of objects and of their types that came or went with a version of the schema. */
const NEW_ATTRIBUTES =
  /^\["(Attributes|Type)","(PredefinedType|(UserDefined)?(Operation|Partitioning)Type|ConstructionType|Sizeable)"/;

/** Returns null if both versions are written in the same version of IFC. */
export function readSchemaChange(
  first: OpenModel,
  second: OpenModel,
  propertyKeys: ReadonlyMap<string, number>,
): SchemaChange | null {
  if (String(first.facts.schemas) === String(second.facts.schemas)) return null;
  const bases = new Map([...first.classes(), ...second.classes()].map((each) => [each.name, each.bases]));
  const newKeys = new Set([...propertyKeys].filter(([name]) => NEW_ATTRIBUTES.test(name)).map(([, key]) => key));
  const without = (values: Values, others: Values) =>
    values.filter(([key]) => !newKeys.has(key) || others.some(([other]) => other === key));
  return {
    isSameClass: (a, b) => Boolean(a === b || bases.get(a)?.includes(b) || bases.get(b)?.includes(a)),
    withoutNewAttributes: (a, b) => [without(a, b), without(b, a)],
  };
}
