/*
 * Makes the issues feature reachable by name for the rest of the app. `installIssues` loads the
 * strings and starts to follow the selected element first, then publishes classes and functions in
 * namespaces, and finally registers the widget, drawer pane, settings page and status field under
 * the keys by which they are looked up.
 */
import { FORM_BUILDER_NATIVE_PATH } from '../../forms/scriptPath';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { PyxClientFxUiDrawer } from '../../yarrowui/drawers/PyxClientFxUiDrawer';
import { YarrowUiSettings } from '../../yarrowui/settings/YarrowUiSettings';
import { Tessivane, viewgroups } from '../kit/Tessivane';
import { GetImageFromCamera, GetImageFromGallery } from './form/MarkupAttachmentsPage';
import { PunchListController } from './PunchListController';
import { PunchListsPane } from './pane/PunchListsPane';
import { IssuesScopeField } from './scope/IssuesScopeField';
import { followSelectedElement } from './selectedElement';
import { ISSUE_SETTINGS_PAGE } from './settings/openIssueSettings';
import { PunchListSettingsPane } from './settings/PunchListSettingsPane';
import { issueStrings, PunchlistUi } from './strings';
import { COLUMN_WIDTH } from './widget/IssuesList';
import { IssuesWidget } from './widget/IssuesWidget';

export function installIssues(): void {
  issueStrings.Load();
  followSelectedElement();
  publish(Tessivane, { COLUMN_WIDTH, IssuesScopeField });
  publish(Tessivane, { IssuesWidgetUi: PunchlistUi, PunchListSettingsUi: PunchlistUi, IssuesScopeUi: PunchlistUi });
  publish(viewgroups, { PunchListSettingsPane });
  // The settings pane has two public names: `PunchListSettingsPane` in `viewgroups` and
  // `PunchListSettingPane`, without the "s", as a global. Both stand for the same class, so
  // renaming the class must leave the two keys alone.
  publish(globalThis, { PunchListController, PunchListSettingPane: PunchListSettingsPane });
  publish(globalThis, { PunchlistUi, GetImageFromCamera, GetImageFromGallery, FORM_BUILDER_NATIVE_PATH });
  // This key is the `classId` in the UI configuration, not the id of a control. One registration
  // can therefore serve several widgets, each with its own id.
  getManager().RegisterControl('IssuesWidget', IssuesWidget);
  PyxClientFxUiDrawer.RegisterDrawerPane('PunchLists', PunchListsPane);
  YarrowUiSettings.RegisterSettingsPage(ISSUE_SETTINGS_PAGE, PunchListSettingsPane);
  ContainerView.RegisterContainerViewConstructor(IssuesScopeField, 'IssuesScope');
}
