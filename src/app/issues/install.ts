import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { PyxClientFxUiDrawer } from '../../yarrowui/drawers/PyxClientFxUiDrawer';
import { Tessivane } from '../kit/Tessivane';
import { PunchListController } from './PunchListController';
import { PunchListsPane } from './pane/PunchListsPane';
import { IssuesScopeField } from './scope/IssuesScopeField';
import { followSelectedElement } from './selectedElement';
import { issueStrings, PunchlistUi } from './strings';
import { COLUMN_WIDTH } from './widget/IssuesList';
import { IssuesWidget } from './widget/IssuesWidget';

export function installIssues(): void {
  issueStrings.Load();
  followSelectedElement();
  publish(Tessivane, { COLUMN_WIDTH, IssuesWidgetUi: PunchlistUi, IssuesScopeField });
  publish(globalThis, { PunchListController });
  getManager().RegisterControl('IssuesWidget', IssuesWidget);
  PyxClientFxUiDrawer.RegisterDrawerPane('PunchLists', PunchListsPane);
  ContainerView.RegisterContainerViewConstructor(IssuesScopeField, 'IssuesScope');
}
