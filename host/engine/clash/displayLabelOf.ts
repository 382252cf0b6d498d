import type { OpenModel } from '../model/OpenModel';

/** An element without a label is named after its class. */
export function displayLabelOf(model: OpenModel, element: number): string {
  const sql = 'SELECT label FROM class WHERE id = ?';
  return model.labels[element] || model.database.column<string>(sql, [model.elementClasses[element]])[0];
}
