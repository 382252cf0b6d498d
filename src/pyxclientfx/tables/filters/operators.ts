import type { TypeConverterBase } from '../../properties/converters/TypeConverterBase';
import { FilterOperator, type FilterOperatorName } from './FilterOperator';

type Capability = 'IsStringType' | 'IsLessGreaterType' | 'IsNullableType';

/** A converter implements each operator that it supports as a method of the same name. */
type Operations = Partial<
  Record<FilterOperatorName, (cell: unknown, value: unknown, caseSensitive: boolean) => boolean>
>;

/** The operators in the order in which users see them, with the capability that a converter needs for them. */
const GROUPS: [Capability | null, FilterOperatorName[]][] = [
  [null, ['IsEqualTo', 'IsNotEqualTo']],
  ['IsStringType', ['StartsWith', 'EndsWith', 'Contains', 'DoesNotContain', 'IsContainedIn', 'IsNotContainedIn']],
  ['IsStringType', ['IsEmpty', 'IsNotEmpty']],
  ['IsLessGreaterType', ['IsLessThan', 'IsLessThanOrEqualTo', 'IsGreaterThan', 'IsGreaterThanOrEqualTo']],
  ['IsNullableType', ['IsNull', 'IsNotNull']],
];

const OPERATORS = new Map(
  GROUPS.flatMap(([capability, names]) => names.map((name) => [FilterOperator[name], { name, capability }] as const)),
);

const UNARY = new Set<FilterOperator>([
  FilterOperator.IsEmpty,
  FilterOperator.IsNotEmpty,
  FilterOperator.IsNull,
  FilterOperator.IsNotNull,
]);

/** Whether the operator tests the cell alone, without a value to compare it to. */
export function isUnary(operator: FilterOperator): boolean {
  return UNARY.has(operator);
}

export function supportedOperators(converter: TypeConverterBase): FilterOperatorName[] {
  return GROUPS.flatMap(([capability, names]) => (!capability || converter[capability]() ? names : []));
}

/** Returns false for an operator that the converter doesn't support. */
export function applyOperator(
  converter: TypeConverterBase,
  operator: FilterOperator,
  cell: unknown,
  value: unknown,
  caseSensitive: boolean,
): boolean {
  const entry = OPERATORS.get(operator);
  if (!entry || (entry.capability && !converter[entry.capability]())) return false;
  const operations: Operations = converter;
  return operations[entry.name]?.(cell, value, caseSensitive) ?? false;
}
