import type { DataRecord, FormDefinition, ListEntry } from '../../../src/forms/definitions';
import { formDefinitions } from '../../assets/forms/formDefinitions';
import { lists } from '../../assets/forms/lists';
import { schema } from '../../assets/forms/schema';
import type { Bridge } from '../../bridge/Bridge';
import { Signal } from '../../engine/Signal';
import { runListQuery } from './listQuery';
import { type FormSources, PreparedForm } from './PreparedForm';
import { findProperty } from './schema';

/**
 * Answers the form builder. A feature calls `prepare` with an item's form and data before the scripts load the builder,
 * and reads the result from the prepared form when the user saves. The service itself stores nothing.
 */
export class FormService implements FormSources {
  readonly schema = { ...schema };
  readonly definitions = new Map(formDefinitions);
  readonly lists = { ...lists };
  /** Announces that the builder's requests refer to another form from now on. */
  readonly switched = new Signal();
  #prepared: PreparedForm | null = null;

  constructor(bridge: Bridge) {
    bridge.onWork('RequestFormDef', () => this.#show(this.#form().definition));
    bridge.onWork('RequestCollForm', ({ FormId }) => this.#show(this.#form().definitionOf(FormId)));
    bridge.onWork('InitFormData', (request) => this.#form().read(request));
    bridge.onWork('DataChanged', (change) => this.#form().change(change));
    bridge.onWork('InitSelectOptions', ({ Query, ElementId }) => ({
      ElementId,
      ListItems: runListQuery(this.lists, Query),
    }));
    bridge.onWork('InitSchemaSelectOptions', ({ ClassName, PropertyName, ElementId }) => ({
      ElementId,
      ListItems: this.#choicesOf(ClassName, PropertyName),
    }));
  }

  /** The form that the builder's requests refer to. */
  get prepared(): PreparedForm | null {
    return this.#prepared;
  }

  /**
   * Prepares a form in place of the present one, to which `resume` can return. The definition may be its JSON text. Pass
   * an `auid` that identifies the item, so that two items with the same form don't share their attached files.
   */
  prepare(definition: FormDefinition | string, data: DataRecord = {}, auid?: string): PreparedForm {
    this.#switchTo(null);
    const parsed: FormDefinition = typeof definition === 'string' ? JSON.parse(definition) : definition;
    const form = new PreparedForm(this, parsed, data, auid ?? parsed.Auid ?? '');
    this.#switchTo(form);
    return form;
  }

  /** Goes back to a form that was prepared earlier, with all that the user has entered. */
  resume(form: PreparedForm): void {
    if (form !== this.#prepared) this.#switchTo(form);
  }

  #switchTo(form: PreparedForm | null): void {
    this.#prepared = form;
    this.switched.emit();
  }

  /** The place of the attached files of the form whose definition was asked for last. */
  get shownAuid(): string {
    return this.#prepared?.shownAuid ?? '';
  }

  #show(definition: FormDefinition): FormDefinition {
    this.#form().shownAuid = definition.Auid ?? '';
    return definition;
  }

  #form(): PreparedForm {
    if (!this.#prepared) throw new Error('No form has been prepared');
    return this.#prepared;
  }

  /** The request names the class without its schema. */
  #choicesOf(shortClassName: string, propertyName: string): ListEntry[] {
    const className = Object.keys(this.schema).find((name) => name.endsWith(`:${shortClassName}`)) ?? '';
    const choices = findProperty(this.schema, className, propertyName)?.choices;
    if (!choices) throw new Error(`${shortClassName}.${propertyName} has no choices`);
    return choices;
  }
}
