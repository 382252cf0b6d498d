import { IdKind, idAt } from '../model/ids';
import type { OpenModel } from '../model/OpenModel';
import type { Group, LengthUnit, Property } from '../model/types';
import { formatPropertyValue } from '../properties/formatPropertyValue';
import type { Grouping, NodeDefinition, PropertyGrouping } from './RuleSet';

/** As the database stores it: truth values are 0 and 1. Undefined for an element without a value. */
export type GroupValue = string | number | undefined;

/** Sorts elements into the nodes of one level. Elements with the same value share a node. */
export interface Grouper {
  valueOf(element: number): GroupValue;
  describe(value: GroupValue): Pick<NodeDefinition, 'name' | 'label' | 'description' | 'imageId' | 'key'>;
  /** Whether the nodes are ordered by their values rather than by their labels. */
  isNumeric?: boolean;
}

const FOLDER_IMAGE = 'QxLiteralImage://ORGANIZER';
const DATE_LENGTH = 'yyyy-mm-dd'.length;

export function createGrouper(model: OpenModel, grouping: Grouping): Grouper {
  switch (grouping.by) {
    case 'class':
      return byClass(model);
    case 'model':
      return byGroup(model.models, model.elementModels, 'QxLiteralImage://MODEL');
    case 'category':
      return byGroup(model.categories, model.elementCategories, 'QxLiteralImage://Category');
    case 'property':
      return byProperty(model, grouping);
  }
}

function byClass(model: OpenModel): Grouper {
  const classes = new Map(model.classes().map((elementClass) => [elementClass.id, elementClass]));
  return {
    valueOf: (element) => model.elementClasses[element],
    describe(value) {
      const { id, schema, name, label } = classes.get(Number(value))!;
      const key = { Type: 'QxClassGroupingNode', QxClassId: id };
      return { name: String(id), label, imageId: `QxClassImage://${schema}:${name}`, key };
    },
  };
}

/** These nodes have no instance id, because a row with one stands for an element. */
function byGroup(groups: Group[], groupIndices: Int32Array, imageId: string): Grouper {
  return {
    valueOf: (element) => groupIndices[element],
    describe(value) {
      const { name: label, description } = groups[Number(value)];
      const key = { Type: 'DisplayLabelGroupingNode', DisplayLabel: label };
      return { name: String(value), label, description, imageId, key };
    },
  };
}

/** Returns the names of the properties that a grouping by "a|b" reads. */
export function alternativesIn(propertyName: string): string[] {
  return propertyName.split('|');
}

/** If the model lacks the property, no element has a value. Of the values that are shown alike, the first stands for all. */
function byProperty(model: OpenModel, { name, labelWithoutValue, lengthUnit = null }: PropertyGrouping): Grouper {
  const names = alternativesIn(name);
  const found = names.flatMap((each) => model.properties().find((property) => property.name === each) ?? []);
  const [property] = found;
  const values = new Map([...found].reverse().flatMap((each) => [...readValues(model, each)]));
  const labels = new Map([...new Set(values.values())].map((value) => [value, labelOf(value, property, lengthUnit)]));
  const firsts = new Map([...labels].reverse().flatMap(([value, label]) => (label ? [[label, value]] : [])));
  return {
    valueOf: (element) => firsts.get(labels.get(values.get(element) ?? '') ?? ''),
    describe: (value) => ({
      name: value === undefined ? 'none' : `is-${value}`,
      label: (value !== undefined && labels.get(value)) || labelWithoutValue,
      description: property?.label,
      imageId: FOLDER_IMAGE,
      key: { Type: 'QxPropertyGroupingNode', PropertyName: name, GroupingValue: value ?? null },
    }),
    isNumeric: property?.type === 'int' || property?.type === 'double',
  };
}

/** By element index. Dates are cut to the day, so that each day makes one node. */
function readValues({ database }: OpenModel, { id, type }: Property): Map<number, string | number> {
  const [json] = database.column<string>(
    `SELECT json_group_array(json_array(elementId - ?, value)) FROM propertyValue WHERE propertyId = ? AND value <> ''`,
    [idAt(IdKind.element, 0), id],
  );
  const values: [number, string | number][] = JSON.parse(json);
  if (type !== 'dateTime') return new Map(values);
  return new Map(values.map(([element, time]) => [element, String(time).slice(0, DATE_LENGTH)]));
}

function labelOf(value: string | number, property: Property, lengthUnit: LengthUnit | null): string {
  // The database has no truth values.
  return formatPropertyValue(property, property.type === 'boolean' ? Boolean(value) : value, lengthUnit);
}
