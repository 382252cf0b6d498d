import { hostTexts } from '../../language/texts';

export const comparisonTexts = hostTexts('Host.Comparison', {
  compareVersions: 'Compare Versions',
  noOtherVersion:
    'There is no other version of this model on this device. Open the other version once, and then compare the two.',
  chooseOtherVersion: 'Choose another version of "%s". You will see the changes from the older to the newer one.',
  whichIsOlder: 'Both versions have the same date. Which one is older?',
  openModel: 'The open model',
  otherVersion: 'The other version',
  modelWasClosed: 'The model was closed.',
  versionOfDate: '"%1$s" of %2$s',
  summary: 'From %1$s to %2$s: %3$s',
  added: '%s added',
  deleted: '%s deleted',
  modified: '%s modified',
  unchanged: '%s unchanged',
});
