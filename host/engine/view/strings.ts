/*
 * Passes hostTexts the messages for views that cannot be opened; serveViews fills the %s in the
 * last with the reason.
 */
import { hostTexts } from '../../language/texts';

export const viewTexts = hostTexts('Host.View', {
  noModelIsOpen: 'The view cannot be opened because no model is open.',
  noSuchView: 'The view cannot be opened because the model does not contain it.',
  viewIsDamaged: 'The view cannot be opened because something in it is damaged.',
  viewCannotBeOpened: 'The view cannot be opened',
  viewCannotBeOpenedBecause: 'The view cannot be opened. %s',
});
