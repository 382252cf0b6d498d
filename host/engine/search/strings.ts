/*
 * Holds the texts of the search, among them its labels and the reasons that it gives for failures.
 */
import { hostTexts } from '../../language/texts';

/**
 * The numbered places in "andMore" allow another word order. The group "Walls" and two others give
 * "Walls and 2 more".
 */
export const searchTexts = hostTexts('Host.Search', {
  noSuchComparison: 'There is no comparison "%s".',
  needsTrueOrFalse: '"%s" needs True or False.',
  needsDate: '"%s" needs a date, such as 2024-05-31.',
  needsNumber: '"%s" needs a number, such as 2.5.',
  anyText: '(Any Text)',
  elementLabel: '(Element Label)',
  allClasses: 'All Classes',
  searchTookTooLong: 'The search was stopped because it took too long.',
  searchWasCancelled: 'The search was cancelled.',
  anotherSearchWasStarted: 'Another search was started.',
  itNoLongerExists: 'It no longer exists.',
  samplesCannotBeShared: 'The templates of a sample cannot be shared.',
  andMore: '%1$s and %2$s more',
});
