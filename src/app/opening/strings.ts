/*
 * Defines the texts of the pages for opening models, grouped into one table for each area of the
 * user interface. A table is built from its own entries, in most cases after a spread of the
 * shared texts it names, and code such as `getLocalEntries` reads the result through `Texts`.
 * Because the spread comes first, an own entry with the same key would replace the shared one.
 * Keys that start with `FORMAT_` hold placeholders and must be filled before they are shown.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { sharedTexts } from '../kit/sharedTexts';

/**
 * The description tells the user to leave the page and return, so a page that shows it has to load
 * its list again on return.
 */
export const failureStrings = new StringTable('Tessivane', {
  ...sharedTexts('Text_Error'),
  ALERT_ModelUnreadable: 'The file could not be opened. It may be damaged, or no longer exist.',
  LABEL_ListUnavailable: 'List Not Available',
  LABEL_ListUnavailableDesc: 'The list could not be loaded. Leave this page and return to it to try again.',
});

/**
 * The texts for empty lists come in pairs, a short title and a `Desc` entry with the explanation,
 * so change the two together.
 */
export const openStrings = new StringTable('Tessivane', {
  ...sharedTexts('Label_Search', 'LABEL_OnDevice', 'LABEL_Favorites', 'LABEL_Recent', 'Text_Cancel'),
  LABEL_Browse: 'Browse',
  LABEL_ProjectShare: 'Project Share',
  LABEL_ChangeProject: 'Change Project',
  LABEL_SampleProject: 'Sample Project',
  LABEL_NoProjectsTitle: 'No Projects',
  LABEL_NoProjectsDesc: 'You are not a member of any project yet.',
  LABEL_ProjectsNoInternet: 'There is no internet connection. These projects are stored on this device.',
  LABEL_SelectProject: 'Select Project',
  LABEL_NoFavoriteModels: 'No Favorites',
  LABEL_NoFavoriteModelsDesc: 'Open Project Share and mark a model with the star to keep it here.',
  LABEL_NoRecentModels: 'No Recent Models',
  LABEL_NoRecentModelsDesc: 'The models that you view in this project appear here.',
  BSTAB_LABEL_Open: 'Open',
});

/**
 * A count of 1 has a text of its own, since filling `%d Views` with 1 would give "1 Views". The
 * code that shows the count has to choose between the two.
 */
export const indexStrings = new StringTable('Tessivane', {
  BSTAB_LABEL_KelvraIndex: 'kelvra Index',
  LABEL_Views: 'Views',
  LABEL_Documents: 'Documents',
  FORMAT_NViews: '%d Views',
  LABEL_1View: '1 View',
  FORMAT_NDocuments: '%d Documents',
  LABEL_1Document: '1 Document',
  LABEL_No3DViewsTitle: 'No 3D Views',
  LABEL_No3DViewsDesc: 'This kelvra does not contain any 3D views. Tessivane currently only supports 3D models.',
  LABEL_NoDocsTitle: 'No attached documents',
  LABEL_NoDocsDesc: 'Documents can be attached to an kelvra during publishing.',
});

/**
 * This table passes `BwView` where the others here pass `Tessivane`, so moving its entry into
 * `indexStrings` would change more than the place of the text.
 */
export const phoneIndexStrings = new StringTable('BwView', { LABEL_Docs: 'Docs' });

/**
 * The message for an empty list depends on where the user is: on the device, in a folder, in a
 * project, in the personal share or in a document.
 */
export const browseStrings = new StringTable('Tessivane', {
  LABEL_DownloadingDotDotDot: 'Downloading...',
  LABEL_Empty: 'Empty',
  LABEL_NoKelvrasOnDevice: 'There are no models on this device.',
  LABEL_NoKelvrasInFolder: 'There are no models in this folder.',
  LABEL_NoKelvrasForProject: 'No models have been shared with this project.',
  LABEL_NoKelvrasForPersonalShare: 'There are no models in your personal share.',
  LABEL_NoKelvras: 'No Models',
  LABEL_NoKelvrasInDocument: 'This document contains no models.',
  TOOLTIP_Refresh: 'Refresh',
});

/**
 * `getLocalEntries` takes the labels of its rows from here, `LABEL_OnDevice` by way of the shared
 * texts.
 */
export const repositoriesStrings = new StringTable('Tessivane', {
  ...sharedTexts('LABEL_OnDevice', 'LABEL_EditRepositoryConnection', 'Text_Warning'),
  BSTAB_LABEL_Repositories: 'Repositories',
  LABEL_ConnectServer: 'Connect Server',
  LABEL_Computer: 'Computer',
  LABEL_ComputerDescription: 'Local Computer',
  LABEL_DeleteRepositoryConnection: 'Delete Repository Connection',
  LABEL_ConfirmRepositoryDeletion: 'Deleting this repository will also delete all of its folder shortcuts.',
});

/**
 * `confirmUntrustedServer` passes `FORMAT_UntrustedServer` to `sprintf` with the server address
 * for `%s`. A translation must keep that one placeholder, and a literal percent sign in it would
 * have to be doubled.
 */
export const connectionStrings = new StringTable('Tessivane', {
  ...sharedTexts('LABEL_EditRepositoryConnection', 'Text_Cancel', 'Text_Done', 'Text_Description'),
  LABEL_ConnectToRepository: 'Connect to Repository',
  LABEL_ServerUrl: 'Server Address',
  LABEL_ServerUrlPlaceholder: 'For example, documents.localhost',
  LABEL_Repository: 'Repository',
  LABEL_Username: 'User Name',
  LABEL_Password: 'Password',
  TOOLTIP_UseOtherCredentials: 'Use another user name and password',
  LABEL_RepositoryName: 'Name',
  LABEL_RequiredPlaceholder: 'Required',
  LABEL_DescriptionPlaceholder: 'Optional',
  LABEL_UntrustedServer: 'Untrusted Server',
  FORMAT_UntrustedServer:
    'The certificate of %s could not be verified. Someone may be posing as this server to obtain your password or your files. Continue only if you trust the server and your network.',
  LABEL_ConnectAnyway: 'Connect Anyway',
  LABEL_RetrievingRepositoryInfo: 'Retrieving repository information...',
  LABEL_CreatingRepositoryConnection: 'Creating the connection...',
  LABEL_UpdatingRepositoryConnection: 'Updating the connection...',
});

/** The favourite buttons show only a star; screen readers and tooltips need its name. */
export const favoriteStrings = new StringTable('Tessivane', { TOOLTIP_Favorite: 'Favorite' });
