import type { FormDefinition } from '../../../src/forms/definitions';
import { action, block, boundPage, checkbox, element, field, heading, selectList, table, textField } from './parts';

const readings = table(230, [
  ['Point', textField({ ElementId: 'Point', Binding: 'Site:Reading.Point' }, 34)],
  ['Value', textField({ ElementId: 'Value', Binding: 'Site:Reading.Value' }, 21)],
  ['Unit', selectList('@', { ElementId: 'Unit', Binding: 'Site:Reading.Unit', DisplayLabel: '' }, 26)],
  ['OK', checkbox({ ElementId: 'IsOk', Binding: 'Site:Reading.IsOk', Height: 40 })],
]);

/** The inspection of a pump: readings, a checklist, photos, and where the device was. */
export const inspectionForm: FormDefinition = {
  Form: {
    ...boundPage({ '': 'Site:Inspection' }, [
      field('Equipment', 'Subject', 100, textField(), { IsRequired: true }),
      field('Inspector', 'Inspector', 50, selectList('People[Grade>=2]')),
      field('Inspected on', 'InspectedOn', 50, textField()),
      heading('Measurements'),
      block(100, element('Image', 100, 150, { FileId: 'measuring-points' })),
      field('Readings', 'Readings', 100, readings),
      heading('Checklist'),
      block(100, element('GenericControl', 100, 370, { KeyType: 'Survey' })),
      heading('Photos'),
      action('ImageSelector', 50, { ElementId: 'Nameplate', DisplayLabel: 'Nameplate' }),
      action('ImageSelector', 50, { ElementId: 'Findings', DisplayLabel: 'Findings', IsSingleImage: false }),
      field('Inspection complete', 'Closed', 100, checkbox()),
    ]),
    GpsBindingType: 'storeAsNumbers',
    GpsFirstBinding: 'Latitude',
    GpsSecondBinding: 'Longitude',
  },
};
