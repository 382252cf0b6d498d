import type { DataRecord, FormRecord, SurveyDefinition, SurveyInstance } from '../../../src/forms/definitions';
import { readDay } from './days';
import { findClass, findProperty, type PropertySchema, type Schema } from './schema';

/** The binding under which a survey sends its answers, and the member of the record that keeps them. */
export const SURVEY_INSTANCE = 'FM_SURVEY_Instance';

/** One property of one record. */
export interface Place {
  record: DataRecord;
  name: string;
  property: PropertySchema;
}

/** A class, a property and a row. Without a class, the property is one of the base object. */
const BINDING_PART = /^(?:([^.]+)\.)?([^.[]+)(?:\[arrayPosition=(\d+)\])?$/;

/** The record that one form edits, with its related records. It finds the place that a full binding names. */
export class BoundObject {
  readonly #baseClassName: string = '';
  readonly #records = new Map<string, DataRecord>();

  /** Completes the record: it gets the properties and the related records that it lacks, without values. */
  constructor(
    readonly schema: Schema,
    form: FormRecord,
    readonly record: DataRecord,
  ) {
    for (const { RelatedObject: related } of form.RelatedObjects ?? []) {
      if (related.Alias) record[related.Alias] ??= {};
      const relatedRecord = related.Alias ? (record[related.Alias] as DataRecord) : record;
      this.#records.set(related.Type, completeRecord(schema, related.Type, relatedRecord));
      if (!related.Alias) this.#baseClassName = related.Type;
    }
    if (this.survey) record[SURVEY_INSTANCE] ??= { Id: 1, Answers: [] };
  }

  /** Gives a new item the values that it begins with. */
  setInitialValues(): void {
    for (const [className, record] of this.#records) {
      for (const [name, { initial }] of propertiesOf(this.schema, className)) record[name] ??= initial?.() ?? null;
    }
  }

  get survey(): SurveyDefinition | undefined {
    return findClass(this.schema, this.#baseClassName)?.survey;
  }

  get surveyInstance(): SurveyInstance {
    return this.record[SURVEY_INSTANCE] as SurveyInstance;
  }

  /** Returns the schema of a binding's property, even if it belongs to rows and so has no single place. */
  propertyOf(binding: string): PropertySchema | undefined {
    const [, className = this.#baseClassName, name = ''] = BINDING_PART.exec(binding) ?? [];
    return findProperty(this.schema, className, name);
  }

  /** Follows a binding such as `Site:Inspection.Readings[arrayPosition=2];Site:Reading.Value`. */
  find(binding: string): Place | undefined {
    let records = this.#records;
    const parts = binding.split(';');
    for (const [index, part] of parts.entries()) {
      const [, className = this.#baseClassName, name = '', position] = BINDING_PART.exec(part) ?? [];
      const record = records.get(className);
      const property = findProperty(this.schema, className, name);
      if (!record || !property) return undefined;
      if (index === parts.length - 1) return position === undefined ? { record, name, property } : undefined;
      const row = property.rowClass && (record[name] as DataRecord[])[Number(position)];
      if (!row || !property.rowClass) return undefined;
      records = new Map([[property.rowClass, row]]);
    }
    return undefined;
  }
}

function completeRecord(schema: Schema, className: string, record: DataRecord): DataRecord {
  for (const [name, { type }] of propertiesOf(schema, className)) {
    const value = record[name];
    if (type === 'Array' && !Array.isArray(value)) record[name] = [];
    // Dates used to be stored as instants.
    else if (type === 'Date' && typeof value === 'string') record[name] = readDay(value) ?? value;
    else record[name] ??= null;
  }
  return record;
}

function propertiesOf(schema: Schema, className: string): [name: string, PropertySchema][] {
  return Object.entries(findClass(schema, className)?.properties ?? {});
}
