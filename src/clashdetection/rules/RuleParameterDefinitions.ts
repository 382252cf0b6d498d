/*
 * Builds the table of rule parameter types, giving each its starting value, a check that a value
 * is complete, a text to show and an editor. `parameterType` makes these from a short description
 * and lets `display` run only on values that pass the check. Labels come from `RuleUiHelper`, and
 * two of the editors also need its cache of related items. Nothing is stored here: an editor is
 * handed the `set` callback along with the value.
 */
import { withDecimalSign } from '../../pyxclientfx/core/locale';
import { l10n } from '../core/l10n';
import type { ClashStringKey } from '../core/stringNames';
import type { PropertyInfo } from './messages';
import { PropertyExpressionEditor } from './pickers/expression/PropertyExpressionEditor';
import { classesOf } from './pickers/labels';
import { ClassPicker } from './pickers/lists/ClassPicker';
import { PropertyNamePicker } from './pickers/lists/PropertyNamePicker';
import { PropertyPicker } from './pickers/lists/PropertyPicker';
import { OperatorPicker } from './pickers/operators/OperatorPicker';
import { RelationshipPathPicker } from './pickers/path/RelationshipPathPicker';
import { LikeExpressionEditor } from './pickers/texts/LikeExpressionEditor';
import { QxSqlEditor } from './pickers/texts/QxSqlEditor';
import { ToleranceEditor } from './pickers/texts/ToleranceEditor';
import { RuleUiHelper } from './RuleUiHelper';
import type { ParameterType } from './ruleRecords';
import type { ParameterValues, PropertyKeyValue } from './values';

/**
 * Shown for a value that is complete but whose path leads to no class. An incomplete value gets
 * the default text of its type instead.
 */
const NO_LEAF_CLASS = '-Error-';

/**
 * Makes the named members present and non-null, so that a `display` function can use them without
 * checks of its own.
 */
type WithMembers<Value, Name extends keyof Value> = Value & { [Member in Name]-?: NonNullable<Value[Member]> };

interface TypeDescription<Value, Required extends keyof Value> {
  defaults: Value;
  /** The members that a valid value has. */
  required: Required[];
  /** Stands for a value that is not valid. */
  defaultText: ClashStringKey;
  display(value: WithMembers<Value, Required>): string;
  /**
   * Unlike `display`, this also receives values that are not valid, such as the defaults of a
   * parameter nobody has set.
   */
  edit: ParameterType<Value>['editValue'];
}

/** Returns the function that makes the type of this name. Two steps, so that the required members are inferred. */
function parameterType<Name extends keyof ParameterValues>() {
  type Value = ParameterValues[Name];
  return <Required extends keyof Value>(type: TypeDescription<Value, Required>): ParameterType<Value> => {
    // Tests for null and undefined, not for falsy values, so a tolerance of 0 and an empty text
    // are valid. A member that may rightly be absent, such as `propertyValue`, must stay out of
    // `required`.
    const validate = (value: Value | null | undefined): value is WithMembers<Value, Required> =>
      value != null && type.required.every((member) => value[member] != null);
    // `DefaultValues` is the same object at every use, so whoever starts from it must copy it
    // before changing a member.
    return {
      DefaultValues: type.defaults,
      // Accepts null and undefined too, since the check covers them before `display` is called.
      toDisplayString: (value) => (validate(value) ? type.display(value) : l10n[type.defaultText]),
      editValue: type.edit,
      validate,
    };
  };
}

/** Returns text such as "Pipe.Service", or null if the path leads to no class. */
function propertyText({
  relationshipPath,
  propertyName,
}: WithMembers<PropertyKeyValue, 'propertyName'>): string | null {
  const leafClass = RuleUiHelper.GetLeafClassFromRelationshipPath(relationshipPath);
  if (!leafClass) return null;
  // A property that the model does not know keeps its plain name. For the path "Test:Cube" and the
  // property "Weight" the test model gives "Cube.Weight (kg)".
  const label = RuleUiHelper.GetPropertyDisplayLabel(leafClass, propertyName) ?? propertyName;
  return `${RuleUiHelper.ConvertRelationshipPathToDisplayString(relationshipPath)}.${label}`;
}

/**
 * Holds for arrays of 3D points; a single point or an array of 2D points does not count.
 */
const isPointArray = (property: PropertyInfo) => property.IsArray && property.PrimitiveElementType === 'point3d';

/** The types of rule parameters, which definition files name. What the open model lacks is shown by its name. */
export const RuleParameterDefinitions = {
  ClassKey: parameterType<'ClassKey'>()({
    defaults: { schemaName: null, className: null },
    required: ['schemaName', 'className'],
    defaultText: 'TEXT_ClashRuleDefaultClassName',
    // The lookup takes schema and class joined by a dot. If "Gone.Pump" is not in the model, the
    // text is "Pump", without the schema.
    display: ({ schemaName, className }) =>
      RuleUiHelper.GetClassDisplayLabel(`${schemaName}.${className}`) ?? className,
    edit: (value, parent, set) => new ClassPicker(parent).EditValue(value, set),
  }),

  PropertyKey: parameterType<'PropertyKey'>()({
    defaults: { relationshipPath: null, propertyName: null },
    required: ['relationshipPath', 'propertyName'],
    defaultText: 'TEXT_ClashRuleDefaultPropertyKey',
    display: (value) => propertyText(value) ?? NO_LEAF_CLASS,
    edit: (value, parent, set) => new PropertyPicker(parent).EditValue(value, set),
  }),

  PointArrayPropertyName: parameterType<'PointArrayPropertyName'>()({
    defaults: { value: null },
    required: ['value'],
    defaultText: 'TEXT_ClashRuleDefaultPointArrayPropertyName',
    display: ({ value }) => RuleUiHelper.SearchPropertyDisplayLabel(value) ?? value,
    edit(value, parent, set) {
      const data = RuleUiHelper.relatedItemsDisplayCache;
      // Without the cache there are no classes to choose from, so no picker opens and `set` is not
      // called.
      if (!data) return;
      const classes = classesOf(data.ClassKeys, data.ClassInfoMap);
      const picker = new PropertyNamePicker(parent, l10n.TEXT_ClashRulePointArrayPicker);
      // The last argument is true for a property that is not an array of 3D points, so it marks
      // those that do not suit this parameter.
      picker.EditValue(value, set, classes, (property) => !isPointArray(property));
    },
  }),

  RelationshipPath: parameterType<'RelationshipPath'>()({
    defaults: { value: null },
    required: ['value'],
    defaultText: 'TEXT_ClashRuleDefaultRelationshipPath',
    display: ({ value }) => RuleUiHelper.ConvertRelationshipPathToDisplayString(value),
    edit: (value, parent, set) => new RelationshipPathPicker(parent).EditValue(value, set),
  }),

  PropertyExpression: parameterType<'PropertyExpression'>()({
    defaults: {
      relationshipPath: null,
      operator: null,
      propertyName: null,
      propertyValue: null,
      propertyValueDisplayLabel: null,
    },
    required: ['relationshipPath', 'operator', 'propertyName'],
    defaultText: 'TEXT_ClashRuleDefaultPropertyExpression',
    display(value) {
      const property = propertyText(value);
      // Has to come before the text is put together, or the missing property would appear in it as
      // the word "null".
      if (property === null) return NO_LEAF_CLASS;
      // An operator such as IS NULL has no operand, so nothing follows it. The value 0 is kept: it
      // gives " 0", or " False" if that is its label. An empty label falls back to the value.
      const operand = value.propertyValue == null ? '' : ` ${value.propertyValueDisplayLabel || value.propertyValue}`;
      return `${property} ${value.operator}${operand}`;
    },
    edit(value, parent, set) {
      const data = RuleUiHelper.relatedItemsDisplayCache;
      if (!data) return;
      // An expression may also be about related classes, so these are offered after the rule's
      // own.
      const classKeys = [...data.ClassKeys, ...data.RelatedClassKeys];
      new PropertyExpressionEditor(parent).EditValue(value, set, classKeys, data.ClassInfoMap);
    },
  }),

  QxSql: parameterType<'QxSql'>()({
    defaults: { value: null },
    required: ['value'],
    defaultText: 'TEXT_ClashRuleDefaultQxSQL',
    // Puts the statement on one line for display by dropping the line breaks, with no blank in
    // their place: "a\r\nb\nc" becomes "abc". The value itself keeps them.
    display: ({ value }) => String(value).replace(/[\r\n]/g, ''),
    edit: (value, parent, set) => new QxSqlEditor(parent).EditValue(value, set),
  }),

  Tolerance: parameterType<'Tolerance'>()({
    defaults: { value: null },
    required: ['value'],
    defaultText: 'TEXT_ClashRuleDefaultToleranceValue',
    // Changes the text alone: 0.5 reads "0,5" in German, while the stored value is untouched.
    display: ({ value }) => withDecimalSign(String(value)),
    edit: (value, parent, set) => new ToleranceEditor(parent).EditValue(value, set),
  }),

  LikeExpression: parameterType<'LikeExpression'>()({
    defaults: { value: null },
    required: ['value'],
    defaultText: 'TEXT_ClashRuleDefaultLikeExpression',
    display: ({ value }) => String(value),
    edit: (value, parent, set) => new LikeExpressionEditor(parent).EditValue(value, set),
  }),

  Operator: parameterType<'Operator'>()({
    defaults: { value: null },
    required: ['value'],
    defaultText: 'TEXT_ClashRuleDefaultOperatorValue',
    display: ({ value }) => String(value),
    // Limits this parameter to equal and not equal.
    edit: (value, parent, set) => new OperatorPicker(parent, ['==', '!=']).EditValue(value, set),
  }),
};
