/*
 * Defines two forms over the same pair of classes, a general issue and a punch list item. Both
 * reuse the field definitions below and differ in their scripts. Scripts that set a control's
 * state run on load where the state must be right from the start, and on change where it depends
 * on input.
 */
import type { FormDefinition } from '../../../src/forms/definitions';
import {
  boundPage,
  checkbox,
  field,
  HALF,
  heading,
  on,
  script,
  selectList,
  styleWhile,
  THIRDS,
  textArea,
  textField,
} from './parts';
import { formTexts } from './strings';
import { systemFields } from './systemFields';

/**
 * The empty alias marks the base object. `Place` is the prefix in bindings such as `Place.Area`.
 */
const OBJECTS = { '': 'Site:Issue', Place: 'Site:Place' };

/**
 * Both forms hold this same object, not a copy, so changing it in place would change both.
 */
const subject = field(formTexts.subject, 'Subject', 100, textField(), { IsRequired: true });
const description = field(formTexts.description, 'Description', 100, textArea());
const assignment = [
  field(formTexts.assignedTo, 'AssignedTo', HALF, selectList('People')),
  field(formTexts.due, 'DueDate', HALF, textField()),
];

/**
 * Used twice: on load for the state of an item just opened, and on each change of `Closed`. With
 * only one of them, `Resolution` would be wrong until the next change or stay as it was on
 * opening.
 */
const resolveOnceClosed = styleWhile('Closed', 'true', 'Resolution', 'Enable', 'Disable');

/** A general issue. The systems on offer follow the discipline. */
export const issueForm: FormDefinition = {
  Form: boundPage(
    OBJECTS,
    [
      subject,
      description,
      ...systemFields,
      field(formTexts.area, 'Place.Area', HALF, textField()),
      field(formTexts.storey, 'Place.Level', HALF, textField()),
      heading(formTexts.followUp),
      ...assignment,
      field(formTexts.priority, 'Site:Issue.Priority', HALF, selectList('@')),
      field(formTexts.closed, 'Closed', HALF, checkbox(on('Change', ...resolveOnceClosed))),
      field(formTexts.resolution, 'Resolution', 100, textArea()),
    ],
    resolveOnceClosed,
  ),
};

/**
 * The values must match the choices of `Category` in the schema; only the labels are translated.
 */
const CATEGORIES = [
  { Value: 'A', DisplayLabel: formTexts.categoryA },
  { Value: 'B', DisplayLabel: formTexts.categoryB },
  { Value: 'C', DisplayLabel: formTexts.categoryC },
];

/**
 * Both cost fields carry this script, so a change of either renews the total: 120 and 80 give 200.
 */
const addUpCosts = on(
  'Change',
  script([], { ActionType: 'Math', TargetControlId: 'TotalCost', Expression: 'Sum(LabourCost,MaterialCost)' }),
);

/**
 * Runs on load without a condition, as the total comes from the sum.
 */
const lockTotal = script([], { ActionType: 'Style', TargetControlId: 'TotalCost', Expression: 'Disable' });

/**
 * The inner quotes make A a text literal in the condition. Choosing B or C shows no prompt.
 */
const warnOfCategoryA = on(
  'Change',
  script([{ Property: 'Category', Operator: '=', Value: "'A'" }], {
    ActionType: 'PromptUser',
    Expression: formTexts.blocksStartUp,
  }),
);

/** An item of a punch list, with its estimated cost. */
export const punchItemForm: FormDefinition = {
  Form: boundPage(
    OBJECTS,
    [
      subject,
      description,
      field(formTexts.category, 'Category', 70, selectList(JSON.stringify(CATEGORIES), warnOfCategoryA)),
      field(formTexts.closed, 'Closed', 30, checkbox()),
      ...assignment,
      heading(formTexts.estimatedCost),
      field(formTexts.labourCost, 'LabourCost', THIRDS[0], textField(addUpCosts)),
      field(formTexts.materialCost, 'MaterialCost', THIRDS[1], textField(addUpCosts)),
      field(formTexts.totalCost, 'TotalCost', THIRDS[2], textField()),
    ],
    [lockTotal],
  ),
};
