/*
 * Holds the project chooser's texts in one string table, with three entries taken from the shared
 * texts. installProjectChooser loads the table, and the mode and picker code reads it through
 * projectStrings.Texts. The dialog tests look for some of these wordings literally, so a changed
 * text can break them.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { SHARED_TEXTS } from '../core/l10n';

export const projectStrings = new StringTable('YarrowUi', {
  LABEL_SelectProject: 'Select Project',
  LABEL_NoFavoritedProjectsTitle: 'No Favorited Projects',
  LABEL_NoFavoritedProjectsDesc: 'Go to All projects and favorite a project',
  LABEL_NoSearchResults: 'No items match your search',
  LABEL_NoRecentProjectsTitle: 'No Recent Projects',
  LABEL_NoProjectsTitle: 'You have no projects',
  LABEL_NoProjectsDesc:
    'You must either create new WEFTLINE projects, or have your WEFTLINE username added to existing projects.',
  LABEL_ProjectsNoInternet: 'No internet connection. Projects shown from local cache.',
  LABEL_DefaultConnectionErrors: 'Could not connect to server. Projects shown from local cache.',
  TEXT_ProjectsNotLoaded: 'The projects could not be loaded.',
  LABEL_Favorites: 'Favorites',
  LABEL_Recent: 'Recent',
  LABEL_All: 'All',
  LABEL_Search: SHARED_TEXTS.LABEL_Search,
  LABEL_NoSearchTitle: 'Search all projects by name or number',
  LABEL_Name: SHARED_TEXTS.LABEL_Name,
  LABEL_Number: 'Number',
  Text_Cancel: SHARED_TEXTS.Text_Cancel,
});

/**
 * Texts is read once, when this module is evaluated, which is before installProjectChooser calls
 * Load.
 */
export const YarrowUiWeftlineProject = { l10n: projectStrings.Texts };
