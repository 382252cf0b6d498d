import { type ClassEntry, NONE, type QxClass, type QxProperty } from '../query/records';

// Stored positions and ids differ between models and languages, so a condition's class and property are found by name.
// An id counts only together with the label: alone, it may stand for anything in another model.

export function findClass(criteria: ClassEntry[], wanted: QxClass): number {
  return findFirst(
    criteria,
    (entry) => entry.QxClassName === wanted.QxClassName && entry.QxSchemaName === wanted.QxSchemaName,
    (entry) => entry.QxClassId === wanted.QxClassId && entry.DisplayLabel === wanted.DisplayLabel,
  );
}

export function findProperty(properties: QxProperty[], wanted: QxProperty): number {
  return findFirst(
    properties,
    (entry) => entry.QxPropertyName === wanted.QxPropertyName,
    (entry) => entry.QxPropertyId === wanted.QxPropertyId && entry.DisplayLabel === wanted.DisplayLabel,
  );
}

/** The conditions of find similar name their property without an id. */
export function isChosen(property: QxProperty): boolean {
  return property.QxPropertyId !== NONE || property.QxPropertyName !== '';
}

/** Prefers an entry that passes both tests, because names need not be unique. */
function findFirst<Entry>(
  entries: Entry[],
  byName: (entry: Entry) => boolean,
  byId: (entry: Entry) => boolean,
): number {
  const byBoth = (entry: Entry) => byName(entry) && byId(entry);
  return [byBoth, byName, byId].map((test) => entries.findIndex(test)).find((index) => index !== NONE) ?? NONE;
}
