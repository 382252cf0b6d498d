/*
 * Types a table through which the rule editors are reached by name, so that code using one need
 * not import its class. Its entries are constructors that take the parent view, and EditValue then
 * receives a stored value with the callback for the new one. The table starts as an empty object
 * behind a cast, so an entry must be assigned before it is used.
 */
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { ClassInfo, ClassInfoMap, PropertyInfo } from '../messages';
import type { ParameterValues, SetNewValue } from '../values';

type PickerClass<
  Type extends keyof ParameterValues,
  ConstructorArguments extends unknown[] = [],
  EditArguments extends unknown[] = [],
> = new (
  parentView: ContainerView,
  ...more: ConstructorArguments
) => {
  EditValue(
    value: ParameterValues[Type],
    setNewValue: SetNewValue<ParameterValues[Type]>,
    ...more: EditArguments
  ): void;
};

interface PickerClasses {
  ClassPicker: PickerClass<'ClassKey'>;
  PropertyPicker: PickerClass<'PropertyKey'>;
  /**
   * The first tuple extends the constructor and the second extends EditValue, so the title is
   * fixed per picker while the classes and the filter come with each edit.
   */
  PropertyNamePicker: PickerClass<
    'PointArrayPropertyName',
    [title: string],
    [classes: ClassInfo[], isLeftOut: (property: PropertyInfo) => boolean]
  >;
  RelationshipPathPicker: PickerClass<'RelationshipPath'>;
  PropertyExpressionEditor: PickerClass<'PropertyExpression', [], [classKeys: string[], classInfoMap: ClassInfoMap]>;
  QxSqlEditor: PickerClass<'QxSql'>;
  ToleranceEditor: PickerClass<'Tolerance'>;
  LikeExpressionEditor: PickerClass<'LikeExpression'>;
  OperatorPicker: PickerClass<'Operator', [allowedOperators: string[]]>;
}

/** The editors of the parameter types. The installer of the rules fills it. */
export const pickerClasses = {} as PickerClasses;
