/*
 * Gathers the wording for IFC files under 'Host.Ifc': the reasons why a file cannot be read or
 * shown, and the names for views of its model.
 */
import { hostTexts } from '../../language/texts';

export const ifcTexts = hostTexts('Host.Ifc', {
  fileIsEmpty: 'The file is empty.',
  fileIsZipArchive: 'The file is a ZIP archive. Unpack it and open the IFC file inside.',
  fileIsNoIfcFile: 'The file is not an IFC file.',
  fileIsIncomplete: 'The file is incomplete: its end is missing.',
  unknownIfcVersion: 'The file is not in a version of IFC that can be read. Use IFC 2x3 or IFC 4.',
  geometryIsDamaged: 'The geometry in the file is damaged, or too large to be read.',
  noGeometry: 'The file contains no 3D geometry that can be shown.',
  viewOfAll: 'Entire Model',
  viewFromFront: 'Front',
  viewFromTop: 'Top',
});
