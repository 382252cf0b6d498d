import type { FormDefinition } from '../../../src/forms/definitions';
import { boundPage, field, heading, selectList, textArea, textField } from './parts';
import { formTexts } from './strings';

export const CLASH_STATUSES = ['Open', 'Accepted', 'Follow Up', 'Resolved'];

/** What the user decides about one clash. */
export const clashForm: FormDefinition = {
  Form: boundPage({ '': 'Clash:Result' }, [
    field(formTexts.subject, 'Name', 100, textField()),
    field(formTexts.status, 'Clash:Result.Status', 50, selectList('@'), { IsRequired: true }),
    field(formTexts.priority, 'Clash:Result.Priority', 50, selectList('@')),
    field(formTexts.description, 'Description', 100, textArea()),
    heading(formTexts.followUp),
    field(formTexts.assignedTo, 'AssignedTo', 50, selectList('People')),
    field(formTexts.responsibleParty, 'Clash:Result.ResponsibleParty', 50, selectList('@')),
  ]),
};
