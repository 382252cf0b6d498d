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
    ],
    [
      {
        id: 'qsg',
        frontstageId: 'qsg',
        label: 'Quick Start Guide',
        tooltip: 'Take a short tour of the app',
        iconPath: 'backstage_quick_start.png',
      },
      { id: 'help', frontstageId: 'help', label: 'Help', tooltip: 'Read the help', iconPath: 'backstage_help.png' },
    ],
  ],
};
