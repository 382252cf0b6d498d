import { hostTexts } from '../../language/texts';

export const statusTexts = hostTexts('Host.Status', {
  openedModel: 'Opened "%s"',
  elements: 'Elements: %s',
  models: 'Models: %s',
  categories: 'Categories: %s',
  savedViews: 'Saved views: %s',
});
