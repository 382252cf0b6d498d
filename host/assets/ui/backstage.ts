/*
 * Describes the side menu as three groups of entries, in the order of the arrays. An entry with a
 * frontstageId names the stage that it belongs to, and that id has to match a stage's id, as
 * "open" and "3dModel" do. The synchronization entry has no stage, only its id. Conditions decide
 * which entries appear: "model" and "kelvraIndex" need a view, and "selectTask" is limited to the
 * model's stage. Synchronization combines two conditions: it is visible to a signed-in user, but
 * enabled only with a view. Labels and tooltips come from screenTexts.
 */
import type { BackstageConfiguration } from '../../ui/backstage/configuration';
import { screenTexts } from './strings';

/**
 * Three entries share this condition. "profile" and the synchronization entry use it as it stands,
 * and "weftline" uses its negation, so signing in swaps the sign-in entry for the profile. While
 * the state is false, "weftline" is visible and the other two are hidden. The negation has to
 * refer to the same state, or both entries could show together.
 */
const isSignedIn = { state: 'VantrelWeftline_SignedIn' };

/** The side menu. The scripts address "model", "weftline" and "profile" by their ids. */
export const backstage: BackstageConfiguration = {
  groups: [
    [
      {
        id: 'model',
        frontstageId: '3dModel',
        label: screenTexts.model,
        subtitle: 'modelName',
        tooltip: screenTexts.returnToModel,
        iconPath: 'backstage_model.png',
        visibleWhen: 'hasView',
      },
      {
        id: 'kelvraIndex',
        frontstageId: 'kelvraIndex',
        label: screenTexts.viewsAndDocuments,
        tooltip: screenTexts.chooseViewOrDocument,
        iconPath: 'backstage_index.png',
        visibleWhen: 'hasView',
      },
      {
        id: 'selectTask',
        frontstageId: 'selectTask',
        label: screenTexts.tasks,
        tooltip: screenTexts.chooseTask,
        iconPath: 'backstage_tasks.png',
        onlyOverStage: '3dModel',
      },
      {
        id: 'open',
        frontstageId: 'open',
        label: screenTexts.menuOpen,
        tooltip: screenTexts.openModel,
        iconPath: 'backstage_open.png',
      },
    ],
    [
      {
        id: 'weftline',
        frontstageId: 'weftline',
        label: screenTexts.signIn,
        tooltip: screenTexts.signInTooltip,
        iconPath: 'backstage_sign_in.png',
        visibleWhen: { not: isSignedIn },
      },
      {
        id: 'profile',
        frontstageId: 'profile',
        label: screenTexts.profile,
        subtitle: 'userName',
        tooltip: screenTexts.profileTooltip,
        iconPath: 'backstage_profile.png',
        visibleWhen: isSignedIn,
      },
      {
        id: 'Tessivane.Messages.UnifiedSync',
        label: screenTexts.synchronize,
        tooltip: screenTexts.synchronizeTooltip,
        iconPath: 'backstage_sync.png',
        visibleWhen: isSignedIn,
        enabledWhen: 'hasView',
      },
      {
        id: 'settings',
        frontstageId: 'settings',
        label: screenTexts.settings,
        tooltip: screenTexts.settingsTooltip,
        iconPath: 'backstage_settings.png',
      },
    ],
    [
      {
        id: 'qsg',
        frontstageId: 'qsg',
        label: screenTexts.quickStartGuide,
        tooltip: screenTexts.quickStartTooltip,
        iconPath: 'backstage_quick_start.png',
        // There, this page is the help page, and its button opens the guide.
        visibleWhen: { not: { state: 'IsDesktopHost' } },
      },
      {
        id: 'help',
        frontstageId: 'help',
        label: screenTexts.help,
        tooltip: screenTexts.helpTooltip,
        iconPath: 'backstage_help.png',
      },
      {
        id: 'news',
        frontstageId: 'news',
        label: screenTexts.news,
        tooltip: screenTexts.newsTooltip,
        iconPath: 'backstage_news.png',
      },
      {
        id: 'community',
        frontstageId: 'community',
        label: screenTexts.community,
        tooltip: screenTexts.communityTooltip,
        iconPath: 'backstage_community.png',
      },
      {
        id: 'about',
        frontstageId: 'about',
        label: screenTexts.about,
        tooltip: screenTexts.aboutTooltip,
        iconPath: 'backstage_about.png',
      },
    ],
  ],
};
