import { hostTexts } from '../../language/texts';

export const groupTexts = hostTexts('Host.Groups', {
  copyName: '%s (copy)',
  numberedCopyName: '%1$s (copy %2$s)',
  groupWasNotChanged: 'The group was not changed',
  withoutProperty: 'No %s',
  anyElement: 'Any Element',
  elementsByMaterial: 'Elements by Material',
  elementsByType: 'Elements by Type',
  elementsByStorey: 'Elements by Storey',
  elementsByClass: 'Elements by Class',
  elementClass: 'Class',
});
