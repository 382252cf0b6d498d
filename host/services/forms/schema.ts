import { sprintf } from 'sprintf-js';
import type { ListEntry, SurveyDefinition } from '../../../src/forms/definitions';
import { explainAmbiguity, formatCount } from '../../language/formats';
import { readTypedNumber } from '../../language/readTypedNumber';
import { readDay } from './days';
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
  /** Returns the value that a new item begins with. */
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

/** Throws if a form cannot have sent the value for this property. */
export function requireSettable(property: PropertySchema, value: unknown): void {
  if (property.isReadOnly || property.type === 'Array') throw new Error('The property cannot be set');
  if (typeof value === 'object' && value !== null) throw new Error('The value is not a text, a number or a Boolean');
}

/** Returns a value as its property stores it. Throws the reason if it is not valid, which never repeats the value. */
export function toStoredValue(property: PropertySchema, value: unknown): unknown {
  if (isEmpty(value)) return null;
  if (property.choices) return toChoice(property.choices, value);
  if (property.type === 'Integer' || property.type === 'Double') return toNumber(property, value);
  if (property.type === 'Boolean') return toBoolean(String(value));
  if (property.type === 'Date') return toDate(String(value));
  const { maxLength = Infinity } = property;
  if (String(value).length > maxLength) throw new Error(sprintf(formValueTexts.textIsTooLong, formatCount(maxLength)));
  return String(value);
}

function toChoice(choices: ListEntry[], value: unknown): unknown {
  const values = choices.map((choice) => (typeof choice === 'object' ? choice?.Value : choice));
  const match = values.find((candidate) => String(candidate) === String(value));
  if (match === undefined) throw new Error(formValueTexts.valueIsNoChoice);
  return match;
}

function toNumber(property: PropertySchema, value: unknown): number {
  const number = typeof value === 'number' ? value : readTypedNumber(String(value));
  if (!Number.isFinite(number)) throw new Error(explainAmbiguity(String(value)) ?? formValueTexts.valueIsNoNumber);
  if (property.type === 'Integer' && !Number.isInteger(number)) throw new Error(formValueTexts.valueIsNotWhole);
  const { min = -Infinity, max = Infinity } = property;
  if (number < min || number > max) throw new Error(describeRange(min, max));
  return number;
}

function describeRange(min: number, max: number): string {
  if (max === Infinity) return sprintf(formValueTexts.valueIsTooSmall, formatCount(min));
  if (min === -Infinity) return sprintf(formValueTexts.valueIsTooLarge, formatCount(max));
  return sprintf(formValueTexts.valueIsOutOfRange, formatCount(min), formatCount(max));
}

/** A script sets a check box with 1 and 0, even if it is bound to a Boolean. */
function toBoolean(text: string): boolean {
  if (!['true', 'false', '1', '0'].includes(text)) throw new Error(formValueTexts.valueIsNoBoolean);
  return text === 'true' || text === '1';
}

function toDate(text: string): string {
  const day = readDay(text);
  if (day === undefined) throw new Error(formValueTexts.valueIsNoDate);
  return day;
}
