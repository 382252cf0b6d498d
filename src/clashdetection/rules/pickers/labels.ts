import { localeTag } from '../../../pyxclientfx/core/locale';
import type { ClassInfo, ClassInfoMap, PropertyInfo } from '../messages';
import { RuleUiHelper } from '../RuleUiHelper';
import { entryOf } from '../ruleRecords';

export interface Labelled {
  DisplayLabel: string;
}

/** Sorts in place, regardless of letter case. */
export function sortByLabel<Entry extends Labelled>(entries: Entry[]): Entry[] {
  return entries.sort((a, b) => a.DisplayLabel.toLowerCase().localeCompare(b.DisplayLabel.toLowerCase(), localeTag()));
}

/** The text must be in lower case. */
export function filterByLabel<Entry extends Labelled>(entries: Entry[], text: string): Entry[] {
  return entries.filter(({ DisplayLabel }) => DisplayLabel.toLowerCase().includes(text));
}

/** Keys without a record are skipped. */
export function classesOf(keys: string[], classInfoMap: ClassInfoMap): ClassInfo[] {
  return keys.flatMap((key) => entryOf(classInfoMap, key) ?? []);
}

export function labelWithSchema({ DisplayLabel, SchemaDisplayLabel }: ClassInfo): string {
  return `${DisplayLabel} [${SchemaDisplayLabel}]`;
}

/** Returns sorted options. Of classes with the same label, all but the first are told apart by their schema. */
export function classOptions<Option>(
  classes: ClassInfo[],
  describe: (classInfo: ClassInfo) => Option,
): (Option & Labelled)[] {
  const taken = new Set<string>();
  const options = classes.map((info) => {
    const DisplayLabel = taken.has(info.DisplayLabel.toLowerCase()) ? labelWithSchema(info) : info.DisplayLabel;
    taken.add(DisplayLabel.toLowerCase());
    return { ...describe(info), DisplayLabel };
  });
  return sortByLabel(options);
}

/** Returns the properties that a rule can compare, inherited ones included. */
export function comparableProperties(classInfo: ClassInfo, classInfoMap: ClassInfoMap): PropertyInfo[] {
  return RuleUiHelper.GetProperties(classInfo, classInfoMap).filter(({ IsArray, IsHidden }) => !IsArray && !IsHidden);
}
