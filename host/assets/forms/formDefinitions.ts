import type { FormDefinition } from '../../../src/forms/definitions';
import { handoverForms, handoverRoomForm, handoverSummaryForm } from './handoverForms';
import { inspectionForm } from './inspectionForm';
import { issueForm, punchItemForm } from './issueForms';
import { permitForm } from './permitForm';
import { formTexts } from './strings';

/** The forms that a user can choose for a new item. Each of them edits the item's `Subject`. */
export const itemForms = [
  { id: 'issue', name: formTexts.issue, purpose: formTexts.problemOrQuestion, definition: issueForm },
  {
    id: 'punch-item',
    name: formTexts.punchListItem,
    purpose: formTexts.remainingWork,
    definition: punchItemForm,
  },
  {
    id: 'inspection',
    name: formTexts.pumpInspection,
    purpose: formTexts.checklistWithReadings,
    definition: inspectionForm,
  },
  { id: 'permit', name: formTexts.permitToWork, purpose: formTexts.approvalOfJob, definition: permitForm },
  {
    id: 'handover',
    name: formTexts.floorHandover,
    purpose: formTexts.summaryAndRoomPages,
    definition: handoverForms,
  },
];

/** Every definition by its id, including those that only collections name. */
export const formDefinitions: ReadonlyMap<string, FormDefinition> = new Map([
  ...itemForms.map(({ id, definition }) => [id, definition] as const),
  ['handover-summary', handoverSummaryForm],
  ['handover-room', handoverRoomForm],
]);
