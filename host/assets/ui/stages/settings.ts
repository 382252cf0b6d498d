import type { SettingsPageEntry } from '../../../../src/yarrowui/settings/YarrowUiSettings';
import type { StageConfiguration } from '../../../ui/configuration';

const initialPages: SettingsPageEntry[] = [
  { classId: 'General', l10nNamespace: 'Tessivane', l10nLabelId: 'LABEL_SettingsPageGeneral' },
  { classId: 'PunchLists', l10nNamespace: 'Tessivane', l10nLabelId: 'LABEL_SettingsPageIssues' },
];

/** The settings screen. A page shows only if a feature has registered its class. */
export const settings: StageConfiguration = {
  id: 'settings',
  type: 'temporary',
  defaultLayout: 'SingleContent',
  contents: [{ id: 'settingsPages', classId: 'SettingsControl', defaultLayoutIndex: 0, initialPages }],
};
