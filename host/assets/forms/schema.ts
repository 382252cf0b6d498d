/*
 * Declares the classes behind the forms: their properties with types, limits, choices and initial
 * values, and the survey of an inspection. Property names must match the last piece of the forms'
 * bindings, and an array names the class of its rows, which is declared in the same table. The
 * small schemas below are shared objects, so changing one affects each property that uses it.
 */
import type { SurveyQuestion } from '../../../src/forms/definitions';
import { dayFromToday } from '../../services/forms/days';
import type { PropertySchema, Schema } from '../../services/forms/schema';
import { choice } from './choices';
import { CLASH_STATUSES } from './clashForm';
import { DISCIPLINES, PEOPLE } from './lists';
import { formTexts } from './strings';

/**
 * These are stored values; `choice` adds the translated label.
 */
const PRIORITIES = ['Low', 'Normal', 'High', 'Urgent'];

const line: PropertySchema = { type: 'String', maxLength: 200 };
const paragraph: PropertySchema = { type: 'String', maxLength: 4000 };
/**
 * A new object starts with false instead of no value.
 */
const yesOrNo: PropertySchema = { type: 'Boolean', initial: () => false };
/**
 * There is no upper limit. A reading's `Value` does not use this, so it may be negative.
 */
const amount: PropertySchema = { type: 'Double', min: 0 };
/**
 * Drops `Grade` but keeps `UserId`. Each property of this kind has a hidden companion with `Id`
 * added to its name. The blank entry of the `People` list is not among these choices.
 */
const person: PropertySchema = { type: 'String', choices: PEOPLE.map(({ Value, UserId }) => ({ Value, UserId })) };

/**
 * `initial` should be one of `choices`, as nothing here checks it. Without it, the function
 * returns undefined and no choice is preset.
 */
function oneOf(choices: string[], initial?: string): PropertySchema {
  // Values without a translation, such as the unit "bar", become their own label.
  return { type: 'String', choices: choices.map(choice), initial: () => initial };
}

/**
 * The day is worked out when `initial` is called, not when the module loads, so an app left open
 * overnight does not keep yesterday's date. 0 means today, 14 two weeks ahead.
 */
function dateInDays(days: number): PropertySchema {
  return { type: 'Date', initial: () => dayFromToday(days) };
}

/** The choices get the ids that follow `id`. A choice that ends with "…" asks for a comment. */
function question(
  id: number,
  Name: string,
  choices = [formTexts.yes, formTexts.noWithComment, formTexts.notApplicable],
): SurveyQuestion {
  // With `id` 10, three choices get 11, 12 and 13. Questions are spaced by ten, so an eleventh
  // choice would take 21, the first id of the next question. Inside the callback, `choice` is the
  // answer's text and hides the imported function. The mark must be the single character "…":
  // "No…" becomes the name "No" with a required comment, and a translation without it asks for
  // none.
  const SurveyAnswers = choices.map((choice, index) => ({
    Id: id + index + 1,
    Answer: { Name: choice.replace('…', ''), RequireComment: choice.endsWith('…') },
  }));
  // `id` serves only as the base for the answers' ids; the question itself carries just its name.
  return { Question: { Name }, SurveyAnswers };
}

/** The classes that the forms are bound to. */
export const schema: Schema = {
  'Site:Issue': {
    properties: {
      Subject: line,
      Description: paragraph,
      Priority: oneOf(PRIORITIES, 'Normal'),
      Discipline: oneOf(DISCIPLINES),
      System: line,
      AssignedTo: person,
      AssignedToId: { type: 'Hidden' },
      DueDate: dateInDays(14),
      Closed: yesOrNo,
      Resolution: paragraph,
      Category: oneOf(['A', 'B', 'C'], 'B'),
      LabourCost: amount,
      MaterialCost: amount,
      TotalCost: amount,
    },
  },
  'Clash:Result': {
    properties: {
      Name: line,
      Description: paragraph,
      Status: oneOf(CLASH_STATUSES),
      Priority: oneOf(PRIORITIES),
      AssignedTo: person,
      AssignedToId: { type: 'Hidden' },
      ResponsibleParty: oneOf(DISCIPLINES),
    },
  },
  'Site:Place': { properties: { Area: line, Level: { type: 'Integer', min: -5, max: 200 } } },
  'Site:Inspection': {
    properties: {
      Subject: line,
      Inspector: person,
      InspectorId: { type: 'Hidden' },
      InspectedOn: dateInDays(0),
      Readings: { type: 'Array', rowClass: 'Site:Reading' },
      Latitude: { type: 'Double', min: -90, max: 90 },
      Longitude: { type: 'Double', min: -180, max: 180 },
      Closed: yesOrNo,
    },
    survey: {
      Sections: [
        {
          Name: formTexts.condition,
          SurveyQuestions: [
            question(10, formTexts.freeOfLeaks),
            question(20, formTexts.guardsInPlace),
            question(30, formTexts.corrosion, [
              formTexts.corrosionNone,
              formTexts.corrosionLight,
              formTexts.corrosionHeavy,
            ]),
          ],
        },
        {
          Name: formTexts.identification,
          SurveyQuestions: [
            question(40, formTexts.tagLegible),
            question(50, formTexts.serialNumber, [formTexts.serialNumberAnswer]),
          ],
        },
      ],
    },
  },
  'Site:Reading': {
    properties: { Point: line, Value: { type: 'Double' }, Unit: oneOf(['bar', '°C', 'mm/s', 'A']), IsOk: yesOrNo },
  },
  'Site:Permit': {
    properties: {
      Subject: line,
      Discipline: oneOf(DISCIPLINES),
      System: line,
      Workers: { type: 'Integer', min: 1, max: 50 },
      ValidUntil: dateInDays(1),
      IsHotWork: yesOrNo,
      FireWatch: person,
      FireWatchId: { type: 'Hidden' },
    },
  },
  'Site:Handover': {
    properties: { Subject: line, Contractor: line, HandedOverOn: dateInDays(0), Remarks: paragraph, Closed: yesOrNo },
  },
  'Site:Room': {
    properties: {
      Name: line,
      FloorArea: amount,
      IsClean: yesOrNo,
      Defects: { type: 'Array', rowClass: 'Site:Defect' },
    },
  },
  'Site:Defect': { properties: { Description: line, IsFixed: yesOrNo } },
};
