// The values of rule parameters, as stored rules hold them and as the pickers take and return them. A missing member
// counts as null. A record is never changed: an edit replaces it.

/** A class of the related-items data. */
export interface ClassKeyValue {
  schemaName?: string | null;
  className?: string | null;
}

export interface PropertyKeyValue {
  /** The path of the class that owns the property. */
  relationshipPath?: string | null;
  propertyName?: string | null;
}

export type PropertyOperator = '=' | '!=' | '<' | '<=' | '>=' | '>' | 'LIKE' | 'IS NULL' | 'IS NOT NULL';

/** A date is ISO 8601 text, a 64-bit number is text, and a point is what its JSON text holds. */
export type PrimitiveValue = string | number | boolean | object;

export interface PropertyExpressionValue extends PropertyKeyValue {
  operator?: PropertyOperator | null;
  propertyValue?: PrimitiveValue | null;
  /** The text that was typed, or the label of the choice. */
  propertyValueDisplayLabel?: string | null;
}

export interface SingleValue<T> {
  value?: T | null;
}

/** The value record of each parameter type. */
export interface ParameterValues {
  ClassKey: ClassKeyValue;
  PropertyKey: PropertyKeyValue;
  /** The name of an array property whose elements are of type "point3d". */
  PointArrayPropertyName: SingleValue<string>;
  RelationshipPath: SingleValue<string>;
  PropertyExpression: PropertyExpressionValue;
  QxSql: SingleValue<string>;
  /** As typed, not converted between units. */
  Tolerance: SingleValue<number>;
  LikeExpression: SingleValue<string>;
  /** The parameter type allows "=" and "!=" only. */
  Operator: SingleValue<PropertyOperator>;
}

export type ParameterValue = ParameterValues[keyof ParameterValues];

/** A rule's values by parameter name. */
export type RuleParameters = Record<string, ParameterValue>;

/** Receives the value that the user applied. A picker calls it once, or never if the user cancels. */
export type SetNewValue<Value> = (value: Value) => void;
