import type { ModelInfo } from './messages';

export const ProjectPickerSortBy = { Name: 0, CreationDate: 1, ExpirationDate: 2, Size: 3, Unsorted: 4 } as const;
export type ProjectPickerSortBy = (typeof ProjectPickerSortBy)[keyof typeof ProjectPickerSortBy];

/** The sort field of each `ProjectPickerSortBy` value, except `Unsorted`. */
export const SORT_FIELDS: readonly string[] = ['name', 'creationDate', 'expirationDate', 'fileSize'];

export function toSortField(sortBy: ProjectPickerSortBy): string {
  return sortBy === ProjectPickerSortBy.Unsorted ? '' : (SORT_FIELDS[sortBy] ?? 'name');
}

export function toSortBy(field: string): ProjectPickerSortBy {
  return Object.values(ProjectPickerSortBy).find((key) => SORT_FIELDS[key] === field) ?? ProjectPickerSortBy.Unsorted;
}

/** Expiring models come first, soonest first; the others follow by creation date. */
export function compareExpiry(a: ModelInfo, b: ModelInfo): number {
  if (a.expirationDate && b.expirationDate) return a.expirationDate - b.expirationDate;
  if (a.expirationDate || b.expirationDate) return a.expirationDate ? -1 : 1;
  return (a.creationDate || 0) - (b.creationDate || 0);
}
