/**
 * Numbers the comparison operators and the two ways to join conditions. The key names matter as
 * much as the numbers, because applyOperator calls the converter's method of the same name.
 */
export const FilterOperator = {
  IsEqualTo: 0,
  IsNotEqualTo: 1,
  IsLessThan: 2,
  IsLessThanOrEqualTo: 3,
  IsGreaterThan: 4,
  IsGreaterThanOrEqualTo: 5,
  StartsWith: 6,
  EndsWith: 7,
  Contains: 8,
  DoesNotContain: 9,
  IsContainedIn: 10,
  IsNotContainedIn: 11,
  IsEmpty: 12,
  IsNotEmpty: 13,
  IsNull: 14,
  IsNotNull: 15,
} as const;
export type FilterOperatorName = keyof typeof FilterOperator;
export type FilterOperator = (typeof FilterOperator)[FilterOperatorName];

export const FilterCompositionLogicalOperator = { And: 0, Or: 1 } as const;
export type FilterCompositionLogicalOperator =
  (typeof FilterCompositionLogicalOperator)[keyof typeof FilterCompositionLogicalOperator];
