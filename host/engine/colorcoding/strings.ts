/*
 * Holds the texts with which colour coding reports what went wrong.
 */
import { hostTexts } from '../../language/texts';

/**
 * Those that end in a full stop are messages of thrown errors; the others name the failed action
 * and are passed to alertOnFailure.
 */
export const colorCodingTexts = hostTexts('Host.ColorCoding', {
  itNoLongerExists: 'It no longer exists.',
  itBelongsToTheModel: 'It belongs to the model.',
  modelHasNoSuchProperty: 'The model has no such property.',
  conditionIsUnreadable: 'One of its conditions cannot be read.',
  visualizationWasNotSaved: 'The visualization was not saved',
  visualizationWasNotDeleted: 'The visualization was not deleted',
  sharingWasNotChanged: 'The sharing of the visualization was not changed',
  samplesCannotBeShared: 'The visualizations of a sample cannot be shared.',
  visualizationCannotBeOpened: 'The visualization cannot be opened',
  visualizationCannotBeShown: 'The visualization cannot be shown',
});
