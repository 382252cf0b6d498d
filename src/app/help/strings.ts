/*
 * Holds the texts of the help page and the quick start guide, together with two texts shared with
 * other parts of the app.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { sharedTexts } from '../kit/sharedTexts';

/**
 * The shared texts come first, so an entry below with the same key would win.
 */
export const helpStrings = new StringTable('Tessivane', {
  ...sharedTexts('Text_Close', 'Text_Done'),
  BSTAB_LABEL_Help: 'Help',
  BSTAB_LABEL_QuickStartGuide: 'Quick Start Guide',
  MESSAGE_PageNumber: '%1 of %2',
  TITLE_HelpPageOnlineHelpButton: 'Click here for online Help',
  TITLE_HelpPageWhatsNewButton: "Click here to view What's New",
  TITLE_QSGHeader: 'Quick Start Guide',
  TITLE_QSGNextButton: 'Next',
  TITLE_QSGPreviousButton: 'Previous',
  TOOLTIP_OnlineHelpButton: 'Online help',
  TOOLTIP_QSGButton: 'Quick Start Guide',
});
