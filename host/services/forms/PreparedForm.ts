import type { CollectionEntry, DataRecord, FormDefinition, SurveyInstance } from '../../../src/forms/definitions';
import type { BoundValue, DataChange, FormAddress, FormData } from '../../../src/forms/messages';
import type { RequestData } from '../../../src/pyxclientfx/core/bridge/messageTypes';
import type { MediaDrafts } from '../media/MediaDraft';
import { BoundObject, type Place } from './BoundObject';
import { isEmpty, type Schema, toStoredValue } from './schema';
import { formValueTexts } from './strings';

const SURVEY_INSTANCE = 'FM_SURVEY_Instance';

/** What a prepared form looks up. */
export interface FormSources {
  schema: Schema;
  /** The definitions that collections name by `FormId`. */
  definitions: ReadonlyMap<string, FormDefinition>;
}

/** A property whose last value was refused, or a required one that is empty. */
export interface Problem {
  property: string;
  reason: string;
}

/** One item's form while it is being filled in. It edits a copy of the data, so dropping it discards the changes. */
export class PreparedForm {
  /** The item's data with every accepted change. */
  readonly data: DataRecord;
  /** Whether any change was accepted. Form scripts and the device's position make changes too. */
  isChanged = false;
  readonly media: MediaDrafts = new Map();
  /** The place of the attached files of the form on the screen, which can be one of a collection. */
  shownAuid: string;
  readonly #problems = new Map<DataRecord, Map<string, string>>();
  readonly #required = new Set<string>();
  /** Requests about rows don't name their form, so they go to the one whose data was asked for last. */
  #shown: FormAddress = {};

  /** `auid` names the place where the form's attached files are kept. */
  constructor(
    private readonly sources: FormSources,
    private readonly source: FormDefinition,
    data: DataRecord,
    readonly auid: string,
  ) {
    this.data = structuredClone(data);
    this.shownAuid = auid;
  }

  /** What stands in the way of saving: the screen shows these fields with other values than `data` has, or empty. */
  get problems(): Problem[] {
    const all = [...this.#problems.values()].flatMap((reasons) => [...reasons]);
    return all.map(([property, reason]) => ({ property, reason }));
  }

  /** In a collection, an entry with several instances has as many as the data has. */
  get definition(): FormDefinition {
    const Forms = this.source.Forms?.map((entry) =>
      entry.Multiform ? { ...entry, NumberOfForms: this.#instancesOf(entry).length } : entry,
    );
    return { ...this.source, Auid: this.auid, Forms };
  }

  definitionOf(formId: FormAddress['formId']): FormDefinition {
    const definition = this.#entryOf(formId) && this.sources.definitions.get(String(formId));
    if (!definition) throw new Error('The collection has no such form');
    return { ...definition, Auid: `${this.auid}.${formId}` };
  }

  read({ requests, ...address }: RequestData<'InitFormData'>): FormData {
    const object = this.#objectAt(address);
    this.#shown = address;
    const BoundData: BoundValue[] = [];
    for (const { Binding, ElementId, IsRequired } of requests) {
      const property = object.propertyOf(Binding);
      if (!property) continue;
      const place = object.find(Binding);
      const value = place?.record[place.name];
      if (IsRequired) this.#required.add(requirementKey(address, Binding));
      if (place) this.#setProblem(place, IsRequired && isEmpty(value) ? formValueTexts.valueIsRequired : null);
      // The rows are shown anew with their stored values.
      if (Array.isArray(value)) for (const row of value) this.#problems.delete(row);
      const Value = property.type === 'Array' ? JSON.stringify(value ?? []) : value;
      BoundData.push({ Binding, ElementId, DataType: property.type, Value });
    }
    return { FullData: this.#fullData(object, address, BoundData), BoundData };
  }

  /** Applies a change, or throws and leaves the data as it was. */
  change(change: DataChange): void {
    const isRowChange = change.Add !== undefined || change.RemoveIndex !== undefined;
    const address = isRowChange ? this.#shown : change;
    const object = this.#objectAt(address);
    if (this.source.IsReadOnly || this.#formAt(address).IsReadOnly) throw new Error('The form is read-only');
    const place = object.find(change.Binding);
    if (change.Binding === SURVEY_INSTANCE) storeAnswers(object, change.Value);
    else if (!place) throw new Error('The binding names no property');
    else if (isRowChange) this.#changeRows(place, change.RemoveIndex);
    else this.#store(place, change.Value, this.#required.has(requirementKey(address, change.Binding)));
    this.isChanged = true;
  }

  #store(place: Place, value: unknown, isRequired: boolean): void {
    try {
      if (isRequired && isEmpty(value)) throw new Error(formValueTexts.valueIsRequired);
      place.record[place.name] = toStoredValue(place.property, value);
      this.#setProblem(place, null);
    } catch (error) {
      this.#setProblem(place, (error as Error).message);
      throw error;
    }
  }

  #changeRows({ record, name, property }: Place, removeIndex: number | undefined): void {
    if (property.type !== 'Array' || property.isReadOnly) throw new Error('The property has no rows to change');
    record[name] ??= [];
    const rows = record[name] as DataRecord[];
    if (removeIndex === undefined) rows.push({});
    else if (Number.isInteger(removeIndex) && rows[removeIndex]) this.#problems.delete(rows.splice(removeIndex, 1)[0]);
    else throw new Error('There is no such row');
  }

  #setProblem({ record, name }: Place, reason: string | null): void {
    const reasons = this.#problems.get(record) ?? new Map<string, string>();
    if (reason) reasons.set(name, reason);
    else reasons.delete(name);
    this.#problems.set(record, reasons);
  }

  #fullData(object: BoundObject, address: FormAddress, values: BoundValue[]): DataRecord {
    const relationship = this.#entryOf(address.formId)?.Relationship;
    // A form whose elements carry their own bindings expects the data under those texts.
    const data = this.#formAt(address).Form?.DataBindings
      ? { ...this.data, ...(relationship && { [relationship]: object.record }) }
      : Object.fromEntries(values.map(({ Binding, Value }) => [Binding, Value]));
    const { survey } = object;
    return survey ? { ...data, FM_SURVEY_Definition: survey, [SURVEY_INSTANCE]: surveyInstanceOf(object) } : data;
  }

  #objectAt(address: FormAddress): BoundObject {
    const form = this.#formAt(address).Form;
    const record = this.#recordAt(address);
    if (!form || !record) throw new Error('There is no such form');
    return new BoundObject(this.sources.schema, form, record);
  }

  #formAt({ formId }: FormAddress): FormDefinition {
    return formId === undefined ? this.source : this.definitionOf(formId);
  }

  #recordAt({ formId, instanceNumber = 0 }: FormAddress): DataRecord | undefined {
    const entry = this.#entryOf(formId);
    if (!entry?.Relationship) return this.data;
    if (entry.Multiform) return this.#instancesOf(entry)[instanceNumber];
    this.data[entry.Relationship] ??= {};
    return this.data[entry.Relationship] as DataRecord;
  }

  #instancesOf({ Relationship = '', NumberOfForms = 0 }: CollectionEntry): DataRecord[] {
    this.data[Relationship] ??= Array.from({ length: NumberOfForms }, () => ({}));
    return this.data[Relationship] as DataRecord[];
  }

  #entryOf(formId: FormAddress['formId']): CollectionEntry | undefined {
    return this.source.Forms?.find((entry) => entry.FormId === formId);
  }
}

/** A cell of a row is required if its column is. */
function requirementKey({ formId }: FormAddress, binding: string): string {
  return `${formId} ${binding.split(';').at(-1)}`;
}

function surveyInstanceOf({ record }: BoundObject): SurveyInstance {
  record[SURVEY_INSTANCE] ??= { Id: 1, Answers: [] };
  return record[SURVEY_INSTANCE] as SurveyInstance;
}

function storeAnswers(object: BoundObject, text: unknown): void {
  if (!object.survey) throw new Error('The form has no survey');
  const answers: unknown = JSON.parse(String(text));
  if (!Array.isArray(answers)) throw new Error('The answers are not a list');
  surveyInstanceOf(object).Answers = answers;
}
