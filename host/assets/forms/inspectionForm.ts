/*
 * Composes the inspection page from bound fields and unbound blocks, then adds form-level settings
 * for the position. Only the elements with a binding and an id reach the data bindings; the
 * picture, the survey and the photo selectors have no binding and are left out. The position is
 * bound to `Latitude` and `Longitude`, which the schema limits to 90 and 180 degrees either way.
 */
import type { FormDefinition } from '../../../src/forms/definitions';
import {
  action,
  block,
  boundPage,
  checkbox,
  element,
  field,
  HALF,
  heading,
  selectList,
  table,
  textField,
} from './parts';
import { formTexts } from './strings';

/**
 * The first three columns take 34 + 21 + 26 = 81 percent, which leaves 19 for the title of the
 * checkbox. The empty `DisplayLabel` replaces the prompt that `selectList` would otherwise put
 * into the narrow cell.
 */
const readings = table(230, [
  [formTexts.point, textField({ ElementId: 'Point', Binding: 'Site:Reading.Point' }, 34)],
  [formTexts.value, textField({ ElementId: 'Value', Binding: 'Site:Reading.Value' }, 21)],
  [formTexts.unit, selectList('@', { ElementId: 'Unit', Binding: 'Site:Reading.Unit', DisplayLabel: '' }, 26)],
  [formTexts.isOk, checkbox({ ElementId: 'IsOk', Binding: 'Site:Reading.IsOk', Height: 40 })],
]);

/** The inspection of a pump: readings, a checklist, photos, and where the device was. */
export const inspectionForm: FormDefinition = {
  Form: {
    ...boundPage({ '': 'Site:Inspection' }, [
      field(formTexts.equipment, 'Subject', 100, textField(), { IsRequired: true }),
      field(formTexts.inspector, 'Inspector', HALF, selectList("People[Value=' '|Grade>=2]")),
      field(formTexts.inspectedOn, 'InspectedOn', HALF, textField()),
      heading(formTexts.measurements),
      block(100, element('Image', 100, 150, { FileId: 'measuring-points' })),
      field(formTexts.readings, 'Readings', 100, readings),
      heading(formTexts.checklist),
      block(100, element('GenericControl', 100, 370, { KeyType: 'Survey' })),
      heading(formTexts.photos),
      action('ImageSelector', HALF, { ElementId: 'Nameplate', DisplayLabel: formTexts.nameplate }),
      action('ImageSelector', HALF, { ElementId: 'Findings', DisplayLabel: formTexts.findings, IsSingleImage: false }),
      field(formTexts.inspectionComplete, 'Closed', 100, checkbox()),
    ]),
    GpsBindingType: 'storeAsNumbers',
    GpsFirstBinding: 'Latitude',
    GpsSecondBinding: 'Longitude',
  },
};
