import type { BackstageConfiguration } from '../../ui/backstage/configuration';

const isSignedIn = { state: 'VantrelWeftline_SignedIn' };

/** The side menu. The scripts address "model", "weftline" and "profile" by their ids. */
export const backstage: BackstageConfiguration = {
  groups: [
    [
      {
        id: 'model',
        frontstageId: '3dModel',
        label: 'Model',
        subtitle: 'modelName',
        tooltip: 'Return to the open model',
        iconPath: 'backstage_model.png',
        visibleWhen: 'hasView',
      },
      {
        id: 'kelvraIndex',
        frontstageId: 'kelvraIndex',
        label: 'Views and Documents',
        tooltip: 'Choose another view of the open model, or read its documents',
        iconPath: 'backstage_index.png',
        visibleWhen: 'hasView',
      },
      {
        id: 'selectTask',
        frontstageId: 'selectTask',
        label: 'Tasks',
        tooltip: 'Choose what to do with the open model',
        iconPath: 'backstage_tasks.png',
        onlyOverStage: '3dModel',
      },
      { id: 'open', frontstageId: 'open', label: 'Open', tooltip: 'Open a model', iconPath: 'backstage_open.png' },
    ],
    [
      {
        id: 'weftline',
        frontstageId: 'weftline',
        label: 'Sign In',
        tooltip: 'Sign in to reach your projects',
        iconPath: 'backstage_sign_in.png',
        visibleWhen: { not: isSignedIn },
      },
      {
        id: 'profile',
        frontstageId: 'profile',
        label: 'Profile',
        subtitle: 'userName',
        tooltip: 'See your account or sign out',
        iconPath: 'backstage_profile.png',
        visibleWhen: isSignedIn,
      },
      {
        id: 'Tessivane.Messages.UnifiedSync',
        label: 'Synchronize',
        tooltip: 'Upload your changes to issues',
        iconPath: 'backstage_sync.png',
        visibleWhen: isSignedIn,
        enabledWhen: 'hasView',
      },
      {
        id: 'settings',
        frontstageId: 'settings',
        label: 'Settings',
        tooltip: 'Choose units, colours and more',
        iconPath: 'backstage_settings.png',
      },
    ],
    [
      {
        id: 'qsg',
        frontstageId: 'qsg',
        label: 'Quick Start Guide',
        tooltip: 'Take a short tour of the app',
        iconPath: 'backstage_quick_start.png',
        // There, this page is the help page, and its button opens the guide.
        visibleWhen: { not: { state: 'IsDesktopHost' } },
      },
      { id: 'help', frontstageId: 'help', label: 'Help', tooltip: 'Read the help', iconPath: 'backstage_help.png' },
      {
        id: 'news',
        frontstageId: 'news',
        label: 'News',
        tooltip: 'Read about the features of the app',
        iconPath: 'backstage_news.png',
      },
      {
        id: 'community',
        frontstageId: 'community',
        label: 'Community',
        tooltip: 'Find out where to ask questions',
        iconPath: 'backstage_community.png',
      },
      {
        id: 'about',
        frontstageId: 'about',
        label: 'About',
        tooltip: 'See the version and the licence',
        iconPath: 'backstage_about.png',
      },
    ],
  ],
};
