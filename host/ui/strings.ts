/*
 * Names the host's UI texts once, for modules such as TaskManagerState.
 */
import { hostTexts } from '../language/texts';

export const uiTexts = hostTexts('Host.Ui', {
  toolIsNotAvailableYet: 'This tool is not available yet.',
  recordIsGone: '"%s" was deleted or is no longer shared.',
  warning: 'Warning',
});
