import type { OpenModel } from '../model/OpenModel';

/** The property that tells the user why an element is missing from the picture, and its value. */
export const PROBLEM = { group: 'Import', label: 'Problem', type: 'string', unit: '' } as const;
export const GEOMETRY_LOST = 'The geometry could not be read';

/** The labels of the elements whose geometry could not be read from their file. Most models have none. */
export function listLostElements({ database }: OpenModel): string[] {
  const [property] = database.column('SELECT id FROM property WHERE "group" = ? AND label = ?', [
    PROBLEM.group,
    PROBLEM.label,
  ]);
  if (property === undefined) return [];
  const sql = `SELECT label FROM element WHERE classId IN (SELECT classId FROM classProperty WHERE propertyId = ?1)
    AND (SELECT value FROM propertyValue WHERE elementId = id AND propertyId = ?1) = ?2 ORDER BY id`;
  return database.column(sql, [property, GEOMETRY_LOST]);
}
