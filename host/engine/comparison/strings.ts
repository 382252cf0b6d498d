/*
 * Gathers the wording for comparing two versions of a model, from choosing the other version and
 * settling which is older to summing up the changes, under the single name `Host.Comparison`.
 */
import { hostTexts } from '../../language/texts';

/**
 * Texts with several values number their placeholders, so a translation can reorder them without a
 * change to the callers: `versionOfDate` with "House" and "3 May" reads "House" of 3 May.
 * Renumbering them here would swap the values.
 */
export const comparisonTexts = hostTexts('Host.Comparison', {
  compareVersions: 'Compare Versions',
  noOtherVersion:
    'There is no other version of this model on this device. Open the other version once, and then compare the two.',
  chooseOtherVersion: 'Choose another version of "%s". You will see the changes from the older to the newer one.',
  whichIsOlder: 'Both versions have the same date. Which one is older?',
  whichIsOlderWithoutDate: 'The date of a version is missing. Which one is older?',
  openModel: 'The open model',
  otherVersion: 'The other version',
  modelWasClosed: 'The model was closed.',
  versionOfDate: '"%1$s" of %2$s',
  summary: 'From %1$s to %2$s: %3$s',
  added: '%s added',
  deleted: '%s deleted',
  modified: '%s modified',
  unchanged: '%s unchanged',
  /** With the distances along the three axes. */
  modelHasMoved: 'The whole model has moved: X %1$s, Y %2$s, Z %3$s. This does not count as a change.',
  /** With an angle in degrees. */
  modelHasTurned: 'The whole model has been turned by %s° and moved. This does not count as a change.',
  /** With the names of an element and of a version. */
  noIssuesOnOther: '"%1$s" is only in "%2$s". Issues can only be raised on elements of the open model.',
});
