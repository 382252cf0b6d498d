import type { CollectionEntry, DataRecord, FormDefinition } from '../../../src/forms/definitions';
import type { BoundValue, DataChange, FieldPlace, FormAddress, FormData } from '../../../src/forms/messages';
import type { RequestData } from '../../../src/pyxclientfx/core/bridge/messageTypes';
import { createGuid } from '../../engine/model/ids';
import { asSentence, joinSentences } from '../../language/sentences';
import type { MediaDrafts } from '../media/MediaDraft';
import { BoundObject, type Place, SURVEY_INSTANCE } from './BoundObject';
import { FormPage, type Problem } from './FormPage';
import { Refusals } from './Refusals';
import { ROW_ID } from './rowIds';
import { isEmpty, requireSettable, type Schema, toStoredValue } from './schema';
import { formValueTexts } from './strings';

/** What a prepared form looks up. */
export interface FormSources {
  schema: Schema;
  /** The definitions that collections name by `FormId`. */
  definitions: ReadonlyMap<string, FormDefinition>;
}

/** Why a form is not saved, and the field to which the user is led. */
interface SaveRefusal {
  message: string;
  field: FieldPlace;
}

/** One item's form while it is being filled in. It edits a copy of the data, so dropping it discards the changes. */
export class PreparedForm {
  /** The item's data as the form shows it. Refused values stay in it as they were typed, so save it only if it is valid. */
  readonly data: DataRecord;
  /** Whether any change was accepted. Form scripts and the device's position make changes too. */
  isChanged = false;
  readonly media: MediaDrafts = new Map();
  /** The place of the attached files of the form on the screen, which can be one of a collection. */
  shownAuid: string;
  readonly #refusals = new Refusals();
  /** The forms that have been shown, by their addresses. */
  readonly #pages = new Map<string, FormPage>();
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
    // The item's data then doesn't depend on which of its forms the user has looked at.
    for (const address of this.#addresses) this.#objectAt(address);
  }

  /** To be called once, for a new item. */
  setInitialValues(): void {
    for (const address of this.#addresses) this.#objectAt(address).setInitialValues();
  }

  /** What stands in the way of saving. In a collection, a field's caption begins with the name of its form. */
  get problems(): Problem[] {
    return [...this.#pages.values()].flatMap(({ address, problems }) => {
      const title = this.#titleOf(address);
      return title ? problems.map((problem) => ({ ...problem, caption: `${title}, ${problem.caption}` })) : problems;
    });
  }

  /** Throws what the user has to put right, with the place of the first such field. */
  requireValid(): void {
    const { problems } = this;
    if (problems.length === 0) return;
    const message = joinSentences(...problems.map(({ caption, reason }) => asSentence(`${caption}: ${reason}`)));
    throw { message, field: problems[0].field } satisfies SaveRefusal;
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
    this.#shown = address;
    const page = new FormPage(address, this.#objectAt(address), this.#formAt(address).Form!, requests, this.#refusals);
    this.#pages.set(keyOf(address), page);
    const BoundData = page.readValues();
    return { FullData: this.#fullData(page.object, address, BoundData), BoundData };
  }

  /** Applies a change, or throws. A value that is not valid stays in the data, and in the way of saving. */
  change(change: DataChange): void {
    const isRowChange = change.Add !== undefined || change.RemoveIndex !== undefined;
    const address = isRowChange ? this.#shown : change;
    const object = this.#objectAt(address);
    if (this.source.IsReadOnly || this.#formAt(address).IsReadOnly) throw new Error('The form is read-only');
    const place = object.find(change.Binding);
    if (change.Binding === SURVEY_INSTANCE) storeAnswers(object, change.Value);
    else if (!place) throw new Error('The binding names no property');
    else if (isRowChange) this.#changeRows(place, change.RemoveIndex);
    else this.#store(place, change.Value, this.#pages.get(keyOf(address))?.isRequired(change.Binding));
    this.isChanged = true;
  }

  #store(place: Place, value: unknown, isRequired = false): void {
    const { record, name, property } = place;
    requireSettable(property, value);
    try {
      if (isRequired && isEmpty(value)) throw new Error(formValueTexts.valueIsRequired);
      record[name] = toStoredValue(property, value);
      this.#refusals.clear(place);
    } catch (error) {
      record[name] = value;
      this.#refusals.set(place, (error as Error).message);
      throw error;
    }
  }

  #changeRows({ record, name, property }: Place, removeIndex: number | undefined): void {
    if (property.type !== 'Array' || property.isReadOnly) throw new Error('The property has no rows to change');
    record[name] ??= [];
    const rows = record[name] as DataRecord[];
    if (removeIndex === undefined) rows.push({ [ROW_ID]: createGuid() });
    else if (Number.isInteger(removeIndex) && rows[removeIndex]) rows.splice(removeIndex, 1);
    else throw new Error('There is no such row');
  }

  #fullData(object: BoundObject, address: FormAddress, values: BoundValue[]): DataRecord {
    const relationship = this.#entryOf(address.formId)?.Relationship;
    // A form whose elements carry their own bindings expects the data under those texts.
    const data = this.#formAt(address).Form?.DataBindings
      ? { ...this.data, ...(relationship && { [relationship]: object.record }) }
      : Object.fromEntries(values.map(({ Binding, Value }) => [Binding, Value]));
    const { survey } = object;
    return survey ? { ...data, FM_SURVEY_Definition: survey, [SURVEY_INSTANCE]: object.surveyInstance } : data;
  }

  get #addresses(): FormAddress[] {
    if (this.source.Form) return [{}];
    const entries = (this.source.Forms ?? []).filter(
      ({ FormId }) => this.sources.definitions.get(String(FormId))?.Form,
    );
    return entries.flatMap((entry) =>
      entry.Multiform
        ? this.#instancesOf(entry).map((_, instanceNumber) => ({ formId: entry.FormId, instanceNumber }))
        : [{ formId: entry.FormId }],
    );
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

  #titleOf({ formId, instanceNumber = 0 }: FormAddress): string | undefined {
    return this.#entryOf(formId)?.RelationshipDisplayName?.replace('#', String(instanceNumber + 1));
  }

  #instancesOf({ Relationship = '', NumberOfForms = 0 }: CollectionEntry): DataRecord[] {
    this.data[Relationship] ??= Array.from({ length: NumberOfForms }, () => ({}));
    return this.data[Relationship] as DataRecord[];
  }

  #entryOf(formId: FormAddress['formId']): CollectionEntry | undefined {
    return this.source.Forms?.find((entry) => entry.FormId === formId);
  }
}

function keyOf({ formId, instanceNumber }: FormAddress): string {
  return JSON.stringify([formId, instanceNumber]);
}

function storeAnswers(object: BoundObject, text: unknown): void {
  if (!object.survey) throw new Error('The form has no survey');
  const answers: unknown = JSON.parse(String(text));
  if (!Array.isArray(answers)) throw new Error('The answers are not a list');
  object.surveyInstance.Answers = answers;
}
