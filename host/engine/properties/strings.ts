/*
 * Defines the English texts about properties and passes them to `hostTexts` under one common key,
 * so that other code reads them by name.
 */
import { hostTexts } from '../../language/texts';

export const propertyTexts = hostTexts('Host.Properties', {
  propertySettingsWereNotSaved: 'The property settings were not saved',
  oneOfSelected: ' (1 of %s selected)',
  onlyIn: 'Only in',
  asIn: 'As in',
  comparison: 'Comparison',
  true: 'True',
  false: 'False',
  element: 'Element',
  category: 'Category',
  subCategory: 'Sub-category',
  model: 'Model',
  globalId: 'Global Id',
});
