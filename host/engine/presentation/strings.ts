/*
 * Holds the labels that the presentation code shows, such as field headings and the element group.
 */
import { hostTexts } from '../../language/texts';

export const presentationTexts = hostTexts('Host.Presentation', {
  notScheduled: 'Not scheduled',
  classification: 'Classification',
  modelTree: 'Model Tree',
  locations: 'Locations',
  element: 'Element',
  name: 'Name',
  class: 'Class',
  category: 'Category',
  model: 'Model',
});
