/*
 * Describes, for those who write rules, the classes of a model and the properties that can be
 * compared. `describeRelatedItems` collects the element classes and the groups that elements
 * belong to, and puts them in one map keyed by schema and name. What all elements share is kept in
 * a base class that the element classes refer to. `propertyNamesOf` gives just the names for one
 * class, base and axis properties included, so that a running rule can test whether a property
 * exists.
 */
import type { ClassInfo, PropertyInfo, RelatedItemsDisplay } from '../../../../src/clashdetection/rules/messages';
import type { OpenModel } from '../../model/OpenModel';
import type { Group, Property } from '../../model/types';
import { distinctLabels } from '../../search/searchCriteria';
import { clashTexts } from '../strings';
import { AXIS_PROPERTY } from './pointArrays';
import { ANY_ELEMENT, CATEGORY, type ClassName, CORE_SCHEMA, IN_CATEGORY, IN_MODEL, MODEL } from './relationships';

/** Holds the properties that elements of all classes have. */
const BASE: ClassName = { schema: CORE_SCHEMA, name: 'Element', label: clashTexts.element };
/**
 * Offered through the base class alone: `propertyInfos` skips model properties of the same names,
 * which would otherwise appear twice.
 */
const BASE_PROPERTIES = [textProperty('UserLabel', clashTexts.label), textProperty('GlobalId', clashTexts.globalId)];
const AXIS: PropertyInfo = {
  Name: AXIS_PROPERTY.name,
  DisplayLabel: AXIS_PROPERTY.label,
  PrimitiveElementType: 'point3d',
  IsArray: true,
  IsHidden: false,
};

/** Describes the classes and properties that rules can be written against. */
export function describeRelatedItems(model: OpenModel): RelatedItemsDisplay {
  const elementClass = (name: ClassName, properties: PropertyInfo[]): ClassInfo => ({
    ...classInfo(name, properties),
    BaseClassKeys: [`${BASE.schema}.${BASE.name}`],
  });
  // Worked out over all properties at once, so a property bears the same label under each class.
  const labels = distinctLabels(model.properties());
  const classes = [
    elementClass(ANY_ELEMENT, [AXIS, ...propertyInfos(model.properties(), labels)]),
    ...model.classes().map((each) => {
      const properties = model.properties(model.classIdsOf(each.schema, each.name));
      return elementClass(each, propertyInfos(properties, labels));
    }),
  ];
  // The digit is the direction as seen from the element: 0 goes forward to its category, 1 goes
  // backward because the model is the source of its relationship.
  const related = [
    groupClass(CATEGORY, `${IN_CATEGORY}:0`, model.categories),
    groupClass(MODEL, `${IN_MODEL}:1`, model.models),
  ];
  // The base class is in the map but in neither list of keys, so it is found only through
  // `BaseClassKeys`.
  const all = [...classes, ...related, classInfo(BASE, BASE_PROPERTIES)];
  return {
    ClassKeys: classes.map(keyOf),
    RelatedClassKeys: related.map(keyOf),
    ClassInfoMap: Object.fromEntries(all.map((info) => [keyOf(info), info])),
  };
}

/** The names of the properties that elements of a class can have. An unknown class has none. */
export function propertyNamesOf(model: OpenModel, schema: string, className: string): Set<string> {
  const classIds = model.classIdsOf(schema, className);
  if (classIds.length === 0) return new Set();
  const common = [AXIS, ...BASE_PROPERTIES].map(({ Name }) => Name);
  return new Set([...common, ...model.properties(classIds).map(({ name }) => name)]);
}

const keyOf = ({ SchemaName, Name }: ClassInfo) => `${SchemaName}.${Name}`;

function classInfo({ schema, name, label }: ClassName, properties: PropertyInfo[]): ClassInfo {
  return {
    Name: name,
    SchemaName: schema,
    DisplayLabel: label,
    SchemaDisplayLabel: schema === CORE_SCHEMA ? clashTexts.general : schema,
    BaseClassKeys: [],
    Properties: Object.fromEntries(properties.map((property) => [property.Name, property])),
    RelationshipPath: `${schema}:${name}`,
  };
}

function groupClass(name: ClassName, step: string, groups: Group[]): ClassInfo {
  // Groups of the same name become one choice.
  const names = [...new Set(groups.map((group) => group.name))].sort();
  const EnumeratedValues = names.map((Value) => ({ DisplayLabel: Value, Value }));
  // The path replaces the plain one from `classInfo`, so it must come after the spread. For
  // categories it is `pyx:SpatialElement.pyx:GeometricElement3dIsInCategory:0:pyx:Category`.
  return {
    ...classInfo(name, [{ ...textProperty('Name', clashTexts.name), EnumeratedValues }]),
    RelationshipPath: `${CORE_SCHEMA}:${ANY_ELEMENT.name}.${CORE_SCHEMA}:${step}:${CORE_SCHEMA}:${name.name}`,
  };
}

function textProperty(Name: string, DisplayLabel: string): PropertyInfo {
  return { Name, DisplayLabel, PrimitiveType: 'string', IsArray: false, IsHidden: false };
}

/** Rules compare the stored numbers, so a label names their unit. */
function propertyInfos(properties: Property[], labels: Map<number, string>): PropertyInfo[] {
  return properties
    .filter(({ name }) => !BASE_PROPERTIES.some(({ Name }) => Name === name))
    .map(({ id, name, type, unit }) => {
      const label = labels.get(id)!;
      // With the unit mm, `Width` becomes `Width (mm)`, while a label that already ends in ` mm)`
      // is kept.
      const lacksUnit = unit && !label.endsWith(` ${unit})`);
      return { ...textProperty(name, lacksUnit ? `${label} (${unit})` : label), PrimitiveType: type, Unit: unit };
    });
}
