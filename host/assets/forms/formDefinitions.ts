import type { FormDefinition } from '../../../src/forms/definitions';
import { handoverForms, handoverRoomForm, handoverSummaryForm } from './handoverForms';
import { inspectionForm } from './inspectionForm';
import { issueForm, punchItemForm } from './issueForms';
import { permitForm } from './permitForm';

/** The forms that a user can choose for a new item. Each of them edits the item's `Subject`. */
export const itemForms = [
  { id: 'issue', name: 'Issue', definition: issueForm },
  { id: 'punch-item', name: 'Punch list item', definition: punchItemForm },
  { id: 'inspection', name: 'Pump inspection', definition: inspectionForm },
  { id: 'permit', name: 'Permit to work', definition: permitForm },
  { id: 'handover', name: 'Floor handover', definition: handoverForms },
];

/** Every definition by its id, including those that only collections name. */
export const formDefinitions: ReadonlyMap<string, FormDefinition> = new Map([
  ...itemForms.map(({ id, definition }) => [id, definition] as const),
  ['handover-summary', handoverSummaryForm],
  ['handover-room', handoverRoomForm],
]);
