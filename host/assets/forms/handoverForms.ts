import type { FormDefinition } from '../../../src/forms/definitions';
import { boundPage, checkbox, field, heading, table, textArea, textField } from './parts';

/** The handover of a floor: one form for the whole, and one for each room. */
export const handoverForms: FormDefinition = {
  Forms: [
    { FormId: 'handover-summary', Order: 1, RelationshipDisplayName: 'Summary' },
    {
      FormId: 'handover-room',
      Order: 2,
      RelationshipDisplayName: 'Room #',
      Relationship: 'Rooms',
      Multiform: true,
      NumberOfForms: 3,
    },
  ],
};

export const handoverSummaryForm: FormDefinition = {
  Form: boundPage({ '': 'Site:Handover' }, [
    heading('Handover'),
    field('Subject', 'Subject', 100, textField(), { IsRequired: true }),
    field('Contractor', 'Contractor', 100, textField()),
    field('Handed over on', 'HandedOverOn', 100, textField()),
    field('Remarks', 'Remarks', 100, textArea()),
    field('Accepted', 'Closed', 100, checkbox()),
  ]),
};

const defects = table(230, [
  ['Description', textField({ ElementId: 'Description', Binding: 'Site:Defect.Description' }, 70)],
  ['Fixed', checkbox({ ElementId: 'IsFixed', Binding: 'Site:Defect.IsFixed', Height: 40 })],
]);

export const handoverRoomForm: FormDefinition = {
  Form: boundPage({ '': 'Site:Room' }, [
    heading('Room'),
    field('Name', 'Name', 100, textField()),
    field('Floor area (m²)', 'FloorArea', 60, textField()),
    field('Cleaned', 'IsClean', 40, checkbox()),
    field('Defects', 'Defects', 100, defects),
  ]),
};
