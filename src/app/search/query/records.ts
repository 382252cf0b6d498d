import type { QxPrimitiveType } from './QxPrimitiveType';

/** The id or index of something that is not chosen. */
export const NONE = -1;

/** One of the values to which a property is limited. */
export interface StandardValue {
  DisplayLabel: string;
  Value: number | string;
}

export interface PointValue {
  x: number | null;
  y: number | null;
  z?: number | null;
}

export type RawValue = string | number | boolean | PointValue | null;

/** How the user entered a value. */
export enum PropertyValueType {
  TextBox = 0,
  DropDown = 1,
}

/** The class that a condition searches. */
export class QxClass {
  DisplayLabel = '';
  QxClassId = NONE;
  QxClassName = '';
  QxSchemaName = '';
}

/** The property that a condition tests. */
export class QxProperty {
  DisplayLabel = '';
  QxPropertyId = NONE;
  QxPropertyName = '';
  QxPrimitiveType: QxPrimitiveType | null = null;
  StandardValues?: StandardValue[] | null = null;
  AllClasses?: unknown = null;
  /** The unit of a typed length that names none. */
  Unit?: string;
}

/** The value with which a condition compares. */
export class PropertyValue {
  /** For a date property, `Value` as ISO 8601 text in universal time. It is filled when the search is sent. */
  DateValue?: string | null = null;
  DisplayValue: string | null = '';
  Value: RawValue = null;
  /** The position of a picked value in the property's list. */
  ValueIndex: number | null = null;
  ValueType: PropertyValueType | null = null;
  /**
   * For numbers that the host has sent or saved: whether only lengths count that are shown like it in the model's own
   * units, with all their digits. The units of the settings round more.
   */
  InOwnUnits?: boolean;
}

/** An entry of the search criteria: a class with the properties that can be tested. */
export interface ClassEntry extends QxClass {
  Properties: QxProperty[];
  QxPrimitiveType?: QxPrimitiveType | null;
  StandardValues?: StandardValue[] | null;
}

/** Whether a value comes from a list. Its text is then stored data, and not what a user has typed in their language. */
export function isPicked(property: QxProperty, value: PropertyValue): boolean {
  return value.ValueType === PropertyValueType.DropDown || Boolean(property.StandardValues);
}

/** Copies a record through its stored form, so that nothing is shared. */
export function copyRecord<T>(record: T): T {
  return JSON.parse(JSON.stringify(record));
}
