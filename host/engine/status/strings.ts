/*
 * Holds the status message texts; sprintf fills each %s, so a changed text must keep its
 * placeholder.
 */
import { hostTexts } from '../../language/texts';

export const statusTexts = hostTexts('Host.Status', {
  openedModel: 'Opened "%s"',
  elements: 'Elements: %s',
  models: 'Models: %s',
  categories: 'Categories: %s',
  savedViews: 'Saved views: %s',
  oneElementIsLost: 'The geometry of 1 element could not be read',
  elementsAreLost: 'The geometry of %s elements could not be read',
  andMore: 'And %s more',
});
