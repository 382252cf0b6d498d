import type { LabelsByClass } from './messages';

/** Returns a deep copy. Anything but a keyed object counts as empty. */
export function copyLabelsByClass(map: LabelsByClass | null | undefined): LabelsByClass {
  return map && typeof map === 'object' && !Array.isArray(map) ? JSON.parse(JSON.stringify(map)) : {};
}

export function labelsOf(map: LabelsByClass, classKey: string): readonly string[] {
  const labels = map[classKey];
  return Array.isArray(labels) ? labels : [];
}

/** Returns a map in which the class has these labels, each once. A class without labels has no entry. */
export function withLabels(map: LabelsByClass, classKey: string, labels: readonly string[]): LabelsByClass {
  const changed = { ...map, [classKey]: [...new Set(labels)] };
  if (labels.length === 0) delete changed[classKey];
  return changed;
}
