/*
 * Holds the English texts of the About, community and news pages in three tables that share the
 * Tessivane namespace. Installing the pages loads only the About table explicitly.
 */
import { StringTable } from '../../../pyxclientfx/core/facade/StringTable';

/** The notices are the distributor's, so only the host has them. */
export const AboutUi = new StringTable('Tessivane', {
  BSTAB_LABEL_About: 'About',
  BSTAB_LABEL_Acknowledgements: 'Acknowledgements',
  BSTAB_LABEL_EULA: 'Licence',
  BSTAB_LABEL_PrivacyPolicy: 'Privacy',
  BSTAB_LABEL_Version: 'Version',
  LABEL_DataCollection: 'Usage data',
  LABEL_SendAnonymousUsageInformation: 'Send anonymous usage information',
  TEXT_AboutPageAcknowledgementsHtml: '',
  TEXT_AboutPageCopyright: '',
  TEXT_AboutPageDedication: '',
  TEXT_PrivacyPolicy: '',
  TOOLTIP_OpenAbout: 'Return to the About page',
  TOOLTIP_OpenAcknowledgements: 'Read the acknowledgements',
  TOOLTIP_OpenEULA: 'Read the licence',
  TOOLTIP_OpenPrivacyPolicy: 'Read about privacy',
});

export const communityStrings = new StringTable('Tessivane', {
  BSTAB_LABEL_Community: 'Community',
  LABEL_VisitCommunity: 'Visit the Vantrel Tessivane Va Community',
});

/**
 * One failure text is for a single article and the other for a whole feed. The page test looks for
 * the word "network" in the feed's message, so a new wording has to keep it.
 */
export const newsStrings = new StringTable('Tessivane', {
  BSTAB_LABEL_News: 'News',
  TEXT_NewsArticleFailed: 'The article could not be loaded. It may need a network connection.',
  TEXT_NewsFeedFailed: 'A news feed could not be loaded. It may need a network connection.',
});
