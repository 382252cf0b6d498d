/*
 * Supplies the wording for saved-view failures, both for errors thrown and for the failure texts
 * handed to `alertOnFailure`.
 */
import { hostTexts } from '../../language/texts';

/**
 * Refusing to delete a packaged view uses two: `itBelongsToTheModel` is thrown,
 * `viewWasNotDeleted` names the failed request.
 */
export const savedViewTexts = hostTexts('Host.SavedViews', {
  noSuchView: 'The model does not contain this view',
  itBelongsToTheModel: 'It belongs to the model.',
  samplesCannotBeShared: 'The views of a sample cannot be shared',
  viewWasNotSaved: 'The view was not saved',
  viewWasNotDeleted: 'The view was not deleted',
  sharingWasNotChanged: 'The sharing of the view was not changed',
});
