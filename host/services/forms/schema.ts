import { sprintf } from 'sprintf-js';
import type { ListEntry, SurveyDefinition } from '../../../src/forms/definitions';
import { formValueTexts } from './strings';

/** The types are the `DataType` values that the form builder understands. */
export type PropertyType = 'String' | 'Integer' | 'Double' | 'Boolean' | 'Date' | 'Array' | 'Hidden';

export interface PropertySchema {
  type: PropertyType;
  /** The only values allowed. */
  choices?: ListEntry[];
  min?: number;
  max?: number;
  maxLength?: number;
  isReadOnly?: boolean;
  /** Returns the value of a record that has none yet. */
  initial?: () => unknown;
  /** The class of an array's rows. */
  rowClass?: string;
}

export interface ClassSchema {
  properties: Record<string, PropertySchema>;
  /** The questions that forms of this class ask in their survey. */
  survey?: SurveyDefinition;
}

/** The classes that forms are bound to, by their qualified names, such as "Site:Issue". */
export type Schema = Record<string, ClassSchema>;

export function findClass(schema: Schema, className: string): ClassSchema | undefined {
  return Object.hasOwn(schema, className) ? schema[className] : undefined;
}

export function findProperty(schema: Schema, className: string, name: string): PropertySchema | undefined {
  const properties = findClass(schema, className)?.properties;
  return properties && Object.hasOwn(properties, name) ? properties[name] : undefined;
}

export function isEmpty(value: unknown): boolean {
  return value === undefined || value === null || (typeof value === 'string' && value.trim() === '');
}

/** Returns a value as its property stores it. Throws if it is not valid; the message never repeats the value. */
export function toStoredValue(property: PropertySchema, value: unknown): unknown {
  if (property.isReadOnly || property.type === 'Array') throw new Error('The property cannot be set');
  if (isEmpty(value)) return null;
  if (typeof value === 'object') throw new Error('The value is not a text, a number or a Boolean');
  if (property.choices) return toChoice(property.choices, value);
  if (property.type === 'Integer' || property.type === 'Double') return toNumber(property, String(value).trim());
  if (property.type === 'Boolean') return toBoolean(String(value));
  if (property.type === 'Date') return toDate(String(value));
  if (String(value).length > (property.maxLength ?? Infinity)) throw new Error(formValueTexts.textIsTooLong);
  return String(value);
}

function toChoice(choices: ListEntry[], value: unknown): unknown {
  const values = choices.map((choice) => (typeof choice === 'object' ? choice?.Value : choice));
  const match = values.find((candidate) => String(candidate) === String(value));
  if (match === undefined) throw new Error(formValueTexts.valueIsNoChoice);
  return match;
}

function toNumber({ type, min = -Infinity, max = Infinity }: PropertySchema, text: string): number {
  const pattern = type === 'Integer' ? /^[+-]?\d+$/ : /^[+-]?(\d+(\.\d*)?|\.\d+)(e[+-]?\d+)?$/i;
  const number = Number(text);
  if (!pattern.test(text) || !Number.isFinite(number))
    throw new Error(sprintf(formValueTexts.valueIsOfWrongType, type));
  if (number < min || number > max) throw new Error(formValueTexts.valueIsOutOfRange);
  return number;
}

/** A script sets a check box with 1 and 0, even if it is bound to a Boolean. */
function toBoolean(text: string): boolean {
  if (!['true', 'false', '1', '0'].includes(text)) throw new Error(formValueTexts.valueIsNoBoolean);
  return text === 'true' || text === '1';
}

function toDate(text: string): string {
  if (!/^\d{4}-\d\d-\d\d/.test(text) || Number.isNaN(Date.parse(text))) throw new Error(formValueTexts.valueIsNoDate);
  return text;
}
