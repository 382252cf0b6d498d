/*
 * Holds the texts about groups under the key 'Host.Groups'. Numbered placeholders tie each
 * argument to its place, so a wording may put the copy number before the name.
 */
import { hostTexts } from '../../language/texts';

export const groupTexts = hostTexts('Host.Groups', {
  copyName: '%s (copy)',
  numberedCopyName: '%1$s (copy %2$s)',
  groupWasNotChanged: 'The group was not changed',
  groupIsGone: 'The group or folder does not exist.',
  withoutProperty: 'No %s',
  anyElement: 'Any Element',
  elementsByMaterial: 'Elements by Material',
  elementsByType: 'Elements by Type',
  elementsByStorey: 'Elements by Storey',
  elementsByClass: 'Elements by Class',
  elementClass: 'Class',
});
