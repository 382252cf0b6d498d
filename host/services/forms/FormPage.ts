/*
 * Turns what the builder has asked for on one form into the values it shows and the problems that
 * keep the form from being saved. A binding leads through the bound object to a record and a
 * property name, and that pair is also what refusals are looked up by. Only the captions are
 * worked out in advance. Values and problems are computed anew on each call, so they follow
 * changes to the requests, the record and the refusals.
 */
import { sprintf } from 'sprintf-js';
import type { DataBinding, DataRecord, FormRecord, SurveyQuestion } from '../../../src/forms/definitions';
import type { BoundValue, CellPath, FieldPlace, FormAddress } from '../../../src/forms/messages';
import { type BoundObject, SURVEY_INSTANCE } from './BoundObject';
import { captionsOf } from './captions';
import type { Refusals } from './Refusals';
import { findClass, isEmpty } from './schema';
import { formValueTexts } from './strings';

/** A field that keeps the form from being saved, as the user knows it. */
export interface Problem {
  caption: string;
  reason: string;
  field: FieldPlace;
}

interface RefusedCell {
  /**
   * Alternates row index and property name from the outermost array inwards, such as `[0,
   * 'Value']`.
   */
  path: CellPath;
  /** The binding of the cell's column. */
  column: string;
  reason: string;
}

/** What the scripts have asked for to show one form: the only one, or one of a collection. */
export class FormPage {
  readonly #captions: Map<string, string>;

  constructor(
    readonly address: FormAddress,
    readonly object: BoundObject,
    form: FormRecord,
    readonly requests: DataBinding[],
    readonly refusals: Refusals,
  ) {
    this.#captions = captionsOf(form);
  }

  /** A cell of a row is required if its column is. */
  isRequired(binding: string): boolean {
    // A cell `Site:Inspection.Readings[arrayPosition=1];Site:Reading.Value` ends in
    // `Site:Reading.Value`, which is the binding its column is requested under.
    const column = binding.split(';').at(-1);
    return this.requests.some(({ Binding, IsRequired }) => Binding === column && IsRequired);
  }

  readValues(): BoundValue[] {
    return this.requests.flatMap(({ Binding, ElementId }) => {
      const property = this.object.propertyOf(Binding);
      if (!property) return [];
      // A column's binding has a property but no single place, so it is answered without a value
      // instead of being dropped.
      const place = this.object.find(Binding);
      const value = place?.record[place.name];
      if (property.type === 'Array') {
        const RefusedCells = this.#refusedCellsIn(value, property.rowClass).map(({ path }) => path);
        return { Binding, ElementId, DataType: property.type, Value: JSON.stringify(value ?? []), RefusedCells };
      }
      // Spreading `undefined` or `false` adds nothing, so `IsRefused` appears only when it is
      // true.
      const IsRefused = place && this.refusals.reasonFor(place) !== undefined;
      return { Binding, ElementId, DataType: property.type, Value: value, ...(IsRefused && { IsRefused }) };
    });
  }

  /** The problems in the order of the form. */
  get problems(): Problem[] {
    // An element with a caption and its control can ask for the same value.
    const bindings = new Set(this.requests.map(({ Binding }) => Binding));
    // A set keeps the order in which bindings were first requested. Missing comments follow after
    // all fields.
    return [...[...bindings].flatMap((binding) => this.#problemsOf(binding)), ...this.#missingComments()];
  }

  #problemsOf(Binding: string): Problem[] {
    const place = this.object.find(Binding);
    // Columns end here. Their refused cells are reported through the array that holds the rows.
    if (!place) return [];
    const value = place.record[place.name];
    const caption = this.#captionOf(Binding);
    const field = { ...this.address, Binding };
    const isMissing = isEmpty(value) && this.isRequired(Binding);
    // A refusal takes precedence over a missing value, so a field has one reason at most.
    const reason = this.refusals.reasonFor(place) ?? (isMissing ? formValueTexts.valueIsRequired : undefined);
    const cells = this.#refusedCellsIn(value, place.property.rowClass).map(({ path, column, reason }) => {
      // Only the outermost row is named, even for a cell in nested rows. `Row` counts from 0, the
      // caption from 1.
      const [Row] = path;
      const row = sprintf(formValueTexts.row, Row + 1);
      return { caption: [caption, row, this.#captionOf(column)].join(', '), reason, field: { ...field, Row } };
    });
    return reason === undefined ? cells : [{ caption, reason, field }, ...cells];
  }

  #captionOf(binding: string): string {
    const request = this.requests.find(({ Binding }) => Binding === binding);
    // The requesting element's caption comes first, then one kept for the binding. Failing both,
    // `Site:Reading.Value` is called `Value`.
    const caption = this.#captions.get(request?.ElementId ?? '') ?? this.#captions.get(binding);
    return caption ?? binding.split('.').at(-1) ?? binding;
  }

  #refusedCellsIn(rows: unknown, rowClass = ''): RefusedCell[] {
    if (!Array.isArray(rows)) return [];
    const properties = Object.entries(findClass(this.object.schema, rowClass)?.properties ?? {});
    return (rows as DataRecord[]).flatMap((record, row) =>
      properties.flatMap(([name, property]) => {
        // The lookup takes the row's record, not its index, so a refusal is still found after
        // earlier rows are removed.
        const reason = this.refusals.reasonFor({ record, name });
        if (reason !== undefined) return { path: [row, name], column: `${rowClass}.${name}`, reason };
        const inner = this.#refusedCellsIn(record[name], property.rowClass);
        // The inner path is relative to the nested array, so this row and property go in front.
        // The column stays that of the innermost cell.
        return inner.map((cell): RefusedCell => ({ ...cell, path: [row, name, ...cell.path] }));
      }),
    );
  }

  #missingComments(): Problem[] {
    const reason = formValueTexts.commentIsRequired;
    return (this.object.survey?.Sections ?? []).flatMap(({ SurveyQuestions }, Section) =>
      SurveyQuestions.flatMap((question, Row) => {
        if (!this.#lacksComment(question)) return [];
        const field = { ...this.address, Binding: SURVEY_INSTANCE, Section, Row };
        return { caption: question.Question.Name, reason, field };
      }),
    );
  }

  /** The comment of a question with a single choice is its answer, which the user may leave out. */
  #lacksComment({ SurveyAnswers: choices }: SurveyQuestion): boolean {
    const choiceOf = (answerId: unknown) => choices.find(({ Id }) => String(Id) === String(answerId));
    // The answers to all questions share one list. Those that match this question's choices are
    // picked out, and the last of them counts.
    const answer = this.object.surveyInstance.Answers?.filter((each) => choiceOf(each.SurveyAnswerId)).at(-1);
    const isAsked = choices.length > 1 && choiceOf(answer?.SurveyAnswerId)?.Answer.RequireComment;
    return Boolean(isAsked) && isEmpty(answer?.Comment);
  }
}
