/*
 * Describes a handover as a collection that names its parts by `FormId`, plus the two pages behind
 * those ids. The ids must match the keys in `formDefinitions`, where the pages are registered.
 */
import { sprintf } from 'sprintf-js';
import type { FormDefinition } from '../../../src/forms/definitions';
import { boundPage, checkbox, field, heading, table, textArea, textField } from './parts';
import { formTexts } from './strings';

/** The handover of a floor: one form for the whole, and one for each room. */
export const handoverForms: FormDefinition = {
  Forms: [
    { FormId: 'handover-summary', Order: 1, RelationshipDisplayName: formTexts.summary },
    {
      FormId: 'handover-room',
      Order: 2,
      // The scripts replace this sign with the number of the form.
      RelationshipDisplayName: sprintf(formTexts.roomNumber, '#'),
      Relationship: 'Rooms',
      Multiform: true,
      NumberOfForms: 3,
    },
  ],
};

/**
 * `IsRequired` stands on the field and not on its text box, because `bindingsOf` reads it there
 * for the form-level binding.
 */
export const handoverSummaryForm: FormDefinition = {
  Form: boundPage({ '': 'Site:Handover' }, [
    heading(formTexts.handover),
    field(formTexts.subject, 'Subject', 100, textField(), { IsRequired: true }),
    field(formTexts.contractor, 'Contractor', 100, textField()),
    field(formTexts.handedOverOn, 'HandedOverOn', 100, textField()),
    field(formTexts.remarks, 'Remarks', 100, textArea()),
    field(formTexts.accepted, 'Closed', 100, checkbox()),
  ]),
};

/**
 * The description takes 70 percent. The checkbox has no percentage, so `table` gives its title the
 * remaining 30.
 */
const defects = table(230, [
  [formTexts.description, textField({ ElementId: 'Description', Binding: 'Site:Defect.Description' }, 70)],
  [formTexts.fixed, checkbox({ ElementId: 'IsFixed', Binding: 'Site:Defect.IsFixed', Height: 40 })],
]);

/**
 * `bindingsOf` descends from the `Defects` field into the table's cells, so the page binds
 * `DescriptionField`-style ids for fields but the plain ids `Description` and `IsFixed` for cells.
 */
export const handoverRoomForm: FormDefinition = {
  Form: boundPage({ '': 'Site:Room' }, [
    heading(formTexts.room),
    field(formTexts.roomName, 'Name', 100, textField()),
    field(formTexts.floorArea, 'FloorArea', 60, textField()),
    field(formTexts.cleaned, 'IsClean', 40, checkbox()),
    field(formTexts.defects, 'Defects', 100, defects),
  ]),
};
