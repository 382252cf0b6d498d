/*
 * Checks prepared forms by changing and reading them directly, then comparing their data, problems
 * and errors, and checks list queries on their own. The form tests share one service, and each
 * prepares its own form from the sample assets. Where fields are expected among the problems, the
 * requests are read first, because problems are looked for only in what was requested.
 */
import { describe, expect, test } from 'vitest';
import { handoverForms } from '../../assets/forms/handoverForms';
import { inspectionForm } from '../../assets/forms/inspectionForm';
import { issueForm } from '../../assets/forms/issueForms';
import { lists } from '../../assets/forms/lists';
import { Bridge } from '../../bridge/Bridge';
import { Clock } from '../../bridge/Clock';
import { FormService } from './FormService';
import { runListQuery } from './listQuery';

/**
 * The tests call the prepared forms themselves, so the bridge's callback has nothing to do.
 */
const service = new FormService(new Bridge(new Clock(), () => {}));

describe('a prepared form', () => {
  // Text is converted to the property's type: ` 4` becomes 4 and `1.5e2` becomes 150, while an
  // empty date becomes null. `Place` is a related record inside the item.
  test.each([
    ['Site:Place.Level', ' 4', { Place: { Level: 4 } }],
    ['Site:Issue.LabourCost', '1.5e2', { LabourCost: 150 }],
    ['Site:Issue.Closed', 1, { Closed: true }],
    ['Site:Issue.DueDate', '', { DueDate: null }],
    ['Site:Issue.DueDate', new Date(2026, 9, 5), { DueDate: '2026-10-05T00:00:00' }],
    ['Site:Issue.AssignedTo', lists.People[0].Value, { AssignedTo: null }],
    ['Site:Issue.Priority', 'High', { Priority: 'High' }],
  ])('stores %s = %j in its own copy of the data', (Binding, Value, stored) => {
    const item = { IdNumber: '7' };
    const form = service.prepare(JSON.stringify(issueForm), item);
    // The round trip through JSON turns the `Date` into text in UTC, yet the local day must be
    // stored. Month 9 is October.
    form.change(JSON.parse(JSON.stringify({ Binding, Value })));
    expect(form).toMatchObject({ isChanged: true, data: { IdNumber: '7', ...stored } });
    // The caller's item must stay as it was, without the new value or any completed properties.
    expect(item).toEqual({ IdNumber: '7' });
  });

  // Among these are a fraction for a level, a hexadecimal number, a day that February lacks and a
  // name that every object inherits.
  test.each([
    ['Site:Place.Level', '1.5'],
    ['Site:Place.Level', '900'],
    ['Site:Issue.LabourCost', '0x10'],
    ['Site:Issue.DueDate', '5'],
    ['Site:Issue.DueDate', '2026-02-30'],
    ['Site:Issue.Priority', 'Never'],
    ['Site:Issue.Subject', 'x'.repeat(201)],
    ['Site:Issue.IdNumber', '8'],
    ['Site:Issue.__proto__', 'x'],
    ['Site:Room.Name', 'x'],
    ['FM_SURVEY_Instance', '[]'],
  ])('refuses %s (case %#)', (Binding, Value) => {
    const form = service.prepare(issueForm);
    expect(() => form.change({ Binding, Value })).toThrow();
    expect(form.isChanged).toBe(false);
  });

  test('names missing and refused values as the user knows them, until they are put right', () => {
    // Two rows are needed, so that the refused one can move up when the first is removed.
    const form = service.prepare(inspectionForm, { Readings: [{}, {}] });
    const Binding = 'Site:Inspection.Subject';
    const rows = 'Site:Inspection.Readings';
    const requests = [
      { Binding, ElementId: 'SubjectField', IsRequired: true },
      { Binding: rows, ElementId: 'ReadingsField' },
      { Binding: 'Site:Reading.Value', ElementId: 'Value' },
    ];
    form.read({ requests });
    expect(() => form.change({ Binding: `${rows}[arrayPosition=1];Site:Reading.Value`, Value: '3 bar' })).toThrow();
    // The refused cell moves from index 1 to 0, so its caption says row 1 and its field has `Row:
    // 0`.
    form.change({ Binding: rows, RemoveIndex: 0 });
    expect(form.problems).toEqual([
      { caption: 'Equipment', reason: 'A value is required', field: { Binding } },
      { caption: 'Readings, row 1, Value', reason: 'This is not a number', field: { Binding: rows, Row: 0 } },
    ]);
    // The refused text stays in the data as typed. The three results match the three requests, and
    // the last, a column, has no value of its own.
    expect(form.read({ requests })).toMatchObject({
      FullData: { Readings: [{ Value: '3 bar' }] },
      BoundData: [{}, { RefusedCells: [[0, 'Value']] }, {}],
    });
    form.change({ Binding, Value: 'Pump' });
    form.change({ Binding: rows, RemoveIndex: 0 });
    // With a subject given and the refused row gone, this must not throw.
    form.requireValid();
    // A blank counts as no value for a required field.
    expect(() => form.change({ Binding, Value: ' ' })).toThrow('required');
    expect(() => form.change({ Binding: rows, RemoveIndex: 0 })).toThrow('no such row');
  });

  test('shows a refused value again as it was typed, and tells on which form of a collection it is', () => {
    const form = service.prepare(handoverForms);
    const address = { formId: 'handover-room', instanceNumber: 1 };
    const Binding = 'Site:Room.FloorArea';
    const requests = [{ Binding, ElementId: 'FloorAreaField' }];
    form.read({ requests, ...address });
    expect(() => form.change({ Binding, Value: '30 m2', ...address })).toThrow();
    // Another form of the collection is read in between, to show that the refusal outlasts the
    // switch.
    form.read({ requests, formId: 'handover-room', instanceNumber: 0 });
    expect(form.read({ requests, ...address }).BoundData).toMatchObject([{ Value: '30 m2', IsRefused: true }]);
    expect(form.problems).toMatchObject([{ caption: 'Room 2, Floor area (m²)', field: { Binding, ...address } }]);
  });

  test('needs the comments that answers ask for', () => {
    const form = service.prepare(inspectionForm);
    form.read({ requests: [] });
    // Each call sends the whole list of answers as JSON text, in place of the one before.
    const answer = (...answers: object[]) =>
      form.change({ Binding: 'FM_SURVEY_Instance', Value: JSON.stringify(answers) });
    // Only answer 22 is reported. The empty comment of 51 is accepted.
    answer({ SurveyAnswerId: 11 }, { SurveyAnswerId: 22 }, { SurveyAnswerId: 51, Comment: '' });
    expect(form.problems).toMatchObject([{ caption: 'Guards in place?', field: { Section: 0, Row: 1 } }]);
    answer({ SurveyAnswerId: 22, Comment: 'Loose' });
    expect(form.problems).toEqual([]);
  });

  test('adds a row to the form of the collection that is shown', () => {
    const form = service.prepare(handoverForms);
    // The change below carries no address, so it applies to the form read last, that of the second
    // room.
    form.read({ requests: [], formId: 'handover-room', instanceNumber: 1 });
    form.change({ Binding: 'Site:Room.Defects', Add: 1 });
    expect(form.data.Rooms).toMatchObject([{ Defects: [] }, { Defects: [{}] }, { Defects: [] }]);
  });

  test('keeps the answers of a survey, and refuses every change if it is read-only', () => {
    const change = { Binding: 'FM_SURVEY_Instance', Value: '[{"SurveyAnswerId":11}]' };
    const form = service.prepare(inspectionForm);
    form.change(change);
    // The data of the first form goes into a second one, as when a saved item is opened again.
    const reopened = service.prepare({ ...inspectionForm, IsReadOnly: true }, form.data);
    expect(reopened.read({ requests: [] }).FullData?.FM_SURVEY_Instance).toMatchObject({
      Answers: [{ SurveyAnswerId: 11 }],
    });
    expect(() => reopened.change(change)).toThrow('read-only');
  });
});

describe('list queries', () => {
  // The values contain a quote, `&` and `]`, which also have a meaning in the query syntax.
  const letters = {
    L: [
      { Value: "O'Brien", Grade: 0 },
      { Value: 'a&b]', Grade: 2 },
      { Value: 'c', Grade: 10 },
    ],
  };

  // A doubled quote stands for one, and an empty text equals 0. In the long query, `c` passes with
  // 10 > 2 and `O'Brien` with 0 <= 2, while `a&b]` is excluded by its value. A property that rows
  // merely inherit matches nothing, even with `!=`.
  test.each([
    ['L', ["O'Brien", 'a&b]', 'c']],
    ["L[Value='O''Brien']", ["O'Brien"]],
    ["L[Value='a&b]']", ['a&b]']],
    ["L[Grade='']", ["O'Brien"]],
    ['L[Grade>2|Grade<=2&Value!="a&b]"]', ["O'Brien", 'c']],
    ['L[constructor!=1]', []],
  ])('%s finds %j', (query, values) => {
    // The results carry `Value` alone, without the grade used for filtering.
    expect(runListQuery(letters, query)).toEqual(values.map((Value) => ({ Value })));
  });

  // These are an inherited name in place of a list, an unclosed quote, a missing condition after
  // `&`, and trailing text after a condition.
  test.each(['constructor', "L[Value='open]", 'L[Grade=1&]', 'L[Grade=1; DROP]'])('%s is refused', (query) => {
    expect(() => runListQuery(letters, query)).toThrow();
  });
});
