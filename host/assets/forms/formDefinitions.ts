import type { FormDefinition } from '../../../src/forms/definitions';
import { handoverForms, handoverRoomForm, handoverSummaryForm } from './handoverForms';
import { inspectionForm } from './inspectionForm';
import { issueForm, punchItemForm } from './issueForms';
import { permitForm } from './permitForm';

/** The forms that a user can choose for a new item. Each of them edits the item's `Subject`. */
export const itemForms = [
  { id: 'issue', name: 'Issue', purpose: 'A problem or a question', definition: issueForm },
  { id: 'punch-item', name: 'Punch list item', purpose: 'Remaining work, with its cost', definition: punchItemForm },
  { id: 'inspection', name: 'Pump inspection', purpose: 'A checklist with readings', definition: inspectionForm },
  { id: 'permit', name: 'Permit to work', purpose: 'Approval of a job on site', definition: permitForm },
  { id: 'handover', name: 'Floor handover', purpose: 'A summary and a page for each room', definition: handoverForms },
];

/** Every definition by its id, including those that only collections name. */
export const formDefinitions: ReadonlyMap<string, FormDefinition> = new Map([
  ...itemForms.map(({ id, definition }) => [id, definition] as const),
  ['handover-summary', handoverSummaryForm],
  ['handover-room', handoverRoomForm],
]);
