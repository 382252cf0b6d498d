import type { PackedColor } from '../../../pyxclientfx/core/colors';
import { withOpaqueAlpha } from '../../../yarrowui/colors/colorRecords';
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

export function swatchColorOf({ ColorRed, ColorGreen, ColorBlue }: DataVizRuleDefinition): PackedColor {
  return withOpaqueAlpha((ColorRed << 16) | (ColorGreen << 8) | ColorBlue);
}

/** Gives each rule of an older file one criterion for each of the file's classes. */
export function convertOlderRules(dataViz: DataVizData): void {
  const { QueryClasses = [], QuerySchema: Schema = '' } = dataViz.AuxData;
  for (const rule of rulesOf(dataViz)) {
    rule.CriteriaSet ??= QueryClasses.map((Class) => ({ Schema, Class, QueryCriteria: rule.QueryCriteria ?? '' }));
  }
}
