import type { FormDefinition } from '../../../src/forms/definitions';
import { boundPage, field, heading, selectList, textArea, textField } from './parts';

export const CLASH_STATUSES = ['Open', 'Accepted', 'Follow Up', 'Resolved'];

/** What the user decides about one clash. */
export const clashForm: FormDefinition = {
  Form: boundPage({ '': 'Clash:Result' }, [
    field('Subject', 'Name', 100, textField()),
    field('Status', 'Clash:Result.Status', 50, selectList('@'), { IsRequired: true }),
    field('Priority', 'Clash:Result.Priority', 50, selectList('@')),
    field('Description', 'Description', 100, textArea()),
    heading('Follow-up'),
    field('Assigned to', 'AssignedTo', 50, selectList('People')),
    field('Responsible party', 'Clash:Result.ResponsibleParty', 50, selectList('@')),
  ]),
};
