/*
 * Converts the distinct values of a property into colour rules, and a property label into the name
 * and category of the visualization. The text of a value is its identity throughout: it decides
 * what is counted, which values share a rule and what an unlabelled rule is called.
 * `countDistinctValues` and `buildRules` must keep using the same text, because the caller asks
 * for as many colours as the first one counts and the second hands them out by position.
 */
import { DateFormat, TimeFormat } from '../../../pyxclientfx/core/enums';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { ReplaceFileNameReservedCharsWithSpaces } from '../../../yarrowui/helpers/files';
import type { StandardValue } from '../../search/query/records';
import { equalsNumber, equalsText, hasNoValue, inNumberRange, inTimeRange } from '../data/conditions';
import { type DataVizData, DataVizRuleDefinition } from '../data/DataVizData';
import { setRuleColor } from '../data/rules';
import type { DistinctValue, DistinctValues, ValueRange } from '../messages';
import { DataVizL10n } from '../strings';

/**
 * For rules beyond the end of the colours supplied.
 */
const BLACK = 0x000000;
/** "name [class]" or "name [type] [class]". */
const PROPERTY_LABEL = /^([^[]*) (\[[^\]]*\])(?: (\[[^\]]*\]))?$/;

export function countDistinctValues({ DistinctValuesSet }: DistinctValues): number {
  return new Set(DistinctValuesSet.flat().map(textOf)).size;
}

/** Returns one rule for each value, with one criterion for each class in which it occurs. Colours are 0xRRGGBB. */
export function buildRules(values: DistinctValues, colors: readonly number[]): DataVizRuleDefinition[] {
  // A Map keeps the order of insertion, so the rules come out in the order in which their values
  // first occur.
  const rules = new Map<string, DataVizRuleDefinition>();
  const addRule = (value: DistinctValue) => {
    const rule = new DataVizRuleDefinition();
    rule.Name = nameOf(value, values);
    // The size is read before the rule is inserted, so the first rule takes colour 0, the second
    // colour 1 and so on.
    setRuleColor(rule, colors[rules.size] ?? BLACK);
    rules.set(textOf(value), rule);
    return rule;
  };
  // The two sets run in parallel: the values at an index belong to the property at that index. A
  // property without a list adds no criteria.
  values.PropertySet.forEach(({ QxClassName: Class, QxSchemaName: Schema, QxPropertyName }, index) => {
    for (const value of values.DistinctValuesSet[index] ?? []) {
      const rule = rules.get(textOf(value)) ?? addRule(value);
      // Built anew for each class, since the name of the property can differ between them although
      // the rule is shared.
      const QueryCriteria = conditionFor(QxPropertyName, value, values.QxPrimitiveTypeName);
      rule.CriteriaSet?.push({ Class, Schema, QueryCriteria });
    }
  });
  return [...rules.values()];
}

export function getLabelForStandardValue(standardValues: readonly StandardValue[], value: unknown): string {
  // Both sides are compared as text, so a stored '1' matches the number 1. A value without a label
  // is shown as its own text.
  return standardValues.find(({ Value }) => String(Value) === String(value))?.DisplayLabel ?? String(value);
}

export function setNameAndCategory({ Header: header }: DataVizData, propertyLabel: string, classLabel: string): void {
  const match = PROPERTY_LABEL.exec(propertyLabel);
  if (!match) {
    header.Name = ReplaceFileNameReservedCharsWithSpaces(propertyLabel);
    header.Category = classLabel;
    return;
  }
  // With two brackets the first belongs to the name and the second is the category: "Area [m2]
  // [Slab]" gives the category Slab and a name made from "Area [m2]". The slice removes the
  // brackets.
  const [, name, second, third] = match;
  header.Name = ReplaceFileNameReservedCharsWithSpaces(third ? `${name} ${second}` : name);
  header.Category = (third ?? second).slice(1, -1);
}

function isRange(value: DistinctValue): value is ValueRange {
  // `typeof null` is 'object' as well, and null is an ordinary value here.
  return typeof value === 'object' && value !== null;
}

/** Two values with the same text are the same value. */
function textOf(value: DistinctValue): string {
  return String(isRange(value) ? value.ActualValue : value);
}

function nameOf(value: DistinctValue, { StandardValues, QxPrimitiveTypeName: type }: DistinctValues): string {
  const text = textOf(value);
  // Labels come first and apply to each type, null included. The test for null then has to precede
  // the date, which would otherwise be formatted from the text "null".
  if (StandardValues) return getLabelForStandardValue(StandardValues, text);
  if (value === null) return text;
  if (type === 'dateTime') return uiContext().FormatLocalizedDate(text, DateFormat.Short, TimeFormat.Long);
  if (type === 'boolean') return value === 0 ? DataVizL10n.TEXT_False : DataVizL10n.TEXT_True;
  return text;
}

function conditionFor(property: string, value: DistinctValue, type: string): string {
  // Null is handled before the types, because it needs a test for absence and not an equality.
  if (value === null) return hasNoValue(property);
  if (isRange(value) && type === 'dateTime') return inTimeRange(property, value.Minimum, value.UpperLimit);
  if (isRange(value) && type === 'double') return inNumberRange(property, value.Minimum, value.UpperLimit);
  // A range of another type than the two above ends up here too and is compared by its actual
  // value. Types outside these three are compared as text.
  const isNumber = type === 'boolean' || type === 'int' || type === 'double';
  return (isNumber ? equalsNumber : equalsText)(property, textOf(value));
}
