/*
 * Lays out the page for judging one clash result; `boundPage` collects the form-level bindings
 * from the fields, whose control ids come from the last piece of each binding.
 */
import type { FormDefinition } from '../../../src/forms/definitions';
import { boundPage, field, HALF, heading, selectList, textArea, textField } from './parts';
import { formTexts } from './strings';

/**
 * The schema builds the choices of `Status` from this array too. A value without an entry in
 * `choiceTexts` is shown as it is stored.
 */
export const CLASH_STATUSES = ['Open', 'Accepted', 'Follow Up', 'Resolved'];

/** What the user decides about one clash. */
export const clashForm: FormDefinition = {
  Form: boundPage({ '': 'Clash:Result' }, [
    field(formTexts.subject, 'Name', 100, textField()),
    field(formTexts.status, 'Clash:Result.Status', HALF, selectList('@'), { IsRequired: true }),
    field(formTexts.priority, 'Clash:Result.Priority', HALF, selectList('@')),
    field(formTexts.description, 'Description', 100, textArea()),
    heading(formTexts.followUp),
    field(formTexts.assignedTo, 'AssignedTo', HALF, selectList('People')),
    field(formTexts.responsibleParty, 'Clash:Result.ResponsibleParty', HALF, selectList('@')),
  ]),
};
