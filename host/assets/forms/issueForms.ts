import type { FormDefinition } from '../../../src/forms/definitions';
import { boundPage, checkbox, field, heading, on, script, selectList, styleWhile, textArea, textField } from './parts';
import { systemFields } from './systemFields';

const OBJECTS = { '': 'Site:Issue', Place: 'Site:Place' };

const subject = field('Subject', 'Subject', 100, textField(), { IsRequired: true });
const description = field('Description', 'Description', 100, textArea());
const assignment = [
  field('Assigned to', 'AssignedTo', 50, selectList('People')),
  field('Due', 'DueDate', 50, textField()),
];

const resolveOnceClosed = styleWhile('Closed', 'true', 'Resolution', 'Enable', 'Disable');

/** A general issue. The systems on offer follow the discipline. */
export const issueForm: FormDefinition = {
  Form: boundPage(
    OBJECTS,
    [
      subject,
      description,
      ...systemFields('Site:Issue'),
      field('Area', 'Place.Area', 50, textField()),
      field('Level', 'Place.Level', 50, textField()),
      heading('Follow-up'),
      ...assignment,
      field('Priority', 'Site:Issue.Priority', 50, selectList('@')),
      field('Closed', 'Closed', 50, checkbox(on('Change', ...resolveOnceClosed))),
      field('Resolution', 'Resolution', 100, textArea()),
    ],
    resolveOnceClosed,
  ),
};

const CATEGORIES = [
  { Value: 'A', DisplayLabel: 'A: before start-up' },
  { Value: 'B', DisplayLabel: 'B: before handover' },
  { Value: 'C', DisplayLabel: 'C: after handover' },
];

const addUpCosts = on(
  'Change',
  script([], { ActionType: 'Math', TargetControlId: 'TotalCost', Expression: 'Sum(LabourCost,MaterialCost)' }),
);

const lockTotal = script([], { ActionType: 'Style', TargetControlId: 'TotalCost', Expression: 'Disable' });

const warnOfCategoryA = on(
  'Change',
  script([{ Property: 'Category', Operator: '=', Value: "'A'" }], {
    ActionType: 'PromptUser',
    Expression: 'The system cannot be started until this item is closed.',
  }),
);

/** An item of a punch list, with its estimated cost. */
export const punchItemForm: FormDefinition = {
  Form: boundPage(
    OBJECTS,
    [
      subject,
      description,
      field('Category', 'Category', 70, selectList(JSON.stringify(CATEGORIES), warnOfCategoryA)),
      field('Closed', 'Closed', 30, checkbox()),
      ...assignment,
      heading('Estimated cost'),
      field('Labour', 'LabourCost', 33, textField(addUpCosts)),
      field('Material', 'MaterialCost', 33, textField(addUpCosts)),
      field('Total', 'TotalCost', 34, textField()),
    ],
    [lockTotal],
  ),
};
