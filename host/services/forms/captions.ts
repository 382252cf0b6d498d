import type { ElementDefinition, FormRecord } from '../../../src/forms/definitions';

/** Returns what the user reads beside each field, by the field's element id and by its binding. */
export function captionsOf({ Controls }: FormRecord): Map<string, string> {
  const captions = new Map<string, string>();
  const visit = (element: ElementDefinition, caption = element.Control && element.DisplayLabel): void => {
    for (const key of [element.ElementId, element.Binding]) if (key && caption) captions.set(key, caption);
    if (element.Control) visit(element.Control, caption);
    for (const child of Object.values(element.Children ?? {}).flat()) visit(child);
    const titles = element.Header?.Header?.Columns?.flatMap(Object.values) ?? [];
    const cells = element.Body?.DataStructureGroup?.ItemTemplate?.ItemTemplate?.Columns?.flatMap(Object.values) ?? [];
    // A header may have one title for several columns.
    const hasTitles = titles.length === cells.length;
    for (const [column, cell] of cells.entries()) visit(cell, hasTitles ? titles[column].DisplayLabel : undefined);
  };
  for (const element of [Controls ?? []].flat().flatMap(Object.values)) visit(element);
  return captions;
}
