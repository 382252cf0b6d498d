import type { DataVizData, DataVizRuleDefinition } from './DataVizData';

export function rulesOf(dataViz: DataVizData): DataVizRuleDefinition[] {
  return dataViz.PersistedData.Rules ?? [];
}

/** `color` is 0xRRGGBB. */
export function setRuleColor(rule: DataVizRuleDefinition, color: number): void {
  rule.ColorRed = (color >> 16) & 0xff;
  rule.ColorGreen = (color >> 8) & 0xff;
  rule.ColorBlue = color & 0xff;
}

/** Gives each rule of an older file one criterion for each of the file's classes. */
export function convertOlderRules(dataViz: DataVizData): void {
  const { QueryClasses = [], QuerySchema: Schema = '' } = dataViz.AuxData;
  for (const rule of rulesOf(dataViz)) {
    rule.CriteriaSet ??= QueryClasses.map((Class) => ({ Schema, Class, QueryCriteria: rule.QueryCriteria ?? '' }));
  }
}
